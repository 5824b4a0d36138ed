/*
 * Paints half a pitch, with every measure but the line's width taken as a share of the element's
 * box, so the drawing stretches with it. The ground and its stripes go first, because the lines
 * must lie on top.
 */
using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>A side's half from above, on the club's ground, with its own goal at the bottom: line-ups stand on it.</summary>
public sealed class PitchLines : UiElement
{
    const int Bands = 10;

    protected override string? SurfaceBelow => "ground";

    protected override void Paint(UiBrush brush)
    {
        var (pitch, on) = (brush.Box, brush.On);
        brush.Fill(pitch, on["ground"]);
        float band = pitch.Height / Bands, line = 3;
        // Steps by two: five stripes are painted, the first at the top, and the ground shows
        // between them.
        for (int i = 0; i < Bands; i += 2) brush.Fill(new SKRect(pitch.Left, pitch.Top + i * band, pitch.Right, pitch.Top + (i + 1) * band), on["wall"]);

        var paint = Tone.Mix(on["ground"], on["line"], 0.62f);
        float box = pitch.Width * 0.58f, small = pitch.Width * 0.27f, deep = pitch.Height * 0.18f, radius = pitch.Width * 0.13f;
        brush.Frame(pitch, paint, line);
        brush.Frame(new SKRect(pitch.MidX - box / 2, pitch.Bottom - deep, pitch.MidX + box / 2, pitch.Bottom), paint, line);
        brush.Frame(new SKRect(pitch.MidX - small / 2, pitch.Bottom - deep * 0.36f, pitch.MidX + small / 2, pitch.Bottom), paint, line);
        // Angles run clockwise from the right, so 0 to 180 is the lower half of the centre circle,
        // hanging from the halfway line.
        Arc(brush, pitch.MidX, pitch.Top, radius, 0, 180, paint, line);
        // 211 + 118 / 2 = 270 is straight up, which centres the arc over the penalty area.
        Arc(brush, pitch.MidX, pitch.Bottom - deep * 0.66f, radius, 211, 118, paint, line);
    }

    static void Arc(UiBrush brush, float x, float y, float radius, float from, float sweep, SKColor color, float width)
    {
        using var arc = new SKPathBuilder();
        arc.AddArc(new(x - radius, y - radius, x + radius, y + radius), from, sweep);
        using var path = arc.Detach();
        brush.Outline(path, color, width);
    }
}
