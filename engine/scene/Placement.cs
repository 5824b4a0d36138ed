/*
 * Stores an object's position, rotation and scale against its parent and derives the world values
 * on demand. Writing a local value marks this place and those below it stale; reading a world
 * value lets Refresh bring the parents up to date first and then combine. World setters convert
 * through the parent and store only local values. Where a Pose is set, it is applied before a
 * local position or rotation is used, so that waiting bone values are seen.
 */
using System.Numerics;

namespace Turf;

/// <summary>Where a scene object is, against its parent and in the world.</summary>
public sealed class Placement
{
    readonly SceneObject _object;
    Vector3 _localPosition, _localScale = Vector3.One;
    Quaternion _localRotation = Quaternion.Identity;

    // World values are worked out when somebody asks. A stale place has only stale places below it.
    Vector3 _position, _scale = Vector3.One;
    Quaternion _rotation = Quaternion.Identity;
    bool _isStale = true;
    /// <summary>
    /// Counts refreshes, so several writes between two reads raise it by one only.
    /// </summary>
    int _version;

    internal Placement(SceneObject owner) => _object = owner;

    /// <summary>Poses the bones below when somebody looks; only skeletons have one.</summary>
    internal IPoseSource? Pose;

    /// <summary>Told when game code writes a place, so that bodies and rectangles can follow.</summary>
    internal IFollowsPlace? Follower;

    public Vector3 LocalPosition
    {
        get { Pose?.ApplyPose(); return _localPosition; }
        set
        {
            // Applied before the write, or a pose still waiting could overwrite the new value
            // later.
            Pose?.ApplyPose();
            _localPosition = value;
            Written();
        }
    }

    public Quaternion LocalRotation
    {
        get { Pose?.ApplyPose(); return _localRotation; }
        set
        {
            Pose?.ApplyPose();
            _localRotation = value;
            Written();
        }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            // Unlike position and rotation, a new scale is not told to the Follower.
            _localScale = value;
            MarkStale();
        }
    }

    public Vector3 Position
    {
        get { Refresh(); return _position; }
        // With an unrotated parent at x = 10 and scale 2, a world x of 14 is stored as (14 - 10) /
        // 2 = 2.
        set => LocalPosition = Parent is { } parent ? parent.ToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get { Refresh(); return _rotation; }
        // World rotation is parent * local, so the parent's inverse has to stand on the left.
        set => LocalRotation = Parent is { } parent ? Quaternion.Inverse(parent.Rotation) * value : value;
    }

    /// <summary>Product of all scales from the root down.</summary>
    public Vector3 Scale
    {
        get { Refresh(); return _scale; }
        internal set
        {
            // Unscaled reads the parent's stored scale without refreshing it. A wanted 6 under a
            // parent scale of 2 is stored as 3.
            Parent?.Refresh();
            LocalScale = Parent?.Unscaled(value) ?? value;
        }
    }

    /// <summary>Degrees about x, y and z; read back as 0..360.</summary>
    public Vector3 Angles
    {
        get => Geometry.ToEuler(Rotation);
        set => Rotation = Geometry.FromEuler(value);
    }

    public Vector3 LocalAngles
    {
        get => Geometry.ToEuler(LocalRotation);
        set => LocalRotation = Geometry.FromEuler(value);
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up
    {
        get => Vector3.Transform(Vector3.UnitY, Rotation);
        set
        {
            // Keeps the facing as near as the new up allows. If up lies along Forward the cross
            // product is zero and the present Right steps in: from no rotation, up (0,0,1) gives
            // the facing (0,-1,0). A zero up changes nothing.
            var right = Geometry.Direction(Vector3.Cross(value, Forward));
            if (Geometry.Direction(value) != Vector3.Zero) Rotation = Geometry.Facing(Vector3.Cross(right != Vector3.Zero ? right : Right, value), value);
        }
    }

    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => Rotation = Geometry.Facing(value);
    }

    Placement? Parent => _object.Parent?.Place;

    public Matrix4x4 ToWorldMatrix()
    {
        Refresh();
        // Vectors are rows here, so the scale on the left applies first, as in ToWorld. The
        // rotation is normalized because products of quaternions drift from unit length, which
        // would distort the matrix.
        var matrix = Matrix4x4.CreateScale(_scale) * Matrix4x4.CreateFromQuaternion(Quaternion.Normalize(_rotation));
        matrix.Translation = _position;
        return matrix;
    }

    public Vector3 ToWorld(Vector3 localPoint)
    {
        Refresh();
        return _position + Vector3.Transform(localPoint * _scale, _rotation);
    }

    public Vector3 ToLocal(Vector3 worldPoint)
    {
        Refresh();
        return Unscaled(Vector3.Transform(worldPoint - _position, Quaternion.Inverse(_rotation)));
    }

    public Vector3 DirectionToWorld(Vector3 direction) => Vector3.Transform(direction, Rotation);

    public Vector3 DirectionToLocal(Vector3 direction, bool undoScale = false)
    {
        // Reading Rotation also refreshes _scale, which Unscaled needs.
        var local = Vector3.Transform(direction, Quaternion.Inverse(Rotation));
        return undoScale ? Unscaled(local) : local;
    }

    public void Set(Vector3 position, Quaternion rotation)
    {
        // Both setters tell the Follower, so it hears first of the new position with the old
        // rotation.
        Position = position;
        Rotation = rotation;
    }

    public void LookAt(Vector3 point, Vector3? up = null)
    {
        var way = point - Position;
        // A point at this very position gives no direction, and the rotation stays.
        if (Geometry.Direction(way) != Vector3.Zero) Rotation = Geometry.Facing(way, up);
    }

    /// <summary>About the object's own axis.</summary>
    public void Turn(Vector3 axis, float degrees) =>
        LocalRotation *= Quaternion.CreateFromAxisAngle(Geometry.Direction(axis), float.DegreesToRadians(degrees));

    /// <summary>Sets local values without telling anybody; the animator's way.</summary>
    internal void SetPosed(Vector3 localPosition, Quaternion localRotation)
    {
        // Written to the fields directly, since the property setters would apply the pose again
        // and tell the Follower.
        _localPosition = localPosition;
        _localRotation = localRotation;
        MarkStale();
    }

    internal void MarkStale()
    {
        // Stopping here is right only because Refresh freshens parents before children, so nothing
        // below a stale place is fresh. Without that rule, places further down would keep old
        // world values.
        if (_isStale) return;
        _isStale = true;
        var children = _object.ChildArray;
        for (int i = 0, count = _object.ChildCount; i < count; i++) children[i].Place.MarkStale();
    }

    /// <summary>Changes whenever the place in the world has.</summary>
    internal int Version
    {
        get { Refresh(); return _version; }
    }

    void Written()
    {
        // Marked first, so that a Follower reading world values gets the new ones. Followers of
        // places below are not told.
        MarkStale();
        Follower?.PlaceWritten();
    }

    void Refresh()
    {
        if (!_isStale) return;
        // Must come before the local values are read, as the pose may change them.
        Pose?.ApplyPose();
        if (Parent is { } parent)
        {
            parent.Refresh();
            _rotation = parent._rotation * _localRotation;
            _scale = parent._scale * _localScale;
            // Scaled, then turned, then moved: local (0,0,3) under a parent at (10,0,0) with scale
            // 2 and a quarter turn about y becomes (0,0,6), then (6,0,0), then (16,0,0).
            _position = parent._position + Vector3.Transform(_localPosition * parent._scale, parent._rotation);
        }
        else (_position, _rotation, _scale) = (_localPosition, _localRotation, _localScale);
        _isStale = false;
        _version++;
    }

    /// <summary>
    /// Uses _scale as it stands, so callers refresh first.
    /// </summary>
    Vector3 Unscaled(Vector3 v) => new(Divide(v.X, _scale.X), Divide(v.Y, _scale.Y), Divide(v.Z, _scale.Z));

    /// <summary>
    /// An axis scaled to zero can't be undone; 0 keeps infinities and NaN out of the local values.
    /// </summary>
    static float Divide(float value, float scale) => scale == 0 ? 0 : value / scale;
}

/// <summary>Writes a waiting pose to its bones.</summary>
interface IPoseSource
{
    /// <summary>
    /// Called on each read or write of a local position or rotation, so it runs often, even when no
    /// pose is waiting.
    /// </summary>
    void ApplyPose();
}

interface IFollowsPlace
{
    void PlaceWritten();
}
