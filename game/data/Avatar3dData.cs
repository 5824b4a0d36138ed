/*
 * Holds a look as plain numbers and two texts, whose starting values make up the default look, and
 * can copy itself.
 */
namespace Touchline;

/// <summary>How a coach or a footballer looks. Colours of -1 keep the piece's own.</summary>
public sealed class Avatar3dData
{
    public int BodySize = 200;
    public int ChestSize;
    public int TopIndex = 5;
    public int BottomIndex = 6;
    public int FeetIndex = 9;
    public int TopColorIndex = -1;
    public int BottomColorIndex = -1;
    public int FeetColorIndex = -1;
    public int SkinIndex;
    public int faceShape = 72;
    public int LastLenght;
    public int BrowSize = 100;
    public int EyeUp;
    public int EyeDown;
    public int EyeSquare;
    public int NoseUp;
    public int NoseDown;
    public int NoseWidth;
    public int MouthWidth;
    public int MouthThin;
    public int HairBack = 5;
    public int HairFront = 4;
    public int IndexHairBackColor = -1;
    public int IndexHairFrontColor = -1;
    public int GlassEye = 4;
    public int GlassEyeColor = -1;
    public int EyeType = -1;
    public int LowFaceHair;
    public int LowFaceHairColor = -1;
    public int EyeColorIndex = -1;
    public string facename = "";
    public string avatarcustomJson = ""; // saved by the avatar editor

    /// <summary>
    /// A shallow copy is enough while the fields are numbers and strings: changing one look can't
    /// alter the other. A list or other changeable object added as a field would be shared by both
    /// copies.
    /// </summary>
    public Avatar3dData Shallowcopy() => (Avatar3dData)MemberwiseClone();
}
