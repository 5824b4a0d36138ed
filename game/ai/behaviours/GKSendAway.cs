/*
 * Chooses a receiver, turns the keeper to him over as many frames as it takes, then opens the way
 * for the ball, crosses and suspends the keeper for a while.
 */
using Turf;

namespace Touchline;

/// <summary>With the ball at his feet the keeper sends it to a team-mate up the pitch.</summary>
public sealed class GKSendAway : GKPassBehaviour
{
    PlayerBase? target;

    public override bool Behave(bool isAlreadyActive)
    {
        if (Player.IsGoalKickHolder || Player.IsGKUntouchable || !Player.IsHoldingBall || Player.isCatchingGK()) return false;
        // The pick is random, so it is kept until the kick; a new one each frame could turn him to
        // and fro.
        target ??= FindAOpponentToPass(false);
        if (target == null) return false;
        if (!Player.LookTo(deltaTime, target.Position - Player.Position, target.Position)) return true;

        LetBallPass();
        Player.PlayerController.Animator.ExtraTimeDelayCheck = -1;
        Player.PassingTarget = target;
        Player.Cross(target.Position, true);
        Player.DisablePlayerLogicForAWhile(0.5f, false);
        Player.DisablePlayerForAWhile(2, false);
        target = null;
        return true;
    }
}
