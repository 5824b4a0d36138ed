using SkiaSharp;

namespace Turf;

/// <summary>Words as a texture: for shirt numbers, names and texts that stand in the world.</summary>
public static class TextPicture
{
    const int Side = 256;
    const float UnitSize = 62; // pixels of type at size 1

    /// <summary>256 × 256 with the text in the middle, squeezed where it would be too wide.</summary>
    public static Texture Square(string text, Color color, float size)
    {
        var line = Lettering.Set(text, new(Weight.Bold, UnitSize * size));
        return Texture.Painted(Side, Side, canvas =>
        {
            canvas.Translate(Side / 2f, Side / 2f);
            canvas.Scale(MathF.Min(1, (Side - 6) / MathF.Max(line.Width, 1)), 1);
            Draw(canvas, line, -line.Width / 2, UnitSize * size * 0.36f, color);
        }, repeats: true);
    }

    /// <summary>As wide as the text needs, with an edge that keeps it readable on anything.</summary>
    public static Texture Fitting(string text, Color color, int height = 48)
    {
        var line = Lettering.Set(text, new(Weight.Bold, height * 0.74f));
        return Texture.Painted((int)line.Width + height / 2, height, canvas =>
        {
            using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = height / 8f, StrokeJoin = SKStrokeJoin.Round, Color = new(0, 0, 0, 140) };
            if (line.Blob != null) canvas.DrawText(line.Blob, height / 4f, height * 0.77f, edge);
            Draw(canvas, line, height / 4f, height * 0.77f, color);
        });
    }

    static void Draw(SKCanvas canvas, TextLine line, float x, float y, Color color)
    {
        if (line.Blob == null) return;
        using var paint = new SKPaint { IsAntialias = true, ColorF = new(color.R, color.G, color.B, color.A) };
        canvas.DrawText(line.Blob, x, y, paint);
    }
}
