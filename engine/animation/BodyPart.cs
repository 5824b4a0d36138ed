namespace Turf;

/// <summary>The bones of the human figure, parents before children. A bone's object has the same name.</summary>
public enum BodyPart
{
    Hips, Waist, Belly, Chest, Neck, Head,
    RightShoulder, RightUpperArm, RightLowerArm, RightHand, RightFingers,
    LeftShoulder, LeftUpperArm, LeftLowerArm, LeftHand, LeftFingers,
    RightThigh, RightCalf, RightFoot, RightToes, LeftThigh, LeftCalf, LeftFoot, LeftToes
}
