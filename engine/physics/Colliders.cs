using System.Numerics;

namespace Turf;

/// <summary>A solid shape, or with <see cref="IsZone"/> a zone that only reports what is inside. It belongs to the body above it and follows its own object.</summary>
public abstract class Collider : Component
{
    public Vector3 Centre;
    public bool IsZone;
    public PhysicsMaterial? Material;

    /// <summary>The nearest body on this object or above.</summary>
    public RigidBody? Body => Object.Above<RigidBody>(alsoHidden: true);

    /// <summary>Smallest box along the world's axes.</summary>
    public abstract (Vector3 Low, Vector3 High) Bounds { get; }

    /// <summary>Inside the axis-aligned bounds, edge included.</summary>
    public bool BoundsContain(Vector3 point)
    {
        var (low, high) = Bounds;
        return point.X >= low.X && point.Y >= low.Y && point.Z >= low.Z && point.X <= high.X && point.Y <= high.Y && point.Z <= high.Z;
    }
}

public sealed class BoxCollider : Collider
{
    public Vector3 Size = Vector3.One;

    public override (Vector3 Low, Vector3 High) Bounds
    {
        get
        {
            var m = Place.ToWorldMatrix();
            var half = Size / 2;
            var reach = Abs(Vector3.TransformNormal(new(half.X, 0, 0), m)) + Abs(Vector3.TransformNormal(new(0, half.Y, 0), m)) + Abs(Vector3.TransformNormal(new(0, 0, half.Z), m));
            var middle = Vector3.Transform(Centre, m);
            return (middle - reach, middle + reach);
        }
    }

    static Vector3 Abs(Vector3 v) => Vector3.Abs(v);
}

public sealed class SphereCollider : Collider
{
    public float Radius = 0.5f;

    public override (Vector3 Low, Vector3 High) Bounds
    {
        get
        {
            var middle = Place.ToWorld(Centre);
            var reach = new Vector3(Radius * MathF.Max(Place.Scale.X, MathF.Max(Place.Scale.Y, Place.Scale.Z)));
            return (middle - reach, middle + reach);
        }
    }
}

public enum Axis { X, Y, Z }

public sealed class CapsuleCollider : Collider
{
    public float Radius = 0.5f, Height = 2;
    public Axis Along = Axis.Y;

    /// <summary>Middles of both round ends in the world.</summary>
    public (Vector3 A, Vector3 B) Ends
    {
        get
        {
            var way = (Along == Axis.X ? Vector3.UnitX : Along == Axis.Y ? Vector3.UnitY : Vector3.UnitZ) * MathF.Max(0, Height / 2 - Radius);
            return (Place.ToWorld(Centre - way), Place.ToWorld(Centre + way));
        }
    }

    public override (Vector3 Low, Vector3 High) Bounds
    {
        get
        {
            var (a, b) = Ends;
            var reach = new Vector3(Radius);
            return (Vector3.Min(a, b) - reach, Vector3.Max(a, b) + reach);
        }
    }
}
