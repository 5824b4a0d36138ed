/*
 * Holds the skeleton of a figure: which bone hangs on which, where the joints are, and the
 * matrices that take the built mesh back into each bone's own space. The static constructor first
 * fills Places with the arms hanging, then walks from parents to children, turns the upper arms
 * outwards and inverts each result into InverseBind. FigureBone, Names, Parents and Places share
 * one order, and the indices in BoneShares follow it.
 */
using System.Numerics;

namespace Touchline;

/// <summary>The bones of a figure in the order of its mesh.</summary>
enum FigureBone
{
    /// <summary>
    /// The static constructor counts on from a clavicle or thigh, so the bones of a limb must stay
    /// side by side, from the body outwards.
    /// </summary>
    Pelvis, Spine1, Spine3, Spine5, Neck, Head,
    ClavicleR, UpperArmR, LowerArmR, HandR, FingersR,
    ClavicleL, UpperArmL, LowerArmL, HandL, FingersL,
    ThighR, CalfR, FootR, ToesR, ThighL, CalfL, FootL, ToesL
}

/// <summary>Where the bones are while the mesh is built: he stands, his arms lifted a little. Bone axes lie along the world's when the arms hang; +x is his right.</summary>
static class FigureBones
{
    public const int Count = 24;
    public const float ShoulderX = 0.178f, ShoulderY = 1.453f, UpperArm = 0.30f, HipX = 0.092f, KneeY = 0.505f;

    /// <summary>How far from the body the mesh has its arms, in radians.</summary>
    public const float ArmsOut = 48 * MathF.PI / 180;

    public static readonly string[] Names =
    [
        "pelvis", "spine_01", "spine_03", "spine_05", "neck", "head",
        "clavicle_r", "upperarm_r", "lowerarm_r", "hand_r", "fingers_r",
        "clavicle_l", "upperarm_l", "lowerarm_l", "hand_l", "fingers_l",
        "thigh_r", "calf_r", "foot_r", "toes_r", "thigh_l", "calf_l", "foot_l", "toes_l"
    ];

    /// <summary>
    /// The index of each bone's parent, -1 for the root. A parent must stand before its children,
    /// because its world matrix is read while theirs are made.
    /// </summary>
    public static readonly int[] Parents = [-1, 0, 1, 2, 3, 4, 3, 6, 7, 8, 9, 3, 11, 12, 13, 14, 0, 16, 17, 18, 0, 20, 21, 22];

    /// <summary>With hanging arms.</summary>
    public static readonly Vector3[] Places = new Vector3[Count];
    public static readonly Matrix4x4[] InverseBind = new Matrix4x4[Count];

    static FigureBones()
    {
        Put(FigureBone.Pelvis, 0, 0.96f, 0);
        Put(FigureBone.Spine1, 0, 1.06f, -0.005f);
        Put(FigureBone.Spine3, 0, 1.19f, -0.012f);
        Put(FigureBone.Spine5, 0, 1.33f, -0.02f);
        Put(FigureBone.Neck, 0, 1.515f, -0.02f);
        Put(FigureBone.Head, 0, 1.615f, -0.005f);
        foreach (var (arm, leg, side) in new[] { (FigureBone.ClavicleR, FigureBone.ThighR, 1), (FigureBone.ClavicleL, FigureBone.ThighL, -1) })
        {
            Put(arm, side * 0.025f, 1.463f, -0.01f);
            Put(arm + 1, side * ShoulderX, ShoulderY, -0.02f);
            Put(arm + 2, side * ShoulderX, ShoulderY - UpperArm, -0.02f);
            Put(arm + 3, side * ShoulderX, 0.893f, -0.02f);
            Put(arm + 4, side * ShoulderX, 0.803f, -0.02f);
            Put(leg, side * HipX, 0.935f, 0);
            Put(leg + 1, side * HipX, KneeY, 0.004f);
            Put(leg + 2, side * HipX, 0.085f, -0.02f);
            Put(leg + 3, side * HipX * 1.06f, 0.028f, 0.105f);
        }

        var world = new Matrix4x4[Count];
        for (int i = 0; i < Count; i++)
        {
            // Only the upper arms turn; the bones below follow through their parents. The right
            // elbow, 0.30 straight below the shoulder, moves to x 0.178 + 0.30 × sin 48° = 0.401
            // and y 1.453 - 0.30 × cos 48° = 1.252.
            var own = (FigureBone)i switch
            {
                FigureBone.UpperArmR => Matrix4x4.CreateRotationZ(ArmsOut),
                FigureBone.UpperArmL => Matrix4x4.CreateRotationZ(-ArmsOut),
                _ => Matrix4x4.Identity
            };
            int parent = Parents[i];
            // Setting Translation leaves the rotation as it is. The step between two hanging
            // places is already in the parent's own axes.
            own.Translation = parent < 0 ? Places[i] : Places[i] - Places[parent];
            world[i] = parent < 0 ? own : own * world[parent];
            Matrix4x4.Invert(world[i], out InverseBind[i]);
        }

        static void Put(FigureBone bone, float x, float y, float z) => Places[(int)bone] = new(x, y, z);
    }
}

/// <summary>Up to four bones that move a corner, and their shares.</summary>
readonly record struct BoneShares((byte A, byte B, byte C, byte D) Bones, Vector4 Weights)
{
    /// <summary>
    /// Weights of 0.1, 0.5, 0.003, 0.2, 0.15 and 0.05 keep bones 1, 3, 4 and 0; divided by their
    /// sum of 0.95 they become about 0.53, 0.21, 0.16 and 0.11.
    /// </summary>
    public static BoneShares Of(ReadOnlySpan<float> weights)
    {
        Span<int> best = stackalloc int[4];
        Span<float> share = stackalloc float[4];
        for (int i = 0; i < weights.Length; i++)
        {
            float w = weights[i];
            if (w <= 0.004f) continue;
            int at = 3;
            if (w <= share[at]) continue;
            for (; at > 0 && share[at - 1] < w; at--) (share[at], best[at]) = (share[at - 1], best[at - 1]);
            (share[at], best[at]) = (w, i);
        }
        var all = new Vector4(share[0], share[1], share[2], share[3]);
        // Where no weight passes the threshold, the floor of 1e-6 prevents 0 / 0: all four slots
        // then name bone 0 with a share of 0.
        return new(((byte)best[0], (byte)best[1], (byte)best[2], (byte)best[3]), all / MathF.Max(Vector4.Dot(all, Vector4.One), 1e-6f));
    }

    public static BoneShares Blend(BoneShares a, BoneShares b, float t)
    {
        Span<float> weights = stackalloc float[FigureBones.Count];
        a.AddTo(weights, 1 - t);
        b.AddTo(weights, t);
        return Of(weights);
    }

    void AddTo(Span<float> weights, float times)
    {
        // Adds instead of setting, since empty slots name bone 0 too and would wipe out its share.
        weights[Bones.A] += Weights.X * times;
        weights[Bones.B] += Weights.Y * times;
        weights[Bones.C] += Weights.Z * times;
        weights[Bones.D] += Weights.W * times;
    }
}
