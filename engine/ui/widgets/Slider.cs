/*
 * Turns a pointer place into a number between two limits and paints that number as a track with a
 * spot, or as a plain bar when the look's part is "bar". A press or drag runs through Follow,
 * which works out a share from 0 to 1 and writes it to Share, and Share converts it to Value.
 * Painting goes the other way, from Value through Share to pixels.
 */
using SkiaSharp;

namespace Turf;

public enum Direction { Right, Left, Up, Down }

/// <summary>A value between two limits, moved by hand, or a bar that only shows it.</summary>
public class Slider : Control<float>, ITakesDown, ITakesDrag
{
    /// <summary>
    /// Radius of the spot, and also the space kept free at both ends of the track. Follow and
    /// PaintSlider both reckon with it, so the spot's centre stays under the pointer.
    /// </summary>
    const float Spot = 21;

    float _minimum, _maximum = 1;

    [Authored] public float Minimum { get => _minimum; set => SetLimit(ref _minimum, value); }
    [Authored] public float Maximum { get => _maximum; set => SetLimit(ref _maximum, value); }

    public bool WholeNumbers;

    /// <summary>Where the larger values are.</summary>
    public Direction Direction;

    /// <summary>0 at the minimum, 1 at the maximum.</summary>
    public float Share
    {
        // Equal or crossed limits give 0 here, which also avoids dividing by zero.
        get => _maximum > _minimum ? Math.Clamp((Value - _minimum) / (_maximum - _minimum), 0, 1) : 0;
        set => Value = _minimum + (_maximum - _minimum) * value;
    }

    protected override string DefaultStyle => "slider";

    protected override float Limit(float value)
    {
        // Math.Clamp throws if its upper limit is below the lower one, which happens while the
        // limits are written one by one. With Minimum set to 5 and Maximum still 1, the result is
        // 5.
        value = Math.Clamp(value, _minimum, MathF.Max(_minimum, _maximum));
        return WholeNumbers ? MathF.Round(value) : value;
    }

    void SetLimit(ref float limit, float value)
    {
        if (Change(ref limit, value)) Value = Value; // into the new limits
    }

    // A subclass may run these and add its own.
    public virtual void PointerDown(PointerEvent e) => Follow(e);
    public virtual void Dragged(PointerEvent e) => Follow(e);

    void Follow(PointerEvent e)
    {
        if (e.Button != 0 || !TakesInput || Look.Part == "bar") return;
        Rect.FromScreen(e.Position, out var own);
        var size = Rect.ShownSize;
        // Moves the origin from the pivot to the bottom left corner, y up. At a width of 242 and a
        // pivot of 0.5, own.X = 0 becomes 121, and (121 - 21) / 200 gives a share of 0.5.
        own += size * Rect.Pivot;
        float share = Direction is Direction.Right or Direction.Left ? (own.X - Spot) / MathF.Max(1, size.X - 2 * Spot) : (own.Y - Spot) / MathF.Max(1, size.Y - 2 * Spot);
        Share = Direction is Direction.Left or Direction.Down ? 1 - Math.Clamp(share, 0, 1) : Math.Clamp(share, 0, 1);
    }

    protected internal override void Paint(UiBrush brush)
    {
        if (Look.Part == "bar") PaintBar(brush);
        else PaintSlider(brush);
    }

    void PaintSlider(UiBrush brush)
    {
        var (on, box) = (brush.On, brush.Box);
        // The canvas counts y downwards while Follow counts it upwards, so here Up is turned and
        // there Down is.
        bool isLying = Direction is Direction.Right or Direction.Left, isTurned = Direction is Direction.Left or Direction.Up;
        float share = isTurned ? 1 - Share : Share, length = isLying ? box.Width : box.Height;
        float at = Spot + (length - 2 * Spot) * share;
        var ink = IsRefused ? on.Soft : on.Text;

        var track = isLying ? new SKRect(box.Left, box.MidY - 4.5f, box.Right, box.MidY + 4.5f) : new(box.MidX - 4.5f, box.Top, box.MidX + 4.5f, box.Bottom);
        brush.Fill(track, on.Rule, 4.5f);
        var filled = track;
        if (isLying && isTurned) filled.Left = box.Left + at;
        else if (isLying) filled.Right = box.Left + at;
        else if (isTurned) filled.Top = box.Top + at;
        else filled.Bottom = box.Top + at;
        brush.Fill(filled, ink, 4.5f);

        var (x, y) = isLying ? (box.Left + at, box.MidY) : (box.MidX, box.Top + at);
        brush.Disc(x, y, Spot, ink);
        brush.Disc(x, y, 7.5f, on.OnChosen);
    }

    void PaintBar(UiBrush brush)
    {
        var (style, box) = (Look, brush.Box);
        float radius = style.IsRound || style.Corner == 0 ? Math.Min(box.Width, box.Height) / 2 : style.Corner;
        brush.Fill(box, style.Fill?.On(brush.On) ?? brush.On.Rule, radius);
        if (Share <= 0) return;

        var fill = HasColor ? Color.ToSkia() : style.Ink.On(brush.On);
        // The last level reached wins, so the levels have to stand in rising order.
        foreach (var (from, tone) in style.Levels)
            if (Share >= from) fill = tone.On(brush.On);
        var part = box;
        switch (Direction)
        {
            // The fill is at least as long as the bar is thick, so its round ends keep their
            // shape: a bar of 300 by 12 at a share of 0.01 fills 12 pixels, not 3.
            case Direction.Right: part.Right = box.Left + Math.Max(box.Height, box.Width * Share); break;
            case Direction.Left: part.Left = box.Right - Math.Max(box.Height, box.Width * Share); break;
            case Direction.Up: part.Top = box.Bottom - Math.Max(box.Width, box.Height * Share); break;
            default: part.Bottom = box.Top + Math.Max(box.Width, box.Height * Share); break;
        }
        brush.Fill(part, fill, radius);
    }
}
