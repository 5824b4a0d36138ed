/*
 * Offers two ways to steer a man with the ball. GenerateDribbleTargets lays out points in front of
 * him and EvaluateBestDribblePoint has the scorer choose one, while FindBestDribbleDirection tests
 * directions all round him and needs no candidates. The remaining methods rate a point by the men
 * around it. FanOut is shared with PlayerDecisionSystem, which brings its own angles, distances
 * and list.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Picks the point that a man with the ball should dribble to.</summary>
public sealed class DribbleDecisionSystem
{
    static readonly float[] Angles = [-60, -45, -30, -15, 0, 15, 30, 45, 60];
    static readonly float[] Distances = [2, 4, 6];

    readonly RunPointScorer _scorer = new();
    readonly List<Vector3> _targets = [];

    public SmartPassSystem? smartPassSystem;

    public void Setup(SmartPassSystem _smartPassSystem) => smartPassSystem = _smartPassSystem;

    /// <summary>The list is used again by the next call.</summary>
    public List<Vector3> GenerateDribbleTargets(IFootballer player, Vector3 goal) => FanOut(player, goal, Angles, Distances, _targets);

    /// <summary>Zero when no candidate will do.</summary>
    public Vector3 EvaluateBestDribblePoint(List<Vector3> candidates, IFootballer player, IFootballer[] teammates, IFootballer[] opponents, Vector3 targetGoal, float blockThreshold = 2) =>
        _scorer.ForCarrier(candidates, player, teammates, opponents, targetGoal, blockThreshold);

    /// <summary>The free way round that leads most directly to goal; straight on when all are blocked.</summary>
    public Vector3 FindBestDribbleDirection(IFootballer player, IFootballer[] opponents, Vector3 targetGoal, float avoidDistance = 4, float blockWidth = 3, int numDirections = 12)
    {
        var place = player.Position;
        // Below this speed the velocity gives no dependable direction, so the way he faces is used
        // instead.
        var ahead = player.Velocity.Length() > 0.1f ? Geometry.Direction(player.Velocity) : player.Facing;
        var toGoal = Geometry.Direction(targetGoal - place);
        var best = player.Facing;
        float bestScore = float.MinValue;

        for (int i = 0; i < numDirections; i++)
        {
            // Twelve directions lie 30 degrees apart, beginning with the way he is going. An equal
            // score doesn't replace the best, so of two equally good ways the earlier one stays.
            var way = Geometry.Direction(ahead.Turned(360f / numDirections * i));
            float score = Vector3.Dot(way, toGoal);
            // The cheap comparison comes first, so opponents are checked only for a way that would
            // become the best.
            if (score <= bestScore || SmartPassSystem.IsAnyBlocking(place, place + way * avoidDistance, opponents)) continue;
            bestScore = score;
            best = way;
        }
        return Geometry.Direction(best);
    }

    /// <summary>
    /// Only the opponent closest to the target counts. A gap of exactly 2 gives Normal and exactly
    /// 5 gives SprintForward, as does an empty array, whose distance is infinite.
    /// </summary>
    public moveType DecideDribbleSpeed(IFootballer player, Vector3 targetPoint, IFootballer[] teammates, IFootballer[] opponents) =>
        FieldUtils.DistanceToClosestOpponent(targetPoint, opponents) switch
        {
            < 2 => moveType.Low,
            < 5 => moveType.Normal,
            _ => moveType.SprintForward
        };

    /// <summary>
    /// Three team-mates within 4.5 and one opponent within 4 give 2; a negative result means that
    /// opponents outnumber them. The man himself counts if he is in the array and near the point.
    /// </summary>
    public float EvaluateSupportOpportunities(Vector3 point, IFootballer[] teammates, IFootballer[] opponents) =>
        CountTeammatesNearby(point, teammates) - CountOpponentsNearby(point, opponents);

    public int CountOpponentsNearby(Vector3 pos, IFootballer[] opponents) => FieldUtils.CountOpponentsNearby(pos, opponents, 4);

    public int CountTeammatesNearby(Vector3 pos, IFootballer[] teammates) => FieldUtils.CountTeammatesNearby(pos, teammates, 4.5f);

    /// <summary>Points in front of a man, spread about the line to goal.</summary>
    internal static List<Vector3> FanOut(IFootballer player, Vector3 goal, float[] angles, float[] distances, List<Vector3> into)
    {
        // Emptying the caller's list avoids a new one per call, but also wipes the points returned
        // last time.
        into.Clear();
        var place = player.Position;
        var toGoal = Geometry.Direction(goal - place);
        foreach (float angle in angles)
        {
            var way = Geometry.Direction(toGoal.Turned(angle));
            foreach (float distance in distances)
            {
                // With the goal along positive X, an angle of 30 and a distance of 4 lead from
                // (50, 0, 38) to about (53.5, 0, 36).
                var point = place + way * distance;
                // Points too near the lines are dropped, so the list can be shorter than angles
                // times distances, or empty.
                if (FieldUtils.IsValidFieldPosition(point)) into.Add(point);
            }
        }
        return into;
    }
}
