using System.Numerics;

namespace Turf;

/// <summary>A window onto something larger. Its own rectangle cuts what it shows; put a <see cref="Mask"/> beside it.</summary>
public class ScrollView : UiElement, ITakesWheel, ITakesDragBegin, ITakesDrag, ITakesDragEnd, ITakesDown
{
    const float RollsOut = 6; // how fast a thrown list slows down, per second

    /// <summary>What moves. Usually with a column and <see cref="FitContent"/> on it.</summary>
    public UiRect Content = null!;
    public bool Horizontal, Vertical = true;

    /// <summary>Design pixels a notch; negative turns the wheel round.</summary>
    public float WheelSpeed = 90;

    /// <summary>Bars that follow the position and move it, where the screen has any.</summary>
    public ScrollBar? HorizontalBar, VerticalBar;

    public SceneEvent<Vector2> Moved { get; } = new();

    Vector2 _speed, _goal; // pixels a second after a throw; pixels still to go after the wheel
    Vector2 _start;
    bool _isDragged;

    /// <summary>0, 0 is the bottom left, 1, 1 the top right. Limited when written.</summary>
    public Vector2 Position
    {
        get
        {
            var (hidden, gone) = (Hidden, Gone);
            return new(hidden.X > 0 ? gone.X / hidden.X : 0, hidden.Y > 0 ? 1 - gone.Y / hidden.Y : 1);
        }
        set
        {
            var hidden = Hidden;
            (_speed, _goal) = (default, default);
            MoveTo(new(Math.Clamp(value.X, 0, 1) * hidden.X, (1 - Math.Clamp(value.Y, 0, 1)) * hidden.Y));
        }
    }

    /// <summary>How much of the content is seen, 0 to 1.</summary>
    public Vector2 HandleSize
    {
        get
        {
            var (view, content) = (Rect.ShownSize, Content.ShownSize);
            return new(content.X > view.X ? view.X / content.X : 1, content.Y > view.Y ? view.Y / content.Y : 1);
        }
    }

    /// <summary>Brings an element of the content into view, with some room around it.</summary>
    public void Reveal(UiRect item, float room = 24)
    {
        var (gone, view) = (Gone, Rect.ShownSize);
        var size = item.ShownSize;
        Content.FromScreen(item.ToScreen(new(-size.X * item.Pivot.X, size.Y * (1 - item.Pivot.Y))), out var corner);
        var from = new Vector2(corner.X + Content.ShownSize.X * Content.Pivot.X, Content.ShownSize.Y * (1 - Content.Pivot.Y) - corner.Y);
        var goal = Vector2.Max(Vector2.Min(gone, from - new Vector2(room)), from + size + new Vector2(room) - view);
        _goal = Vector2.Clamp(goal, Vector2.Zero, Hidden) - gone;
    }

    public virtual void Wheeled(PointerEvent e)
    {
        float way = -e.Wheel * WheelSpeed;
        _speed = default;
        _goal += Vertical ? new(0, way) : new(way, 0);
    }

    void ITakesDown.PointerDown(PointerEvent e) => (_speed, _goal) = (default, default);

    public virtual void DragBegan(PointerEvent e) => (_isDragged, _start) = (true, Gone);

    public virtual void Dragged(PointerEvent e)
    {
        var way = (e.Position - e.PressedAt) / (Canvas.Of(Object)?.Factor ?? 1);
        MoveTo(_start + new Vector2(-way.X, way.Y));
        if (Clock.RealFrameTime > 0) _speed = new Vector2(-e.Movement.X, e.Movement.Y) / (Canvas.Of(Object)?.Factor ?? 1) / Clock.RealFrameTime;
    }

    public virtual void DragEnded(PointerEvent e) => _isDragged = false;

    protected override void Wired()
    {
        base.Wired();
        if (VerticalBar != null) VerticalBar.Changed.Add(value => Position = Position with { Y = 1 - value });
        if (HorizontalBar != null) HorizontalBar.Changed.Add(value => Position = Position with { X = value });
    }

    protected override void LateInFrame()
    {
        if (!Content.IsPresent()) return;
        float step = MathF.Min(Clock.RealFrameTime, 0.1f);
        if (_goal != default)
        {
            var part = _goal.LengthSquared() < 1 ? _goal : _goal * MathF.Min(1, step * 16);
            _goal -= part;
            MoveTo(Gone + part);
        }
        else if (!_isDragged && _speed != default)
        {
            MoveTo(Gone + _speed * step);
            _speed *= MathF.Exp(-step * RollsOut);
            if (_speed.LengthSquared() < 100) _speed = default;
        }
        else if (!_isDragged) MoveTo(Gone); // the content may have become shorter

        var (size, at) = (HandleSize, Position);
        VerticalBar?.Follow(1 - at.Y, size.Y);
        HorizontalBar?.Follow(at.X, size.X);
    }

    /// <summary>How much does not fit, to the right and down.</summary>
    Vector2 Hidden => Vector2.Max(Vector2.Zero, Content.ShownSize - Rect.ShownSize);

    /// <summary>How far the content's top left corner has left the view's, to the left and up.</summary>
    Vector2 Gone
    {
        get
        {
            var (view, size) = (Rect, Content.ShownSize);
            view.FromScreen(Content.ToScreen(new(-size.X * Content.Pivot.X, size.Y * (1 - Content.Pivot.Y))), out var corner);
            return new(-corner.X - view.ShownSize.X * view.Pivot.X, corner.Y - view.ShownSize.Y * (1 - view.Pivot.Y));
        }
    }

    void MoveTo(Vector2 gone)
    {
        var now = Gone;
        gone = Vector2.Clamp(gone, Vector2.Zero, Hidden);
        if (!Horizontal) gone.X = now.X;
        if (!Vertical) gone.Y = now.Y;
        var way = gone - now;
        if (MathF.Abs(way.X) + MathF.Abs(way.Y) < 0.01f) return;
        Content.AnchoredPosition += new Vector2(-way.X, way.Y);
        Moved.Raise(Position);
    }
}

/// <summary>Shows and moves the position of a scroll view. 0 is the top or the left end.</summary>
public sealed class ScrollBar : Control<float>, ITakesDown, ITakesDrag
{
    float _handle = 1;

    /// <summary>Share of the bar that the handle takes.</summary>
    public float HandleSize { get => _handle; set => Change(ref _handle, Math.Clamp(value, 0, 1)); }

    protected override string DefaultStyle => "scrollBar";
    protected override float Limit(float value) => Math.Clamp(value, 0, 1);

    internal void Follow(float value, float handle)
    {
        HandleSize = handle;
        if (MathF.Abs(value - Value) > 0.0005f) SetQuietly(value);
    }

    void ITakesDown.PointerDown(PointerEvent e) => MoveTo(e);
    void ITakesDrag.Dragged(PointerEvent e) => MoveTo(e);

    void MoveTo(PointerEvent e)
    {
        Rect.FromScreen(e.Position, out var own);
        var size = Rect.ShownSize;
        float at = size.Y > size.X ? 1 - (own.Y / size.Y + Rect.Pivot.Y) : own.X / size.X + Rect.Pivot.X;
        if (_handle < 1) Value = (at - _handle / 2) / (1 - _handle);
    }

    protected internal override void Paint(UiBrush brush)
    {
        if (_handle >= 1) return;
        var (box, part) = (brush.Box, brush.Box);
        if (box.Height > box.Width)
        {
            part.Top = box.Top + box.Height * (1 - _handle) * Value;
            part.Bottom = part.Top + box.Height * _handle;
        }
        else
        {
            part.Left = box.Left + box.Width * (1 - _handle) * Value;
            part.Right = part.Left + box.Width * _handle;
        }
        float radius = Math.Min(box.Width, box.Height) / 2;
        brush.Fill(box, brush.On.Rule, radius);
        brush.Fill(part, brush.On.Text, radius);
    }
}
