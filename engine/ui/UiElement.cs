using SkiaSharp;

namespace Turf;

/// <summary>Something painted in a rectangle that may take the pointer.</summary>
public abstract class UiElement : Component
{
    Color _color = Color.White;
    bool _hasColor;
    string _style = "";
    UiStyle? _known;

    /// <summary>White: as the style says.</summary>
    [Authored]
    public Color Color
    {
        get => _color;
        set
        {
            if (_color == value) return;
            (_color, _hasColor) = (value, true);
            Repaint();
        }
    }

    /// <summary>Names from content/ui/styles.xml; later ones change the earlier: "small soft".</summary>
    [Authored]
    public string Style
    {
        get => _style;
        set
        {
            if (_style == value) return;
            if (!UiLook.HasStyle(value)) throw new FormatException($"there is no style \"{value}\"");
            (_style, _known) = (value, null);
            Repaint();
        }
    }

    /// <summary>Switched off, the pointer goes through to what lies behind.</summary>
    public bool TakesPointer = true;

    public UiRect Rect => Get<UiRect>() ?? Object.Add<UiRect>(static rect => rect.Put());

    protected UiStyle Look => _known ??= UiLook.Style(_style == "" ? DefaultStyle : _style);

    protected virtual string DefaultStyle => "";

    /// <summary>The colour given, when there is one, else the style's.</summary>
    protected SKColor Ink(UiBrush brush, UiStyle style) => _hasColor ? _color.ToSkia() : style.Ink.On(brush.On);

    protected bool HasColor => _hasColor;

    /// <summary>Call it when something has changed that <see cref="Paint"/> shows.</summary>
    public void Repaint() => LookVersion++;

    /// <summary>Writes a field that <see cref="Paint"/> shows. False when the value is the same.</summary>
    protected bool Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return false;
        field = value;
        Repaint();
        return true;
    }

    internal int LookVersion { get; private set; }

    /// <summary>Grows when a picture changes by itself.</summary>
    protected internal virtual int ContentVersion => 0;

    protected internal virtual void Paint(UiBrush brush) { }

    /// <summary>All that <see cref="Paint"/> may touch; shadows, badges and rings reach over the edge.</summary>
    protected internal virtual SKRect Painted(SKRect box)
    {
        box.Inflate(24, 24);
        return box;
    }

    /// <summary>What children stand on, when this piece is their ground.</summary>
    protected internal virtual string? SurfaceBelow => Look.Surface;

    /// <summary>The corners that the focus ring follows.</summary>
    protected internal virtual float CornerOf(SKRect box) => Look.IsRound ? Math.Min(box.Width, box.Height) / 2 : Look.Corner;

    protected override void Wired() => _ = Rect;
}
