using System.Numerics;
using SkiaSharp;

namespace Turf;

/// <summary>Paints the user interface to the window or into a picture.</summary>
public static class UiPainter
{
    static readonly Dictionary<Canvas, CanvasLayer> Layers = [];
    static readonly UiBrush Brush = new();

    /// <summary>
    /// Gives the picture of a texture that only the graphics card holds, such as what a camera drew. The window sets it.
    /// </summary>
    public static Func<Texture, SKImage?>? OnCard { get; set; }

    /// <summary>
    /// All overlay canvases, or those that are drawn with a camera. What has not changed since the last call is kept on
    /// the same graphics card. The size is that of <see cref="Screen"/>.
    /// </summary>
    public static void Paint(SKCanvas target, Vector2 size, Camera? camera = null)
    {
        ForgetRemoved();
        foreach (var canvas in Canvas.InOrder)
        {
            if (!Belongs(canvas, camera)) continue;
            if (!Layers.TryGetValue(canvas, out var layer)) Layers[canvas] = layer = new();
            layer.Paint(canvas, target, size, Brush);
        }
        if (camera == null && Cursor.Picture is { } cursor && UiImages.Of(cursor) is { } image)
            target.DrawImage(image, Input.Pointer.X - Cursor.HotSpot.X, size.Y - Input.Pointer.Y - Cursor.HotSpot.Y, new SKSamplingOptions(SKFilterMode.Nearest));
    }

    /// <summary>The whole user interface as it would stand in a window of this size, with or without one.</summary>
    public static SKImage ToPicture(int width, int height)
    {
        var before = Screen.Size;
        Screen.Size = new(width, height);
        try
        {
            UiLayout.Run();
            UiLayout.Run(); // a scroll view knows its content's size only now
            using var surface = SKSurface.Create(new SKImageInfo(width, height));
            surface.Canvas.Clear(SKColors.Black);
            var list = new PaintList();
            foreach (var canvas in Canvas.InOrder)
            {
                list.Fill(canvas);
                list.Paint(surface.Canvas, Brush);
            }
            return surface.Snapshot();
        }
        finally
        {
            Screen.Size = before;
            UiLayout.Run();
        }
    }

    /// <summary>Frees what was kept; the window calls it before its graphics end.</summary>
    public static void Forget()
    {
        foreach (var layer in Layers.Values) layer.Dispose();
        Layers.Clear();
    }

    static bool Belongs(Canvas canvas, Camera? camera) =>
        canvas.Mode == CanvasMode.Camera && canvas.Camera.IsPresent() ? canvas.Camera == camera : camera == null;

    static void ForgetRemoved()
    {
        foreach (var canvas in Layers.Keys)
            if (!canvas.IsPresent())
            {
                Layers[canvas].Dispose();
                Layers.Remove(canvas); // removing while walking is fine for a dictionary
            }
    }
}
