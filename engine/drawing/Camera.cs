using System.Numerics;

namespace Turf;

public enum Clearing { Sky, Color, Depth, Nothing }

/// <summary>Looks at the world and draws it to the screen or into a texture.</summary>
public sealed class Camera : Component
{
    public float FieldOfView = 60; // degrees, top to bottom
    public float Near = 0.3f, Far = 1000;
    public LayerMask Sees = LayerMask.All;
    public Clearing Clears = Clearing.Sky;
    public Color Background = Color.Black;
    public RenderTexture? Target;
    public int Order; // higher is drawn later
    public bool IsMain;
    public bool IsOverlay; // drawn over the camera before it

    /// <summary>The active camera that is flagged as the main one.</summary>
    public static Camera? Main { get; internal set; }

    public Vector2 PixelSize => Target is { } target ? new(target.Width, target.Height) : Screen.Size;

    /// <summary>Asks the window to draw it once more this frame.</summary>
    public void DrawNow() => DrawRequested = true;

    internal bool DrawRequested;

    protected override void Enabled()
    {
        if (IsMain) Main = this;
    }

    protected override void Disabled()
    {
        if (Main == this) Main = null;
    }

    /// <summary>Pixels from the bottom left.</summary>
    public Ray PointToRay(Vector2 screen)
    {
        var size = PixelSize;
        float tall = MathF.Tan(float.DegreesToRadians(FieldOfView) / 2), wide = tall * size.X / size.Y;
        var way = new Vector3((screen.X / size.X * 2 - 1) * wide, (screen.Y / size.Y * 2 - 1) * tall, 1);
        return new(Place.Position, Geometry.Direction(Vector3.Transform(way, Place.Rotation)));
    }

    /// <summary>Pixels from the bottom left, and the depth in metres (negative behind the camera).</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var size = PixelSize;
        var own = Vector3.Transform(world - Place.Position, Quaternion.Inverse(Place.Rotation));
        float tall = MathF.Tan(float.DegreesToRadians(FieldOfView) / 2) * MathF.Max(MathF.Abs(own.Z), 1e-5f);
        return new((own.X / (tall * size.X / size.Y) + 1) / 2 * size.X, (own.Y / tall + 1) / 2 * size.Y, own.Z);
    }
}

/// <summary>The window's size in pixels; a design size where there is no window.</summary>
public static class Screen
{
    public static Vector2 Size { get; set; } = new(1920, 1080);
    public static bool HasWindow { get; set; }
}

public enum LightKind { Directional, Spot, Point }
public enum ShadowKind { None, Hard, Soft }

public sealed class Light : Component
{
    public LightKind Kind;
    public Color Color = Color.White;
    public float Intensity = 1, Range = 10, SpotAngle = 30, ShadowStrength = 1;
    public ShadowKind Shadows = ShadowKind.Soft;
}

/// <summary>Light and air that surround everything, and how finely it is drawn.</summary>
public static class Surroundings
{
    public static Color Ambient { get; set; } = new(0.46f, 0.54f, 0.66f);
    public static bool HasFog { get; set; }
    public static Color FogColor { get; set; } = new(0.7f, 0.78f, 0.86f);
    public static float FogStart { get; set; }
    public static float FogEnd { get; set; } = 420;

    /// <summary>0 low, 1 medium, 2 high.</summary>
    public static int Quality { get; set; } = 2;

    /// <summary>Samples a pixel: 0, 2, 4 or 8.</summary>
    public static int AntiAliasing { get; set; } = 4;
}
