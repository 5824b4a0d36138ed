/*
 * Turns the current situation into a DecideAction for the man with the ball. UpdateDecision fans
 * out points towards goal, has the dribble system pick one, and ScoreAndSelectAction then names
 * the situation from the run's direction, the men close by and the passing angle. The decision is
 * returned and also stored on the player. The helper systems and the target list live on between
 * calls, so each call overwrites what the last one left in them.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Decides where the man with the ball runs, and names his situation.</summary>
public sealed class PlayerDecisionSystem
{
    /// <summary>
    /// Closer together near the line to goal, where small turns matter more. With four distances
    /// they give at most 60 points.
    /// </summary>
    internal static readonly float[] Angles = [-60, -45, -30, -20, -15, -10, -5, 0, 5, 10, 15, 20, 30, 45, 60];
    static readonly float[] Distances = [2, 3, 4, 5];

    readonly DribbleDecisionSystem dribbleSystem = new();
    readonly SmartPassSystem passSystem = new();
    readonly List<Vector3> _targets = [];

    /// <summary>Asked every frame of a run, and decides afresh each time.</summary>
    public DecideAction UpdateDecision(IFootballer player, IFootballer[] teammates, IFootballer[] opponents, Vector3 targetGoal, Vector3 myGoal)
    {
        // Must come before the point is evaluated, so that the pass system holds this call's men
        // and goals, not those of the previous call.
        passSystem.Setup(teammates, opponents, targetGoal, myGoal);
        dribbleSystem.smartPassSystem = passSystem;

        var best = dribbleSystem.EvaluateBestDribblePoint(GenerateDribbleTargets(player, targetGoal), player, teammates, opponents, targetGoal);
        var decision = new DecideAction
        {
            CurrentAction = ScoreAndSelectAction(player, best, teammates, opponents, targetGoal),
            TargetMove = best,
            moveSpeed = moveType.Low
        };
        player.LastDribbleAction = decision;
        return decision;
    }

    /// <summary>The list is used again by the next call.</summary>
    public List<Vector3> GenerateDribbleTargets(IFootballer player, Vector3 goal) => DribbleDecisionSystem.FanOut(player, goal, Angles, Distances, _targets);

    public DribbleAction ScoreAndSelectAction(IFootballer player, Vector3 bestPoint, IFootballer[] teammates, IFootballer[] opponents, Vector3 goal)
    {
        var place = player.Position;
        float alignment = FieldUtils.GoalAlignmentScore(place, bestPoint, goal);
        bool isAlone = CountTeammatesNearby(place, teammates) <= 1; // he counts himself
        bool isSurrounded = CountOpponentsNearby(place, opponents) >= 3;
        // Under 30 degrees means that some team-mate's direction has a dot product above about
        // 0.87 with the line to goal.
        bool hasPassAhead = GetBestPassAngle(player, teammates, goal) < 30;

        // The first match wins, so the order matters. An alignment of 0.5 among three opponents is
        // CutInside, but HoldPosition if he is also alone with a pass ahead, because that test
        // comes earlier.
        if (alignment > 0.85f && !isSurrounded) return DribbleAction.SprintForward;
        if (isSurrounded && isAlone && hasPassAhead) return DribbleAction.HoldPosition;
        if (isAlone && hasPassAhead && alignment < 0.3f) return DribbleAction.PullDefenders;
        if (alignment > 0.4f && isSurrounded) return DribbleAction.CutInside;
        if (!isSurrounded && !isAlone) return DribbleAction.MoveToOpenSpace;
        // Left over are, for example, a lone man without a pass ahead whose run is not direct
        // enough to sprint, and a surrounded one with support whose alignment is 0.4 or less.
        return DribbleAction.WaitSupport;
    }

    /// <summary>Between the line to goal and the team-mate nearest to that line; 90 when nobody is ahead.</summary>
    public float GetBestPassAngle(IFootballer player, IFootballer?[] teammates, Vector3 goal)
    {
        var place = player.Position;
        var toGoal = Geometry.Direction(goal - place);
        // Starting from 0 ignores men level or behind, whose dot product is not positive, and acos
        // of 0 gives the 90 degrees for nobody ahead.
        float best = 0;
        foreach (var mate in teammates)
            if (mate != null && mate != player) best = MathF.Max(best, Vector3.Dot(Geometry.Direction(mate.Position - place), toGoal));
        // Rounding can push the dot product of two unit vectors just above 1, where Acos would
        // return NaN.
        return float.RadiansToDegrees(MathF.Acos(MathF.Min(best, 1)));
    }

    /// <summary>How many team-mates have more room than the point.</summary>
    public float EvaluateSupportOpportunities(Vector3 point, IFootballer?[] teammates, IFootballer[] opponents)
    {
        // With three opponents near the point and team-mates who have 1, 3 and 0 near them, the
        // result is 2, as equal counts don't qualify.
        int atPoint = CountOpponentsNearby(point, opponents), count = 0;
        foreach (var mate in teammates)
            if (mate != null && CountOpponentsNearby(mate.Position, opponents) < atPoint) count++;
        return count;
    }

    /// <summary>
    /// ScoreAndSelectAction relies on these default radii, so changing one shifts when a man counts
    /// as surrounded or alone.
    /// </summary>
    public int CountOpponentsNearby(Vector3 pos, IFootballer[] opponents, float radius = 4) => FieldUtils.CountOpponentsNearby(pos, opponents, radius);

    public int CountTeammatesNearby(Vector3 pos, IFootballer[] teammates, float radius = 6) => FieldUtils.CountTeammatesNearby(pos, teammates, radius);
}
