/*
 * Counts seconds down and paints them as numbered blocks with their units. EachFrame lowers
 * Seconds, whose setter asks for a repaint when the rounded number changes, and Parts splits that
 * number for both Preferred and Paint.
 */
using SkiaSharp;

namespace Turf;

/// <summary>Time that runs out, in blocks like the fourth official's board.</summary>
public sealed class TimeBlocks : UiElement, IHasSize
{
    const float Block = 60, Gap = 9, AfterUnit = 15;

    double _seconds;
    /// <summary>
    /// -1 until the first write, so that even a first 0 counts as a change.
    /// </summary>
    int _shown = -1;

    /// <summary>Counts down by itself, in real time; otherwise code writes it.</summary>
    public bool Runs = true;

    [Authored]
    public double Seconds
    {
        get => _seconds;
        set
        {
            _seconds = Math.Max(0, value);
            // Rounded up, so 0.2 seconds left still show as 1, and 0 appears when the time is
            // over.
            if ((int)Math.Ceiling(_seconds) == _shown) return;
            _shown = (int)Math.Ceiling(_seconds);
            Repaint();
        }
    }

    public SceneEvent RanOut { get; } = new();

    protected override void EachFrame()
    {
        if (!Runs || _seconds <= 0) return;
        Seconds -= Clock.RealFrameTime;
        // The check at the top stops later frames at 0, so one countdown raises this once. Writing
        // 0 from code does not raise it.
        if (_seconds <= 0) RanOut.Raise();
    }

    /// <summary>Days, hours and minutes; the last day in hours, minutes and seconds.</summary>
    IEnumerable<(int Value, string Unit)> Parts()
    {
        // 90061 seconds give 1 d, 1 h, 1 m; 3599 give 59 m, 59 s without hours.
        int seconds = _shown < 0 ? 0 : _shown, days = seconds / 86400;
        if (days > 0) yield return (days, "d");
        if (days > 0 || seconds >= 3600) yield return (seconds / 3600 % 24, "h");
        yield return (seconds / 60 % 60, "m");
        if (days == 0) yield return (seconds % 60, "s");
    }

    /// <summary>
    /// Adds up the same steps as Paint, less the space after the last unit; change both together.
    /// </summary>
    public float Preferred(Axis axis) => axis == Axis.Y ? 54 : Parts().Sum(part => Block + Gap + Lettering.Width(part.Unit, UiLook.Type("small")) + AfterUnit) - AfterUnit;

    protected internal override void Paint(UiBrush brush)
    {
        float x = brush.Box.Left, y = brush.Box.MidY;
        var number = UiLook.Type("number") with { Size = 33 };
        foreach (var (value, unit) in Parts())
        {
            brush.Fill(new SKRect(x, y - 27, x + Block, y + 27), UiLook.Color("ink"), 6);
            brush.Write(value.ToString("00"), number, UiLook.Color("line"), x + Block / 2, y, TextSide.Middle);
            x += Block + Gap;
            x += brush.Write(unit, UiLook.Type("small"), brush.On.Soft, x, y) + AfterUnit;
        }
    }
}
