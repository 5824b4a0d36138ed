using SkiaSharp;

namespace FootballWorld;

/// <summary>Paints the masks of kits. Red takes a material's first colour, green its second, blue its trim.</summary>
public sealed class Tailor(string content)
{
    const string Referees = "Plain-FSSS";

    static readonly SKColor Red = new(255, 0, 0), Green = new(0, 255, 0);

    /// <summary>What clubs without a file of their own can wear.</summary>
    public static IEnumerable<string> Catalogue => Enum.GetValues<Shirt>().Select(shirt => $"{shirt}-{(shirt is Shirt.Plain or Shirt.Yoke or Shirt.BroadStripe ? "SSSF" : "FSSF")}");

    public void PaintAll(IEnumerable<string> cuts)
    {
        Directory.CreateDirectory(Path.Combine(content, "kits/flat"));
        foreach (string cut in cuts.Concat(Catalogue).Append(Referees).Distinct())
        {
            // Figures wear a kit's second colour as the material's first one.
            Save($"kits/{cut}.png", 512, 512, canvas => PaintSheet(canvas, Kit.Parse(cut, first: Green, second: Red)));
            Save($"kits/flat/{cut}.png", 240, 416, canvas => PaintFlat(canvas, Kit.Parse(cut, first: Red, second: Green)));
        }
        Save("kits/Keeper.png", 512, 512, canvas => PaintSheet(canvas, Kit.Parse("Sides-FSSF", first: Red, second: Green)));
    }

    void Save(string file, int width, int height, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        paint(surface.Canvas);
        using var picture = surface.Snapshot();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(content, file), png.ToArray());
    }

    /// <summary>What a figure wears, 512 x 512: shirt front and back above, then right and left sleeve beside the shorts, then the socks.</summary>
    static void PaintSheet(SKCanvas canvas, Kit kit)
    {
        Box(canvas, 0, 0, 512, 512, kit.First);
        PaintShirt(canvas, kit);
        canvas.Save();
        canvas.Translate(256, 0);
        PaintShirt(canvas, kit);
        canvas.Restore();
        if (IsBusy(kit.Shirt)) Box(canvas, 316, 30, 452, 184, kit.First); // the number must be readable
        Fill(canvas, Shield, Kit.Trim);
        Corners(canvas, Kit.Trim, 96, 90, 110, 86, 110, 89, 96, 93); // the maker's sign

        Box(canvas, 0, 0, 512, 9, kit.Collar);
        Box(canvas, 0, 9, 512, 13, Kit.Trim);

        Box(canvas, 0, 256, 256, 384, kit.Sleeves);
        Box(canvas, 0, 336, 256, 384, kit.Collar);
        Box(canvas, 0, 331, 256, 336, Kit.Trim);

        Box(canvas, 256, 256, 512, 384, kit.Shorts);
        foreach (int seam in new[] { 256, 375, 503 }) Box(canvas, seam, 256, seam + (seam == 375 ? 18 : 9), 384, kit.ShortStripes);
        Box(canvas, 256, 376, 512, 384, Kit.Trim);

        Box(canvas, 0, 384, 256, 512, kit.Socks);
        Box(canvas, 0, 384, 256, 404, kit.SockTops);
        Box(canvas, 0, 404, 256, 408, Kit.Trim);
    }

    static bool IsBusy(Shirt shirt) => shirt is Shirt.Stripes or Shirt.ThinStripes or Shirt.Hoops or Shirt.ThinHoops or Shirt.Check or Shirt.TwinStripes or Shirt.BroadStripe;

    /// <summary>One side of a shirt, 256 x 256: shoulders at the top, seams left and right.</summary>
    static void PaintShirt(SKCanvas canvas, Kit kit)
    {
        void Second(float left, float top, float right, float bottom) => Box(canvas, left, top, right, bottom, kit.Second);
        void Trim(float left, float top, float right, float bottom) => Box(canvas, left, top, right, bottom, Kit.Trim);

        Box(canvas, 0, 0, 256, 256, kit.First);
        switch (kit.Shirt)
        {
            case Shirt.Stripes:
                for (int x = 16; x < 256; x += 64) Second(x, 0, x + 32, 256);
                break;
            case Shirt.ThinStripes:
                for (int x = 10; x < 256; x += 36) Second(x, 0, x + 20, 256);
                break;
            case Shirt.Pinstripes:
                for (int x = 14; x < 256; x += 28) Second(x, 0, x + 4, 256);
                break;
            case Shirt.BroadStripe:
                Second(96, 0, 160, 256);
                Trim(91, 0, 96, 256);
                Trim(160, 0, 165, 256);
                break;
            case Shirt.TwinStripes:
                Second(74, 0, 100, 256);
                Second(156, 0, 182, 256);
                break;
            case Shirt.Hoops:
                for (int y = 44; y < 256; y += 72) Second(0, y, 256, y + 36);
                break;
            case Shirt.ThinHoops:
                for (int y = 40; y < 256; y += 32) Second(0, y, 256, y + 10);
                break;
            case Shirt.Band:
                Second(0, 84, 256, 140);
                Trim(0, 78, 256, 84);
                Trim(0, 140, 256, 146);
                break;
            case Shirt.Halves:
                Second(128, 0, 256, 256);
                break;
            case Shirt.Quarters:
                Second(128, 0, 256, 124);
                Second(0, 124, 128, 256);
                break;
            case Shirt.Sash:
                Corners(canvas, kit.Second, 36, 0, 92, 0, 226, 256, 170, 256);
                Corners(canvas, Kit.Trim, 30, 0, 36, 0, 170, 256, 164, 256);
                Corners(canvas, Kit.Trim, 92, 0, 98, 0, 232, 256, 226, 256);
                break;
            case Shirt.Chevron:
                Corners(canvas, kit.Second, 0, 44, 128, 128, 256, 44, 256, 88, 128, 172, 0, 88);
                break;
            case Shirt.Yoke:
                Corners(canvas, kit.Second, 0, 0, 256, 0, 256, 52, 128, 84, 0, 52);
                Corners(canvas, Kit.Trim, 0, 52, 128, 84, 256, 52, 256, 59, 128, 91, 0, 59);
                break;
            case Shirt.Sides:
                Corners(canvas, kit.Second, 0, 40, 34, 256, 0, 256);
                Corners(canvas, kit.Second, 256, 40, 222, 256, 256, 256);
                Second(0, 0, 8, 256);
                Second(248, 0, 256, 256);
                break;
            case Shirt.Cross:
                Second(112, 0, 144, 256);
                Second(0, 82, 256, 114);
                break;
            case Shirt.Slant:
                Corners(canvas, kit.Second, 256, 0, 256, 256, 40, 256, 216, 0);
                Corners(canvas, Kit.Trim, 210, 0, 216, 0, 40, 256, 34, 256);
                break;
            case Shirt.Check:
                for (int row = 0; row < 6; row++)
                    for (int column = row % 2; column < 6; column += 2) Second(column * 42.7f, row * 42.7f, column * 42.7f + 42.7f, row * 42.7f + 42.7f);
                break;
            case Shirt.Steps:
                for (int i = 0; i < 5; i++) Second(0, 156 + i * 21, 256, 159 + i * 24);
                break;
            case Shirt.Rays:
                for (int i = -4; i <= 4; i++) Corners(canvas, kit.Second, 128, 262, 128 + i * 58 - 14, -30, 128 + i * 58 + 14, -30);
                break;
        }
    }

    static readonly SKPath Shield = SKPath.ParseSvgPathData("M150 82H165V92Q164 100 157.5 104Q151 100 150 92Z");
    static readonly SKPath Body = SKPath.ParseSvgPathData("M88 10 58 22 62 84V214H178V84L182 22 152 10C146 34 94 34 88 10Z");
    static readonly SKPath Arms = SKPath.ParseSvgPathData("M60 20 10 74 44 108 63 86ZM180 20 230 74 196 108 177 86Z");
    static readonly SKPath Cuffs = SKPath.ParseSvgPathData("M18 65 10 74 44 108 52 99ZM222 65 230 74 196 108 188 99Z");
    static readonly SKPath Neck = SKPath.ParseSvgPathData("M88 10C94 34 146 34 152 10");
    static readonly SKPath Shorts = SKPath.ParseSvgPathData("M66 224H174L188 306H126L120 262 114 306H52Z");
    static readonly SKPath Legs = SKPath.ParseSvgPathData("M66 318H102V390C102 396 98 400 92 400H56C54 388 66 386 66 378ZM138 318H174V378C174 386 186 388 184 400H148C142 400 138 396 138 390Z");
    static readonly SKPath SockTops = SKPath.ParseSvgPathData("M66 318H102V334H66ZM138 318H174V334H138Z");

    /// <summary>Shirt, shorts and socks laid out, cut from white trim like a sticker.</summary>
    static void PaintFlat(SKCanvas canvas, Kit kit)
    {
        canvas.Translate(0, 4);
        foreach (var part in new[] { Arms, Body, Shorts, Legs }) Line(canvas, part, Kit.Trim, 9);
        Fill(canvas, Arms, kit.Sleeves);
        Fill(canvas, Cuffs, kit.Collar);

        canvas.Save();
        canvas.ClipPath(Body, antialias: true);
        canvas.Translate(56, 6);
        canvas.Scale(128 / 256f, 210 / 256f);
        PaintShirt(canvas, kit);
        canvas.Restore();

        Line(canvas, Neck, kit.Collar, 9);
        Fill(canvas, Shorts, kit.Shorts);
        Fill(canvas, Legs, kit.Socks);
        Fill(canvas, SockTops, kit.SockTops);
    }

    static void Box(SKCanvas canvas, float left, float top, float right, float bottom, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawRect(new SKRect(left, top, right, bottom), paint);
    }

    static void Corners(SKCanvas canvas, SKColor colour, params float[] places)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(places[0], places[1]);
        for (int i = 2; i < places.Length; i += 2) builder.LineTo(places[i], places[i + 1]);
        builder.Close();
        using var shape = builder.Detach();
        Fill(canvas, shape, colour);
    }

    static void Fill(SKCanvas canvas, SKPath shape, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawPath(shape, paint);
    }

    static void Line(SKCanvas canvas, SKPath shape, SKColor colour, float width)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round };
        canvas.DrawPath(shape, paint);
    }
}
