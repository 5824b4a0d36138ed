/*
 * Clears the ball when a man holds it in the first fifth of the pitch with an opponent within 3 m.
 * Behave tests the danger and picks a target only at the start, then turns him on later calls and
 * strikes through Clear once he faces it. The static methods hold no state, so they also work
 * without an instance.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Hits the ball far away when an opponent is on top of him near his own goal.</summary>
public sealed class CriticalSendBallToSafe : BallChasingBehaviour
{
    const float RISK_AREA = 3;
    const float maxBallProgress = 0.2f, sendAwayPowerMin = 26, sendAwayPowerMax = 38;

    Vector3 targetSendAwayPosition;

    public override bool Behave(bool isAlreadyActive)
    {
        if (!Player.IsHoldingBall || Player.GameTeam.BallProgress > maxBallProgress || Player.isDribble || Player.LogicDisable || Player.isAnimBlockMove()) return false;
        if (!isAlreadyActive)
        {
            if (!IsInDanger(Player, opponents)) return false;
            targetSendAwayPosition = FarAway(Player);
            _isAlreadyActive = true; // the target stays while he turns
        }
        if (Player.LookTo(deltaTime, targetSendAwayPosition - Player.Position, targetSendAwayPosition)) Clear(Player, targetSendAwayPosition);
        return true;
    }

    /// <summary>Near his own goal with an opponent on top of him.</summary>
    public static bool IsInDanger(PlayerBase man, PlayerBase[] opponents)
    {
        // Repeated from Behave because this can be called by itself.
        if (man.GameTeam.BallProgress > maxBallProgress) return false;
        // An opponent whose physics is off doesn't count, however near he is.
        foreach (var opponent in opponents)
            if (opponent.PlayerController.IsPhysicsEnabled && Vector3.Distance(opponent.Position, man.Position) < RISK_AREA) return true;
        return false;
    }

    public static Vector3 FarAway(PlayerBase man) =>
        man.Position + Geometry.BlendOnArc(Geometry.Direction(man.Direction), man.GoalDirection, 0.5f) * Chance.Float(sendAwayPowerMin, sendAwayPowerMax);

    public static void Clear(PlayerBase man, Vector3 target)
    {
        man.PlayerController.Animator.ExtraTimeDelayCheck = -1;
        man.Cross(target, true);
        man.DisablePlayerLogicForAWhile(0.5f, false);
        man.DisablePlayerForAWhile(2, false);
        man.RunLogicInNextLoopTime(0.25f, false);
    }
}
