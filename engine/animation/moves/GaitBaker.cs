using System.Numerics;
using static System.MathF;

namespace Turf;

/// <summary>Walks and runs: the rows tell the right side from its own foot strike, the left side is half a cycle later.</summary>
static class GaitBaker
{
    const int Frames = 40;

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
        bool Stands(int i) => (i + Frames) % (Frames / 2) < move.Gait["stands"] * Frames;
        for (int i = 0; i < Frames; i++)
        {
            int a = i, b = i;
            while (!Stands(a)) a--;
            while (!Stands(b)) b++;
            float t = a == b ? 0 : (float)(i - a) / (b - a), air = (b - a) * move.Seconds / Frames;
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
        var clip = new MovePoses(Frames, loops: true) { Way = (sweep / steps * Frames).Flat() };
        for (int i = 0; i < Frames; i++)
        {
            Vector3? ball = move.Ball.Keys.Count > 0 && move.Ball.At((float)i / Frames) is var b ? new(b[0], b[1], b[2]) : null;
            clip.Set(i, poses[i], ball);
        }
        return clip;
    }

    static Pose PoseAt(Move move, float t)
    {
        float Of(string name) => move.Gait.GetValueOrDefault(name);
        float c = Cos(t * Tau), s = Sin((t + 0.03f) * Tau);
        var pose = new Pose { Shift = new(Of("sway") * s, 0, 0) };
        pose[BodyPart.Hips] = Joints.Turn(Of("lean") * 0.35f, Of("aside") - Of("hips") * c, Of("drop") * s);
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
        return Vector3.Transform(place - Human.Place[(int)foot], world[(int)foot]);
    }
}
