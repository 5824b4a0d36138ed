using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>Paints shirt numbers and names.</summary>
public static class TextCreator
{
    const int Resolution = 256;
    const float PixelsPerSize = 92, Margin = 6;

    /// <summary>The text in the middle of a clear square. Names that are too long are shortened.</summary>
    public static Texture Render(string text, Color color, float size)
    {
        var style = new TypeStyle(Weight.Bold, size * PixelsPerSize);
        var line = Lettering.Set(Lettering.Fit(text.ToUpperInvariant(), style, Resolution - 2 * Margin), style);
        using var surface = SKSurface.Create(new SKImageInfo(Resolution, Resolution));
        using var paint = new SKPaint { IsAntialias = true, Color = new((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255)) };
        surface.Canvas.Clear(SKColors.Transparent);
        if (line.Blob != null) surface.Canvas.DrawText(line.Blob, (Resolution - line.Width) / 2, (Resolution + style.Capitals) / 2, paint);
        using var image = surface.Snapshot();
        using var file = image.Encode(SKEncodedImageFormat.Png, 100);
        return Texture.FromBytes(file.ToArray(), text)!;
    }
}
