using System.Numerics;

namespace Turf;

/// <summary>
/// The human figure, 1.82 m tall. In the zero pose he stands with hanging arms and every bone's axes lie along the world's; x is his right.
/// Meshes are skinned to these bones in the order of <see cref="BodyPart"/>, with <see cref="InverseBind"/>.
/// </summary>
public static class Human
{
    public const int Bones = 24;
    internal const float ShoulderX = 0.178f, ShoulderY = 1.453f, UpperArm = 0.30f, HipX = 0.092f, KneeY = 0.505f; // m

    /// <summary>How far from the body a mesh has its arms, in radians.</summary>
    public const float BindAbduction = 48 * MathF.PI / 180;

    static readonly Vector3[] Places = new Vector3[Bones], ToParent = new Vector3[Bones];
    static readonly Matrix4x4[] Binds = new Matrix4x4[Bones];
    static readonly int[] Parents = [-1, 0, 1, 2, 3, 4, 3, 6, 7, 8, 9, 3, 11, 12, 13, 14, 0, 16, 17, 18, 0, 20, 21, 22];

    /// <summary>The bone above each bone, -1 for the hips.</summary>
    public static ReadOnlySpan<int> Parent => Parents;

    /// <summary>Each bone's joint in the zero pose.</summary>
    public static ReadOnlySpan<Vector3> Place => Places;

    /// <summary>From a mesh point to the bone's own space.</summary>
    public static ReadOnlySpan<Matrix4x4> InverseBind => Binds;

    /// <summary>From the joint above to this one; for the hips from the ground.</summary>
    internal static ReadOnlySpan<Vector3> FromParent => ToParent;

    static Human()
    {
        Set(BodyPart.Hips, 0, 0.96f, 0);
        Set(BodyPart.Waist, 0, 1.06f, -0.005f);
        Set(BodyPart.Belly, 0, 1.19f, -0.012f);
        Set(BodyPart.Chest, 0, 1.33f, -0.02f);
        Set(BodyPart.Neck, 0, 1.515f, -0.02f);
        Set(BodyPart.Head, 0, 1.615f, -0.005f);
        foreach (var (arm, leg, side) in new[] { (BodyPart.RightShoulder, BodyPart.RightThigh, 1), (BodyPart.LeftShoulder, BodyPart.LeftThigh, -1) })
        {
            Set(arm, side * 0.025f, 1.463f, -0.01f);
            Set(arm + 1, side * ShoulderX, ShoulderY, -0.02f);
            Set(arm + 2, side * ShoulderX, ShoulderY - UpperArm, -0.02f);
            Set(arm + 3, side * ShoulderX, 0.893f, -0.02f);
            Set(arm + 4, side * ShoulderX, 0.803f, -0.02f);
            Set(leg, side * HipX, 0.935f, 0);
            Set(leg + 1, side * HipX, KneeY, 0.004f);
            Set(leg + 2, side * HipX, 0.085f, -0.02f);
            Set(leg + 3, side * HipX * 1.06f, 0.028f, 0.105f);
        }
        for (int i = 0; i < Bones; i++) ToParent[i] = i == 0 ? Places[0] : Places[i] - Places[Parents[i]];

        var mesh = new Pose();
        mesh[BodyPart.RightUpperArm] = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, BindAbduction);
        mesh[BodyPart.LeftUpperArm] = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -BindAbduction);
        var world = new Matrix4x4[Bones];
        mesh.ToWorld(Matrix4x4.Identity, world);
        for (int i = 0; i < Bones; i++) Matrix4x4.Invert(world[i], out Binds[i]);

        static void Set(BodyPart part, float x, float y, float z) => Places[(int)part] = new(x, y, z);
    }

    /// <summary>From a bone's joint to the next one down the limb, in the zero pose.</summary>
    internal static Vector3 Along(BodyPart part) => ToParent[(int)part + 1];

    internal static BodyPart OtherSide(BodyPart part) => part switch
    {
        < BodyPart.RightShoulder => part,
        < BodyPart.LeftShoulder => part + 5,
        < BodyPart.RightThigh => part - 5,
        < BodyPart.LeftThigh => part + 4,
        _ => part - 4
    };
}
