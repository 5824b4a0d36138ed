using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A goal: where it stands, what a shooter can aim at, and how hard and how straight his shot flies.</summary>
public sealed class GoalNet : Component
{
    const float OpenAngle = 80; // degrees; nobody stands nearer to the line of the shot
    const float LowestRise = 1; // m/s

    public SceneObject middlePoint = null!; // its forward axis points into the pitch
    public SceneObject GoalColliders = null!;
    public SceneObject OutColliders = null!;
    public SceneObject[] goalTargets = []; // the user's choice, by index
    public SceneObject[] goalPoints = [];
    public SceneObject[] goalPointsShootOut = []; // beside the goal: where a shot that misses goes
    public SceneObject leftLimit = null!, rightLimit = null!; // the posts

    public Vector3 Position => middlePoint.Place.Position;
    public Vector3 Direction => middlePoint.Place.Forward;

    /// <summary>The aim point with the most room, with some luck, and its free angle.</summary>
    /// <param name="isShootOut">The shot is to miss.</param>
    public (SceneObject? Point, float FreeAngle) GetShootingVector(PlayerBase playerBase, PlayerBase[] colliders, bool isShootOut)
    {
        if (goalPoints.Length == 0) return (null, 0);

        var from = playerBase.Position;
        var best = Chance.Pick(goalPoints);
        float bestAngle = FreeAngle(from, best, colliders), bestScore = Score(best, bestAngle);
        foreach (var point in goalPoints)
        {
            float angle = FreeAngle(from, point, colliders), score = Score(point, angle);
            if (score < bestScore) (best, bestAngle, bestScore) = (point, angle, score);
        }
        if (isShootOut && goalPointsShootOut.Length > 0)
        {
            best = Chance.Pick(goalPointsShootOut);
            bestAngle = FreeAngle(from, best, colliders);
        }
        return (best, bestAngle);
    }

    /// <summary>The user's own corner, unless somebody blocks it and another is freer.</summary>
    public (SceneObject? Point, float FreeAngle) GetShootingVectorTarget(PlayerBase playerBase, PlayerBase[] colliders, bool isShootOut, int indexTarget)
    {
        if (goalPoints.Length == 0 || goalTargets.Length == 0) return (null, 0);

        var from = playerBase.Position;
        var best = goalTargets[Math.Clamp(indexTarget, 0, goalTargets.Length - 1)];
        float bestAngle = FreeAngle(from, best, colliders);
        if (bestAngle < OpenAngle)
            foreach (var point in goalPoints)
            {
                float angle = FreeAngle(from, point, colliders);
                if (Score(point, angle) < bestAngle) (best, bestAngle) = (point, angle);
            }

        if (isShootOut && goalPointsShootOut.Length > 0)
        {
            var chosen = best.Place.Position;
            best = goalPointsShootOut[0];
            foreach (var point in goalPointsShootOut)
                if (Vector3.DistanceSquared(point.Place.Position, chosen) < Vector3.DistanceSquared(best.Place.Position, chosen)) best = point;
            bestAngle = FreeAngle(from, best, colliders);
        }
        return (best, bestAngle);
    }

    /// <summary>The velocity of this footballer's shot at a point; a poor shooter errs, less so from near.</summary>
    public Vector3 GetShootingVectorFromPoint(PlayerBase playerBase, Vector3 point)
    {
        var settings = EngineSettings.Current;
        var shooter = playerBase.MatchPlayer;
        var way = point - playerBase.Position;
        float distance = way.Length(), skill = shooter.GetShooting;

        var erring = Ball.ApplyDirectionError(way, skill, -1);
        var aim = Geometry.Direction(Geometry.Blend(erring, way, settings.ShootErrorRemoveByDistance.At(distance)));
        float power = settings.ShootPowerByDistanceCurve.At(distance) * shooter.GetShootPower / 100 * settings.ShootPowerBySkillCurve.At(skill / 100);

        var velocity = (aim + aim.Flat() * settings.ShootingForwardAxisMultiplier) * power;
        velocity.Y = MathF.Max(velocity.Y + distance * settings.ShootingUpAxisDistanceMultiplier, LowestRise);
        return velocity;
    }

    /// <summary>How far, seen from the shooter, the nearest opponent stands off the line of the shot.</summary>
    static float FreeAngle(Vector3 from, SceneObject point, PlayerBase[] colliders)
    {
        var way = point.Place.Position - from;
        float free = OpenAngle;
        foreach (var blocker in colliders) free = MathF.Min(free, Geometry.Angle(blocker.Position - from, way));
        return free;
    }

    /// <summary>Lower is better.</summary>
    static float Score(SceneObject point, float freeAngle) =>
        Chance.Float(-5, 5) + (45 - freeAngle) * 0.5f + MathF.Abs(point.Place.Position.X - MatchManager.Current.fieldEndY * 0.5f);
}
