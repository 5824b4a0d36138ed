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
    Distances? _distances; // as content writes them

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
        new Distances
        {
            Left = left is { } l ? (0, l) : null, Right = right is { } r ? (0, r) : null, Width = width,
            Top = top is { } t ? (0, t) : null, Bottom = bottom is { } b ? (0, b) : null, Height = height
        }.Apply(this);
        return this;
    }

    /// <summary>One distance from a scene file; the object gets a rectangle when it has none.</summary>
    internal static void Wire(SceneObject o, string distance, string value)
    {
        var rect = o.Get<UiRect>();
        if (rect == null)
        {
            rect = (UiRect)o.Attach(typeof(UiRect));
            rect._distances = new();
        }
        rect._distances ??= new() { ChangesTemplate = true };
        rect._distances.Read(distance, value);
        rect._distances.Apply(rect);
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
}
