/*
 * Hangs scene objects for the bones and the clips' ball under an animator's object and fills them
 * from its pose as late as possible. Await notes that a pose is due and marks the places stale;
 * ApplyPose then copies it over once. Read leaves the objects' places out and works out world
 * matrices from the drawn pose, unless PlaceWritten has been called since the last Await.
 */
using System.Numerics;

namespace Turf;

/// <summary>The bones of one figure as scene objects. They take their places when somebody looks at one, so a match that nobody watches hardly pays for them.</summary>
sealed class Figure : IPoseSource, IFollowsPlace
{
    readonly Animator _animator;
    readonly SceneObject[] _bones = new SceneObject[Human.Bones];
    readonly SceneObject _ball;
    /// <summary>
    /// Starts out waiting, so the first look fetches a pose even without an Await.
    /// </summary>
    bool _isWaiting = true, _isOverwritten;

    public Figure(Animator animator)
    {
        _animator = animator;
        // Parents have lower numbers than their children, so the object above exists by the time a
        // bone needs it.
        for (int i = 0; i < Human.Bones; i++) _bones[i] = Make(((BodyPart)i).ToString(), i == 0 ? animator.Object : _bones[Human.Parent[i]]);
        _ball = Make("ClipBall", animator.Object);

        SceneObject Make(string name, SceneObject under)
        {
            var bone = new SceneObject(name, under) { Layer = under.Layer };
            (bone.Place.Pose, bone.Place.Follower) = (this, this);
            return bone;
        }
    }

    public SceneObject this[BodyPart part] => _bones[(int)part];

    /// <summary>Where the clips have the ball.</summary>
    public SceneObject Ball => _ball;

    /// <summary>There is a new pose; the bones get it when somebody looks.</summary>
    public void Await()
    {
        (_isWaiting, _isOverwritten) = (true, false);
        // The hips and the ball sit directly under the animator's object; the other bones hang
        // below the hips.
        _bones[0].Place.MarkStale();
        _ball.Place.MarkStale();
    }

    /// <summary>
    /// Holds until the next Await, whose new pose replaces what was written.
    /// </summary>
    public void PlaceWritten() => _isOverwritten = true;

    public void ApplyPose()
    {
        if (!_isWaiting) return;
        // Cleared before the pose is fetched, so a call that comes back in here meanwhile returns
        // at once.
        _isWaiting = false;
        var pose = _animator.PoseNow(out var ball);
        var turns = pose.Turns;
        for (int i = 0; i < Human.Bones; i++) _bones[i].Place.SetPosed(i == 0 ? Human.FromParent[0] + pose.Shift : Human.FromParent[i], turns[i]);
        _ball.Place.SetPosed(ball, Quaternion.Identity);
    }

    /// <summary>World matrices of all bones. Unless somebody has written to them: straight from the pose, without the scene objects.</summary>
    public void Read(Span<Matrix4x4> world)
    {
        Moves.PrepareToBeSeen();
        if (_isOverwritten)
        {
            for (int i = 0; i < Human.Bones; i++) world[i] = _bones[i].Place.ToWorldMatrix();
            return;
        }

        var pose = _animator.DrawnPose;
        var turns = pose.Turns;
        var place = _animator.Place;
        Vector3 size = place.Scale, position = place.Position;
        var rotation = Quaternion.Normalize(place.Rotation);
        Span<Vector3> places = stackalloc Vector3[Human.Bones], scales = stackalloc Vector3[Human.Bones];
        Span<Quaternion> rotations = stackalloc Quaternion[Human.Bones];
        // Parents come first, so their results are ready. With a scale of 2 above, an offset of
        // 0.1 m puts the joint 0.2 m from its parent, in the direction the parent's rotation
        // gives.
        for (int i = 0; i < Human.Bones; i++)
        {
            int parent = Human.Parent[i];
            var above = parent < 0 ? rotation : rotations[parent];
            var offset = parent < 0 ? Human.FromParent[0] + pose.Shift : Human.FromParent[i];
            var scaleAbove = parent < 0 ? size : scales[parent];
            // Scales multiply down the limb by component, apart from the rotations, so a bone's
            // axes stay at right angles.
            var scale = scales[i] = scaleAbove * _bones[i].Place.LocalScale;
            rotations[i] = above * turns[i];
            places[i] = (parent < 0 ? position : places[parent]) + Vector3.Transform(offset * scaleAbove, above);
            var matrix = Matrix4x4.CreateFromQuaternion(rotations[i]);
            world[i] = new(
                matrix.M11 * scale.X, matrix.M12 * scale.X, matrix.M13 * scale.X, 0,
                matrix.M21 * scale.Y, matrix.M22 * scale.Y, matrix.M23 * scale.Y, 0,
                matrix.M31 * scale.Z, matrix.M32 * scale.Z, matrix.M33 * scale.Z, 0,
                places[i].X, places[i].Y, places[i].Z, 1);
        }
    }
}
