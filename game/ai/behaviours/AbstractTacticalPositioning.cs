using System.Numerics;

namespace Touchline;

/// <summary>Goes to the place that his side's tactic gives him.</summary>
public abstract class AbstractTacticalPositioning : BaseBehaviour
{
    /// <summary>The spot chosen on the last call.</summary>
    public Vector3 targetPosition { get; set; }

    public static MovementType RequiredMovementType(Vector3 from, Vector3 to) => Vector3.Distance(from, to) switch
    {
        > 4 => MovementType.BestHeCanDo,
        > 2 => MovementType.Normal,
        _ => MovementType.Relax
    };

    protected Vector3 TacticalSpot(PlayerBase? markingTarget) => Player.GetFieldPosition(
        ball.HolderTeam == Player.GameTeam, teamBehaviour, fieldEndX, fieldEndY, ball.Place.Position, markingTarget, Player, offsideLine, goalNet, targetGoalNet);

    /// <summary>The user's own spot for him counts unless his side has the ball and the spot lies behind him.</summary>
    protected Vector3 OrCustomSpot(Vector3 tactical)
    {
        if (Player.GetCurTactic() is not { } tactic) return tactical;
        if (Sides.CustomSpot(Player, tactic.movetoTargetWithoutBall, tactic.horizalMoveWithoutBall, tactic.verticalMoveWithoutBall) is not { } own) return tactical;
        return ball.HolderTeam != Player.GameTeam || Player.IsFrontOfMe(own, 0) ? own : tactical;
    }

    /// <summary>False once he is there.</summary>
    protected bool GoTo(Vector3 target, MovementType movement)
    {
        KeepInField(ref target);
        if (Player.MoveTo(deltaTime, target, false, movement)) return false;
        Player.FocusToBall(deltaTime, ball);
        return true;
    }
}
