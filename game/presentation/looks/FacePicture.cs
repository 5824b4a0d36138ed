/*
 * Draws the painted part of a head from the colours and the beard in a FaceLook; FootballerFigure
 * uses the hair name and the shapes, and joins this picture with the shirt prints. Painter starts
 * with the beard, so that eyes, nostrils and mouth lie over it. Its methods share one paint
 * object: Fill and Stroke set style and colour before they run the drawing action, and a method
 * that sets a blur must clear it again. Most positions are metres on the head, which X and Y turn
 * into picture units.
 */
using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>How a head looks: hair and beard by name, and weights of <see cref="FaceShapes"/>.</summary>
public sealed record FaceLook(string Hair = "Hair_Crop", string Beard = "Beard_None")
{
    public Color HairColor { get; init; } = Color.FromBytes(0x3A, 0x24, 0x14);
    public Color EyeColor { get; init; } = Color.FromBytes(0x4F, 0x3A, 0x26);
    /// <summary>
    /// A shape that isn't listed counts as weight 0 when FootballerFigure puts the look on.
    /// </summary>
    public IReadOnlyDictionary<string, float> Shapes { get; init; } = new Dictionary<string, float>();
}

/// <summary>Paints eyes, brows, mouth and beard. What stays clear is skin.</summary>
static class FacePicture
{
    const int Wide = 256, High = 256, Finer = 2; // drawn in units of 256 pixels

    public static Texture Paint(FaceLook look) => Texture.Painted(Wide * Finer, High * Finer, canvas =>
    {
        canvas.Scale(Finer);
        new Painter(canvas, look).Paint();
    });

    sealed class Painter(SKCanvas canvas, FaceLook look)
    {
        readonly SKPaint _paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        readonly SKColor _hair = ToSkia(look.HairColor);

        public void Paint()
        {
            Beard();
            foreach (int side in new[] { 1, -1 })
            {
                Eye(side);
                Fill(new(60, 25, 18, 130), () => canvas.DrawOval(X(side * 0.0075f), Y(1.6665f), 5, 3, _paint)); // nostril
            }
            Mouth();
        }

        /// <summary>
        /// Zero metres is the middle of the face, at 128. Heights grow upwards but picture rows
        /// downwards, hence the subtraction in Y: PictureTop gives 0, and lower points give larger
        /// numbers.
        /// </summary>
        static float X(float metres) => (0.5f + metres / FigureHead.PictureWidth) * Wide;
        static float Y(float height) => (FigureHead.PictureTop - height) / FigureHead.PictureHeight * High;
        static SKColor ToSkia(Color c) => new((byte)(c.R * 255), (byte)(c.G * 255), (byte)(c.B * 255));

        static SKPath Path(string data) => SKPath.ParseSvgPathData(data);

        void Fill(SKColor color, Action draw)
        {
            _paint.IsStroke = false;
            _paint.Color = color;
            draw();
        }

        void Stroke(SKColor color, float width, Action draw)
        {
            _paint.IsStroke = true;
            (_paint.Color, _paint.StrokeWidth) = (color, width);
            draw();
            _paint.IsStroke = false;
        }

        void Eye(int side)
        {
            float x = X(side * 0.031f), y = Y(1.7055f);
            using (var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3))
            {
                _paint.MaskFilter = soft;
                Fill(new(40, 18, 12, 70), () => canvas.DrawOval(x, y - 2, 22, 11, _paint)); // the hollow
                // Cleared before the filter is disposed, and so that the eye itself gets sharp
                // edges.
                _paint.MaskFilter = null;
            }
            // The upper lid's curves meet 7 units from the middle towards the outside of the face:
            // side is 1 or -1, and x lies on that same side.
            using var lids = Path($"M{x - 16} {y + 0.5f}Q{x - 5} {y - 9} {x + 7 * side} {y - 7.5f}"
                + $"Q{x + 13} {y - 5} {x + 16} {y + 0.5f}Q{x + 2} {y + 8} {x - 16} {y + 0.5f}Z");
            Fill(new(206, 200, 194), () => canvas.DrawPath(lids, _paint));
            // The iris reaches 7.5 below y, but the lower lid lies only about 4.3 below it, so the
            // clip lets the lid cut the iris off.
            canvas.Save();
            canvas.ClipPath(lids, antialias: true);
            Fill(Darker(ToSkia(look.EyeColor)), () => canvas.DrawCircle(x, y - 0.5f, 8, _paint));
            Fill(ToSkia(look.EyeColor), () => canvas.DrawCircle(x, y + 0.3f, 6, _paint));
            Fill(new(8, 6, 5), () => canvas.DrawCircle(x, y - 0.5f, 3.6f, _paint));
            Fill(new(20, 10, 8, 90), () => canvas.DrawRect(x - 18, y - 10, 36, 5, _paint)); // the lid's shadow
            canvas.Restore();
            Fill(new(255, 255, 255, 200), () => canvas.DrawCircle(x + 2.2f, y - 2.8f, 1.2f, _paint));
            using var upper = Path($"M{x - 17} {y + 1}Q{x - 5} {y - 10} {x + 7 * side} {y - 8.5f}Q{x + 13} {y - 6} {x + 17} {y + 1}");
            Stroke(new(26, 16, 12, 235), 2.4f, () => canvas.DrawPath(upper, _paint));

            // Two curves enclose the brow, 4.5 mm high at the inner end and running to a point at
            // the outer one.
            using var brow = Path($"M{X(side * 0.013f)} {Y(1.7220f)}Q{X(side * 0.032f)} {Y(1.7325f)} {X(side * 0.050f)} {Y(1.7205f)}"
                + $"Q{X(side * 0.032f)} {Y(1.7285f)} {X(side * 0.013f)} {Y(1.7175f)}Z");
            Fill(Darker(_hair).WithAlpha(235), () => canvas.DrawPath(brow, _paint));
        }

        void Mouth()
        {
            Fill(new(150, 72, 62, 150), () => canvas.DrawOval(X(0), Y(1.6440f), 33, 6.4f, _paint));
            Fill(new(160, 78, 68, 150), () => canvas.DrawOval(X(0), Y(1.6368f), 27, 7.6f, _paint));
            using var line = Path($"M{X(-0.025f)} {Y(1.6408f)}Q{X(0)} {Y(1.6388f)} {X(0.025f)} {Y(1.6408f)}");
            Stroke(new(70, 25, 20, 215), 2.2f, () => canvas.DrawPath(line, _paint));
        }

        void Beard()
        {
            using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
            _paint.MaskFilter = soft;
            bool jaw = look.Beard is "Beard_Full" or "Beard_Stubble";
            var color = Darker(_hair).WithAlpha((byte)(look.Beard == "Beard_Stubble" ? 80 : 225));
            if (jaw)
            {
                // In the middle the upper edge passes at a height of about 1.657, above the mouth,
                // so this covers the place of the lips, and Mouth paints them on top later.
                using var cheeks = Path($"M0 {Y(1.690f)}L{X(-0.058f)} {Y(1.682f)}Q{X(-0.040f)} {Y(1.650f)} {X(-0.026f)} {Y(1.6525f)}Q{X(0)} {Y(1.662f)} {X(0.026f)} {Y(1.6525f)}"
                    + $"Q{X(0.040f)} {Y(1.650f)} {X(0.058f)} {Y(1.682f)}L{Wide} {Y(1.690f)}V{High}H0Z");
                Fill(color, () => canvas.DrawPath(cheeks, _paint));
            }
            // The arc goes from 200 to 340 degrees with the top of the oval, at 270, in its
            // middle, so it arches over the upper lip. A goatee gets this and the chin.
            if (look.Beard is "Beard_Goatee" or "Beard_Moustache") Stroke(color, 7, () => canvas.DrawArc(new(X(-0.027f), Y(1.6555f), X(0.027f), Y(1.630f)), 200, 140, false, _paint));
            if (look.Beard == "Beard_Goatee") Fill(color, () => canvas.DrawOval(X(0), Y(1.612f), 26, 16, _paint));
            _paint.MaskFilter = null;
        }

        /// <summary>
        /// The result is opaque whatever alpha came in, so callers set theirs afterwards.
        /// </summary>
        static SKColor Darker(SKColor c) => new((byte)(c.Red * 0.7f), (byte)(c.Green * 0.7f), (byte)(c.Blue * 0.7f));
    }
}
