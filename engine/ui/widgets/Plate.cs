using SkiaSharp;

namespace Turf;

/// <summary>A piece in a style: a sheet, a board, a rule, a tag. It may carry a word, a sign and a count of news.</summary>
public class Plate : UiElement, IHasSize
{
    string _text = "", _icon = "";
    int _news;
    bool _isChosen;
    UiState _showsAs;
    readonly Glide _lift = new();

    [Authored] public string Text { get => _text; set => Change(ref _text, value ?? ""); }

    /// <summary>A sign from content/ui/icons.xml.</summary>
    [Authored]
    public string Icon
    {
        get => _icon;
        set
        {
            if (value is { Length: > 0 } && UiLook.Icon(value) == null) throw new FormatException($"there is no icon \"{value}\"");
            Change(ref _icon, value ?? "");
        }
    }

    /// <summary>A red badge on the corner; 0 shows none.</summary>
    [Authored] public int News { get => _news; set => Change(ref _news, value); }

    /// <summary>Turns the paint over: the chosen tab, the player's own row.</summary>
    [Authored] public bool IsChosen { get => _isChosen; set => Change(ref _isChosen, value); }

    /// <summary>States that it shows whatever the pointer does: the sheet of all pieces, a hint what to press.</summary>
    [Authored] public UiState ShowsAs { get => _showsAs; set => Change(ref _showsAs, value); }

    public virtual float Preferred(Axis axis)
    {
        if (_text == "" && _icon == "") return 0;
        if (axis == Axis.Y) return Look.Height;
        float sign = _icon == "" ? 0 : Look.Icon + (_text == "" ? 0 : Look.Gap);
        return MathF.Round(Lettering.Width(_text, Look.Type)) + sign + Look.Pad * 2;
    }

    /// <summary>How the piece stands now. Hover and press show on everything that can be clicked.</summary>
    protected virtual UiState StateNow(bool takesInput)
    {
        var state = IsChosen ? _showsAs | UiState.Chosen : _showsAs;
        if (IsRefused) return state | UiState.Disabled;
        if (!takesInput || !IsClickable) return state;
        if (UiPointer.IsPressed(Object)) state |= UiState.Pressed;
        else if (UiPointer.IsOver(Object)) state |= UiState.Hover;
        return state;
    }

    /// <summary>Switched off by itself, not by what is around it.</summary>
    protected virtual bool IsRefused => false;

    bool IsClickable
    {
        get
        {
            foreach (var component in Object.ComponentList)
                if (component is ITakesClick) return true;
            return false;
        }
    }

    /// <summary>A chosen row is a board, the others are paper.</summary>
    protected internal override string? SurfaceBelow => Look.In(StateNow(takesInput: true)).Surface;

    protected internal override void Paint(UiBrush brush)
    {
        var style = Look.In(StateNow(brush.IsInteractive));
        if (_lift.Goal != style.Lift) _lift.MoveTo(this, style.Lift, Motion.Touch);
        var box = brush.Piece(brush.Box, style, _lift.At(style.Lift));
        if (_text != "" || _icon != "") PaintCaption(brush, box, style);
        if (_news == 0) return;
        if (style.IsColumn) PaintNews(brush, box.MidX + style.Icon * 0.6f, box.MidY - style.Icon * 0.75f, _news);
        else PaintNews(brush, box.Right - 6, box.Top + 6, _news);
    }

    protected virtual void PaintCaption(UiBrush brush, SKRect box, UiStyle style) => brush.Caption(box, _text, _icon, style);

    internal static void PaintNews(UiBrush brush, float x, float y, int count)
    {
        brush.Disc(x, y, 18, UiLook.Color("line"));
        brush.Disc(x, y, 15, UiLook.Color("badFill"));
        string text = count > 9 ? "9+" : count.ToString();
        brush.Write(text, UiLook.Type("number") with { Size = count > 9 ? 18 : 21 }, UiLook.Color("line"), x, y, TextSide.Middle);
    }
}
