/*
 * Paints three films with SkiaSharp, each frame from nothing but the time. Register ties an
 * address to a length in seconds and a Paint method; each Paint calls Fit first and then draws the
 * whole frame from back to front. No state is kept between frames, so whatever moves must be back
 * where it began when the length is over. A length changed in Register therefore needs the speeds
 * in its film changed too.
 */
using System.Runtime.CompilerServices;
using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>The films behind menu screens, painted by code: "videos/Unlock", "videos/City", "videos/SignIn".</summary>
static class MenuVideos
{
#pragma warning disable CA2255 // this assembly is the application; the engine finds the films by address
    /// <summary>
    /// The runtime calls this by itself before other code of the assembly is used, so no start-up
    /// code has to mention the films.
    /// </summary>
    [ModuleInitializer]
#pragma warning restore CA2255
    internal static void Register() => Content.Register("videos/", file => file.Address switch
    {
        "videos/Unlock" => new VideoClip(12, UnlockFilm.Paint),
        "videos/City" => new VideoClip(24, CityFilm.Paint),
        "videos/SignIn" => new VideoClip(20, PassingFilm.Paint),
        _ => null
    });

    /// <summary>A fixed number between 0 and 1 for each thing of a film, so that every showing is the same.</summary>
    internal static float Dice(int thing, int throw_ = 0)
    {
        // The products are meant to wrap around; the shifts and the second factor then spread
        // neighbouring numbers apart. Thing 0 with throw 0 stays exactly 0, and the largest values
        // round up to exactly 1, so both ends can occur.
        uint x = (uint)(thing * 374761393 + throw_ * 668265263);
        x = (x ^ x >> 13) * 1274126177;
        return (x ^ x >> 16) / (float)uint.MaxValue;
    }

    /// <summary>Design units, 1280 wide; what is left over at the edges is cut.</summary>
    internal static void Fit(SKCanvas canvas, SKSize size)
    {
        // The larger factor fills the frame: 1920 by 1200 gives 1.5 and 1.667, so 1.667 is used,
        // the picture becomes 2133 wide and about 107 pixels are cut on each side.
        float scale = Math.Max(size.Width / 1280, size.Height / 720);
        // The shift is in pixels of the target, so it has to come before the scaling.
        canvas.Translate((size.Width - 1280 * scale) / 2, (size.Height - 720 * scale) / 2);
        canvas.Scale(scale);
    }
}

/// <summary>Floodlight beams turn behind the new man, and paper falls from the stands.</summary>
static class UnlockFilm
{
    static readonly SKColor[] Papers = [new(0xF0, 0xF2, 0x2A), new(0xF7, 0xF6, 0xF1), new(0x5F, 0xB4, 0xE5), new(0xCF, 0x14, 0x29)];

    public static void Paint(SKCanvas canvas, SKSize size, double time)
    {
        MenuVideos.Fit(canvas, size);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear(new(0x0D, 0x2A, 0x4F));
        paint.Color = new(0x12, 0x36, 0x63);
        for (int i = 0; i < 10; i++)
        {
            canvas.Save();
            // At 30 degrees a second, 12 s make one full turn, and the film ends as it began. The
            // remainder is taken in double before the cast, which keeps the angle exact for large
            // times.
            canvas.RotateDegrees((float)(time * 30 % 360 / 1) + i * 36, 640, 330);
            // The beam reaches 900 units from the pivot; the farthest corner is about 750 away, so
            // its end is never seen.
            canvas.DrawRect(640, 330 - 900, 130, 900, paint);
            canvas.Restore();
        }
        using (var glow = SKShader.CreateRadialGradient(new(640, 330), 420, [new(0xFF, 0xFF, 0xFF, 90), SKColors.Transparent], SKShaderTileMode.Clamp))
        {
            paint.Shader = glow;
            canvas.DrawCircle(640, 330, 420, paint);
            // A shader takes precedence over the paint's colour, so the papers would be drawn with
            // the glow if it stayed set.
            paint.Shader = null;
        }
        for (int i = 0; i < 90; i++)
        {
            int falls = 1 + i % 3; // whole falls in 12 s, so that the film closes
            // Dice gives each paper its own start, and the remainder brings it back to the top.
            // The sideways sway depends on the fall alone, so it closes with it.
            float down = (float)((time / 12 * falls + MenuVideos.Dice(i)) % 1), x = MenuVideos.Dice(i, 1) * 1280 + 40 * MathF.Sin(down * 12 + i);
            float turn = MathF.Cos(down * 40 + i);
            paint.Color = Papers[i % Papers.Length];
            canvas.Save();
            // The fall runs from -40 to 760, both outside the 720 high picture, which hides the
            // jump from bottom to top.
            canvas.Translate(x, down * 800 - 40);
            canvas.RotateDegrees(i * 47 + down * 360);
            // As turn swings between 1 and -1, the sheet thins to a line and widens again, which
            // looks like tumbling.
            canvas.DrawRect(-7, -5 * turn, 14, 10 * turn, paint);
            canvas.Restore();
        }
    }
}

/// <summary>The club's town at dusk: houses in three rows, lights in their windows, the stadium in the middle.</summary>
static class CityFilm
{
    public static void Paint(SKCanvas canvas, SKSize size, double time)
    {
        MenuVideos.Fit(canvas, size);
        using var paint = new SKPaint { IsAntialias = true };
        using (var dusk = SKShader.CreateLinearGradient(new(0, 0), new(0, 560), [new(0x1B, 0x24, 0x4C), new(0x8A, 0x4B, 0x6E), new(0xF2, 0xA0, 0x5C)], SKShaderTileMode.Clamp))
        {
            paint.Shader = dusk;
            canvas.DrawRect(0, 0, 1280, 720, paint);
            paint.Shader = null;
        }
        // The order gives the depth: the far row, the stadium before it, then the two nearer rows
        // and the street over their feet.
        Houses(canvas, paint, time, 0, 430, new(0x5A, 0x3E, 0x66), 46, 110);
        Stadium(canvas, paint);
        Houses(canvas, paint, time, 1, 520, new(0x38, 0x2B, 0x50), 62, 130);
        Houses(canvas, paint, time, 2, 640, new(0x1C, 0x1A, 0x34), 84, 150);
        Street(canvas, paint, time);
    }

    static void Houses(SKCanvas canvas, SKPaint paint, double time, int row, float ground, SKColor wall, float wide, float tall)
    {
        for (int i = 0; i * wide < 1280; i++)
        {
            // The narrowest houses are 46 wide, which makes 28 in a row, so steps of 100 keep the
            // numbers of the rows apart.
            int house = row * 100 + i;
            // Heights run from 0.45 to 1.25 times tall, so from 49.5 to 137.5 in the first row.
            float height = tall * (0.45f + 0.8f * MenuVideos.Dice(house)), left = i * wide, top = ground - height;
            if (row == 1 && left is > 380 and < 840) top = ground - height * 0.35f; // the stadium stays in sight
            paint.Color = wall;
            // The wall goes down to the bottom edge, not just to ground, so no sky shows between
            // one row and the next.
            canvas.DrawRect(left, top, wide - 3, 720 - top, paint);
            for (int window = 0; window < 12; window++)
            {
                // Twelve windows stand in three columns and four lines, 22 units from line to
                // line.
                float x = left + 8 + window % 3 * (wide - 12) / 3, y = top + 12 + window / 3 * 22;
                // The threshold swings between 0.10 and 0.60 once in 24 s, shifted by the house
                // number. Windows with a throw below 0.10 are lit throughout, those above 0.60
                // stay dark, and the others go on and off once.
                bool isLit = MenuVideos.Dice(house, window) < 0.35f + 0.25f * MathF.Sin((float)(time / 24 * Math.Tau) + house);
                if (y > ground + 40) continue;
                paint.Color = isLit ? new(0xFF, 0xD9, 0x8A) : new(0xFF, 0xFF, 0xFF, 18);
                canvas.DrawRect(x, y, 7, 10, paint);
            }
        }
    }

    static void Stadium(SKCanvas canvas, SKPaint paint)
    {
        using (var glow = SKShader.CreateRadialGradient(new(620, 400), 300, [new(0xFF, 0xFF, 0xE8, 120), SKColors.Transparent], SKShaderTileMode.Clamp))
        {
            paint.Shader = glow;
            canvas.DrawCircle(620, 400, 300, paint);
            paint.Shader = null;
        }
        paint.Color = new(0x2A, 0x30, 0x52);
        using var bowl = SKPath.ParseSvgPathData("M420 500L440 400Q620 350 800 400L820 500Z");
        canvas.DrawPath(bowl, paint);
        paint.Color = new(0xF4, 0xF8, 0xFF);
        using var roof = SKPath.ParseSvgPathData("M432 404Q620 348 808 404L806 412Q620 360 434 412Z");
        canvas.DrawPath(roof, paint);
        foreach (float x in new[] { 450f, 790f })
        {
            canvas.DrawRect(x - 2, 320, 4, 90, paint);
            canvas.DrawRoundRect(x - 18, 306, 36, 18, 3, 3, paint);
        }
    }

    static void Street(SKCanvas canvas, SKPaint paint, double time)
    {
        paint.Color = new(0x10, 0x10, 0x22);
        canvas.DrawRect(0, 668, 1280, 52, paint);
        for (int car = 0; car < 14; car++)
        {
            bool isComing = car % 2 == 0;
            // Cars cross two, three or four whole times in 24 s. The way runs from -60 to 1340, so
            // a car 16 long is out of sight when it starts again.
            float way = (float)((time / 24 * (2 + car % 3) + MenuVideos.Dice(car)) % 1) * 1400 - 60;
            paint.Color = isComing ? new(0xFF, 0xF4, 0xC8) : new(0xE0, 0x30, 0x28);
            // Pale lights run to the right on the lower lane, red ones to the left on the upper
            // lane.
            canvas.DrawRoundRect(isComing ? way : 1280 - way, isComing ? 700 : 684, 16, 4, 2, 2, paint);
        }
    }
}

/// <summary>Two sides seen from above pass the ball around a mown pitch.</summary>
static class PassingFilm
{
    const double Pass = 1.25; // s from man to man; 16 passes fill the film

    static readonly SKPoint[] Men = [new(250, 360), new(430, 180), new(470, 520), new(640, 330), new(820, 170), new(860, 540), new(1020, 350), new(700, 600)];
    /// <summary>
    /// Indexes into Men, read as a ring: the last man passes to the first. The length times Pass
    /// must equal the film's 20 s, and equal neighbours would leave the ball standing.
    /// </summary>
    static readonly int[] Order = [0, 1, 3, 2, 5, 3, 4, 6, 5, 7, 2, 3, 6, 4, 1, 3];

    public static void Paint(SKCanvas canvas, SKSize size, double time)
    {
        MenuVideos.Fit(canvas, size);
        using var paint = new SKPaint { IsAntialias = true };
        for (int band = 0; band < 10; band++)
        {
            paint.Color = band % 2 == 0 ? new(0x1E, 0x7D, 0x3E) : new(0x1A, 0x70, 0x37);
            // One unit wider than the step, so that smoothed edges leave no seam between the
            // bands.
            canvas.DrawRect(band * 128, 0, 129, 720, paint);
        }
        Lines(canvas, paint);

        int step = (int)(time / Pass) % Order.Length;
        // The ball leaves fast and arrives slowly: after half the time it has covered 1 - 0.5^2.2,
        // about 78% of the way.
        float share = (float)(time / Pass % 1), eased = 1 - MathF.Pow(1 - share, 2.2f);
        for (int i = 0; i < Men.Length; i++)
        {
            Man(canvas, paint, At(i, time), new(0xF7, 0xF6, 0xF1));
            // Each opponent circles the same spot 3 s ahead of his man and is set 70 units aside,
            // in a direction that differs from man to man.
            var marker = At(i, time + 3);
            Man(canvas, paint, new(marker.X + 70 * MathF.Cos(i * 2.4f), marker.Y + 70 * MathF.Sin(i * 2.4f)), new(0x14, 0x17, 0x1A));
        }
        // Both ends are taken at the present time, so the ball arrives exactly where the receiver
        // is then, and the next pass starts from that point.
        SKPoint from = At(Order[step], time), to = At(Order[(step + 1) % Order.Length], time);
        paint.Color = new(0xF0, 0xF2, 0x2A);
        canvas.DrawCircle(from.X + (to.X - from.X) * eased, from.Y + (to.Y - from.Y) * eased, 11, paint);
    }

    static SKPoint At(int man, double time)
    {
        // Men with an even index make one round in 20 s and those with an odd one two, so everyone
        // is back at the end; adding the index spreads their starting angles.
        float angle = (float)(time / 20 * Math.Tau) * (1 + man % 2) + man;
        return new(Men[man].X + 46 * MathF.Cos(angle), Men[man].Y + 34 * MathF.Sin(angle));
    }

    static void Man(SKCanvas canvas, SKPaint paint, SKPoint at, SKColor shirt)
    {
        paint.Color = new(0, 0, 0, 60);
        canvas.DrawCircle(at.X, at.Y + 6, 22, paint);
        paint.Color = shirt;
        canvas.DrawCircle(at, 22, paint);
    }

    static void Lines(SKCanvas canvas, SKPaint paint)
    {
        paint.IsStroke = true;
        paint.StrokeWidth = 6;
        paint.Color = SKColors.White;
        canvas.DrawLine(640, 0, 640, 720, paint);
        canvas.DrawCircle(640, 360, 130, paint);
        // The boxes begin 6 units outside the picture, so their outer edge is not seen.
        canvas.DrawRect(-6, 150, 196, 420, paint);
        canvas.DrawRect(1090, 150, 196, 420, paint);
        // The paint is shared, and the men and the ball would be drawn as outlines if this stayed
        // on.
        paint.IsStroke = false;
    }
}
