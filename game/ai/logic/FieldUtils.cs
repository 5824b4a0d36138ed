using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>The pitch as pass and dribble decisions see it, and who stands near a point.</summary>
public static class FieldUtils
{
    public static readonly float fieldLength = 117;
    public static readonly float fieldWidth = 76;

    const float LineMargin = 1.5f;

    /// <summary>Room enough to play the ball on: the lines themselves are too near.</summary>
    public static bool IsValidFieldPosition(Vector3 pos) =>
        pos.X >= LineMargin && pos.X <= fieldLength - LineMargin && pos.Z >= LineMargin && pos.Z <= fieldWidth - LineMargin;

    /// <summary>Endless when there is no opponent.</summary>
    public static float DistanceToClosestOpponent(Vector3 pos, IFootballer[]? opponents)
    {
        float closest = float.PositiveInfinity;
        foreach (var opponent in opponents ?? []) closest = MathF.Min(closest, Vector3.Distance(pos, opponent.Position));
        return closest;
    }

    public static Vector3 GetAttackDirection(Vector3 playerPos, Vector3 targetGoal) => Geometry.Direction(targetGoal - playerPos);

    /// <summary>1 when the run leads straight at the goal, -1 when it leads away.</summary>
    public static float GoalAlignmentScore(Vector3 playerPos, Vector3 dribbleTarget, Vector3 goal) =>
        Vector3.Dot(Geometry.Direction(dribbleTarget - playerPos), Geometry.Direction(goal - playerPos));

    public static bool HasOpenSpace(Vector3 position, IFootballer[] opponents, float radius) => CountNearby(position, opponents, radius) == 0;

    public static int CountOpponentsNearby(Vector3 position, IFootballer[] opponents, float radius) => CountNearby(position, opponents, radius);

    public static int CountTeammatesNearby(Vector3 position, IFootballer[] teammates, float radius) => CountNearby(position, teammates, radius);

    static int CountNearby(Vector3 position, IFootballer[] men, float radius)
    {
        int count = 0;
        foreach (var man in men)
            if (Vector3.Distance(position, man.Position) < radius) count++;
        return count;
    }

    internal static float Clamp01(float value) => value >= 1 ? 1 : value > 0 ? value : 0;

    /// <summary>Turned about the vertical, positive to the right.</summary>
    internal static Vector3 Turned(this Vector3 v, float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new(v.X * cos + v.Z * sin, v.Y, v.Z * cos - v.X * sin);
    }
}
