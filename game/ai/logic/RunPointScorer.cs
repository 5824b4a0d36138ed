using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>
/// Finds the best of several points to run to with the ball: room, a clear way on to goal, and somebody to pass to from there.
/// Men are read once per search, so that scoring many points stays cheap and makes no garbage.
/// </summary>
sealed class RunPointScorer
{
    const float MaxTurn = 60;
    const float NearBlocker = 1.5f, FarBlocker = 10;
    const float LookAhead = 4, FreeRoom = 3;
    const float CongestionReach = 6;

    readonly List<Vector3> _opponents = [];
    readonly List<Receiver> _receivers = [];

    /// <summary>A team-mate with the part of his pass score that doesn't depend on where the pass comes from.</summary>
    readonly record struct Receiver(Vector3 Place, float ToGoal, float Score);

    /// <summary>For the man with the ball. He can't turn at once, and anybody near his way blocks it. Zero when no point will do.</summary>
    public Vector3 ForCarrier(List<Vector3> candidates, IFootballer player, IFootballer[] teammates, IFootballer[] opponents, Vector3 goal, float blockThreshold) =>
        Best(candidates, player, teammates, opponents, goal, blockThreshold, isCarrier: true);

    /// <summary>For a man about to get the ball. He may turn anywhere, and only opponents near the point itself block it.</summary>
    public Vector3 ForReceiver(List<Vector3> candidates, IFootballer player, IFootballer[] teammates, IFootballer[] opponents, Vector3 goal, float blockThreshold) =>
        Best(candidates, player, teammates, opponents, goal, blockThreshold, isCarrier: false);

    Vector3 Best(List<Vector3> candidates, IFootballer player, IFootballer[] teammates, IFootballer[] opponents, Vector3 goal, float blockThreshold, bool isCarrier)
    {
        ReadMen(teammates, opponents, goal);
        Vector3 place = player.Position, facing = player.Facing;
        var best = isCarrier ? Vector3.Zero : place;
        float bestScore = float.MinValue;

        foreach (var point in candidates)
        {
            if (!FieldUtils.IsValidFieldPosition(point)) continue;
            var way = Geometry.Direction(point - place);
            if (isCarrier && Geometry.Angle(way, facing) > MaxTurn) continue;

            float score = Score(point, way, place, goal, blockThreshold, isCarrier);
            if (score <= bestScore) continue;
            bestScore = score;
            best = point;
        }
        return best;
    }

    float Score(Vector3 point, Vector3 way, Vector3 place, Vector3 goal, float blockThreshold, bool isCarrier)
    {
        var onToGoal = Geometry.Direction(goal - point);
        float bend = Geometry.Angle(way, onToGoal);
        var ahead = point + LookAhead * onToGoal;

        int blockers = 0;
        float nearestBlocker = float.MaxValue, congestion = 0;
        bool isFreeAhead = true;
        foreach (var opponent in _opponents)
        {
            float toPoint = Vector3.Distance(point, opponent);
            float along = Vector3.Dot(way, opponent - place);
            if (along >= 0 && (isCarrier ? Vector3.Distance(opponent, place + way * along) : toPoint) < blockThreshold)
            {
                blockers++;
                nearestBlocker = MathF.Min(nearestBlocker, toPoint);
            }
            if (Vector3.DistanceSquared(opponent, ahead) < FreeRoom * FreeRoom) isFreeAhead = false;
            if (toPoint < CongestionReach) congestion += 1 - toPoint / CongestionReach;
        }

        float pressure = 0.2f * blockers + FieldUtils.Clamp01((FarBlocker - nearestBlocker) / (FarBlocker - NearBlocker));
        float score = 1.2f * (1 - Vector3.Distance(point, goal) / 60)
            + (isFreeAhead ? 2 : 0)
            - 1.8f * pressure
            + 1.5f * (1 - MathF.Min(bend / 90, 1))
            + 1.2f * BestPassFrom(point, goal)
            + 1.5f * (1 - MathF.Min(congestion, 1));
        if (blockers == 0 && bend < 30) score += 1;

        float run = Vector3.Distance(place, point);
        if (isFreeAhead && (isCarrier ? run > 6 : run < 3)) score += 0.8f;
        return score;
    }

    /// <summary>0 when nobody can be passed to.</summary>
    float BestPassFrom(Vector3 point, Vector3 goal)
    {
        float toGoal = Vector3.Distance(point, goal), best = float.MinValue;
        var goalWay = Geometry.Direction(goal - point);
        foreach (var receiver in _receivers)
        {
            if (receiver.ToGoal >= toGoal || Geometry.Same(receiver.Place, point)) continue;
            best = MathF.Max(best, receiver.Score + PassScores.Alignment * Vector3.Dot(Geometry.Direction(receiver.Place - point), goalWay));
        }
        return best == float.MinValue ? 0 : best;
    }

    void ReadMen(IFootballer[] teammates, IFootballer[] opponents, Vector3 goal)
    {
        _opponents.Clear();
        foreach (var opponent in opponents) _opponents.Add(opponent.Position);

        _receivers.Clear();
        foreach (var mate in teammates)
        {
            var place = mate.Position;
            if (!FieldUtils.IsValidFieldPosition(place)) continue;

            float closest = float.PositiveInfinity;
            int near = 0;
            foreach (var opponent in _opponents)
            {
                float distance = Vector3.Distance(place, opponent);
                closest = MathF.Min(closest, distance);
                if (distance < PassScores.CrowdRadius) near++;
            }
            if (closest >= PassScores.LeastRoom) _receivers.Add(new(place, Vector3.Distance(place, goal), PassScores.Room(closest, near)));
        }
    }
}

/// <summary>How good a team-mate is as the target of a pass: his room and how well the pass leads to goal.</summary>
static class PassScores
{
    public const float LeastRoom = 3, CrowdRadius = 4;
    public const float Alignment = 0.5f;

    public static float Room(float closestOpponent, int opponentsNear) =>
        0.4f * FieldUtils.Clamp01(closestOpponent / 10) + 0.1f * (1 - FieldUtils.Clamp01(opponentsNear / 5f));
}
