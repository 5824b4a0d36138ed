using SkiaSharp;
using Touchline;
using Turf;

namespace FootballWorld;

/// <summary>Paints crests in a box 100 wide and 120 high, and saves them twice as large.</summary>
public sealed class Herald(UiBrush brush, Crest crest)
{
    const int Scale = 2;

    static readonly SKRect Box = new(0, 0, 100, 120);

    static readonly Dictionary<Outline, SKPath> Outlines = new()
    {
        [Outline.Heater] = SKPath.ParseSvgPathData("M4 4H96V58C96 88 78 106 50 118 22 106 4 88 4 58Z"),
        [Outline.Banner] = SKPath.ParseSvgPathData("M6 2H94V98C72 98 58 104 50 118 42 104 28 98 6 98Z"),
        [Outline.Round] = SKPath.ParseSvgPathData("M2 60A48 48 0 1 1 98 60A48 48 0 1 1 2 60Z"),
        [Outline.Spanish] = SKPath.ParseSvgPathData("M4 4H96V70A46 46 0 0 1 4 70Z"),
        [Outline.Swiss] = SKPath.ParseSvgPathData("M4 12C20 14 36 12 50 2 64 12 80 14 96 12V60C96 90 76 108 50 118 24 108 4 90 4 60Z"),
        [Outline.Arrow] = SKPath.ParseSvgPathData("M12 2H88L97 24 88 82 50 118 12 82 3 24Z"),
        [Outline.Eared] = SKPath.ParseSvgPathData("M10 2C18 8 34 8 50 2 66 8 82 8 90 2L97 20C88 32 98 44 96 62 94 92 72 104 50 118 28 104 6 92 4 62 2 44 12 32 3 20Z"),
        [Outline.Roundel] = SKPath.ParseSvgPathData("M1 60A49 49 0 1 1 99 60A49 49 0 1 1 1 60Z")
    };

    public static void Save(Crest crest, string file)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)Box.Width * Scale, (int)Box.Height * Scale));
        surface.Canvas.Scale(Scale);
        new Herald(UiBrush.For(surface.Canvas, Box), crest).Paint();
        using var picture = surface.Snapshot();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
    }

    void Paint()
    {
        var outline = Outlines[crest.Outline];
        brush.Fill(outline, crest.Trim);
        if (crest.Outline == Outline.Roundel)
        {
            brush.Fill(Inside(outline, 3), crest.Second);
            PaintRing();
        }
        else
        {
            brush.Fill(Inside(outline, 3), crest.First);
            Within(Inside(outline, 6.5f), PaintField);
        }
    }

    static SKPath Inside(SKPath outline, float depth)
    {
        using var paint = new SKPaint { IsStroke = true, StrokeWidth = depth * 2 };
        return outline.Op(paint.GetFillPath(outline), SKPathOp.Difference) ?? outline;
    }

    /// <summary>The name runs over the top of the ring; a star closes it below.</summary>
    void PaintRing()
    {
        using var inner = new SKPathBuilder();
        inner.AddOval(new SKRect(17, 27, 83, 93));
        using var disc = inner.Detach();
        brush.Fill(disc, crest.Trim);
        Within(Inside(disc, 2), PaintField);

        const float radius = 36.6f, spacing = 1.1f, longest = radius * 4.6f;
        var type = new TypeStyle(Weight.Bold, 12.4f);
        string[] letters = [.. crest.Name.ToUpperInvariant().Select(letter => letter.ToString())];
        float length = letters.Sum(letter => Lettering.Width(letter, type) + spacing) - spacing, squeeze = Math.Min(1, longest / length);
        float angle = -length * squeeze / 2 / radius;
        foreach (string letter in letters)
        {
            float step = Lettering.Width(letter, type) * squeeze / radius;
            brush.Canvas.Save();
            brush.Canvas.Translate(50, 60);
            brush.Canvas.RotateRadians(angle + step / 2);
            brush.Canvas.Scale(squeeze, 1);
            brush.WriteOn(letter, type, crest.OnSecond, 0, -radius, TextSide.Middle);
            brush.Canvas.Restore();
            angle += step + spacing * squeeze / radius;
        }
        if (length < radius * 3.9f) brush.Fill(Charges.Star(50, 101, 5, 2, 5), crest.OnSecond);
    }

    void PaintField()
    {
        bool small = crest.Outline == Outline.Roundel;
        float size = small ? 42 : 58, middle = crest.Outline is Outline.Round or Outline.Roundel ? 60 : 56;

        brush.Fill(Box, crest.First);
        switch (crest.Field)
        {
            case Field.Halves or Field.Quarters or Field.Slant:
                PaintDivision(crest.First, crest.Second, middle);
                Within(Placed(50, middle, size), () => PaintDivision(crest.Second, crest.First, middle)); // its colours change sides with the field
                break;
            case Field.Stripes or Field.Hoops or Field.Cross or Field.Rays:
                PaintPattern(middle);
                brush.Disc(50, middle, size * 0.56f + 4, crest.Trim);
                brush.Disc(50, middle, size * 0.56f + 1, crest.First);
                PaintCharge(50, middle, size * 0.74f, crest.Figure);
                break;
            case Field.Sash:
                brush.Fill(Corners(-4, 14, 14, 0, 104, 96, 86, 114), crest.Second);
                brush.Outline(Placed(50, middle, size * 0.86f), crest.First, 7);
                PaintCharge(50, middle, size * 0.86f, crest.Trim);
                break;
            case Field.Chief when !small:
                brush.Fill(new SKRect(0, 0, 100, 38), crest.Second);
                brush.Fill(new SKRect(0, 38, 100, 41), crest.Trim);
                brush.Write(crest.Letters, new(Weight.Heavy, 27, 0.04f), crest.OnSecond, 50, 23, TextSide.Middle);
                PaintCharge(50, 73, 46, crest.Figure);
                break;
            case Field.Sea:
                for (int i = 0; i < 3; i++) brush.Fill(Wave((small ? 76 : 84) + i * 10), i % 2 == 0 ? crest.Second : crest.First);
                PaintCharge(50, small ? 54 : 46, small ? 34 : 50, crest.Figure);
                break;
            case Field.Chevron:
                brush.Fill(Corners(0, 100, 50, 62, 100, 100, 100, 84, 50, 46, 0, 84), crest.Second);
                PaintCharge(50, small ? 46 : 32, small ? 26 : 34, crest.Figure);
                if (!small && crest.Outline != Outline.Banner) brush.Write(crest.Letters, new(Weight.Heavy, 19, 0.02f), crest.Figure, 50, 94, TextSide.Middle);
                break;
            default:
                PaintCharge(50, middle, size * 1.04f, crest.Figure);
                break;
        }
    }

    static SKPath Wave(float y) => SKPath.ParseSvgPathData(
        FormattableString.Invariant($"M0 {y}C8 {y - 7} 17 {y - 7} 25 {y}S42 {y + 7} 50 {y} 67 {y - 7} 75 {y} 92 {y + 7} 100 {y}V130H0Z"));

    void PaintDivision(SKColor first, SKColor second, float middle)
    {
        brush.Fill(Box, first);
        if (crest.Field == Field.Halves) brush.Fill(new SKRect(50, 0, 100, 120), second);
        if (crest.Field == Field.Slant) brush.Fill(Corners(100, 0, 100, 120, 8, 120, 92, 0), second);
        if (crest.Field != Field.Quarters) return;
        brush.Fill(new SKRect(50, 0, 100, middle), second);
        brush.Fill(new SKRect(0, middle, 50, 120), second);
    }

    void PaintPattern(float middle)
    {
        if (crest.Field == Field.Stripes)
            for (int x = 14; x < 100; x += 29) brush.Fill(new SKRect(x, 0, x + 14.5f, 120), crest.Second);
        if (crest.Field == Field.Hoops)
            for (int y = 16; y < 120; y += 28) brush.Fill(new SKRect(0, y, 100, y + 14), crest.Second);
        if (crest.Field == Field.Cross)
        {
            brush.Fill(new SKRect(40, 0, 60, 120), crest.Second);
            brush.Fill(new SKRect(0, middle - 10, 100, middle + 10), crest.Second);
        }
        if (crest.Field != Field.Rays) return;
        for (int i = 0; i < 8; i++)
        {
            brush.Canvas.Save();
            brush.Canvas.RotateDegrees(i * 45 + 22.5f, 50, middle);
            brush.Fill(Corners(50, middle, 35, middle - 90, 65, middle - 90), crest.Second);
            brush.Canvas.Restore();
        }
    }

    void PaintCharge(float x, float y, float size, SKColor color) => brush.Fill(Placed(x, y, size), color);

    SKPath Placed(float x, float y, float size) =>
        Charges.Moved(Charges.Shape(crest.Charge), SKMatrix.CreateScaleTranslation(size / 100, size / 100, x - size / 2, y - size / 2));

    void Within(SKPath shape, Action paint)
    {
        brush.Canvas.Save();
        brush.Canvas.ClipPath(shape, antialias: true);
        paint();
        brush.Canvas.Restore();
    }

    static SKPath Corners(params float[] places)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(places[0], places[1]);
        for (int i = 2; i < places.Length; i += 2) path.LineTo(places[i], places[i + 1]);
        path.Close();
        return path.Detach();
    }
}
