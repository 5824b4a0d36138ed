using System.Numerics;

namespace Turf;

/// <summary>A solid shape, or with <see cref="IsZone"/> a zone that only reports what is inside. It belongs to the body above it and follows its own object.</summary>
public abstract class Collider : Component
{
    static int _count;

    Shape _shape;
    Vector3 _centre;
    int _version = -1;
    RigidBody? _body;
    int _bodyFound = -1;

    public Vector3 Centre;
    public bool IsZone;
    public PhysicsMaterial? Material;

    internal readonly int Number = ++_count;

    /// <summary>Somebody on its object or its body's object wants to know about zones.</summary>
    internal bool WatchesZones;

    /// <summary>The nearest body on this object or above.</summary>
    public RigidBody? Body
    {
        get
        {
            if (_bodyFound != Solids.TreeVersion)
            {
                _body = Object.Above<RigidBody>(alsoHidden: true);
                _bodyFound = Solids.TreeVersion;
            }
            return _body;
        }
    }

    /// <summary>Smallest box along the world's axes.</summary>
    public (Vector3 Low, Vector3 High) Bounds
    {
        get
        {
            ref readonly var shape = ref Shape;
            var reach = shape.Reach;
            return (shape.Centre - reach, shape.Centre + reach);
        }
    }

    /// <summary>Inside the axis-aligned bounds, edge included.</summary>
    public bool BoundsContain(Vector3 point)
    {
        var (low, high) = Bounds;
        return point.X >= low.X && point.Y >= low.Y && point.Z >= low.Z && point.X <= high.X && point.Y <= high.Y && point.Z <= high.Z;
    }

    /// <summary>Where it stands at this moment.</summary>
    internal ref readonly Shape Shape
    {
        get
        {
            int version = Place.Version;
            if (version == _version && Centre == _centre && !HasNewSize()) return ref _shape;
            (_version, _centre) = (version, Centre);
            var turn = Quaternion.Normalize(Place.Rotation);
            _shape.X = Vector3.Transform(Vector3.UnitX, turn);
            _shape.Y = Vector3.Transform(Vector3.UnitY, turn);
            _shape.Z = Vector3.Transform(Vector3.UnitZ, turn);
            _shape.Centre = Place.ToWorld(Centre);
            (_shape.Half, _shape.Radius) = Measure(Vector3.Abs(Place.Scale));
            _shape.Reach = Vector3.Abs(_shape.X) * _shape.Half.X + Vector3.Abs(_shape.Y) * _shape.Half.Y + Vector3.Abs(_shape.Z) * _shape.Half.Z + new Vector3(_shape.Radius);
            return ref _shape;
        }
    }

    /// <summary>Its fields have changed since the last time.</summary>
    private protected abstract bool HasNewSize();

    /// <summary>Half the size of the box, and the radius of the round skin about it.</summary>
    private protected abstract (Vector3 Half, float Radius) Measure(Vector3 scale);

    protected override void Enabled() => Solids.Join(this);
    protected override void Disabled() => Solids.Leave(this);
    protected override void Destroyed() => Solids.ForgetIgnored(this);
}

public sealed class BoxCollider : Collider
{
    Vector3 _size;

    public Vector3 Size = Vector3.One;

    private protected override bool HasNewSize()
    {
        if (Size == _size) return false;
        _size = Size;
        return true;
    }

    private protected override (Vector3 Half, float Radius) Measure(Vector3 scale) => (Size * scale / 2, 0);
}

public sealed class SphereCollider : Collider
{
    float _radius;

    public float Radius = 0.5f;

    private protected override bool HasNewSize()
    {
        if (Radius == _radius) return false;
        _radius = Radius;
        return true;
    }

    private protected override (Vector3 Half, float Radius) Measure(Vector3 scale) =>
        (Vector3.Zero, Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
}

public enum Axis { X, Y, Z }

public sealed class CapsuleCollider : Collider
{
    (float, float, Axis) _size;

    public float Radius = 0.5f, Height = 2;
    public Axis Along = Axis.Y;

    private protected override bool HasNewSize()
    {
        if ((Radius, Height, Along) == _size) return false;
        _size = (Radius, Height, Along);
        return true;
    }

    /// <summary>Middles of both round ends in the world.</summary>
    public (Vector3 A, Vector3 B) Ends
    {
        get
        {
            ref readonly var shape = ref Shape;
            var way = shape.X * shape.Half.X + shape.Y * shape.Half.Y + shape.Z * shape.Half.Z;
            return (shape.Centre - way, shape.Centre + way);
        }
    }

    private protected override (Vector3 Half, float Radius) Measure(Vector3 scale)
    {
        var (length, across) = Along switch
        {
            Axis.X => (scale.X, MathF.Max(scale.Y, scale.Z)),
            Axis.Y => (scale.Y, MathF.Max(scale.X, scale.Z)),
            _ => (scale.Z, MathF.Max(scale.X, scale.Y))
        };
        float radius = Radius * across, half = MathF.Max(0, Height * length / 2 - radius);
        return (Along switch { Axis.X => new(half, 0, 0), Axis.Y => new(0, half, 0), _ => new(0, 0, half) }, radius);
    }
}
