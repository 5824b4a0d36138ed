/*
 * Paints a line down the wall and on across the ground, with a ring round it. StageGround.At turns
 * metres into pixels, here from its fixed view, so the shapes depend on the box alone and Paint
 * has Reshape make them again only when the box changes.
 */
using System.Numerics;
using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>Halfway line and centre circle on the stage where two clubs meet.</summary>
public sealed class CentreCircle : UiElement
{
    /// <summary>
    /// Wall and Front count towards the viewer from the stage's middle. That view stands 12 m away,
    /// so Front must stay below 12.
    /// </summary>
    const float HalfLine = 0.02f, Radius = 1.3f, LineWidth = 0.045f, Middle = 1.05f, Wall = -4.6f, Front = 10; // m

    static readonly StageGround Seen = new(); // as the stage is seen without a camera

    SKPath? _halfway, _ring;
    SKRect _shapedFor;

    protected override void Paint(UiBrush brush)
    {
        var (box, line) = (brush.Box, UiLook.Color("line"));
        brush.Fill(new SKRect(box.MidX - 3, box.Top, box.MidX + 3, Seen.At(box, 0, Wall).Y), line);
        if (_ring == null || _shapedFor != box) Reshape(box);
        brush.Fill(_halfway!, line);
        brush.Fill(_ring!, line);
    }

    void Reshape(SKRect box)
    {
        _shapedFor = box;
        _halfway = Shape(Seen.At(box, -HalfLine, Wall), Seen.At(box, HalfLine, Wall), Seen.At(box, HalfLine, Front), Seen.At(box, -HalfLine, Front));
        using var outer = Circle(box, Radius);
        using var inner = Circle(box, Radius - LineWidth);
        _ring = outer.Op(inner, SKPathOp.Difference);
    }

    static SKPath Circle(SKRect box, float radius)
    {
        // Each point is projected by itself, because perspective makes the far half of the ring
        // smaller and thinner than the near half.
        var points = new Vector2[96];
        for (int i = 0; i < points.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / points.Length);
            points[i] = Seen.At(box, radius * cos, Middle + radius * sin);
        }
        return Shape(points);
    }

    static SKPath Shape(params Vector2[] corners)
    {
        using var path = new SKPathBuilder();
        path.AddPoly([.. corners.Select(corner => new SKPoint(corner.X, corner.Y))], true);
        return path.Detach();
    }
}
