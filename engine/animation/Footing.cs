using System.Numerics;
using static System.MathF;

namespace Turf;

/// <summary>
/// Keeps standing feet where they stand while clips blend and the figure turns, starts and stops. A foot that would have to stretch too far
/// takes a quick step. Works on each pose that is drawn.
/// </summary>
sealed class Footing
{
    const float Low = 0.025f; // m; a sole below it bears weight
    const float Stretch = 0.28f, StretchStanding = 0.09f; // m between a standing foot and where its clip has it
    const float Moving = 0.6f; // m/s
    const float LeastReturn = 1.2f, Return = 14; // m/s, and shares a second: how a lifted foot gets back to its clip
    const float MostLift = 0.07f; // m
    const float Upright = 0.6f; // m; who has his hips lower lies, kneels or slides
    const float Swinging = 3; // m/s over the grass and against the body: a low foot that passes, as in a kick
    const float Placed = 1; // m between two poses: he has been put somewhere else
    const float Stale = 0.15f; // s

    // Heel, ball and toe from the joint of foot or toes
    static readonly (int Bone, Vector3 Place)[] Sole = [(0, new(0, -0.08f, -0.065f)), (0, new(0, -0.08f, 0.115f)), (1, new(0, -0.023f, 0.06f))];

    sealed class Foot(BodyPart thigh)
    {
        public readonly BodyPart Thigh = thigh;
        public readonly Vector3[] Points = new Vector3[3]; // as the clip has them, in the world
        public Vector3 Joint; // against the body
        public Vector3 Off; // from there to where the foot is
        public bool WasLow, IsStepping;
    }

    readonly Foot[] _feet = [new(BodyPart.RightThigh), new(BodyPart.LeftThigh)];
    readonly Matrix4x4[] _bones = new Matrix4x4[Human.Bones];
    Vector3 _place;
    float _waited; // s since the last pose
    bool _isFresh = true;

    public void Wait(float seconds) => _waited += seconds;

    public void StartOver() => _isFresh = true;

    /// <param name="runs">A walk or run, which never has a low foot that doesn't stand.</param>
    public void Plant(Pose pose, Placement figure, float pace, bool runs)
    {
        float seconds = _waited;
        _waited = 0;
        var place = figure.Position;
        bool startsOver = _isFresh || seconds > Stale || Vector3.DistanceSquared(place, _place) > Placed * Placed;
        (_place, _isFresh) = (place, false);

        pose.ToWorld(Matrix4x4.Identity, _bones);
        float size = Max(0.5f, figure.Scale.Y);
        var turn = figure.Rotation;
        bool isUpright = _bones[0].Translation.Y > Upright;
        for (int i = 0; i < 2; i++)
        {
            Follow(_feet[i], _feet[1 - i], place, turn, size, seconds, pace, runs, startsOver || !isUpright);
            if (_feet[i].Off.LengthSquared() < 1e-6f) continue;
            var shift = Vector3.Transform(_feet[i].Off, Quaternion.Conjugate(turn)) / size;
            if (_feet[i].IsStepping) shift.Y += Min(MostLift, shift.Length() * 0.5f);
            Move(pose, _feet[i].Thigh, shift);
        }
    }

    void Follow(Foot foot, Foot other, Vector3 place, Quaternion turn, float size, float seconds, float pace, bool runs, bool startsOver)
    {
        float height = float.MaxValue, lowest = float.MaxValue;
        var slip = Vector3.Zero; // of the point that bears the weight
        for (int i = 0; i < Sole.Length; i++)
        {
            var point = Vector3.Transform(Sole[i].Place, _bones[(int)foot.Thigh + 2 + Sole[i].Bone]);
            height = Min(height, point.Y);
            var world = place + Vector3.Transform(point * size, turn);
            if (world.Y + foot.Points[i].Y < lowest) (lowest, slip) = (world.Y + foot.Points[i].Y, (world - foot.Points[i]).Flat());
            foot.Points[i] = world;
        }
        var joint = _bones[(int)foot.Thigh + 2].Translation;
        float swings = Min(slip.Length(), (joint - foot.Joint).Length()) / Max(seconds, 0.001f);
        foot.Joint = joint;
        bool isLow = height < Low, stands = isLow && foot.WasLow && (runs || swings < Swinging);
        foot.WasLow = isLow;
        if (startsOver)
        {
            (foot.Off, foot.IsStepping) = (Vector3.Zero, false);
            return;
        }

        if (stands && !foot.IsStepping)
        {
            foot.Off -= slip;
            float most = pace > Moving ? Stretch : StretchStanding;
            if (foot.Off.LengthSquared() > most * most && (!other.IsStepping || foot.Off.LengthSquared() > Stretch * Stretch)) foot.IsStepping = true;
        }
        if (stands && !foot.IsStepping) return;

        float far = foot.Off.Length(), left = far - seconds * Max(LeastReturn, far * Return);
        foot.Off = left <= 0 ? Vector3.Zero : foot.Off * (left / far);
        if (left <= 0.02f) foot.IsStepping = false;
    }

    void Move(Pose pose, BodyPart thigh, Vector3 by)
    {
        Vector3 hip = _bones[(int)thigh].Translation, knee = _bones[(int)thigh + 1].Translation, ankle = _bones[(int)thigh + 2].Translation;
        var ahead = Vector3.TransformNormal(Vector3.UnitZ, _bones[(int)thigh]);
        var foot = Quaternion.CreateFromRotationMatrix(_bones[(int)thigh + 2]);
        var (upper, lower) = Joints.Reach(thigh, hip, ankle + by, knee - (hip + ankle) / 2 + ahead * 0.02f);
        pose[thigh] = Joints.Against(Quaternion.CreateFromRotationMatrix(_bones[0]), upper);
        pose[thigh + 1] = Joints.Against(upper, lower);
        pose[thigh + 2] = Joints.Against(lower, foot);
    }
}
