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
            if (!IsInDanger()) return false;
            var way = Geometry.BlendOnArc(Geometry.Direction(Player.Direction), Player.GoalDirection, 0.5f);
            targetSendAwayPosition = Player.Position + way * Chance.Float(sendAwayPowerMin, sendAwayPowerMax);
            _isAlreadyActive = true; // the target stays while he turns
        }
        if (!Player.LookTo(deltaTime, targetSendAwayPosition - Player.Position, targetSendAwayPosition)) return true;

        Player.PlayerController.Animator.ExtraTimeDelayCheck = -1;
        Player.Cross(targetSendAwayPosition, true);
        Player.DisablePlayerLogicForAWhile(0.5f, false);
        Player.DisablePlayerForAWhile(2, false);
        Player.RunLogicInNextLoopTime(0.25f, false);
        return true;
    }

    bool IsInDanger()
    {
        foreach (var opponent in opponents)
            if (opponent.PlayerController.IsPhysicsEnabled && Vector3.Distance(opponent.Position, Player.Position) < RISK_AREA) return true;
        return false;
    }
}
