using System.Numerics;
using SkiaSharp;

namespace Turf;

/// <summary>Paints the user interface to the window or into a picture.</summary>
public static class UiPainter
{
    /// <summary>
    /// Gives the picture of a texture that only the graphics card holds, such as what a camera drew. The window sets it.
    /// </summary>
    public static Func<Texture, SKImage?>? OnCard { get; set; }

    /// <summary>All overlay canvases, or those of one camera; the canvas's pixels are the window's.</summary>
    public static void Paint(SKCanvas canvas, Vector2 size, Camera? camera = null) { }

    /// <summary>The whole user interface as it would stand in a window of this size.</summary>
    public static SKImage ToPicture(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        Paint(surface.Canvas, new(width, height));
        return surface.Snapshot();
    }
}
