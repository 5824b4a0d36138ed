/*
 * Bakes one cycle of a walk or run into 40 poses and the way covered in that time. Bake poses each
 * frame and measures the soles, sets the pelvis height from them, takes the way from the standing
 * right foot, and then has PlantFoot shift the feet against sliding. The order matters: PlantFoot
 * needs the finished pelvis height and way, while the soles stay as measured before the pelvis
 * moved.
 */
using System.Numerics;
using static System.MathF;

namespace Turf;

/// <summary>Walks and runs: the rows tell the right side from its own foot strike, the left side is half a cycle later.</summary>
static class GaitBaker
{
    /// <summary>
    /// Must be even, as half of it lies between the two strikes.
    /// </summary>
    const int Frames = 40;
    const float Clearance = 0.035f; // m between a swinging foot and the grass

    public static MovePoses Bake(Move move)
    {
        var poses = new Pose[Frames];
        var soles = new Vector3[Frames, 6]; // heel, ball and toe of the right foot, then of the left
        var world = new Matrix4x4[Human.Bones];
        for (int i = 0; i < Frames; i++)
        {
            poses[i] = PoseAt(move, (float)i / Frames);
            poses[i].ToWorld(Matrix4x4.Identity, world);
            for (int k = 0; k < 6; k++) soles[i, k] = Sole(world, k / 3, k % 3);
        }

        // The pelvis is as high as the lower foot allows; where both feet are in the air it flies an arc.
        float Lowest(int i) => Enumerable.Range(0, 6).Min(k => soles[(i + Frames) % Frames, k].Y);
        // Both halves of the cycle count alike: with stands at 0.25 a foot is down in frames 0 to
        // 9 and 20 to 29, and the rest is flight.
        bool Stands(int i) => (i + Frames) % (Frames / 2) < move.Gait["stands"] * Frames;
        for (int i = 0; i < Frames; i++)
        {
            int a = i, b = i;
            while (!Stands(a)) a--;
            while (!Stands(b)) b++;
            float t = a == b ? 0 : (float)(i - a) / (b - a), air = (b - a) * move.Seconds / Frames;
            // On the ground a equals b, so air and t are 0 and the lowest point of the soles comes
            // to height 0. A flight of 0.2 s adds 4.905 * 0.04 * 0.25, about 0.05 m, at its
            // middle.
            poses[i].Shift.Y = -float.Lerp(Lowest(a), Lowest(b), t) + 9.81f / 2 * air * air * t * (1 - t);
        }

        // A cycle covers what the point that bears the weight sweeps back while it stands.
        var sweep = Vector3.Zero;
        int steps = 0;
        for (; steps + 1 < Frames / 2 && Stands(steps + 1); steps++)
        {
            int i = steps, k = Enumerable.Range(0, 3).MinBy(k => soles[i, k].Y + soles[i + 1, k].Y);
            sweep += soles[i, k] - soles[i + 1, k];
        }
        // The mean sweep of a frame, times all frames: 0.36 m in 9 steps is 0.04 m a frame and 1.6
        // m a cycle.
        var clip = new MovePoses(Frames, loops: true) { Way = (sweep / steps * Frames).Flat() };
        foreach (int side in new[] { 0, 1 }) PlantFoot(poses, soles, side, (int)(move.Gait["stands"] * Frames), clip.Way / Frames);
        for (int i = 0; i < Frames; i++)
        {
            Vector3? ball = move.Ball.Keys.Count > 0 && move.Ball.At((float)i / Frames) is var b ? new(b[0], b[1], b[2]) : null;
            clip.Set(i, poses[i], ball);
        }
        return clip;
    }

    /// <summary>A standing foot goes back exactly as fast as the body goes on; the swing makes up for it.</summary>
    static void PlantFoot(Pose[] poses, Vector3[,] soles, int side, int stands, Vector3 way)
    {
        int strike = side * Frames / 2, middle = stands / 2;
        // Zero in mid-stance and summed outwards from there, so the shift is spread over both ends
        // of the stance.
        var off = new Vector3[Frames + 1]; // from the foot's strike
        for (int i = middle + 1; i < stands; i++) off[i] = off[i - 1] - Slip(i);
        for (int i = middle; i > 0; i--) off[i - 1] = off[i] + Slip(i);
        for (int i = stands; i <= Frames; i++)
        {
            // Clearance is full from a quarter to three quarters of the swing and fades at its
            // ends. It only lifts: a foot at 0.02 m in mid-swing gets 0.015 m more, one at 0.05 m
            // nothing.
            float swing = (i - stands + 1f) / (Frames - stands + 1);
            off[i] = Vector3.Lerp(off[stands - 1], off[0], Joints.Smooth(swing)) + new Vector3(0, Max(0, Clearance * Min(1, 4 * Min(swing, 1 - swing)) - Height(i)), 0);
        }

        var world = new Matrix4x4[Human.Bones];
        for (int i = 0; i < Frames; i++) ShiftFoot(poses[(strike + i) % Frames], side, off[i], world);

        float Height(int i)
        {
            int now = (strike + i) % Frames;
            return poses[now].Shift.Y + Min(soles[now, side * 3].Y, Min(soles[now, side * 3 + 1].Y, soles[now, side * 3 + 2].Y));
        }

        // How far the lowest point fails to go back by the way: 0.03 m back against 0.04 m leaves
        // 0.01 m ahead.
        Vector3 Slip(int i)
        {
            int before = (strike + i - 1) % Frames, now = (strike + i) % Frames, lowest = side * 3;
            for (int k = lowest; k < side * 3 + 3; k++)
                if (soles[before, k].Y + soles[now, k].Y < soles[before, lowest].Y + soles[now, lowest].Y) lowest = k;
            return (soles[now, lowest] - soles[before, lowest]).Flat() + way;
        }
    }

    static void ShiftFoot(Pose pose, int side, Vector3 by, Matrix4x4[] world)
    {
        var thigh = side == 0 ? BodyPart.RightThigh : BodyPart.LeftThigh;
        pose.ToWorld(Matrix4x4.Identity, world);
        Vector3 hip = world[(int)thigh].Translation, knee = world[(int)thigh + 1].Translation, ankle = world[(int)thigh + 2].Translation;
        var foot = Quaternion.CreateFromRotationMatrix(world[(int)thigh + 2]);
        var ahead = Vector3.TransformNormal(Vector3.UnitZ, world[(int)thigh]);
        // The small push ahead still tells the knee its side when hip, knee and ankle are nearly
        // in line.
        var (upper, lower) = Joints.Reach(thigh, hip, ankle + by, knee - (hip + ankle) / 2 + ahead * 0.02f);
        pose[thigh] = Joints.Against(pose[BodyPart.Hips], upper);
        pose[thigh + 1] = Joints.Against(upper, lower);
        pose[thigh + 2] = Joints.Against(lower, foot);
    }

    static Pose PoseAt(Move move, float t)
    {
        float Of(string name) => move.Gait.GetValueOrDefault(name);
        float c = Cos(t * Tau), s = Sin((t + 0.03f) * Tau);
        var pose = new Pose { Shift = new(Of("sway") * s, 0, 0) };
        pose[BodyPart.Hips] = Joints.Turn(Of("lean") * 0.35f, Of("aside") - Of("hips") * c, Of("drop") * s);
        // Hips and spine share the lean and the head takes most of it back: 10 gives 3.5, 6.5 and
        // -8. The spine's twist also undoes that of the hips, which leaves the shoulders' own.
        Joints.Spine(pose, Of("lean") * 0.65f, (Of("hips") + Of("shoulders")) * c - Of("aside") * 0.55f, -Of("drop") * 1.2f * s);
        Joints.Head(pose, Of("look") - Of("lean") * 0.8f, -Of("shoulders") * 0.9f * c - Of("aside") * 0.4f, 0);
        foreach (int side in new[] { 1, -1 })
        {
            float[] row = move.Steps.At((t + (side > 0 ? 0 : 0.5f)) % 1);
            Joints.Leg(pose, side, row[0] + Of("lean") * 0.35f, Of("narrow"), 4, Max(2, row[1]), row[2], Max(0, row[3]));
            Joints.Arm(pose, side, row[4], row[6], row[7], row[5]);
        }
        return pose;
    }

    static Vector3 Sole(Matrix4x4[] world, int side, int point)
    {
        var foot = (side == 0 ? BodyPart.RightFoot : BodyPart.LeftFoot) + (point == 2 ? 1 : 0);
        var place = new Vector3(side == 0 ? Human.HipX : -Human.HipX, 0.005f, point == 0 ? -0.085f : point == 1 ? 0.095f : 0.165f);
        // Subtracting the bone's own place makes the point relative to that bone, so it follows
        // the bone's turn.
        return Vector3.Transform(place - Human.Place[(int)foot], world[(int)foot]);
    }
}
