/*
 * Finds a defender's place for this tick and sends him there. Behave starts from the tactical
 * spot; DropsBehindBall pulls it back when his side lacks the ball, and only if that changes
 * nothing does KeepLine level it with the other defenders. MustCloseDown comes last and replaces
 * both spot and pace with a run at the ball.
 */
using System.Numerics;

namespace Touchline;

/// <summary>The back line keeps level, stays behind the ball and closes down whoever comes near.</summary>
public sealed class DefensiveTacticalPositioningBehaviour : AbstractTacticalPositioning
{
    const float OFFSIDE_LINE_X_DIFF_BETWEEN_BALL = -2;
    const float KEEP_DIST_BETWEEN_BALL_ON_X = 5;
    const float LEAK_CLOSER_0_1 = 0.5f;
    const float ClosingDownReach = 8;

    public override bool Behave(bool isAlreadyActive)
    {
        if (Player.IsWaller || Player.isAnimBlockMove() || Player.LogicDisable) return false;
        Player.CurrentAct = Acts.DefensiveTacticalPositioningBehaviour;

        var target = OrCustomSpot(TacticalSpot(Player.MarkingTarget));
        if (!DropsBehindBall(ref target)) KeepLine(ref target);
        if (Player.CaughtInOffside) return false;

        var movement = teamBehaviour == TeamBehaviour.WaitingForTeamGK ? MovementType.Normal : RequiredMovementType(Player.Position, target);
        if (MustCloseDown())
        {
            target = ball.Place.Position;
            movement = MovementType.BestHeCanDo;
        }
        // Stored before AvoidMarkers shifts the local copy, so the field keeps the intended spot
        // and not the detour.
        targetPosition = target;
        Player.AvoidMarkers(teammates, ref target, 5);
        return GoTo(target, movement);
    }

    /// <summary>Half-way back to 5 m behind a ball that his side doesn't have.</summary>
    bool DropsBehindBall(ref Vector3 target)
    {
        if (ball.HolderTeam == Player.GameTeam) return false;
        // Multiplying by attack makes one test serve both directions. Attacking towards +X with
        // the ball at 40, the limit is 35 and a spot at 45 moves to 40; a spot at 34 stays.
        float attack = Player.toGoalXDirection, behindBall = ball.Place.Position.X - KEEP_DIST_BETWEEN_BALL_ON_X * attack;
        if ((target.X - behindBall) * attack <= 0) return false;
        target.X = float.Lerp(target.X, behindBall, LEAK_CLOSER_0_1);
        return true;
    }

    /// <summary>Moves up to the deepest team-mate who has the ball in front of him.</summary>
    void KeepLine(ref Vector3 target)
    {
        var ballPlace = ball.Place.Position;
        // X times attack is smaller the deeper a man stands, whichever way he plays. Attacking
        // towards -X, mates at 70 and 60 give -70 and -60, so the line is 70.
        float attack = Player.toGoalXDirection, deepest = float.PositiveInfinity;
        foreach (var mate in teammates)
            if (mate != Player && !mate.IsGK && mate.IsFrontOfMe(ballPlace, OFFSIDE_LINE_X_DIFF_BETWEEN_BALL)) deepest = MathF.Min(deepest, mate.Position.X * attack);
        // Only a line level with him or ahead of him counts, so this never draws him back to a
        // deeper mate. With no such mate, deepest stays infinite and the spot is kept.
        if (!float.IsInfinity(deepest) && deepest >= Player.Position.X * attack) target.X = deepest * attack;
    }

    bool MustCloseDown()
    {
        if (Player.IsGK) return false;
        var holder = ball.HolderPlayer;
        // A loose ball still belongs to the side of its last holder; if there was none, nobody
        // closes down.
        if ((holder ?? ball.LastHolder)?.GameTeam is not { } side || side == Player.GameTeam) return false;
        if (Vector3.Distance(ball.Place.Position, Player.Position) >= ClosingDownReach) return false;
        if (holder != null && Vector3.Distance(holder.Position, Player.Position) < 5 && holder.IsAnim(PlayerAnimatorVariable.StopBall)) return false;

        var own = Player.GameTeam;
        return own.Team.TeamTactics.GetTacticSettings(own.Team.TacticPresetType, teamBehaviour).HowManyPlayersWillChaseTheBall(own.BallProgress) >= 0;
    }
}
