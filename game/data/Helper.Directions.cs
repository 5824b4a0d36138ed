/*
 * Scores directions for a footballer and answers questions about angles, distances and sides.
 * FindBestDirectionAngel tries turns of 45, 60 and 90 degrees, FindBestDirection a fan of 90
 * degrees ahead; both add a reward for heading to the goal and take off a penalty for opponents
 * within 6 m. The methods keep no state: they compute from what is passed in, some with a random
 * draw.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Which way a footballer can go, where a shot strays to, and who is near. Runs for many footballers each frame.
public static partial class Helper
{
    public const float detectionRadius = 6; // m
    public const float fieldOfViewAngle = 90;
    public const int directionSteps = 36;

    /// <summary>
    /// Each is tried to both sides, so straight ahead is never among the candidates.
    /// </summary>
    static readonly float[] checkAngles = [45, 60, 90];

    /// <summary>No opponent stands in view near the point ahead.</summary>
    public static bool CanMoveForward(float viewAngle, float frontDistance, float checkRadius, PlayerBase player, PlayerBase[] opponents)
    {
        // An opponent blocks only if he is both in the cone and near the point ahead. With
        // frontDistance 3 and checkRadius 2, one standing 4 m straight ahead is 1 m from the point
        // and blocks; one at 6 m is 3 m from it and doesn't.
        Vector3 position = player.Position, facing = player.PlayerController.Forward, ahead = position + facing * frontDistance;
        foreach (var opponent in opponents)
            if (Geometry.Angle(facing, opponent.Position - position) <= viewAngle / 2 && Vector3.Distance(opponent.Position, ahead) <= checkRadius) return false;
        return true;
    }

    /// <summary>
    /// True as soon as one opponent stands within 6 m and no more than 45 degrees off the way the
    /// footballer faces.
    /// </summary>
    public static bool IsOpponentBlocking(PlayerBase[] opponents, PlayerBase Player, Vector3 TargetGoalNet)
    {
        foreach (var opponent in opponents)
        {
            var way = opponent.Position - Player.Position;
            if (way.Length() <= detectionRadius && IsInFieldOfView(Geometry.Direction(way), TargetGoalNet, Player)) return true;
        }
        return false;
    }

    /// <summary>
    /// The direction must have length 1, because AngleOf takes the dot product as a cosine. A zero
    /// direction comes out as 90 degrees, outside the 45 allowed to each side.
    /// </summary>
    public static bool IsInFieldOfView(Vector3 directionToOpponent, Vector3 targetGoalNet, PlayerBase Player, string playerName = "") =>
        AngleOf(directionToOpponent, Player.PlayerController.Forward) <= fieldOfViewAngle / 2;

    /// <summary>Of the turns to both sides, the one that leads best to the goal and past the opponents.</summary>
    public static Vector3 FindBestDirectionAngel(Vector3 targetGoalNet, PlayerBase Player, PlayerBase[] opponents)
    {
        var best = Vector3.Zero;
        // Lower than any real score, so the first candidate counts even when opponents push it
        // under zero.
        float bestScore = float.NegativeInfinity;
        foreach (float angle in checkAngles)
        {
            Try(-angle);
            Try(angle);
        }
        return best;

        void Try(float angle)
        {
            var direction = Player.PlayerController.Forward.Turned(angle);
            float score = EvaluateDirectionAngel(direction, targetGoalNet, Player, opponents);
            // Only a higher score replaces the best, so at a tie the earlier candidate stays: the
            // smaller turn, and -45 before 45.
            if (score > bestScore) (best, bestScore) = (direction, score);
        }
    }

    public static float EvaluateDirectionAngel(Vector3 direction, Vector3 targetGoalNet, PlayerBase Player, PlayerBase[] opponents)
    {
        float score = TowardsGoal(direction, targetGoalNet, Player);
        foreach (var opponent in opponents)
        {
            var way = opponent.Position - Player.Position;
            // Measured from the direction tried, not from where the footballer faces, so opponents
            // at his side can count too. Past 90 degrees InTheWay would be 0 anyway.
            if (way.Length() <= detectionRadius && Geometry.Angle(direction, way) <= 90) score -= InTheWay(direction, way);
        }
        return score;
    }

    /// <summary>The best of 36 directions in front.</summary>
    public static Vector3 FindBestDirection(Vector3 targetGoalNet, PlayerBase Player, PlayerBase[] opponents)
    {
        var best = Vector3.Zero;
        float bestScore = float.NegativeInfinity;
        for (int i = 0; i < directionSteps; i++)
        {
            // From -45 degrees in steps of 2.5: step 18 is straight ahead, and step 35, the last,
            // is 42.5.
            var direction = Player.PlayerController.Forward.Turned(-fieldOfViewAngle / 2 + fieldOfViewAngle / directionSteps * i);
            float score = EvaluateDirection(direction, targetGoalNet, Player, opponents);
            if (score > bestScore) (best, bestScore) = (direction, score);
        }
        return best;
    }

    /// <summary>Only opponents whom the footballer sees count.</summary>
    public static float EvaluateDirection(Vector3 direction, Vector3 targetGoalNet, PlayerBase Player, PlayerBase[] opponents)
    {
        float score = TowardsGoal(direction, targetGoalNet, Player);
        foreach (var opponent in opponents)
        {
            var way = opponent.Position - Player.Position;
            // The view is the footballer's, so the same opponents count for each direction tried;
            // only their weight changes with it.
            if (way.Length() <= detectionRadius && IsInFieldOfView(Geometry.Direction(way), targetGoalNet, Player)) score -= InTheWay(direction, way);
        }
        return score;
    }

    /// <summary>
    /// 20 points straight at the goal, 10 at 45 degrees off, 0 from 90 degrees on.
    /// </summary>
    static float TowardsGoal(Vector3 direction, Vector3 goal, PlayerBase player) =>
        20 * Math.Clamp(1 - Geometry.Angle(direction, goal - player.Position) / 90, 0, 1);

    /// <summary>
    /// Heavier the nearer and the more in line: 1.9 m away straight on costs 10 / 2 = 5 points, 4.9
    /// m away at 45 degrees costs 5 / 5 = 1. The 0.1 keeps the division finite when both stand on
    /// one spot.
    /// </summary>
    static float InTheWay(Vector3 direction, Vector3 toOpponent) =>
        10 * Math.Clamp(1 - Geometry.Angle(direction, toOpponent) / 90, 0, 1) / (toOpponent.Length() + 0.1f);


    /// <summary>False only when the way leads back.</summary>
    public static bool IsDirTarget(Vector3 MoveDir, Vector3 targetDir) => Vector3.Dot(Geometry.Direction(MoveDir), Geometry.Direction(targetDir)) >= -0.7f;

    /// <summary>A shot's target as the footballer hits it: astray by minDev at skill 1, by maxDev at 0, across and up.</summary>
    public static Vector3 GetRandomDeviationTarget(Vector3 origin, float minDev, float maxDev, float skillFactor) =>
        origin + Chance.OnSphere() * (maxDev + (minDev - maxDev) * Math.Clamp(skillFactor, 0, 1)) * new Vector3(0, 1, 1);

    public static Vector3 RandomPointInRadius(Vector3 origin, float minDistance, float maxRadius) => origin + Chance.OnSphere() * new Vector3(0, 0.3f, 1);

    public static Vector3 GetRandomPositionAroundPoint(Vector3 center, float minRadius = 3, float maxRadius = 10)
    {
        // Angle 0 and radius 5 give a point 5 along X; the height stays the centre's.
        float angle = Chance.Float(0, MathF.Tau), radius = Chance.Float(minRadius, maxRadius);
        return center + new Vector3(MathF.Cos(angle) * radius, 0, MathF.Sin(angle) * radius);
    }

    /// <summary>The first of equally near ones.</summary>
    public static PlayerBase? FindNearestPlayerToTarget(PlayerBase[] listPlayers, Vector3 target, PlayerBase? excludePlayer = null)
    {
        PlayerBase? nearest = null;
        // Infinity lets the first footballer in. With an empty list, or only the excluded one, the
        // result stays null.
        float least = float.PositiveInfinity;
        foreach (var player in listPlayers)
        {
            if (player == excludePlayer) continue;
            float distance = Vector3.Distance(player.Position, target);
            if (distance < least) (nearest, least) = (player, distance);
        }
        return nearest;
    }

    public static float DistanceXZ(Vector3 pos1, Vector3 pos2) => (pos1 - pos2).Flat().Length();

    public static string IsLeftOrRIght(Vector3 target, Placement player)
    {
        // The sign tells the side: facing along Z with the target 2 along X gives 1 * 2 > 0, so
        // right. Straight ahead or behind gives 0, which counts as left.
        Vector3 facing = player.Forward, way = target - player.Position;
        return facing.Z * way.X - facing.X * way.Z > 0 ? "Right" : "Left";
    }

    /// <summary>Heights don't count, whatever the last argument says.</summary>
    public static float AngleWithTarget(Vector3 target, Placement player, bool userYaxis = false) =>
        AngleOf(Geometry.Direction((target - player.Position).Flat()), player.Forward);

    /// <summary>"Right", "Left", "Above", "Below", "Front" or "Behind", by the longest way.</summary>
    public static string CheckDir(Vector3 target, Placement player)
    {
        // In the footballer's own axes X is right, Y up and Z forward. A local target of (2, 1,
        // -3) is longest in Z, so it is Behind.
        var local = player.ToLocal(target);
        var size = Vector3.Abs(local);
        // Height wins only when it is strictly the longest; a tie of X and Z falls through to
        // Front or Behind.
        if (size.Y > size.X && size.Y > size.Z) return local.Y > 0 ? "Above" : "Below";
        if (size.X > size.Z) return local.X > 0 ? "Right" : "Left";
        return local.Z > 0 ? "Front" : "Behind";
    }

    /// <summary>Between directions of length 1, and 90 when one is missing.</summary>
    static float AngleOf(Vector3 a, Vector3 b) => float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(a, b), -1, 1)));
}
