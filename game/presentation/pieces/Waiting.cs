/*
 * Shows a ball that rolls to and fro over a line, with a caption below. EachFrame moves the time
 * on and asks for a repaint, and Paint works out the ball's place and turn from that time alone.
 */
using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>The ball rolls along its line until there is something to show.</summary>
public sealed class Waiting : UiElement
{
    const float Length = 360, Radius = 27, Round = 1.6f; // px, px, s to roll along the line once

    string _text = "";
    float _time;

    /// <summary>One word or two about what is coming.</summary>
    [Authored]
    public string Text
    {
        get => _text;
        set
        {
            _text = value;
            Repaint();
        }
    }

    protected override void EachFrame()
    {
        // Runs from 0 to 2: the first half is the way there, the second the way back, 3.2 s
        // together.
        _time = (_time + Clock.RealFrameTime / Round) % 2;
        Repaint();
    }

    /// <summary>
    /// Covers the ball at both ends of the line as well as the caption, so it needn't follow the
    /// ball.
    /// </summary>
    protected override SKRect Painted(SKRect box) => new(box.MidX - Length / 2 - Radius, box.MidY - Radius, box.MidX + Length / 2 + Radius, box.MidY + 96);

    protected override void Paint(UiBrush brush)
    {
        var (box, on) = (brush.Box, brush.On);
        float share = _time < 1 ? _time : 2 - _time; // there and back
        // Eases both ends: a quarter of the time gives 0.0625 * 2.5 = 0.16 of the way.
        share = share * share * (3 - 2 * share);
        float left = box.MidX - Length / 2, x = left + Length * share, y = box.MidY;
        brush.Fill(new SKRect(left, y + Radius, left + Length, y + Radius + 6), on.Text);
        // Distance over radius is the turn in radians, so the ball rolls without sliding.
        PaintBall(brush, x, y, Length * share / Radius);
        brush.Write(_text, UiLook.Type("text"), on.Soft, box.MidX, y + 75, TextSide.Middle);
    }

    static void PaintBall(UiBrush brush, float x, float y, float turned)
    {
        var ink = UiLook.Color("ink");
        brush.Disc(x, y, Radius, UiLook.Color("ball"));
        brush.Within(new(x - Radius, y - Radius, x + Radius, y + Radius), Radius);
        brush.Canvas.Translate(x, y);
        brush.Canvas.RotateRadians(turned);
        brush.Fill(Middle, ink);
        // Five turns of 72 degrees make a full circle. The rim patches reach 30 px out and are cut
        // at the ball's radius of 27.
        for (int i = 0; i < 5; i++)
        {
            brush.Fill(Rim, ink);
            brush.Canvas.RotateDegrees(72);
        }
        brush.EndWithin();
    }

    static readonly SKPath Middle = SKPath.ParseSvgPathData("M0 -10 9.5 -3 6 8 -6 8 -9.5 -3Z"), Rim = SKPath.ParseSvgPathData("M-9 -30 9 -30 6 -18 -6 -18Z");
}
