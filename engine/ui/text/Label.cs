using System.Numerics;
using SkiaSharp;

namespace Turf;

/// <summary>Rich text: b, color and link tags. <see cref="Literal"/> shows text typed by users as it is.</summary>
public class Label : UiElement, IHasSize
{
    const float Leading = 1.4f;

    string _text = "", _alignment = "";
    bool _isLiteral, _wraps, _fits;
    float _size, _leading = Leading;
    TextBlock? _block, _unbroken, _fitted;
    (float Width, TypeStyle Type, bool IsUpper) _setFor;
    float _fittedWidth;

    /// <summary>A line wider than the rectangle loses words, then letters.</summary>
    [Authored] public bool Fits { get => _fits; set => SetAnew(ref _fits, value); }

    /// <summary>Breaks lines at the rectangle's width and starts at its top.</summary>
    [Authored] public bool Wraps { get => _wraps; set => SetAnew(ref _wraps, value); }

    /// <summary>0: the style's.</summary>
    [Authored] public float Size { get => _size; set => SetAnew(ref _size, value); }

    /// <summary>From line to line, in sizes.</summary>
    [Authored] public float LineHeight { get => _leading; set => SetAnew(ref _leading, value); }

    /// <summary>"left", "middle" or "right", and "top" or "bottom": "middle top". Empty: as the style says.</summary>
    [Authored] public string Alignment { get => _alignment; set => SetAnew(ref _alignment, value ?? ""); }

    [Authored]
    public string Text
    {
        get => _text;
        set
        {
            SetAnew(ref _isLiteral, false);
            SetAnew(ref _text, value ?? "");
        }
    }

    public string Literal
    {
        set
        {
            SetAnew(ref _isLiteral, true);
            SetAnew(ref _text, value ?? "");
        }
    }

    /// <summary>As it would stand without a rectangle, or at its width when it wraps.</summary>
    public Vector2 MeasuredSize => Measure(Block);

    public float Preferred(Axis axis) => axis == Axis.X ? Measure(_wraps ? Unbroken : Block).X : MeasuredSize.Y;

    /// <summary>The id of the link under a screen point.</summary>
    public string? LinkAt(Vector2 screen)
    {
        if (!Rect.FromScreen(screen, out var own)) return null;
        var size = Rect.ShownSize;
        var at = new SKPoint(own.X + size.X * Rect.Pivot.X, size.Y * (1 - Rect.Pivot.Y) - own.Y);
        var box = new SKRect(0, 0, size.X, size.Y);
        float step = Type.Size * _leading, y = FirstBaseline(box, Block) - Type.Capitals / 2 - step / 2;
        foreach (var line in Block.Lines)
        {
            float x = StartOf(line, box);
            if (at.Y >= y && at.Y < y + step)
                foreach (var placed in line)
                    if (placed.Run.Link != null && at.X >= x + placed.X && at.X < x + placed.X + placed.Width) return placed.Run.Link;
            y += step;
        }
        return null;
    }

    TypeStyle Type => _size > 0 ? Look.Type with { Size = _size } : Look.Type;

    protected override string DefaultStyle => "text";

    TextBlock Block
    {
        get
        {
            var wanted = (Width: _wraps ? Rect.ShownSize.X : float.PositiveInfinity, Type, Look.IsUpper);
            if (_block == null || _setFor != wanted) (_block, _unbroken, _fitted, _setFor) = (new(_text, _isLiteral, Type, wanted.Width, Look.IsUpper), null, null, wanted);
            return _block;
        }
    }

    TextBlock Unbroken => Block.Lines.Count == 1 ? Block : _unbroken ??= new(_text, _isLiteral, Type, isUpper: Look.IsUpper);

    TextBlock Fitted(float width)
    {
        if (_fitted != null && _fittedWidth == width) return _fitted;
        string plain = _isLiteral ? _text : RichText.Plain(_text);
        _fittedWidth = width;
        return _fitted = new(Lettering.Fit(Look.IsUpper ? plain.ToUpperInvariant() : plain, Type, width), isLiteral: true, Type);
    }

    Vector2 Measure(TextBlock block) => new(MathF.Ceiling(block.Width), MathF.Round(Type.Size * _leading * block.Lines.Count));

    protected internal override void Paint(UiBrush brush)
    {
        if (_text == "") return;
        var block = Block;
        if (_fits && !_wraps && block.Width > brush.Box.Width) block = Fitted(brush.Box.Width);

        var ink = Ink(brush, Look);
        float y = FirstBaseline(brush.Box, block);
        foreach (var line in block.Lines)
        {
            float x = StartOf(line, brush.Box);
            foreach (var placed in line)
                brush.WriteOn(placed.Run.Text, placed.Type, placed.Run.Color?.ToSkia() ?? ink, x + placed.X, y);
            y += Type.Size * _leading;
        }
    }

    protected internal override SKRect Painted(SKRect box)
    {
        var size = MeasuredSize;
        float left = StartOf(size.X, box), top = FirstBaseline(box, Block) - Type.Size;
        return SKRect.Inflate(SKRect.Union(box, new(left, top, left + size.X, top + size.Y + Type.Size)), 6, 6);
    }

    // One line stands with its capitals in the middle; more lines begin at the top unless told otherwise.
    float FirstBaseline(SKRect box, TextBlock block)
    {
        float step = Type.Size * _leading, height = step * block.Lines.Count;
        float top = Has("top") || (_wraps && !Has("centre")) ? box.Top : Has("bottom") ? box.Bottom - height : box.MidY - height / 2;
        return top + (step + Type.Capitals) / 2;
    }

    float StartOf(List<PlacedRun> line, SKRect box) => StartOf(TextBlock.WidthOf(line), box);

    float StartOf(float width, SKRect box) => Has("middle") ? box.MidX - width / 2 : Has("right") ? box.Right - width : box.Left;

    bool Has(string word) => (_alignment != "" ? _alignment : Look.Align).Contains(word, StringComparison.Ordinal);

    /// <summary>Lines are broken again when somebody looks.</summary>
    void SetAnew<T>(ref T field, T value)
    {
        if (Change(ref field, value)) _block = null;
    }
}
