using SkiaSharp;
using Turf;
using Color = Turf.Color;

namespace Touchline;

/// <summary>Turns short texts into textures: numbers and names on shirts.</summary>
public static class TextCreator
{
    const int Resolution = 256; // pixels, both ways
    const float LetterHeight = 0.28f; // share of the texture at size 1

    /// <summary>A new texture with the text in its middle; it belongs to the caller. Nothing is painted where nobody looks.</summary>
    public static Texture Render(string text, Color color, float size)
    {
        var texture = new Texture(Resolution, Resolution) { Name = text, Repeats = true };
        if (!Screen.HasWindow) return texture;

        var info = new SKImageInfo(Resolution, Resolution, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var surface = SKSurface.Create(info with { AlphaType = SKAlphaType.Premul });
        using var font = new SKFont(SKTypeface.Default, Resolution * LetterHeight * size) { Edging = SKFontEdging.Antialias };
        float width = font.MeasureText(text, out var bounds);
        if (width > Resolution * 0.94f) font.ScaleX = Resolution * 0.94f / width; // long names are set narrower
        font.MeasureText(text, out bounds);
        using var paint = new SKPaint { IsAntialias = true, Color = new((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255)) };
        surface.Canvas.Clear(SKColors.Transparent);
        surface.Canvas.DrawText(text, Resolution / 2f - bounds.MidX, Resolution / 2f - bounds.MidY, SKTextAlign.Left, font, paint);

        byte[] pixels = new byte[info.BytesSize];
        unsafe
        {
            fixed (byte* start = pixels) surface.ReadPixels(info, (nint)start, info.RowBytes, 0, 0);
        }
        texture.Write(FromBottom(pixels, info.RowBytes));
        return texture;
    }

    static byte[] FromBottom(byte[] pixels, int row)
    {
        byte[] flipped = new byte[pixels.Length];
        for (int i = 0; i < pixels.Length; i += row) Buffer.BlockCopy(pixels, i, flipped, pixels.Length - row - i, row);
        return flipped;
    }
}
