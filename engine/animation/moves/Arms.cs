using System.Numerics;

namespace Turf;

/// <summary>Places the arms: as written, swinging with the steps, or with the hands at the ball.</summary>
sealed class Arms(Move move)
{
    readonly Matrix4x4[] _world = new Matrix4x4[Human.Bones];
    readonly Pose _written = new();

    public void Place(Pose pose, Moment now)
    {
        pose.ToWorld(Matrix4x4.Identity, _world);
        float written = move.ArmsAreSet.Keys.Count > 0 ? move.ArmsAreSet.At(now.Time)[0] : 0;
        if (written < 1) Swing(pose, now);
        if (written > 0)
        {
            float[] a = move.Arms.At(now.Time);
            Joints.Arm(_written, 1, a[0], a[1], a[2], a[3]);
            Joints.Arm(_written, -1, a[4], a[5], a[6], a[7]);
            for (var bone = BodyPart.RightShoulder; bone <= BodyPart.LeftFingers; bone++) pose[bone] = Quaternion.Slerp(pose[bone], _written[bone], written);
        }

        pose.ToWorld(Matrix4x4.Identity, _world);
        foreach (var (arm, hand) in new[] { (BodyPart.RightUpperArm, "right"), (BodyPart.LeftUpperArm, "left") })
        {
            float held = move.Holds.Where(h => h.Hand == "both" || h.Hand == hand).Select(h => Grip(h.From, h.To, now.Time)).DefaultIfEmpty().Max();
            var wrist = _world[(int)arm + 2].Translation;
            float height = _world[(int)arm + 3].Translation.Y;
            if (held > 0) HoldBall(pose, arm, now.HeldBall, held, move.Holds.Any(h => h.Hand != "both"));
            else if (height < 0.03f) Reach(pose, arm, wrist + new Vector3(0, 0.03f - height, 0), 1);
        }
    }

    /// <summary>Each arm goes with the opposite foot.</summary>
    void Swing(Pose pose, Moment now)
    {
        float apart = _world[(int)BodyPart.LeftFoot].Translation.Z - _world[(int)BodyPart.RightFoot].Translation.Z;
        float bent = 28 + 55 * Math.Clamp(now.Pace / 3.5f, 0, 1);
        foreach (int side in new[] { 1, -1 })
        {
            float swing = Math.Clamp(apart * side * 50, -48, 38);
            Joints.Arm(pose, side, swing, 15, 14, bent + MathF.Max(0, swing) * 0.3f);
        }
    }

    /// <summary>How firmly any hand holds the ball.</summary>
    public static float GripOn(Move move, float time) => move.Holds.Select(h => Grip(h.From, h.To, time)).DefaultIfEmpty().Max();

    /// <summary>Hands close and open within 0.12 s.</summary>
    static float Grip(float from, float to, float time) => Joints.Smooth((time - from) / 0.12f + 1) * Joints.Smooth((to - time) / 0.12f + 1);

    void HoldBall(Pose pose, BodyPart arm, Vector3 ball, float weight, bool oneHand)
    {
        const float wristToMiddle = 0.13f;
        int side = arm == BodyPart.RightUpperArm ? 1 : -1;
        var aside = Vector3.TransformNormal(Vector3.UnitX * side, _world[(int)BodyPart.Chest]);
        var reach = Vector3.Normalize(ball - _world[(int)arm].Translation);
        var behind = oneHand ? -reach : Vector3.Normalize(aside - reach * 0.5f); // where the hand is, from the ball
        var fingers = oneHand ? Vector3.Normalize(Vector3.Cross(aside, reach))
            : Vector3.Normalize(reach - behind * Vector3.Dot(reach, behind) + new Vector3(0, 0.001f, 0));

        var lower = Reach(pose, arm, ball + behind * wristToMiddle - fingers * 0.06f, weight);
        var hand = Joints.Against(lower, Joints.Lay(-Vector3.UnitY, fingers, behind * side));
        pose[arm + 2] = Quaternion.Slerp(pose[arm + 2], hand, weight);
        TurnForearmAlong(pose, arm + 1);
    }

    /// <summary>The forearm takes a share of the hand's turn about it, or the wrist would be wrung thin. The hand stays as it is.</summary>
    static void TurnForearmAlong(Pose pose, BodyPart forearm)
    {
        var hand = pose[forearm + 1];
        var share = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.75f * MathF.Sin(2 * MathF.Atan2(hand.Y, hand.W))); // no jump at half a turn
        pose[forearm] *= share;
        pose[forearm + 1] = Quaternion.Conjugate(share) * hand;
    }

    /// <summary>Brings the wrist to a place and returns how the forearm lies.</summary>
    Quaternion Reach(Pose pose, BodyPart arm, Vector3 wrist, float weight)
    {
        var shoulder = _world[(int)arm].Translation;
        // The elbow keeps the side that the pose gives it, but stays off the grass.
        var elbow = Vector3.Cross(Vector3.TransformNormal(Vector3.UnitX, _world[(int)arm]), Vector3.Normalize(wrist - shoulder))
            + Vector3.UnitY * Math.Clamp((0.5f - shoulder.Y) * 2, 0, 0.7f);
        var (upper, lower) = Joints.Reach(arm, shoulder, wrist, elbow);
        pose[arm] = Quaternion.Slerp(pose[arm], Joints.Against(Quaternion.CreateFromRotationMatrix(_world[(int)arm - 1]), upper), weight);
        pose[arm + 1] = Quaternion.Slerp(pose[arm + 1], Joints.Against(upper, lower), weight);
        return lower;
    }
}
