/*
 * Paints a crowd as a stack of eight pictures, each with four rows of 32 seats. Paint walks
 * through poses, rows and seats, and Person draws one spectator from a shared run of random
 * numbers. The same seed starts each pose, so a seat keeps its person and only the posture
 * changes. The two colours dress the fans, and the rest wear coats from a fixed list.
 */
using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>Paints four rows of people eight times: sitting and singing in four poses, then jumping in four. Showing them in turn moves the crowd.</summary>
static class CrowdPicture
{
    const int Wide = 1024, High = 2048, Poses = 8, Rows = 4, Seats = 32;
    const int PoseHeight = High / Poses, RowHeight = PoseHeight / Rows, SeatWidth = Wide / Seats;

    static readonly SKColor[] Coats = [new(40, 60, 120), new(60, 62, 70), new(120, 126, 140), new(196, 178, 148), new(84, 104, 86), new(30, 32, 40), new(214, 214, 210), new(120, 52, 40)];
    static readonly SKColor[] Skins = [new(236, 188, 150), new(214, 160, 120), new(160, 108, 76), new(104, 68, 48)];
    static readonly SKColor[] Hairs = [new(40, 28, 20), new(90, 60, 36), new(20, 18, 18), new(170, 130, 80), new(150, 148, 144)];

    public static Texture Paint(Color first, Color second) => Texture.Painted(Wide, High, canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        for (int pose = 0; pose < Poses; pose++)
        {
            var random = new Random(11); // the same people in every pose
            for (int row = 0; row < Rows; row++)
                for (int seat = 0; seat < Seats; seat++)
                {
                    canvas.Save();
                    // Pose 0 takes the lowest 256 pixels, from 1792 down to 2048, while row 0 is
                    // the upper row within its pose.
                    int top = High - PoseHeight * (pose + 1) + row * RowHeight; // pictures count from the bottom
                    // Raised arms and the foot of the seat reach past the row; without the clip
                    // they would show up in a neighbouring row or pose.
                    canvas.ClipRect(new(0, top + 1, Wide, top + RowHeight));
                    Person(canvas, paint, random, seat * SeatWidth + SeatWidth / 2f, top, pose, Shirt(first), Shirt(second));
                    canvas.Restore();
                }
        }
    }, repeats: true);

    /// <summary>
    /// Full white becomes 235. Channels must lie between 0 and 1, or the cast to byte goes wrong.
    /// </summary>
    static SKColor Shirt(Color c) => new((byte)(c.R * 235), (byte)(c.G * 235), (byte)(c.B * 235));

    static void Person(SKCanvas canvas, SKPaint paint, Random random, float x, int top, int pose, SKColor first, SKColor second)
    {
        // All random numbers are drawn before the pose matters and before an empty seat returns. A
        // draw that depended on the pose would shift everybody after it, and people would change
        // from pose to pose.
        bool isEmpty = random.NextDouble() < 0.05, isFan = random.NextDouble() < 0.66;
        var shirt = isFan ? random.Next(4) == 0 ? second : first : Coats[random.Next(Coats.Length)];
        var (skin, hair) = (Skins[random.Next(Skins.Length)], Hairs[random.Next(Hairs.Length)]);
        int mood = random.Next(8), beat = random.Next(4);
        float size = 0.90f + 0.16f * random.NextSingle(), shade = 0.82f + 0.18f * random.NextSingle();
        x += random.Next(-3, 4);
        float y = top + 24 + random.Next(-2, 4);

        paint.Color = new(92, 26, 34); // the seat
        canvas.DrawRoundRect(x - 13, top + 40, 26, 26, 4, 4, paint);
        if (isEmpty) return;

        bool jumps = pose >= 4;
        // Goes 0, 1, 0, -1 over four poses, so sitting and jumping each close their own loop. beat
        // lets people start at different points of it.
        float swing = MathF.Sin((pose + beat) * MathF.PI / 2);
        // Up is minus here: a jumper is lifted by 1 to 9 pixels. Of those who sit, three moods in
        // eight sway and the others keep still.
        if (jumps) y += -5 + 4 * swing;
        else if (mood < 3) y += swing * 1.6f;
        shirt = new((byte)(shirt.Red * shade), (byte)(shirt.Green * shade), (byte)(shirt.Blue * shade));

        // Jumping, six moods in eight raise their arms. Sitting, only mood 0 does, and for two
        // poses of four.
        bool armsUp = jumps ? mood < 6 : mood == 0 && (pose + beat) % 4 < 2;
        paint.Color = shirt;
        canvas.DrawRoundRect(x - 11 * size, y + 8, 22 * size, 40, 8, 8, paint);
        if (armsUp)
        {
            paint.IsStroke = true;
            paint.StrokeWidth = 4.6f;
            float spread = 12 + 3 * swing;
            canvas.DrawLine(x - 9, y + 13, x - spread, y - 8, paint);
            canvas.DrawLine(x + 9, y + 13, x + spread, y - 8, paint);
            // The paint is shared, so it must go back to filling before the hands, head and hair
            // are drawn.
            paint.IsStroke = false;
            paint.Color = skin;
            canvas.DrawCircle(x - spread, y - 10, 3, paint);
            canvas.DrawCircle(x + spread, y - 10, 3, paint);
        }
        else
        {
            paint.Color = new(0, 0, 0, 50); // folded arms
            canvas.DrawRoundRect(x - 10 * size, y + 22, 20 * size, 6, 3, 3, paint);
        }
        paint.Color = new(0, 0, 0, 70);
        canvas.DrawOval(x, y + 9, 6 * size, 3.4f, paint); // under the chin
        paint.Color = skin;
        canvas.DrawOval(x, y, 6.6f * size, 8.2f * size, paint);
        paint.Color = hair;
        // Starts at the left and sweeps over the top, so the hair covers the upper half of the
        // head.
        canvas.DrawArc(new(x - 7.2f * size, y - 9.4f * size, x + 7.2f * size, y + 6 * size), 180, 180, true, paint);
        if (isFan && mood == 5)
        {
            paint.Color = second; // a scarf
            canvas.DrawRoundRect(x - 7, y + 8, 14, 5, 2, 2, paint);
        }
    }
}
