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

    /// <summary>Looks at the user interface, whose world is the screen: points are converted one to one.</summary>
    public bool IsFlat;

    /// <summary>The active camera that is flagged as the main one; of several, the one switched on last.</summary>
    public static Camera? Main => Shown<Camera>.All.FindLast(static camera => camera.IsMain);

    public Vector2 PixelSize => Target is { } target ? new(target.Width, target.Height) : Screen.Size;

    /// <summary>Draws at once, also while the camera is disabled. Without a window nothing happens.</summary>
    public void DrawNow() => Screen.Window?.Draw(this);

    protected override void Enabled() => Shown<Camera>.Add(this);

    protected override void Disabled() => Shown<Camera>.Drop(this);

    /// <summary>Pixels from the bottom left.</summary>
    public Ray PointToRay(Vector2 screen)
    {
        if (IsFlat) return new(new(screen, 0), Vector3.UnitZ);
        var size = PixelSize;
        float tall = MathF.Tan(float.DegreesToRadians(FieldOfView) / 2), wide = tall * size.X / size.Y;
        var way = new Vector3((screen.X / size.X * 2 - 1) * wide, (screen.Y / size.Y * 2 - 1) * tall, 1);
        return new(Place.Position, Geometry.Direction(Vector3.Transform(way, Place.Rotation)));
    }

    /// <summary>Pixels from the bottom left, and the depth in metres (negative behind the camera).</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        if (IsFlat) return world;
        var size = PixelSize;
        var own = Vector3.Transform(world - Place.Position, Quaternion.Inverse(Place.Rotation));
        float tall = MathF.Tan(float.DegreesToRadians(FieldOfView) / 2) * MathF.Max(MathF.Abs(own.Z), 1e-5f);
        return new((own.X / (tall * size.X / size.Y) + 1) / 2 * size.X, (own.Y / tall + 1) / 2 * size.Y, own.Z);
    }
}
