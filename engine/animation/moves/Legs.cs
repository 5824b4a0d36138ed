using System.Numerics;
using static System.MathF;

namespace Turf;

/// <summary>Puts the feet where the move wants them and keeps the body above the grass.</summary>
sealed class Legs(Move move)
{
    const float StraightLeg = 0.838f; // m from hip to ankle; the knee keeps 20 degrees

    // Points of the body that may rest on the grass, with the flesh around them
    static readonly (BodyPart Part, Vector3 Place, float Radius)[] Flesh =
    [
        (BodyPart.Hips, new(0.07f, 0.93f, -0.02f), 0.10f), (BodyPart.Hips, new(-0.07f, 0.93f, -0.02f), 0.10f),
        (BodyPart.Chest, new(0.08f, 1.36f, -0.02f), 0.11f), (BodyPart.Chest, new(-0.08f, 1.36f, -0.02f), 0.11f),
        (BodyPart.Head, new(0, 1.71f, 0), 0.10f),
        (BodyPart.RightCalf, new(0.092f, 0.505f, 0.01f), 0.055f), (BodyPart.LeftCalf, new(-0.092f, 0.505f, 0.01f), 0.055f)
    ];

    readonly Matrix4x4[] _world = new Matrix4x4[Human.Bones];
    readonly Pose _free = new();
    readonly (Move.Side Told, BodyPart Thigh)[] _sides = [(move.Right, BodyPart.RightThigh), (move.Left, BodyPart.LeftThigh)];

    public void Place(Pose pose, Moment now)
    {
        foreach (var (told, thigh) in _sides)
            if (told.Stands.Any(s => now.Time > s.From - 0.001f && now.Time < s.To + 0.001f)) LowerHips(pose, now, told, thigh);

        PlaceBoth(pose, now);
        float sunk = Flesh.Max(p => p.Radius - At(p.Part, p.Place).Y);
        if (sunk > 0.002f)
        {
            pose.Shift.Y += sunk;
            PlaceBoth(pose, now);
        }
        foreach (var (told, thigh) in _sides)
            if (told.IsFree.At(now.Time)[0] > 0) LiftFoot(pose, thigh);
    }

    void PlaceBoth(Pose pose, Moment now)
    {
        foreach (var (told, thigh) in _sides)
        {
            float free = told.IsFree.At(now.Time)[0];
            if (free < 1) PutFoot(pose, now, told, thigh);
            if (free <= 0) continue;

            float[] l = told.Leg.At(now.Time);
            Joints.Leg(_free, thigh == BodyPart.RightThigh ? 1 : -1, l[0], l[1], l[2], l[3], l[4], 0);
            for (var bone = thigh; bone < thigh + 4; bone++) pose[bone] = Quaternion.Slerp(pose[bone], _free[bone], free);
        }
        pose.ToWorld(Matrix4x4.Identity, _world);
    }

    Vector3 At(BodyPart bone, Vector3 place) => Vector3.Transform(place - Human.Place[(int)bone], _world[(int)bone]);

    /// <summary>The hips come down where a standing leg would be too short.</summary>
    void LowerHips(Pose pose, Moment now, Move.Side told, BodyPart thigh)
    {
        float[] foot = told.Foot.At(now.Time);
        var hip = Hip(pose, thigh);
        var ankle = Ankle(foot, now, MayRise(foot, now, hip) ? 60 : 10);
        float across = float.Hypot(hip.X - ankle.X, hip.Z - ankle.Z), height = Sqrt(Max(0.04f, StraightLeg * StraightLeg - across * across));
        float tooHigh = hip.Y - ankle.Y - height;
        if (tooHigh > 0) pose.Shift.Y -= tooHigh;
    }

    static Vector3 Hip(Pose pose, BodyPart thigh) =>
        Human.Place[0] + pose.Shift + Vector3.Transform(Human.Place[(int)thigh] - Human.Place[0], pose[BodyPart.Hips]);

    /// <summary>A heel may rise where the body has passed the foot, or rises above it.</summary>
    static bool MayRise(float[] foot, Moment now, Vector3 hip)
    {
        var place = Vector3.Transform(now.FromPlayer(new(foot[0], 0, foot[2])) - hip, Joints.Turn(0, now.Root.Y - foot[4], 0));
        return place.Z < -0.05f || hip.Y > 0.94f && place.Z < 0.15f && Abs(place.X) < 0.2f;
    }

    /// <summary>A raised heel turns about the ball of the foot, raised toes about the heel.</summary>
    static Vector3 Ankle(float[] foot, Moment now, float pitch)
    {
        var pivot = new Vector3(0, 0.004f, pitch > 0 ? 0.095f : -0.085f);
        var ankle = pivot + Vector3.Transform(new Vector3(0, 0.085f, -0.02f) - pivot, Joints.Turn(pitch, 0, 0));
        return now.FromPlayer(new Vector3(foot[0], foot[1], foot[2]) + Vector3.Transform(ankle, Joints.Turn(0, foot[4], 0)));
    }

    void PutFoot(Pose pose, Moment now, Move.Side told, BodyPart thigh)
    {
        float[] foot = told.Foot.At(now.Time);
        var hip = Hip(pose, thigh);
        float turn = foot[4] - now.Root.Y, hips = move.Body.At(now.Time)[3];
        var ahead = Vector3.Transform(Vector3.UnitZ, Joints.Turn(0, hips + IEEERemainder(turn - hips, 360) * 0.55f, 0));

        // A heel comes up when the leg gets too short or the ankle too bent.
        float pitch = foot[3], most = MayRise(foot, now, hip) ? 70 : Max(pitch, 12);
        if (!Fits(pitch) && most > pitch)
        {
            float low = pitch;
            pitch = most;
            for (int i = 0; i < 12; i++)
            {
                float middle = (low + pitch) / 2;
                if (Fits(middle)) pitch = middle; else low = middle;
            }
        }

        var (upper, lower, sole) = Solve(pitch);
        pose[thigh] = Joints.Against(pose[BodyPart.Hips], upper);
        pose[thigh + 1] = Joints.Against(upper, lower);
        var ankle = Joints.Against(lower, sole);
        float bent = Bent(ankle), allowed = Math.Clamp(bent, -52, foot[1] < 0.01f ? 50 : 30);
        pose[thigh + 2] = Quaternion.Concatenate(ankle, Joints.Turn(bent - allowed, 0, 0));
        pose[thigh + 3] = Joints.Turn(-Math.Clamp(pitch, 0, 66) * Math.Clamp(1 - foot[1] / 0.06f, 0, 1), 0, 0); // toes stay flat on the grass

        (Quaternion, Quaternion, Quaternion) Solve(float pitch)
        {
            var to = Ankle(foot, now, pitch);
            var (upper, lower) = Joints.Reach(thigh, hip, to, Vector3.Transform(ahead, FromDown(Vector3.Normalize(to - hip))));
            return (upper, lower, Joints.Turn(pitch, turn, 0));
        }

        bool Fits(float pitch)
        {
            if ((Ankle(foot, now, pitch) - hip).Length() > StraightLeg) return false;
            var (_, lower, sole) = Solve(pitch);
            return Bent(Joints.Against(lower, sole)) < 34;
        }
    }

    /// <summary>How far the foot is drawn up to the shin, in degrees; negative when the toes point down.</summary>
    static float Bent(Quaternion ankle)
    {
        var toes = Vector3.Transform(Vector3.UnitZ, ankle);
        return Atan2(toes.Y, toes.Z) * 180 / PI;
    }

    /// <summary>The shortest turn from straight down to a direction.</summary>
    static Quaternion FromDown(Vector3 to) =>
        Quaternion.Normalize(new(Vector3.Cross(-Vector3.UnitY, to), 1.0001f - to.Y));

    /// <summary>A free leg bends where its foot would go through the grass.</summary>
    void LiftFoot(Pose pose, BodyPart thigh)
    {
        float x = thigh == BodyPart.RightThigh ? Human.HipX : -Human.HipX;
        float sunk = -Min(Min(At(thigh + 2, new(x, 0, -0.085f)).Y, At(thigh + 2, new(x, 0, 0.095f)).Y), At(thigh + 3, new(x, 0, 0.165f)).Y);
        if (sunk <= 0.004f) return;

        Vector3 hip = _world[(int)thigh].Translation, knee = _world[(int)thigh + 1].Translation, ankle = _world[(int)thigh + 2].Translation;
        var ahead = Vector3.TransformNormal(Vector3.UnitZ, _world[(int)thigh]);
        var foot = Quaternion.CreateFromRotationMatrix(_world[(int)thigh + 2]);
        var (upper, lower) = Joints.Reach(thigh, hip, ankle + new Vector3(0, sunk, 0), knee - (hip + ankle) / 2 + ahead * 0.02f);
        pose[thigh] = Joints.Against(pose[BodyPart.Hips], upper);
        pose[thigh + 1] = Joints.Against(upper, lower);
        pose[thigh + 2] = Joints.Against(lower, foot);
    }
}
