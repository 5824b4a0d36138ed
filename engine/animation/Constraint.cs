using System.Numerics;

namespace Turf;

/// <summary>Keeps its object, mostly a bone, at an offset from another one. It follows the clips and comes before late calls.</summary>
public abstract class Constraint : Component
{
    static readonly List<Constraint> All = [];

    public SceneObject? Source;
    public float Weight = 1;

    protected abstract void Hold(Placement source, float weight);

    protected override void Enabled() => All.Add(this);
    protected override void Disabled() => All.Remove(this);

    internal static void Run()
    {
        for (int i = 0; i < All.Count; i++)
            if (All[i] is { Weight: > 0 } constraint && constraint.Source.IsPresent()) constraint.Hold(constraint.Source.Place, Math.Min(1, constraint.Weight));
    }
}

public sealed class PositionConstraint : Constraint
{
    /// <summary>As the source sees it.</summary>
    public Vector3 Offset;

    protected override void Hold(Placement source, float weight) => Place.Position = Vector3.Lerp(Place.Position, source.ToWorld(Offset), weight);
}

public sealed class RotationConstraint : Constraint
{
    /// <summary>Against the source, in degrees.</summary>
    public Vector3 Offset;

    protected override void Hold(Placement source, float weight) =>
        Place.Rotation = Quaternion.Slerp(Place.Rotation, source.Rotation * Geometry.FromEuler(Offset), weight);
}
