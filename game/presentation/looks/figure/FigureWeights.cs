/*
 * Shares out a place on the figure, in metres, among the bones that move it. Trunk, Leg, Boot and
 * Arm each fill a span indexed by BodyPart and pass it to BoneShares.Of, while Head asks Trunk.
 * Step draws the soft border between neighbouring bones. Nothing is stored between calls, so their
 * order doesn't matter.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Which bones move a place of the figure. Skin and the cloth over it ask the same functions, so cloth doesn't cut through.</summary>
static class FigureWeights
{
    /// <summary>0 at a, 1 at b, soft at both ends.</summary>
    public static float Step(float a, float b, float x)
    {
        // a may lie above b, which turns the slope round: Step(0.995, 0.85, 0.9225) has t = 0.5
        // and gives 0.5. They must differ, as their distance is the divisor.
        float t = Math.Clamp((x - a) / (b - a), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <param name="armShare">What already belongs to the upper arm.</param>
    /// <param name="followsLegs">How much the hem goes with the thighs.</param>
    /// <param name="fork">Half the width over which right turns to left.</param>
    public static BoneShares Trunk(Vector3 p, float armShare = 0, float followsLegs = 1, float fork = 0.035f)
    {
        Span<float> w = stackalloc float[Human.Bones];
        // The bands don't overlap: where one step has left 0, the one before is already 1, so the
        // six shares sum to 1. At height 1.19 Waist and Belly get half each.
        float spine1 = Step(1.00f, 1.12f, p.Y), spine3 = Step(1.12f, 1.26f, p.Y), spine5 = Step(1.26f, 1.40f, p.Y);
        float neck = Step(1.49f, 1.55f, p.Y), head = Step(1.575f, 1.64f, p.Y);
        w[(int)BodyPart.Hips] = 1 - spine1;
        w[(int)BodyPart.Waist] = spine1 * (1 - spine3);
        w[(int)BodyPart.Belly] = spine3 * (1 - spine5);
        w[(int)BodyPart.Chest] = spine5 * (1 - neck);
        w[(int)BodyPart.Neck] = neck * (1 - head);
        w[(int)BodyPart.Head] = head;

        float clavicle = 0.75f * Step(0.04f, 0.15f, MathF.Abs(p.X)) * Step(1.36f, 1.45f, p.Y) * (1 - neck);
        float leg = followsLegs * Step(0.995f, 0.85f, p.Y), right = Step(-fork, fork, p.X);
        // Makes room for shoulder, arm and thighs, so the sum stays 1 when they are added.
        // Clavicle needs a height above 1.36 and leg one below 0.995, so those two never meet.
        for (int i = 0; i <= (int)BodyPart.Head; i++) w[i] *= (1 - clavicle) * (1 - armShare) * (1 - leg);

        int arm = (int)(p.X > 0 ? BodyPart.RightShoulder : BodyPart.LeftShoulder);
        w[arm] += clavicle * (1 - armShare);
        w[arm + 1] += armShare;
        w[(int)BodyPart.RightThigh] += leg * right;
        w[(int)BodyPart.LeftThigh] += leg * (1 - right);
        return BoneShares.Of(w);
    }

    public static BoneShares Leg(Vector3 p)
    {
        // Below 0.85 Trunk has already given everything to the thighs, so outside the fork the
        // change at 0.80 makes no jump.
        if (p.Y > 0.80f) return Trunk(p);
        Span<float> w = stackalloc float[Human.Bones];
        int thigh = Thigh(p);
        float calf = Step(FigureBuilder.KneeY + 0.055f, FigureBuilder.KneeY - 0.055f, p.Y), foot = Step(0.125f, 0.06f, p.Y);
        w[thigh] = 1 - calf;
        w[thigh + 1] = calf * (1 - foot);
        w[thigh + 2] = foot;
        return BoneShares.Of(w);
    }

    public static BoneShares Boot(Vector3 p)
    {
        Span<float> w = stackalloc float[Human.Bones];
        int thigh = Thigh(p);
        float shin = Step(0.095f, 0.15f, p.Y), toes = Step(0.08f, 0.135f, p.Z);
        // The offsets from the thigh rely on the order of BodyPart, as they do in Leg and Arm.
        w[thigh + 1] = shin;
        w[thigh + 2] = (1 - shin) * (1 - toes);
        w[thigh + 3] = (1 - shin) * toes;
        return BoneShares.Of(w);
    }

    /// <param name="down">Metres from the shoulder.</param>
    public static BoneShares Arm(float down, bool right, float fingers = 0)
    {
        Span<float> w = stackalloc float[Human.Bones];
        int arm = (int)(right ? BodyPart.RightUpperArm : BodyPart.LeftUpperArm);
        float fore = Step(FigureBuilder.UpperArm - 0.045f, FigureBuilder.UpperArm + 0.045f, down), hand = Step(0.535f, 0.585f, down);
        w[arm] = 1 - fore;
        w[arm + 1] = fore * (1 - hand);
        w[arm + 2] = hand * (1 - fingers);
        w[arm + 3] = hand * fingers;
        return BoneShares.Of(w);
    }

    /// <summary>
    /// Reading 3 cm higher lets the head bone take over 3 cm lower than on the trunk.
    /// </summary>
    public static BoneShares Head(Vector3 p) => Trunk(p + new Vector3(0, 0.03f, 0), followsLegs: 0);

    static int Thigh(Vector3 p) => (int)(p.X > 0 ? BodyPart.RightThigh : BodyPart.LeftThigh);
}
