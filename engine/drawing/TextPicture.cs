using SkiaSharp;

namespace Turf;

/// <summary>Words as a texture: for shirt numbers, names and texts that stand in the world.</summary>
public static class TextPicture
{
    const int Side = 256;
    const float UnitSize = 62, EdgeWidth = 7; // pixels of type and of its edge at size 1

    /// <summary>256 × 256 with the text in the middle, squeezed where it would be too wide, and edged to be read on its own color.</summary>
    public static Texture Square(string text, Color color, float size)
    {
        var line = Lettering.Set(text, new(Weight.Bold, UnitSize * size));
        return Texture.Painted(Side, Side, canvas =>
        {
            canvas.Translate(Side / 2f, Side / 2f);
            canvas.Scale(MathF.Min(1, (Side - 6) / MathF.Max(line.Width + EdgeWidth * size, 1)), 1);
            byte opposite = color.R + color.G + color.B > 1.5f ? (byte)16 : (byte)250;
            Edge(canvas, line, -line.Width / 2, UnitSize * size * 0.36f, EdgeWidth * size, new(opposite, opposite, opposite));
            Draw(canvas, line, -line.Width / 2, UnitSize * size * 0.36f, color);
        }, repeats: true);
    }

    /// <summary>As wide as the text needs, with an edge that keeps it readable on anything.</summary>
    public static Texture Fitting(string text, Color color, int height = 48)
    {
        var line = Lettering.Set(text, new(Weight.Bold, height * 0.74f));
        return Texture.Painted((int)line.Width + height / 2, height, canvas =>
        {
            Edge(canvas, line, height / 4f, height * 0.77f, height / 8f, new(0, 0, 0, 140));
            Draw(canvas, line, height / 4f, height * 0.77f, color);
        });
    }

    static void Edge(SKCanvas canvas, TextLine line, float x, float y, float width, SKColor color)
    {
        if (line.Blob == null) return;
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round, Color = color };
        canvas.DrawText(line.Blob, x, y, paint);
    }

    static void Draw(SKCanvas canvas, TextLine line, float x, float y, Color color)
    {
        if (line.Blob == null) return;
        using var paint = new SKPaint { IsAntialias = true, ColorF = new(color.R, color.G, color.B, color.A) };
        canvas.DrawText(line.Blob, x, y, paint);
    }
}
