using System.Numerics;

namespace Turf;

public enum CanvasMode { Overlay, Camera }

/// <summary>The root of a part of the user interface, designed for 1920 x 1080, or 1080 x 1920 on a tall screen.</summary>
public sealed class Canvas : Component
{
    /// <summary>An overlay comes after all cameras. With a camera it is drawn with that one, so that later cameras appear above it.</summary>
    public CanvasMode Mode;
    public Camera? Camera;

    /// <summary>Higher is drawn later.</summary>
    public int Order;
    public Vector2 DesignSize = new(1920, 1080);

    static readonly List<Canvas> Active = [];
    Vector2 _screen;

    /// <summary>Screen pixels for one design pixel: the smaller of the two ratios, so that nothing is cut off.</summary>
    public float Factor
    {
        get
        {
            var (screen, design) = (Screen.Size, DesignSize);
            if (screen.Y > screen.X != design.Y > design.X) design = new(design.Y, design.X);
            return MathF.Min(screen.X / design.X, screen.Y / design.Y);
        }
    }

    /// <summary>Those that are on, the lowest first.</summary>
    internal static List<Canvas> InOrder
    {
        get
        {
            for (int i = 1; i < Active.Count; i++) // nearly always sorted
                for (int k = i; k > 0 && Active[k - 1].Rank.CompareTo(Active[k].Rank) > 0; k--) (Active[k - 1], Active[k]) = (Active[k], Active[k - 1]);
            return Active;
        }
    }

    /// <summary>What is drawn later is hit first.</summary>
    (int Camera, int Own) Rank => (Mode == CanvasMode.Camera && Camera.IsPresent() ? Camera.Order : int.MaxValue, Order);

    /// <summary>The canvas that an object is painted on.</summary>
    public static Canvas? Of(SceneObject o)
    {
        Canvas? found = null;
        for (var at = o; at != null; at = at.Parent) found = at.Get<Canvas>() ?? found;
        return found;
    }

    internal bool IsRoot => Object.Parent?.Above<Canvas>(alsoHidden: true) == null;

    /// <summary>Screen size and factor are the canvas's own place and scale; everything below follows from them.</summary>
    internal void Cover(UiRect rect, out Vector2 size)
    {
        _screen = Screen.Size;
        float factor = Factor;
        size = _screen / factor;
        var corner = _screen * rect.Pivot;
        Place.SetPosed(new(corner, 0), Quaternion.Identity);
        Place.LocalScale = new(factor, factor, 1);
    }

    internal void FollowScreen()
    {
        if (_screen != Screen.Size) Object.Get<UiRect>()?.Stale();
    }

    protected override void Wired()
    {
        if (Get<UiRect>() == null) Object.Add<UiRect>();
    }

    protected override void Enabled()
    {
        if (IsRoot) Active.Add(this);
    }

    protected override void Disabled() => Active.Remove(this);
}
