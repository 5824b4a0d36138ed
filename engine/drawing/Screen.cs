using System.Numerics;
using SkiaSharp;

namespace Turf;

/// <summary>The window's size in pixels; a design size where there is no window.</summary>
public static class Screen
{
    public static Vector2 Size { get; internal set; } = new(1920, 1080);
    public static bool HasWindow => Window != null;

    internal static IWindow? Window;

    /// <summary>The picture of this frame at a multiple of the screen's size; none without a window. Ask at the end of a frame.</summary>
    public static Texture? Shot(int times = 1) => Window?.Shot(times);
}

/// <summary>What the window does at once when asked.</summary>
interface IWindow
{
    void Draw(Camera camera);

    /// <summary>Four bytes a pixel, rows from the bottom.</summary>
    byte[] Read(RenderTexture texture);

    void Clear(RenderTexture texture, Color color);
    void Paint(RenderTexture texture, Action<SKCanvas> paint);
    Texture Shot(int times);
}
