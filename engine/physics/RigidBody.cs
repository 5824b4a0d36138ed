using System.Numerics;

namespace Turf;

[Flags]
public enum Locks { None = 0, MoveX = 2, MoveY = 4, MoveZ = 8, Move = 14, TurnX = 16, TurnY = 32, TurnZ = 64, Turn = 112 }

/// <summary>
/// A body that physics moves, or that pushes others when it is kinematic. One that can't tip over
/// (<see cref="Locks.TurnX"/> and <see cref="Locks.TurnZ"/>) stands on the ground like a man, every other one flies and rolls like a ball.
/// </summary>
public sealed class RigidBody : Component
{
    const float FastestMan = 18; // m/s; who comes further in a step was put there

    bool _isKinematic;
    Vector3 _velocity, _spin;
    Vector3 _before, _after; // places at both ends of the last step
    bool _hasStepped;

    public float Mass = 1;
    public float Damping; // share of speed lost per second
    public float SpinDamping = 0.05f;
    public bool UsesGravity = true;
    public Locks Locked;

    internal readonly List<Collider> Colliders = [], Limbs = [];
    internal Vector3 Force; // acts for the next step only

    /// <summary>How far game code, or a man's own velocity, has moved the body since the last step, and how fast.</summary>
    internal Vector3 Moved, MovedAt;

    /// <summary>A kinematic body is moved only by its place; it has no velocity.</summary>
    [Authored]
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
    public Vector3 SmoothPosition => Position is var now && now == _after ? Vector3.Lerp(_before, _after, Physics.ShareOfStep) : now;

    /// <summary>A kick: mass plays no part.</summary>
    public void AddVelocity(Vector3 change) => Velocity += change;

    /// <summary>A force for the next step only.</summary>
    public void Push(Vector3 force)
    {
        if (!_isKinematic) Force += force;
    }

    internal bool Stands => (Locked & (Locks.TurnX | Locks.TurnZ)) == (Locks.TurnX | Locks.TurnZ);

    protected override void Enabled() => Solids.Join(this);

    protected override void Disabled()
    {
        Solids.Leave(this);
        _hasStepped = false;
    }

    /// <param name="seconds">What game code had to move it in.</param>
    internal void BeginStep(float seconds)
    {
        _before = Position;
        Moved = _hasStepped ? _before - _after : Vector3.Zero;
        MovedAt = Moved / seconds;
        if (MovedAt.LengthSquared() > FastestMan * FastestMan) Moved = MovedAt = Vector3.Zero;
    }

    /// <summary>Forces, gravity and damping change the speed; then the forces are spent.</summary>
    internal void Accelerate(float seconds, Vector3 gravity)
    {
        _velocity += (gravity + Force / MathF.Max(Mass, 1e-4f)) * seconds;
        _velocity *= MathF.Max(0, 1 - Damping * seconds);
        _spin *= MathF.Max(0, 1 - SpinDamping * seconds);
        Force = Vector3.Zero;
        _velocity *= new Vector3((Locked & Locks.MoveX) == 0 ? 1 : 0, (Locked & Locks.MoveY) == 0 ? 1 : 0, (Locked & Locks.MoveZ) == 0 ? 1 : 0);
        _spin *= new Vector3((Locked & Locks.TurnX) == 0 ? 1 : 0, (Locked & Locks.TurnY) == 0 ? 1 : 0, (Locked & Locks.TurnZ) == 0 ? 1 : 0);
    }

    internal void EndStep()
    {
        _after = Position;
        _hasStepped = true;
    }
}
