/*
 * Paints the colour mask of a football kit, in which pure red, green and blue mark where the kit's
 * colours go. Paint hands a canvas to a Tailor, whose Cut lays one piece over another, so later
 * calls cover earlier ones and their order decides what is seen. Shirt draws the pattern for one
 * side of the body and runs twice, for front and back. Box and Fill do the drawing with one shared
 * brush, and both set its colour through Mask before they use it.
 */
using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>Which of a kit's colours a part is cut from.</summary>
public enum Cloth { First, Second, Trim }

public enum ShirtPattern
{
    /// <summary>
    /// A pattern takes effect through its case in Shirt; Plain has none there and so keeps the bare
    /// first colour.
    /// </summary>
    Plain, Stripes, ThinStripes, Pinstripes, BroadStripe, TwinStripes, Hoops, ThinHoops, Band, Halves, Quarters,
    Sash, Chevron, Yoke, Sides, Cross, Slant, Check, Steps, Rays
}

/// <summary>How a kit is cut, whatever its colours.</summary>
public sealed record KitCut(ShirtPattern Shirt, Cloth Sleeves = Cloth.First, Cloth Collar = Cloth.Second, Cloth Shorts = Cloth.Second, Cloth Socks = Cloth.First);

/// <summary>
/// Paints the mask that dresses a figure, 512 × 512. Shirt once around the body at y 0 (collar) to 256 (hem): his right side at x 0, front 128, left 256, back 384;
/// right sleeve x 0 to 128 and left to 256 at y 256 to 384; shorts right of them; socks below the sleeves.
/// </summary>
public static class KitSheet
{
    const int Size = 512;

    /// <summary>Red, green and blue stand for first colour, second colour and trim. Outfield materials take the kit's colours the other way round: pass <paramref name="secondInRed"/>.</summary>
    public static Texture Paint(KitCut cut, bool secondInRed = false) => Texture.Painted(Size, Size, canvas => new Tailor(canvas, secondInRed).Cut(cut));

    sealed class Tailor(SKCanvas canvas, bool secondInRed)
    {
        readonly SKPaint _paint = new() { IsAntialias = true };

        public void Cut(KitCut cut)
        {
            // The ground for all that follows: patterns only add second colour and trim to it, and
            // what no later box reaches, such as the quarter below the shorts, stays in the first
            // colour.
            Box(0, 0, Size, Size, Cloth.First);
            Shirt(cut.Shirt);
            canvas.Save();
            // Moves the origin to the back's half of the sheet, so Shirt can use the same numbers
            // again. Without Restore the boxes below, which count from the sheet's corner, would
            // land 256 too far right.
            canvas.Translate(256, 0);
            Shirt(cut.Shirt);
            canvas.Restore();
            // A plain field for the number, 132 wide and centred on the middle of the back at x
            // 384. It has to come after the pattern it covers.
            if (HidesNumbers(cut.Shirt)) Box(318, 28, 450, 186, Cloth.First);
            Badge();

            Box(0, 0, Size, 9, cut.Collar);
            Box(0, 9, Size, 12, Cloth.Trim);
            Box(0, 256, 256, 384, cut.Sleeves);
            Box(0, 338, 256, 384, cut.Collar);
            Box(0, 333, 256, 338, Cloth.Trim);
            Box(256, 256, Size, 384, cut.Shorts);
            // The middle stripe is twice as wide because two legs share it: 375 to 393 lies around
            // x 384, 9 to either side.
            foreach (int seam in new[] { 256, 375, 503 }) Box(seam, 256, seam + (seam == 375 ? 18 : 9), 384, Other(cut.Shorts)); // stripes down the sides
            Box(256, 377, Size, 384, Cloth.Trim);
            Box(0, 384, 256, Size, cut.Socks);
            Box(0, 384, 256, 403, Other(cut.Socks));
            Box(0, 403, 256, 407, Cloth.Trim);
        }

        /// <summary>
        /// Trim also gives First, so a stripe or cuff always differs from the cloth it lies on.
        /// </summary>
        static Cloth Other(Cloth cloth) => cloth == Cloth.First ? Cloth.Second : Cloth.First;

        static bool HidesNumbers(ShirtPattern shirt) => shirt is ShirtPattern.Stripes or ShirtPattern.ThinStripes or ShirtPattern.Hoops or ShirtPattern.ThinHoops
            or ShirtPattern.Check or ShirtPattern.TwinStripes or ShirtPattern.BroadStripe;

        /// <summary>The club's shield over the heart and the maker's sign opposite.</summary>
        void Badge()
        {
            using var shield = SKPath.ParseSvgPathData("M150 82H165V92Q164 100 157.5 104Q151 100 150 92Z");
            Fill(shield, Cloth.Trim);
            Shape(Cloth.Trim, 96, 90, 110, 86, 110, 89, 96, 93);
        }

        void Box(float left, float top, float right, float bottom, Cloth cloth = Cloth.Second)
        {
            _paint.Color = Mask(cloth);
            canvas.DrawRect(new SKRect(left, top, right, bottom), _paint);
        }

        void Shape(Cloth cloth, params float[] corners)
        {
            // Corners are x and y in turn; in path data the pairs that follow the first after M
            // are read as lines, and Z closes the outline. The numbers are written in the current
            // culture, so keep corners whole, as the calls here do.
            using var path = SKPath.ParseSvgPathData("M" + string.Join(' ', corners) + "Z");
            Fill(path, cloth);
        }

        void Fill(SKPath path, Cloth cloth)
        {
            _paint.Color = Mask(cloth);
            canvas.DrawPath(path, _paint);
        }

        /// <summary>
        /// Read from the left: (cloth is First) != secondInRed. With false, First is red and Second
        /// green; with true, First gives true != true, so green, and Second red. Trim is blue
        /// either way.
        /// </summary>
        SKColor Mask(Cloth cloth) => cloth == Cloth.Trim ? new(0, 0, 255) : cloth == Cloth.First != secondInRed ? new(255, 0, 0) : new(0, 255, 0);

        /// <summary>One side of a shirt, 256 × 256: shoulders at the top, the side seams left and right.</summary>
        void Shirt(ShirtPattern pattern)
        {
            switch (pattern)
            {
                case ShirtPattern.Stripes:
                    for (int x = 16; x < 256; x += 64) Box(x, 0, x + 32, 256);
                    break;
                case ShirtPattern.ThinStripes:
                    for (int x = 10; x < 256; x += 36) Box(x, 0, x + 20, 256);
                    break;
                case ShirtPattern.Pinstripes:
                    for (int x = 14; x < 256; x += 28) Box(x, 0, x + 4, 256);
                    break;
                case ShirtPattern.BroadStripe:
                    Box(96, 0, 160, 256);
                    Box(91, 0, 96, 256, Cloth.Trim);
                    Box(160, 0, 165, 256, Cloth.Trim);
                    break;
                case ShirtPattern.TwinStripes:
                    Box(74, 0, 100, 256);
                    Box(156, 0, 182, 256);
                    break;
                case ShirtPattern.Hoops:
                    for (int y = 44; y < 256; y += 72) Box(0, y, 256, y + 36);
                    break;
                case ShirtPattern.ThinHoops:
                    for (int y = 40; y < 256; y += 32) Box(0, y, 256, y + 10);
                    break;
                case ShirtPattern.Band:
                    Box(0, 84, 256, 140);
                    Box(0, 78, 256, 84, Cloth.Trim);
                    Box(0, 140, 256, 146, Cloth.Trim);
                    break;
                case ShirtPattern.Halves:
                    // The sheet runs on around the body, so this half is his left in front and his
                    // right behind, and the colours change at the side seams too.
                    Box(128, 0, 256, 256);
                    break;
                case ShirtPattern.Quarters:
                    Box(128, 0, 256, 124);
                    Box(0, 124, 128, 256);
                    break;
                case ShirtPattern.Sash:
                    Shape(Cloth.Second, 36, 0, 92, 0, 226, 256, 170, 256);
                    Shape(Cloth.Trim, 30, 0, 36, 0, 170, 256, 164, 256);
                    Shape(Cloth.Trim, 92, 0, 98, 0, 232, 256, 226, 256);
                    break;
                case ShirtPattern.Chevron:
                    Shape(Cloth.Second, 0, 44, 128, 128, 256, 44, 256, 88, 128, 172, 0, 88);
                    break;
                case ShirtPattern.Yoke:
                    Shape(Cloth.Second, 0, 0, 256, 0, 256, 52, 128, 84, 0, 52);
                    Shape(Cloth.Trim, 0, 52, 128, 84, 256, 52, 256, 59, 128, 91, 0, 59);
                    break;
                case ShirtPattern.Sides:
                    Shape(Cloth.Second, 0, 40, 34, 256, 0, 256);
                    Shape(Cloth.Second, 256, 40, 222, 256, 256, 256);
                    Box(0, 0, 8, 256);
                    Box(248, 0, 256, 256);
                    break;
                case ShirtPattern.Cross:
                    Box(112, 0, 144, 256);
                    Box(0, 82, 256, 114);
                    break;
                case ShirtPattern.Slant:
                    Shape(Cloth.Second, 256, 0, 256, 256, 40, 256, 216, 0);
                    Shape(Cloth.Trim, 210, 0, 216, 0, 40, 256, 34, 256);
                    break;
                case ShirtPattern.Check:
                    for (int row = 0; row < 6; row++)
                        for (int column = row % 2; column < 6; column += 2) Box(column * 42.7f, row * 42.7f, column * 42.7f + 42.7f, row * 42.7f + 42.7f);
                    break;
                case ShirtPattern.Steps:
                    // Bars grow by 3 each, from 3 to 15 high, while the gaps shrink from 18 to 9:
                    // the first is 156 to 159, the last 240 to 255.
                    for (int i = 0; i < 5; i++) Box(0, 156 + i * 21, 256, 159 + i * 24);
                    break;
                case ShirtPattern.Rays:
                    // Nine wedges share a tip at y 262, just below the hem, and fan out 58 apart
                    // up to y -30. The sleeves and shorts painted later cover the tips.
                    for (int i = -4; i <= 4; i++) Shape(Cloth.Second, 128, 262, 128 + i * 58 - 14, -30, 128 + i * 58 + 14, -30);
                    break;
            }
        }
    }
}
