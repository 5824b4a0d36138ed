using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A goal: where it stands, what a shooter can aim at, and how hard and how straight his shot flies.</summary>
public sealed class GoalNet : Component
{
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
    public (SceneObject? Point, float FreeAngle) GetShootingVector(PlayerBase playerBase, PlayerBase[] colliders, bool isShootOut) => throw new NotImplementedException();

    /// <summary>The user's own corner, unless somebody blocks it and another is freer.</summary>
    public (SceneObject? Point, float FreeAngle) GetShootingVectorTarget(PlayerBase playerBase, PlayerBase[] colliders, bool isShootOut, int indexTarget) => throw new NotImplementedException();

    /// <summary>The velocity of this footballer's shot at a point; a poor shooter errs, less so from near.</summary>
    public Vector3 GetShootingVectorFromPoint(PlayerBase playerBase, Vector3 point) => throw new NotImplementedException();
}
