using System.Globalization;
using System.Numerics;

namespace Turf;

/// <summary>
/// A rectangle of the user interface, placed against its parent's. Pixels, x right, y up. The object's place in the
/// world is the pivot's place on the screen.
/// </summary>
public class UiRect : Component, IFollowsPlace, IPoseSource
{
    Vector2 _anchorMin = new(0.5f), _anchorMax = new(0.5f), _pivot = new(0.5f), _anchoredPosition, _size, _shift;
    Vector2 _shownSize, _reference; // the pivot's place at an anchored position of 0, from the parent's pivot
    SceneObject? _parentObject;
    UiRect? _parent;
    Vector2 _parentSize, _parentPivot;
    bool _isStale = true;
    Edges? _edges;

    /// <summary>The corners that the rectangle holds on to, as shares of its parent.</summary>
    [Authored] public Vector2 AnchorMin { get => _anchorMin; set => Set(ref _anchorMin, value); }
    [Authored] public Vector2 AnchorMax { get => _anchorMax; set => Set(ref _anchorMax, value); }
    [Authored] public Vector2 Pivot { get => _pivot; set => Set(ref _pivot, value); }
    [Authored] public Vector2 AnchoredPosition { get => _anchoredPosition; set => Set(ref _anchoredPosition, value); }

    /// <summary>Width and height where the anchors are one point, else what is added to the stretched size.</summary>
    [Authored]
    public Vector2 Size
    {
        get => _size;
        set
        {
            OwnSize = value;
            Set(ref _size, value);
        }
    }

    /// <summary>Moves what is seen and nothing else: animations use it, so that layout groups don't undo them.</summary>
    public Vector2 Shift { get => _shift; set => Set(ref _shift, value); }

    /// <summary>What is seen, in design pixels; setting one side leaves the other alone.</summary>
    public Vector2 ShownSize
    {
        get { Arrange(); return _shownSize; }
    }

    public float Width
    {
        get => ShownSize.X;
        set => Size = _size with { X = value - (ShownSize.X - _size.X) };
    }

    public float Height
    {
        get => ShownSize.Y;
        set => Size = _size with { Y = value - (ShownSize.Y - _size.Y) };
    }

    /// <summary>From the lower anchor to the bottom left corner.</summary>
    public Vector2 OffsetMin
    {
        get => _anchoredPosition - _size * _pivot;
        set
        {
            var max = OffsetMax;
            Size = max - value;
            AnchoredPosition = value + _size * _pivot;
        }
    }

    /// <summary>From the upper anchor to the top right corner.</summary>
    public Vector2 OffsetMax
    {
        get => _anchoredPosition + _size * (Vector2.One - _pivot);
        set
        {
            var min = OffsetMin;
            Size = value - min;
            AnchoredPosition = min + _size * _pivot;
        }
    }

    /// <summary>The rectangle that this one is placed against; none at the top.</summary>
    public UiRect? Parent
    {
        get
        {
            if (_parentObject != Object.Parent || _parent == null) (_parentObject, _parent) = (Object.Parent, Object.Parent?.Get<UiRect>());
            return _parent;
        }
    }

    /// <summary>The size that content or code gave, whatever a layout group made of it.</summary>
    internal Vector2 OwnSize { get; private set; }

    /// <summary>
    /// Places by distances to the parent's edges, as screens are written. Two opposite edges stretch, one edge holds on
    /// to it, none centres. Without a width and an edge the parent's width is taken; the same for heights.
    /// </summary>
    public UiRect Put(float? left = null, float? top = null, float? right = null, float? bottom = null, float? width = null, float? height = null)
    {
        var edges = new Edges();
        if (left is { } l) edges.Left = (0, l);
        if (right is { } r) edges.Right = (0, r);
        if (top is { } t) edges.Top = (0, t);
        if (bottom is { } b) edges.Bottom = (0, b);
        (edges.Width, edges.Height) = (width, height);
        edges.Apply(this);
        return this;
    }

    /// <summary>
    /// One distance from a scene file: left, right, top, bottom, width or height, in pixels, as a share ("50%") or both
    /// ("50%+12"). False for another name; a broken value throws.
    /// </summary>
    internal static bool Wire(SceneObject o, string edge, string value)
    {
        var rect = o.Get<UiRect>();
        if (rect == null)
        {
            rect = (UiRect)o.Attach(typeof(UiRect));
            rect._edges = new();
        }
        return rect.Wire(edge, value);
    }

    bool Wire(string edge, string value)
    {
        var edges = _edges ??= Edges.Of(this);
        switch (edge)
        {
            case "left": edges.Left = Edges.Read(value); break;
            case "right": edges.Right = Edges.Read(value); break;
            case "top": edges.Top = Edges.Read(value); break;
            case "bottom": edges.Bottom = Edges.Read(value); break;
            case "width": edges.Width = float.Parse(value, CultureInfo.InvariantCulture); break;
            case "height": edges.Height = float.Parse(value, CultureInfo.InvariantCulture); break;
            default: return false;
        }
        edges.Apply(this);
        return true;
    }

    /// <summary>In a part of the user interface every object has a rectangle; without distances it covers its parent.</summary>
    internal static void Complete(SceneObject o, bool isInUi)
    {
        var rect = o.Get<UiRect>();
        isInUi |= rect != null || o.Get<Canvas>() != null || o.Get<UiElement>() != null;
        if (isInUi && rect == null) ((UiRect)o.Attach(typeof(UiRect))).Put();
        foreach (var child in o.Children) Complete(child, isInUi);
    }

    /// <summary>Arranges this part now instead of before drawing, so that new texts and rows have their sizes.</summary>
    public void LayoutNow() => UiLayout.Run(Object);

    /// <summary>A screen point in this rectangle's own pixels from its pivot. True when it lies inside.</summary>
    public bool FromScreen(Vector2 screen, out Vector2 own)
    {
        var local = Place.ToLocal(new(screen, Place.Position.Z));
        own = new(local.X, local.Y);
        var fromCorner = own + ShownSize * _pivot;
        return fromCorner is { X: >= 0, Y: >= 0 } && fromCorner.X <= _shownSize.X && fromCorner.Y <= _shownSize.Y;
    }

    public Vector2 ToScreen(Vector2 own)
    {
        var world = Place.ToWorld(new(own, 0));
        return new(world.X, world.Y);
    }

    protected override void Wired()
    {
        Place.Pose = this;
        Place.Follower = this;
        Stale();
    }

    void IPoseSource.ApplyPose() => Arrange();

    /// <summary>Game code moved the object itself: the anchored position follows.</summary>
    void IFollowsPlace.PlaceWritten()
    {
        Arrange();
        var local = Place.LocalPosition;
        _anchoredPosition = new Vector2(local.X, local.Y) - _reference - _shift;
    }

    /// <summary>A layout group's word; the rectangle's own size stays known.</summary>
    internal void PlaceInGroup(Axis axis, float fromStart, float size)
    {
        // from the parent's top left corner
        int i = (int)axis;
        float anchor = axis == Axis.X ? 0 : 1;
        float position = axis == Axis.X ? fromStart + size * _pivot.X : -fromStart - size * (1 - _pivot.Y);
        if (_anchorMin[i] == anchor && _anchorMax[i] == anchor && _size[i] == size && _anchoredPosition[i] == position) return;
        _anchorMin[i] = _anchorMax[i] = anchor;
        _size[i] = size;
        _anchoredPosition[i] = position;
        Stale();
    }

    internal void FitTo(Axis axis, float size)
    {
        int i = (int)axis;
        float added = size - (ShownSize[i] - _size[i]);
        if (MathF.Abs(_size[i] - added) < 0.01f) return;
        _size[i] = added;
        Stale();
    }

    internal void Stale()
    {
        _isStale = true;
        if (Object != null) Place.MarkStale(); // content writes fields before it puts the component on
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Stale();
    }

    void Arrange()
    {
        var parent = Parent;
        parent?.Arrange();
        if (!_isStale && (parent == null || (parent._shownSize == _parentSize && parent._pivot == _parentPivot))) return;
        _isStale = false;

        if (parent == null && Object.Get<Canvas>() is { } canvas)
        {
            canvas.Cover(this, out _shownSize);
            return;
        }

        (_parentSize, _parentPivot) = parent == null ? default : (parent._shownSize, parent._pivot);
        _shownSize = (_anchorMax - _anchorMin) * _parentSize + _size;
        _reference = _parentSize * (_anchorMin + (_anchorMax - _anchorMin) * _pivot - _parentPivot);
        var position = _reference + _anchoredPosition + _shift;
        Place.SetPosed(new(position, Place.LocalPosition.Z), Place.LocalRotation);
    }

    /// <summary>Distances to the parent's edges, each a share of the parent and pixels.</summary>
    sealed class Edges
    {
        public (float Share, float Pixels)? Left, Right, Top, Bottom;
        public float? Width, Height;
        UiRect? _template;

        /// <summary>What a template says holds for an axis until something is written for it.</summary>
        public static Edges Of(UiRect rect) => new() { _template = rect };

        public static (float, float) Read(string value)
        {
            int percent = value.IndexOf('%');
            if (percent < 0) return (0, float.Parse(value, CultureInfo.InvariantCulture));
            float share = float.Parse(value.AsSpan(0, percent), CultureInfo.InvariantCulture) / 100;
            return (share, percent == value.Length - 1 ? 0 : float.Parse(value.AsSpan(percent + 1), CultureInfo.InvariantCulture));
        }

        public void Apply(UiRect rect)
        {
            if (_template == null || Left != null || Right != null || Width != null) Apply(rect, 0, Left, Right, Width);
            if (_template == null || Bottom != null || Top != null || Height != null) Apply(rect, 1, Bottom, Top, Height);
        }

        void Apply(UiRect rect, int axis, (float Share, float Pixels)? low, (float Share, float Pixels)? high, float? size)
        {
            if (_template != null)
            {
                // only a new size, or a new edge for the same size
                bool hadSize = rect._anchorMin[axis] == rect._anchorMax[axis];
                if (size != null && low == null && high == null && hadSize)
                {
                    rect.Size = With(rect._size, axis, size.Value);
                    return;
                }
                if (size == null && (low == null || high == null) && hadSize && rect._size[axis] > 0) size = rect._size[axis];
            }
            var (min, max, pivot, place, added) = Solve(low, high, size);
            rect.AnchorMin = With(rect._anchorMin, axis, min);
            rect.AnchorMax = With(rect._anchorMax, axis, max);
            rect.Pivot = With(rect._pivot, axis, pivot);
            rect.Size = With(rect._size, axis, added);
            rect.AnchoredPosition = With(rect._anchoredPosition, axis, place);
        }

        static Vector2 With(Vector2 v, int axis, float value) => axis == 0 ? v with { X = value } : v with { Y = value };

        static (float Min, float Max, float Pivot, float Place, float Size) Solve((float Share, float Pixels)? low, (float Share, float Pixels)? high, float? size)
        {
            if (size is { } given && (low == null || high == null))
            {
                if (low is { } a) return (a.Share, a.Share, 0, a.Pixels, given);
                if (high is { } b) return (1 - b.Share, 1 - b.Share, 1, -b.Pixels, given);
                return (0.5f, 0.5f, 0.5f, 0, given);
            }

            var (from, to) = (low ?? (0, 0), high ?? (0, 0));
            return (from.Item1, 1 - to.Item1, 0.5f, (from.Item2 - to.Item2) / 2, -from.Item2 - to.Item2);
        }
    }
}
