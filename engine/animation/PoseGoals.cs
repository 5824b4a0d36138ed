using System.Numerics;

namespace Turf;

/// <summary>Bends the pose after the clips: feet, hands, look.</summary>
public interface IBendsPose
{
    void Bend(PoseGoals goals);
}

/// <summary>Goals for hands, feet and look in the world, worked into the pose after the clips. They hold for one animation step.</summary>
public sealed class PoseGoals
{
    public enum Limb { LeftHand, RightHand, LeftFoot, RightFoot }

    static readonly BodyPart[] Ends = [BodyPart.LeftHand, BodyPart.RightHand, BodyPart.LeftFoot, BodyPart.RightFoot];

    readonly Animator _animator;
    readonly Matrix4x4[] _bones = new Matrix4x4[Human.Bones]; // as the clips have them, seen from the figure
    readonly Vector3[] _places = new Vector3[4];
    readonly Quaternion[] _turns = new Quaternion[4];
    const float LookEase = 8, LooksUp = 4; // a second: how quickly a glance goes to another point, and begins or ends

    Vector3 _lookAt;
    (float Weight, float Body, float Head, float Limit) _look; // as it shows
    bool _hasLooked; // the first glance is there at once
    bool _isPosed;

    public readonly Vector3[] Place = new Vector3[4];
    public readonly Quaternion[] Turn = new Quaternion[4];
    public readonly float[] PlaceWeight = new float[4], TurnWeight = new float[4];

    public Vector3 LookAt;
    public float LookWeight, BodyWeight, HeadWeight = 1, EyesWeight;

    /// <summary>0 lets the head turn freely, 1 not at all.</summary>
    public float LookLimit = 0.5f;

    internal PoseGoals(Animator animator) => _animator = animator;

    /// <summary>Where the clips put a limb.</summary>
    public Vector3 AnimatedPlace(Limb limb) => _animator.Place.ToWorld(Animated(limb).Translation);

    public Quaternion AnimatedTurn(Limb limb) => _animator.Place.Rotation * Quaternion.CreateFromRotationMatrix(Animated(limb));

    ref Matrix4x4 Animated(Limb limb)
    {
        if (!_isPosed)
        {
            _animator.ClipPose.ToWorld(Matrix4x4.Identity, _bones);
            _isPosed = true;
        }
        return ref _bones[(int)Ends[(int)limb]];
    }

    internal void Clear()
    {
        Array.Clear(PlaceWeight);
        Array.Clear(TurnWeight);
        (LookWeight, BodyWeight, HeadWeight, EyesWeight, LookLimit) = (0, 0, 1, 0, 0.5f);
        _isPosed = false;
    }

    /// <summary>Remembers the goals as the figure sees them, since it may move before somebody looks at its bones.</summary>
    internal void Hold(float seconds)
    {
        HoldLook(seconds);
        for (int i = 0; i < 4; i++)
        {
            if (PlaceWeight[i] > 0) _places[i] = _animator.Place.ToLocal(Place[i]);
            if (TurnWeight[i] > 0) _turns[i] = Quaternion.Inverse(_animator.Place.Rotation) * Turn[i];
        }
    }

    void HoldLook(float seconds)
    {
        float weight = _hasLooked ? Geometry.MoveTowards(_look.Weight, LookWeight, seconds * LooksUp) : LookWeight;
        if (LookWeight <= 0)
        {
            _look.Weight = weight;
            return;
        }
        _hasLooked = true;
        var goal = _animator.Place.ToLocal(LookAt);
        _lookAt = _look.Weight > 0 ? Vector3.Lerp(_lookAt, goal, 1 - MathF.Exp(-LookEase * seconds)) : goal;
        _look = (weight, BodyWeight, HeadWeight, LookLimit);
    }

    internal bool AreSet => _look.Weight > 0 || HasLimbs;

    bool HasLimbs
    {
        get
        {
            for (int i = 0; i < 4; i++)
                if (PlaceWeight[i] > 0 || TurnWeight[i] > 0) return true;
            return false;
        }
    }

    internal void WorkInto(Pose pose)
    {
        _isPosed = false;
        if (_look.Weight > 0) Look(pose);
        if (!HasLimbs) return;
        pose.ToWorld(Matrix4x4.Identity, _bones);
        for (int i = 0; i < 4; i++)
        {
            var end = Ends[i];
            if (PlaceWeight[i] > 0) Reach(pose, end - 2, _places[i], Math.Min(1, PlaceWeight[i]));
            if (TurnWeight[i] <= 0) continue;
            var above = Quaternion.CreateFromRotationMatrix(_bones[(int)end - 1]);
            pose[end] = Quaternion.Slerp(pose[end], Joints.Against(above, _turns[i]), Math.Min(1, TurnWeight[i]));
        }
    }

    /// <summary>The trunk turns first, the head the rest of the way.</summary>
    void Look(Pose pose)
    {
        if (_look.Body > 0) TurnTowards(pose, BodyPart.Belly, _look.Weight * _look.Body);
        TurnTowards(pose, BodyPart.Head, _look.Weight * _look.Head);
    }

    void TurnTowards(Pose pose, BodyPart part, float weight)
    {
        pose.ToWorld(Matrix4x4.Identity, _bones);
        var head = _bones[(int)BodyPart.Head];
        Vector3 ahead = Vector3.TransformNormal(Vector3.UnitZ, head), goal = Geometry.Direction(_lookAt - head.Translation);
        float angle = Geometry.Angle(ahead, goal);
        var axis = Geometry.Direction(Vector3.Cross(ahead, goal));
        if (axis == Vector3.Zero) return;

        float turn = MathF.Min(angle, (1 - _look.Limit) * 180) * Math.Clamp(weight, 0, 1);
        var about = Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(turn));
        var above = Quaternion.CreateFromRotationMatrix(_bones[Human.Parent[(int)part]]);
        pose[part] = Quaternion.Normalize(Quaternion.Inverse(above) * about * above * pose[part]);
    }

    /// <summary>Brings the end of an arm or a leg to a place; elbow and knee keep their side.</summary>
    void Reach(Pose pose, BodyPart upper, Vector3 goal, float weight)
    {
        Vector3 from = _bones[(int)upper].Translation, joint = _bones[(int)upper + 1].Translation, end = _bones[(int)upper + 2].Translation;
        var to = Vector3.Lerp(end, goal, weight);
        if ((to - from).LengthSquared() < 1e-4f) return;

        var way = Geometry.Direction(end - from);
        var bend = joint - from - way * Vector3.Dot(joint - from, way);
        if (bend.LengthSquared() < 1e-5f) bend = Vector3.TransformNormal(upper >= BodyPart.RightThigh ? Vector3.UnitZ : -Vector3.UnitZ, _bones[(int)upper]);
        var hand = Quaternion.CreateFromRotationMatrix(_bones[(int)upper + 2]);
        var (first, second) = Joints.Reach(upper, from, to, bend);
        pose[upper] = Joints.Against(Quaternion.CreateFromRotationMatrix(_bones[Human.Parent[(int)upper]]), first);
        pose[upper + 1] = Joints.Against(first, second);
        pose[upper + 2] = Joints.Against(second, hand);
        _bones[(int)upper + 1] = Matrix4x4.CreateFromQuaternion(second);
    }
}
