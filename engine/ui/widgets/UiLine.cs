using System.Numerics;
using SkiaSharp;

namespace Turf;

/// <summary>A line on a canvas, with an arrow if you like: a pass, a run, a path drawn by hand.</summary>
public sealed class UiLine : UiElement
{
    readonly List<Vector2> _points = [];
    Vector2 _startWay, _endWay;

    /// <summary>Design pixels.</summary>
    public float Thickness = 6;

    /// <summary>Length of the arrow's head; 0 paints none.</summary>
    public float Arrow;

    /// <summary>In the rectangle's own pixels from its pivot, y up.</summary>
    public IReadOnlyList<Vector2> Points => _points;

    public void Clear()
    {
        _points.Clear();
        (_startWay, _endWay) = (default, default);
        Repaint();
    }

    public void Add(Vector2 point)
    {
        _points.Add(point);
        Repaint();
    }

    /// <summary>A place on the screen, as the world places of user interface objects are.</summary>
    public void AddOnScreen(Vector3 place)
    {
        var own = Place.ToLocal(place);
        Add(new(own.X, own.Y));
    }

    /// <summary>Two knots and the ways in which the line leaves the first and comes to the second; zero ways make it straight.</summary>
    public void Curve(Vector2 start, Vector2 end, Vector2 startWay = default, Vector2 endWay = default)
    {
        _points.Clear();
        _points.AddRange([start, end]);
        (_startWay, _endWay) = (startWay, endWay);
        Repaint();
    }

    protected internal override int ContentVersion => HashCode.Combine(Thickness, Arrow);

    protected internal override SKRect Painted(SKRect box)
    {
        if (_points.Count == 0) return box;
        Vector2 first = _points[0] + _startWay, last = _points[^1] + _endWay, low = Vector2.Min(first, last), high = Vector2.Max(first, last);
        foreach (var point in _points) (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
        var (from, to) = (InBox(low, box), InBox(high, box));
        return SKRect.Inflate(new(from.X, to.Y, to.X, from.Y), Thickness + Arrow, Thickness + Arrow);
    }

    protected internal override void Paint(UiBrush brush)
    {
        if (_points.Count < 2) return;
        var color = HasColor ? Color.ToSkia() : brush.On.Text;
        using var path = MakePath(brush.Box);
        brush.Outline(path, color, Thickness);
        if (Arrow <= 0) return;

        var tip = InBox(_points[^1], brush.Box);
        var from = _points.Count == 2 && _endWay != default ? InBox(_points[^1] + _endWay, brush.Box) : InBox(_points[^2], brush.Box);
        if (from == tip) return;
        var way = Vector2.Normalize(new(tip.X - from.X, tip.Y - from.Y));
        var aside = new Vector2(-way.Y, way.X) * Arrow * 0.55f;
        using var head = new SKPathBuilder();
        head.MoveTo(tip.X + way.X * Arrow * 0.5f, tip.Y + way.Y * Arrow * 0.5f);
        head.LineTo(tip.X - way.X * Arrow * 0.5f + aside.X, tip.Y - way.Y * Arrow * 0.5f + aside.Y);
        head.LineTo(tip.X - way.X * Arrow * 0.5f - aside.X, tip.Y - way.Y * Arrow * 0.5f - aside.Y);
        head.Close();
        using var shape = head.Detach();
        brush.Fill(shape, color);
    }

    SKPath MakePath(SKRect box)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(InBox(_points[0], box));
        if (_points.Count == 2 && (_startWay != default || _endWay != default))
            path.CubicTo(InBox(_points[0] + _startWay, box), InBox(_points[1] + _endWay, box), InBox(_points[1], box));
        else
            for (int i = 1; i < _points.Count; i++) path.LineTo(InBox(_points[i], box));
        return path.Detach();
    }

    SKPoint InBox(Vector2 own, SKRect box) => new(box.Left + box.Width * Rect.Pivot.X + own.X, box.Top + box.Height * (1 - Rect.Pivot.Y) - own.Y);
}
