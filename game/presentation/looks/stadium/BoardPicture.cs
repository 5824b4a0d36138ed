/*
 * Paints one strip with five slogans side by side, each on its own ground, which StadiumLook lays
 * along the boards. The strip repeats, so a run of boards can be longer than one picture.
 */
using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>Paints the boards around the pitch, five of them in a row.</summary>
static class BoardPicture
{
    const int Wide = 2048, High = 64, Boards = 5;

    static readonly (string Text, SKColor Ground, SKColor Ink)[] Texts =
    [
        ("TOUCHLINE", new(14, 40, 110), SKColors.White), ("MATCHDAY LIVE", new(246, 246, 246), new(200, 24, 40)), ("FAIR PLAY", new(16, 130, 84), SKColors.White),
        ("GOLDEN BOOT", new(20, 20, 24), new(250, 200, 40)), ("ONE MORE GAME", new(230, 90, 20), SKColors.White)
    ];

    public static Texture Paint() => Texture.Painted(Wide, High, canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true };
        const float wide = (float)Wide / Boards;
        for (int i = 0; i < Boards; i++)
        {
            var (text, ground, ink) = Texts[i];
            paint.Color = ground;
            // A board is 409.6 pixels wide, so its edge falls inside a pixel. The extra pixel
            // closes the seam, and the next ground paints over it.
            canvas.DrawRect(i * wide, 0, wide + 1, High, paint);
            paint.Color = ink;
            var line = Lettering.Set(text, new(Weight.Bold, 46));
            canvas.Save();
            canvas.Translate(i * wide + wide / 2, 48);
            // Only narrows, never widens: a text 467 pixels wide gets 373.6 / 467 = 0.8, which
            // leaves 18 pixels free at each side.
            canvas.Scale(MathF.Min(1, (wide - 36) / line.Width), 1);
            canvas.DrawText(line.Blob!, -line.Width / 2, 0, paint);
            canvas.Restore();
        }
    }, repeats: true);
}
