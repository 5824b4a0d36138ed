/*
 * Turns a Crest into layers of filled paths, in which later fills cover earlier ones, so the order
 * of calls is part of the picture. Paint fits the box into the wanted place and lays down border
 * and field; a roundel takes the way through PaintRoundel, which adds letters in the ring and uses
 * the same PaintField for its inner disc. PaintField clips to the given shape, chooses colours and
 * leaves divisions, patterns, waves and charges to the smaller painters. Each Enter needs its
 * EndWithin, so the cases of the switch leave by break and not by return.
 */
using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>Paints crests. Everything is drawn in a box 100 wide and 120 high.</summary>
public static class Herald
{
    static readonly SKRect Box = new(0, 0, 100, 120);

    /// <summary>
    /// These paths are shared by all crests, so nobody may dispose or change them. A new
    /// CrestOutline needs an entry here, or the lookup in Paint throws.
    /// </summary>
    static readonly Dictionary<CrestOutline, SKPath> Outlines = new()
    {
        [CrestOutline.Heater] = SKPath.ParseSvgPathData("M4 4H96V58C96 88 78 106 50 118 22 106 4 88 4 58Z"),
        [CrestOutline.Banner] = SKPath.ParseSvgPathData("M6 2H94V98C72 98 58 104 50 118 42 104 28 98 6 98Z"),
        [CrestOutline.Round] = SKPath.ParseSvgPathData("M2 60A48 48 0 1 1 98 60A48 48 0 1 1 2 60Z"),
        [CrestOutline.Spanish] = SKPath.ParseSvgPathData("M4 4H96V70A46 46 0 0 1 4 70Z"),
        [CrestOutline.Swiss] = SKPath.ParseSvgPathData("M4 12C20 14 36 12 50 2 64 12 80 14 96 12V60C96 90 76 108 50 118 24 108 4 90 4 60Z"),
        [CrestOutline.Arrow] = SKPath.ParseSvgPathData("M12 2H88L97 24 88 82 50 118 12 82 3 24Z"),
        [CrestOutline.Eared] = SKPath.ParseSvgPathData("M10 2C18 8 34 8 50 2 66 8 82 8 90 2L97 20C88 32 98 44 96 62 94 92 72 104 50 118 28 104 6 92 4 62 2 44 12 32 3 20Z"),
        [CrestOutline.Roundel] = SKPath.ParseSvgPathData("M1 60A49 49 0 1 1 99 60A49 49 0 1 1 1 60Z")
    };

    public static void Paint(UiBrush brush, Crest crest, SKRect place)
    {
        // The smaller ratio keeps the proportions, and the translation centres the box. A place
        // 200 wide and 120 high, starting at 0, gives scale 1 and a shift of 50, so the crest's
        // box covers 50 to 150.
        float scale = Math.Min(place.Width / Box.Width, place.Height / Box.Height);
        brush.Canvas.Save();
        brush.Canvas.Translate(place.MidX - Box.MidX * scale, place.MidY - Box.MidY * scale);
        brush.Canvas.Scale(scale);

        var outline = Outlines[crest.Outline];
        brush.Fill(outline, crest.Trim);
        // Nested layers make the border: trim shows for 3 units, then this colour up to 6.5, where
        // the field begins. On a roundel this layer is the ring behind the letters, hence the
        // second colour.
        brush.Fill(Inside(outline, 3), crest.Outline == CrestOutline.Roundel ? crest.Second : crest.First);
        if (crest.Outline == CrestOutline.Roundel) PaintRoundel(brush, crest);
        else PaintField(brush, crest, Inside(outline, 6.5f));

        brush.Canvas.Restore();
    }

    /// <summary>
    /// A stroke twice the depth reaches that depth to either side of the outline; taking it away
    /// leaves the shape shrunk evenly. If the operation fails, the very path that came in goes
    /// back, so a caller mustn't dispose the result as its own.
    /// </summary>
    static SKPath Inside(SKPath outline, float depth)
    {
        using var paint = new SKPaint { IsStroke = true, StrokeWidth = depth * 2 };
        return outline.Op(paint.GetFillPath(outline), SKPathOp.Difference) ?? outline;
    }

    // The letters run over the top of the ring; a star closes it below.
    static void PaintRoundel(UiBrush brush, Crest crest)
    {
        using var inner = new SKPathBuilder();
        inner.AddOval(new(17, 27, 83, 93));
        using var disc = inner.Detach();
        brush.Fill(disc, crest.Trim);
        PaintField(brush, crest, Inside(disc, 2));

        const float baseline = 36.6f, spacing = 3;
        var type = new TypeStyle(Weight.Bold, 12.4f);
        var ink = Reads(crest.First, crest.Second) ? crest.First : crest.Trim;
        // Length divided by radius gives radians. Letters 36.6 long in all, gaps included, take 1
        // radian and start at -0.5, which centres them at the top. The gap after the last letter
        // is taken off again.
        float length = crest.Letters.Sum(letter => Lettering.Width(letter.ToString(), type) + spacing) - spacing, angle = -length / 2 / baseline;
        foreach (char letter in crest.Letters)
        {
            float width = Lettering.Width(letter.ToString(), type);
            brush.Canvas.Save();
            brush.Canvas.Translate(50, 60);
            brush.Canvas.RotateRadians(angle + width / 2 / baseline);
            brush.WriteOn(letter.ToString(), type, ink, 0, -baseline, TextSide.Middle);
            brush.Canvas.Restore();
            angle += (width + spacing) / baseline;
        }
        brush.Fill(Charges.Star(50, 101, 5, 2, 5), ink);
    }

    static bool Reads(SKColor a, SKColor b) => Oklch.Contrast(a, b) >= 2.4f;

    static void PaintField(UiBrush brush, Crest crest, SKPath within)
    {
        Enter(brush, within);
        bool isSmall = crest.Outline == CrestOutline.Roundel;
        float size = isSmall ? 42 : 58, middle = crest.Outline is CrestOutline.Round or CrestOutline.Roundel ? 60 : 56;
        // The ground is the first colour, so the figure takes the second only if the two contrast
        // enough, else the trim.
        var figure = Reads(crest.Second, crest.First) ? crest.Second : crest.Trim;

        brush.Fill(Box, crest.First);
        switch (crest.Field)
        {
            case CrestField.Halves or CrestField.Quarters or CrestField.Slant:
                PaintDivision(brush, crest.Field, crest.First, crest.Second, middle);
                // With Halves the field is first on the left and second on the right. Painting
                // again with the colours exchanged, clipped to the charge, makes the charge second
                // on the left and first on the right.
                using (var charge = Placed(crest.Charge, 50, middle, size)) // its colours change sides with the field
                {
                    Enter(brush, charge);
                    PaintDivision(brush, crest.Field, crest.Second, crest.First, middle);
                    brush.EndWithin();
                }
                break;

            case CrestField.Stripes or CrestField.Hoops or CrestField.Cross or CrestField.Rays:
                PaintPattern(brush, crest, middle);
                // The larger disc remains as a rim of trim; the smaller hides the pattern, so that
                // the charge stands on one colour.
                brush.Disc(50, middle, size * 0.56f + 4, crest.Trim);
                brush.Disc(50, middle, size * 0.56f + 1, crest.First);
                PaintCharge(brush, crest, 50, middle, size * 0.74f, figure);
                break;

            case CrestField.Sash:
                brush.Fill(Corners(-4, 14, 14, 0, 104, 96, 86, 114), crest.Second);
                // The charge lies across the sash, so a halo of the first colour parts it from the
                // second.
                PaintCharge(brush, crest, 50, middle, size * 0.86f, crest.Trim, crest.First);
                break;

            // A roundel already has its letters in the ring, so its Chief goes to the default case
            // and shows the charge alone.
            case CrestField.Chief when !isSmall:
                brush.Fill(new SKRect(0, 0, 100, 38), crest.Second);
                brush.Fill(new SKRect(0, 38, 100, 41), crest.Trim);
                brush.Write(crest.Letters, new(Weight.Heavy, 27, 0.04f), Reads(crest.First, crest.Second) ? crest.First : crest.Trim, 50, 23, TextSide.Middle);
                PaintCharge(brush, crest, 50, 73, 46, figure);
                break;

            case CrestField.Sea:
                PaintSea(brush, crest, isSmall ? 76 : 84);
                PaintCharge(brush, crest, 50, isSmall ? 54 : 46, isSmall ? 34 : 50, figure);
                break;

            case CrestField.Chevron:
                brush.Fill(Corners(0, 100, 50, 62, 100, 100, 100, 84, 50, 46, 0, 84), crest.Second);
                PaintCharge(brush, crest, 50, isSmall ? 46 : 32, isSmall ? 26 : 34, figure);
                if (!isSmall && crest.Outline != CrestOutline.Banner) brush.Write(crest.Letters, new(Weight.Heavy, 19, 0.02f), figure, 50, 94, TextSide.Middle);
                break;

            default:
                PaintCharge(brush, crest, 50, middle, size * 1.04f, figure);
                break;
        }
        brush.EndWithin();
    }

    static void PaintDivision(UiBrush brush, CrestField field, SKColor first, SKColor second, float middle)
    {
        brush.Fill(Box, first);
        if (field == CrestField.Halves) brush.Fill(new SKRect(50, 0, 100, 120), second);
        if (field == CrestField.Slant) brush.Fill(Corners(100, 0, 100, 120, 8, 120, 92, 0), second);
        if (field != CrestField.Quarters) return;
        brush.Fill(new SKRect(50, 0, 100, middle), second);
        brush.Fill(new SKRect(0, middle, 50, 120), second);
    }

    static void PaintPattern(UiBrush brush, Crest crest, float middle)
    {
        if (crest.Field == CrestField.Stripes)
            for (int x = 14; x < 100; x += 29) brush.Fill(new SKRect(x, 0, x + 14.5f, 120), crest.Second);
        if (crest.Field == CrestField.Hoops)
            for (int y = 16; y < 120; y += 28) brush.Fill(new SKRect(0, y, 100, y + 14), crest.Second);
        if (crest.Field == CrestField.Cross)
        {
            brush.Fill(new SKRect(40, 0, 60, 120), crest.Second);
            brush.Fill(new SKRect(0, middle - 10, 100, middle + 10), crest.Second);
        }
        if (crest.Field != CrestField.Rays) return;
        // The wedges reach 90 from the centre, past the farthest corner of the box at about 81, so
        // their flat ends stay out of sight.
        for (int i = 0; i < 8; i++)
        {
            brush.Canvas.Save();
            brush.Canvas.RotateDegrees(i * 45 + 22.5f, 50, middle);
            brush.Fill(Corners(50, middle, 35, middle - 90, 65, middle - 90), crest.Second);
            brush.Canvas.Restore();
        }
    }

    static void PaintSea(UiBrush brush, Crest crest, float top)
    {
        // Each wave is filled down to 130, below the box, and the next one covers all but its top
        // band. Painted from the bottom up, just the highest wave would remain.
        for (int i = 0; i < 3; i++)
        {
            float y = top + i * 10;
            using var wave = SKPath.ParseSvgPathData(FormattableString.Invariant($"M0 {y}C8 {y - 7} 17 {y - 7} 25 {y}S42 {y + 7} 50 {y} 67 {y - 7} 75 {y} 92 {y + 7} 100 {y}V130H0Z"));
            brush.Fill(wave, i % 2 == 0 ? crest.Second : crest.First);
        }
    }

    static void PaintCharge(UiBrush brush, Crest crest, float x, float y, float size, SKColor color, SKColor? halo = null)
    {
        using var charge = Placed(crest.Charge, x, y, size);
        if (halo != null) brush.Outline(charge, halo.Value, 7);
        brush.Fill(charge, color);
    }

    /// <summary>
    /// The shape's middle is taken to be (50, 50). Size 58 at (50, 56) scales by 0.58 and shifts by
    /// (21, 27), so the middle lands at 29 + 21 = 50 and 29 + 27 = 56. Callers dispose the result.
    /// </summary>
    static SKPath Placed(string name, float x, float y, float size) =>
        Charges.Moved(Charges.Shape(name), SKMatrix.CreateScaleTranslation(size / 100, size / 100, x - size / 2, y - size / 2));

    static void Enter(UiBrush brush, SKPath shape)
    {
        brush.Canvas.Save();
        brush.Canvas.ClipPath(shape, antialias: true);
    }

    static SKPath Corners(params float[] xy)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(xy[0], xy[1]);
        for (int i = 2; i < xy.Length; i += 2) path.LineTo(xy[i], xy[i + 1]);
        path.Close();
        return path.Detach();
    }
}
