/*
 * Plays the ball out of the keeper's hands over several calls: stop, choose a man, turn to him,
 * release. Target and isNear last between calls, so he keeps to one man while turning, and the
 * release clears the target for the next ball. Returning true keeps him at it.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>The keeper throws the ball to somebody near or kicks it far up the pitch.</summary>
public sealed class GKDegage : GKPassBehaviour
{
    public bool hitter;

    PlayerBase? target;
    bool isNear;

    /// <summary>Called when a throw has left his hand.</summary>
    public void PassAction() { }

    public override bool Behave(bool isAlreadyActive)
    {
        if (Player.IsGoalKickHolder || !Player.IsHoldingBall || Player.isCatchingGK() || (!isAlreadyActive && !Player.IsGKUntouchable)) return false;
        if (Player.MoveSpeed > 0.1f)
        {
            Player.Stop(deltaTime);
            return true;
        }
        if (target == null)
        {
            // Drawn again on each call until a man is found, so a search that fails at one range
            // may try the other next time.
            isNear = Chance.Int(1, 3) == 1;
            target = FindAOpponentToPass(isNear);
            if (target == null) return true;
        }
        // The direction is taken afresh on each call because the target may be moving.
        if (!Player.LookTo(deltaTime, target.Position - Player.Position, Vector3.Zero)) return true;

        LetBallPass();
        Aim(target);
        Player.PassingTarget = target;
        Player.DisablePlayerLogicForAWhile(1, true);
        Player.PlayerController.Animator.SetTrigger(isNear ? PlayerAnimatorVariable.HandPassRight : PlayerAnimatorVariable.KickWithHand, false, true);
        target = null;
        return false;
    }
}
