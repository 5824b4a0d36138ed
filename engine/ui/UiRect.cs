using System.Numerics;

namespace Turf;

/// <summary>A rectangle of the user interface, placed against its parent's. Pixels, x right, y up.</summary>
public class UiRect : Component
{
    public Vector2 AnchorMin = new(0.5f), AnchorMax = new(0.5f), Pivot = new(0.5f);
    public Vector2 AnchoredPosition;

    /// <summary>Width and height where the anchors are one point, else what is added to the stretched size.</summary>
    public Vector2 Size;

    /// <summary>Arranges this part now instead of before drawing.</summary>
    public void LayoutNow() { }

    public Vector2 ShownSize => Size;

    public bool FromScreen(Vector2 screen, out Vector2 own)
    {
        own = default;
        return false;
    }

    public Vector2 ToScreen(Vector2 own) => own;
}

/// <summary>Fades and mutes everything below it.</summary>
public sealed class UiGroup : Component
{
    public float Alpha = 1;
    public bool Interactive = true, CatchesPointer = true;
}

public enum CanvasMode { Overlay, Camera }

/// <summary>The root of a part of the user interface, designed for 1920 x 1080.</summary>
public sealed class Canvas : Component
{
    public CanvasMode Mode;
    public Camera? Camera;
    public int Order;
    public Vector2 DesignSize = new(1920, 1080);

    public float Factor => 1;
}
