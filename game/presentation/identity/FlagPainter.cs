using SkiaSharp;

namespace Touchline;

/// <summary>Paints the flags of a book at any size, straight edges on whole pixels.</summary>
public sealed class FlagPainter(FlagBook book)
{
    public bool Knows(string code) => book.Has(code) && book[code].IsFlag;

    /// <summary>A flag that fills a picture. Wide flags get narrower: what stands on them moves together but keeps its shape.</summary>
    public void Paint(SKCanvas canvas, string code, int width, int height)
    {
        var flag = book[code];
        float whole = Math.Clamp(height * flag.Ratio, width, width / (1 - flag.Cut - flag.Trim));
        float left = flag.Trim > 0 ? MathF.Round((width - whole) / 2) : 0;
        Paint(canvas, flag, new FlagFrame(left, 0, whole, height, OnPixels: true), []);
    }

    void Paint(SKCanvas canvas, FlagDrawing drawing, FlagFrame frame, SKColor[] given)
    {
        canvas.Save();
        foreach (var step in drawing.Steps)
        {
            var colors = step.Inks.Select(ink => ink.Given > 0 ? given[ink.Given - 1] : ink.Color).ToArray();
            switch (step.Kind)
            {
                case "h" or "v": Stripes(canvas, step, frame, colors); break;
                case "box": Fill(canvas, frame.Box(step.Places[0], step.Places[1]), colors[0]); break;
                case "cross": Cross(canvas, step, frame, colors); break;
                case "line": Line(canvas, step, frame, colors); break;
                case "poly": Fill(canvas, Polygon([.. step.Places.Select(frame.Point)]), colors[0]); break;
                case "path": Fill(canvas, frame.Fit(step.Path!), colors[0]); break;
                case "pen": Trace(canvas, frame.Fit(step.Path!), colors[0], frame.Length(step.Sizes[0]), SKStrokeCap.Round); break;
                case "clip": canvas.ClipPath(frame.Fit(step.Path ?? book[step.Word].Steps[0].Path!), antialias: true); break;
                case "disc" or "ring" or "moon" or "star": Charges(canvas, step, frame, colors); break;
                default:
                    if (book[step.Kind].IsFlag) Flag(canvas, step, frame);
                    else Charges(canvas, step, frame, colors);
                    break;
            }
        }

        canvas.Restore();
    }

    static void Stripes(SKCanvas canvas, FlagStep step, FlagFrame frame, SKColor[] colors)
    {
        float all = step.Inks.Sum(ink => ink.Share), done = 0;
        for (int i = 0; i < colors.Length; i++)
        {
            float from = done / all * 100, to = (done += step.Inks[i].Share) / all * 100;
            Fill(canvas, step.Kind == "h" ? frame.Box(new(0, from), new(100, to)) : frame.Box(new(from, 0), new(to, 100)), colors[i]);
        }
    }

    /// <summary>A cross from edge to edge; further colors lie inside it, equally far from both sides.</summary>
    static void Cross(SKCanvas canvas, FlagStep step, FlagFrame frame, SKColor[] colors)
    {
        var centre = frame.Point(step.Places[0]);
        float widest = frame.Length(step.Sizes[0]);
        var upright = new SKRect(frame.Edge(centre.X - widest / 2), frame.Y, frame.Edge(centre.X + widest / 2), frame.Y + frame.Height);
        var level = new SKRect(frame.X, frame.Edge(centre.Y - widest / 2), frame.X + frame.Width, frame.Edge(centre.Y + widest / 2));
        for (int i = 0; i < colors.Length; i++)
        {
            float inset = frame.Edge((widest - frame.Length(step.Sizes[i])) / 2);
            Fill(canvas, new SKRect(upright.Left + inset, upright.Top, upright.Right - inset, upright.Bottom), colors[i]);
            Fill(canvas, new SKRect(level.Left, level.Top + inset, level.Right, level.Bottom - inset), colors[i]);
        }
    }

    /// <summary>A band along some places; further colors lie inside it. With "right" it lies wholly to the right of its way.</summary>
    static void Line(SKCanvas canvas, FlagStep step, FlagFrame frame, SKColor[] colors)
    {
        var points = step.Places.Select(frame.Point).ToArray();
        for (int i = 0; i < colors.Length; i++)
        {
            float width = frame.Length(step.Sizes[i]);
            var way = points[1] - points[0];
            var aside = step.Word == "right" ? new SKPoint(-way.Y * width / 2 / way.Length, way.X * width / 2 / way.Length) : default;

            using var path = new SKPathBuilder();
            path.MoveTo(points[0] + aside);
            foreach (var point in points[1..]) path.LineTo(point + aside);
            Trace(canvas, path.Detach(), colors[i], width, SKStrokeCap.Butt);
        }
    }

    void Flag(SKCanvas canvas, FlagStep step, FlagFrame frame)
    {
        var box = step.Places.Count > 0 ? frame.Box(step.Places[0], step.Places[1]) : frame.Box(new(0, 0), new(100, 100));
        canvas.Save();
        canvas.ClipRect(box);
        Paint(canvas, book[step.Kind], new FlagFrame(box.Left, box.Top, box.Width, box.Height, frame.OnPixels), []);
        canvas.Restore();
    }

    /// <summary>Discs, stars, crescents and the file's own shapes: things with a size that stand at a place, or in a circle round it.</summary>
    void Charges(SKCanvas canvas, FlagStep step, FlagFrame frame, SKColor[] colors)
    {
        int count = (int)step.Option("count", 1);
        float reach = frame.Length(step.Option("reach", 0)), turn = step.Option("turn", 0);
        foreach (var centre in step.Places.Select(frame.Point))
            for (int i = 0; i < count; i++)
            {
                float around = step.Option("from", 0) + i * step.Option("step", 360f / count), radians = around * MathF.PI / 180;
                canvas.Save();
                canvas.Translate(centre.X + reach * MathF.Sin(radians), centre.Y - reach * MathF.Cos(radians));
                canvas.RotateDegrees(step.Word == "upright" ? turn : turn + around);
                if (step.Word == "flip") canvas.Scale(-1, 1);
                Charge(canvas, step, [.. step.Sizes.Select(frame.Length)], colors);
                canvas.Restore();
            }
    }

    void Charge(SKCanvas canvas, FlagStep step, float[] sizes, SKColor[] colors)
    {
        float size = sizes[0];
        switch (step.Kind)
        {
            case "disc":
                Fill(canvas, Disc(0, size / 2), colors[0]);
                break;
            case "ring":
                Fill(canvas, Without(Disc(0, size / 2), Disc(0, size / 2 - sizes[1])), colors[0]);
                break;
            case "moon":
                Fill(canvas, Without(Disc(0, size / 2), Disc(sizes[2], sizes[1] / 2)), colors[0]);
                break;
            case "star":
                int points = (int)step.Option("points", 5);
                Fill(canvas, Star(size / 2, points, step.Option("inner", MathF.Cos(MathF.Tau / points) / MathF.Cos(MathF.PI / points))), colors[0]);
                break;
            default:
                Paint(canvas, book[step.Kind], new FlagFrame(-size / 2, -size / 2, size, size, OnPixels: false), colors);
                break;
        }
    }

    static SKPath Disc(float x, float radius)
    {
        using var path = new SKPathBuilder();
        path.AddCircle(x, 0, radius);
        return path.Detach();
    }

    static SKPath Without(SKPath whole, SKPath part) => whole.Op(part, SKPathOp.Difference) ?? whole;

    static SKPath Star(float radius, int points, float inner) => Polygon([.. Enumerable.Range(0, points * 2).Select(i =>
    {
        float angle = i * MathF.PI / points, length = i % 2 == 0 ? radius : radius * inner;
        return new SKPoint(length * MathF.Sin(angle), -length * MathF.Cos(angle));
    })]);

    static SKPath Polygon(SKPoint[] corners)
    {
        using var path = new SKPathBuilder();
        path.AddPoly(corners, true);
        return path.Detach();
    }

    static void Fill(SKCanvas canvas, SKRect box, SKColor color)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        canvas.DrawRect(box, paint);
    }

    static void Fill(SKCanvas canvas, SKPath path, SKColor color)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        canvas.DrawPath(path, paint);
    }

    static void Trace(SKCanvas canvas, SKPath path, SKColor color, float width, SKStrokeCap ends)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeCap = ends, StrokeJoin = ends == SKStrokeCap.Round ? SKStrokeJoin.Round : SKStrokeJoin.Miter };
        canvas.DrawPath(path, paint);
    }
}
