using System.Numerics;

namespace Turf;

[Flags]
public enum Locks { None = 0, MoveX = 2, MoveY = 4, MoveZ = 8, Move = 14, TurnX = 16, TurnY = 32, TurnZ = 64, Turn = 112 }

/// <summary>A body that physics moves, or that pushes others when it is kinematic.</summary>
public sealed class RigidBody : Component
{
    bool _isKinematic;
    Vector3 _velocity, _spin;

    public float Mass = 1;
    public float Damping; // share of speed lost per second
    public float SpinDamping = 0.05f;
    public bool UsesGravity = true;
    public bool DetectsFastHits;
    public Locks Locked;

    internal Vector3 Force; // acts for the next step only
    internal Vector3 LastPosition;

    /// <summary>A kinematic body is moved only by its place; it has no velocity.</summary>
    public bool IsKinematic
    {
        get => _isKinematic;
        set
        {
            _isKinematic = value;
            if (value) _velocity = _spin = Force = Vector3.Zero;
        }
    }

    public Vector3 Position { get => Place.Position; set => Place.Position = value; }
    public Quaternion Rotation { get => Place.Rotation; set => Place.Rotation = value; }

    /// <summary>Writes are ignored while kinematic.</summary>
    public Vector3 Velocity { get => _velocity; set => _velocity = _isKinematic ? Vector3.Zero : value; }

    /// <summary>Radians per second about each axis.</summary>
    public Vector3 Spin { get => _spin; set => _spin = _isKinematic ? Vector3.Zero : value; }

    /// <summary>Between the last two steps, for drawing only.</summary>
    public Vector3 SmoothPosition => IsKinematic || LastPosition == default ? Position : Vector3.Lerp(LastPosition, Position, Physics.ShareOfStep);

    /// <summary>A kick: mass plays no part.</summary>
    public void AddVelocity(Vector3 change) => Velocity += change;

    /// <summary>A force for the next step only.</summary>
    public void Push(Vector3 force)
    {
        if (!_isKinematic) Force += force;
    }
}
