using System.Numerics;
using static System.MathF;

namespace Turf;

/// <summary>Sets bones from joint angles as people measure them, in degrees, and limbs from the place that their end should reach.</summary>
static class Joints
{
    public static Quaternion Turn(float pitch, float yaw, float roll) =>
        Quaternion.CreateFromYawPitchRoll(yaw * PI / 180, pitch * PI / 180, roll * PI / 180);

    public static void Spine(Pose pose, float bend, float twist, float side)
    {
        pose[BodyPart.Waist] = Turn(bend * 0.3f, twist * 0.3f, side * 0.3f);
        pose[BodyPart.Belly] = pose[BodyPart.Chest] = Turn(bend * 0.35f, twist * 0.35f, side * 0.35f);
    }

    public static void Head(Pose pose, float nod, float turn, float side) =>
        pose[BodyPart.Neck] = pose[BodyPart.Head] = Turn(nod * 0.5f, turn * 0.5f, side * 0.5f);

    /// <param name="side">1 for the right arm, -1 for the left.</param>
    public static void Arm(Pose pose, int side, float swing, float outward, float inward, float elbow)
    {
        var arm = side > 0 ? BodyPart.RightShoulder : BodyPart.LeftShoulder;
        float lift = Max(0, outward - 40) * 0.35f + Max(0, Abs(swing) - 70) * 0.12f;
        pose[arm] = Turn(0, -side * Math.Clamp(swing, -90, 90) * 0.08f, side * Min(lift, 34));
        // Turn the hanging arm, lift it aside, swing it.
        pose[arm + 1] = Quaternion.Concatenate(Turn(0, -side * inward, 0), Turn(-swing, 0, side * outward));
        pose[arm + 2] = Turn(-elbow, 0, 0);
        pose[arm + 3] = Turn(-6, 0, side * -4);
        pose[arm + 4] = Turn(0, 0, side * -18);
    }

    public static void Leg(Pose pose, int side, float hip, float outward, float turn, float knee, float ankle, float toe)
    {
        var leg = side > 0 ? BodyPart.RightThigh : BodyPart.LeftThigh;
        pose[leg] = Turn(-hip, side * turn, side * outward);
        pose[leg + 1] = Turn(knee, 0, 0);
        pose[leg + 2] = Turn(-ankle, 0, -side * outward * 0.8f);
        pose[leg + 3] = Turn(-toe, 0, 0);
    }

    /// <summary>Bends a limb so that its end reaches a place, and tells how both parts lie in the world.</summary>
    /// <param name="upper">The limb's first bone.</param>
    /// <param name="bend">Where the knee or the elbow points.</param>
    public static (Quaternion Upper, Quaternion Lower) Reach(BodyPart upper, Vector3 from, Vector3 to, Vector3 bend)
    {
        int way = upper >= BodyPart.RightThigh ? 1 : -1; // a knee points forward, an elbow back
        Vector3 first = Human.Along(upper), second = Human.Along(upper + 1), along = Vector3.Normalize(to - from);
        float a = first.Length(), b = second.Length();
        float far = Math.Clamp((to - from).Length(), Abs(a - b) + 0.02f, (a + b) * (way > 0 ? 0.9995f : 0.985f));

        var hinge = Vector3.Normalize(Vector3.Cross(bend, along)) * way;
        float near = (a * a - b * b + far * far) / (2 * far);
        var joint = along * near + Vector3.Cross(along, hinge) * way * Sqrt(Max(0, a * a - near * near));
        return (Lay(first, joint, hinge), Lay(second, along * far - joint, hinge));
    }

    /// <summary>The turn that lays a bone along a direction with its x axis along the hinge.</summary>
    public static Quaternion Lay(Vector3 bone, Vector3 along, Vector3 hinge) =>
        Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(Matrix4x4.Transpose(Frame(bone, Vector3.UnitX)) * Frame(along, hinge)));

    static Matrix4x4 Frame(Vector3 along, Vector3 hinge)
    {
        var y = Vector3.Normalize(along);
        var x = Vector3.Normalize(hinge - y * Vector3.Dot(hinge, y));
        var z = Vector3.Cross(x, y);
        return new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1);
    }

    public static Quaternion Against(Quaternion parent, Quaternion turn) => Quaternion.Concatenate(turn, Quaternion.Conjugate(parent));

    public static float Smooth(float x) => Math.Clamp(x, 0, 1) is var c ? c * c * (3 - 2 * c) : 0;
}
