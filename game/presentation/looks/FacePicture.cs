using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>How a head looks: hair and beard by name, and weights of <see cref="FaceShapes"/>.</summary>
public sealed record FaceLook(string Hair = "Hair_Crop", string Beard = "Beard_None")
{
    public Color HairColor { get; init; } = Color.FromBytes(0x3A, 0x24, 0x14);
    public Color EyeColor { get; init; } = Color.FromBytes(0x4F, 0x3A, 0x26);
    public IReadOnlyDictionary<string, float> Shapes { get; init; } = new Dictionary<string, float>();
}

/// <summary>Paints eyes, brows, mouth and beard. What stays clear is skin.</summary>
static class FacePicture
{
    const int Wide = 256, High = 256;

    public static Texture Paint(FaceLook look) => Texture.Painted(Wide, High, canvas => new Painter(canvas, look).Paint());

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
            Fill(new(50, 26, 18, 60), () => canvas.DrawOval(x, y - 1, 25, 13, _paint)); // the hollow
            Fill(new(232, 228, 222), () => canvas.DrawOval(x, y, 16.5f, 7, _paint));
            Fill(ToSkia(look.EyeColor), () => canvas.DrawCircle(x, y - 0.5f, 7, _paint));
            Fill(new(8, 6, 5), () => canvas.DrawCircle(x, y - 0.5f, 3.2f, _paint));
            Fill(new(255, 255, 255, 220), () => canvas.DrawCircle(x + 2.4f, y - 3, 1.3f, _paint));
            Stroke(new(28, 18, 12, 235), 3, () => canvas.DrawArc(new(x - 18, y - 8, x + 18, y + 8), 190, 160, false, _paint));
            Stroke(new(40, 22, 16, 90), 1.6f, () => canvas.DrawArc(new(x - 17, y - 7, x + 17, y + 8), 20, 140, false, _paint));

            using var brow = Path($"M{X(side * 0.013f)} {Y(1.7215f)}Q{X(side * 0.032f)} {Y(1.7320f)} {X(side * 0.050f)} {Y(1.7200f)}");
            Stroke(Darker(_hair).WithAlpha(225), 6.4f, () => canvas.DrawPath(brow, _paint));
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
                using var cheeks = Path($"M0 {Y(1.690f)}L{X(-0.058f)} {Y(1.682f)}Q{X(-0.040f)} {Y(1.650f)} {X(-0.026f)} {Y(1.6525f)}Q{X(0)} {Y(1.662f)} {X(0.026f)} {Y(1.6525f)}"
                    + $"Q{X(0.040f)} {Y(1.650f)} {X(0.058f)} {Y(1.682f)}L{Wide} {Y(1.690f)}V{High}H0Z");
                Fill(color, () => canvas.DrawPath(cheeks, _paint));
            }
            if (look.Beard is "Beard_Goatee" or "Beard_Moustache") Stroke(color, 7, () => canvas.DrawArc(new(X(-0.027f), Y(1.6555f), X(0.027f), Y(1.630f)), 200, 140, false, _paint));
            if (look.Beard == "Beard_Goatee") Fill(color, () => canvas.DrawOval(X(0), Y(1.612f), 26, 16, _paint));
            _paint.MaskFilter = null;
        }

        static SKColor Darker(SKColor c) => new((byte)(c.Red * 0.7f), (byte)(c.Green * 0.7f), (byte)(c.Blue * 0.7f));
    }
}
