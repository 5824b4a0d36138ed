/*
 * Keeps one texture with the state of the match. Late in each frame the component gathers score,
 * whole minute and goal flag, and compares them with what it last painted. Only a difference leads
 * through Show to Paint, which draws either the goal picture or crests, kit colours, score and
 * minute. Paint reads the numbers from _shown, so that must be set before Show is called.
 */
using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>The picture of the stadium's big screens: crests, score and minute. It is painted anew when one of them changes.</summary>
public sealed class BigScreen : Component
{
    const int Wide = 512, High = 288;

    static readonly SKColor Ink = new(0x0C, 0x0E, 0x10), Ball = new(0xF0, 0xF2, 0x2A);

    /// <summary>
    /// A home score of -1 can't equal a real one, so the first frame with a match paints.
    /// </summary>
    readonly RenderTexture _picture = new(Wide, High, hasDepth: false);
    (int Home, int Away, int Minute, bool IsGoal) _shown = (-1, 0, 0, false);

    public Texture Picture => _picture;

    protected override void LateInFrame()
    {
        if (!Screen.HasWindow || !MatchManager.Current.IsPresent() || MatchManager.Current is not { GameTeam1.Team.Team: { } home, GameTeam2.Team.Team: { } away } match) return;
        // Without match data the score reads 0–0.
        var played = DataManager.Instance?.CurrentMatch;
        // The cast drops the fraction, so the clock asks for one painting a minute and not one a
        // frame. Teams and kits aren't compared; they are read afresh whenever something else
        // changes.
        var now = (played?.ScoreTeam1 ?? 0, played?.ScoreTeam2 ?? 0, (int)match.minutes, IsGoal: ShaderValues.Float("_NetsFactor") > 0.5f);
        if (now == _shown) return;
        _shown = now;
        Show(home, away);
    }

    void Show(TeamEntry home, TeamEntry away) => _picture.Paint(canvas => Paint(canvas, home, away));

    void Paint(SKCanvas canvas, TeamEntry home, TeamEntry away)
    {
        canvas.Clear(Ink);
        using var paint = new SKPaint { IsAntialias = true };
        if (_shown.IsGoal)
        {
            // Covers the whole picture, and the score stays away until the flag falls and the
            // changed state paints again.
            paint.Color = Ball;
            canvas.DrawRect(0, 0, Wide, High, paint);
            Write(canvas, "GOAL", Wide / 2, 196, 150, Ink);
            return;
        }
        Side(canvas, paint, home, 118);
        Side(canvas, paint, away, Wide - 118);
        Write(canvas, $"{_shown.Home}–{_shown.Away}", Wide / 2, 150, 92, SKColors.White);
        Write(canvas, $"{_shown.Minute}'", Wide / 2, 246, 58, Ball);
    }

    static void Side(SKCanvas canvas, SKPaint paint, TeamEntry team, float x)
    {
        if (team.TeamLogo?.TeamLogoMaterial is { } crest)
        {
            using var image = crest.ToImage();
            // The crest is always stretched to 116 × 139 pixels around x.
            canvas.DrawImage(image, new SKRect(x - 58, 40, x + 58, 179), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        var kit = team.HomeKit;
        if (kit == null) return;
        paint.ColorF = new(kit.Color1.R, kit.Color1.G, kit.Color1.B, 1);
        canvas.DrawRect(x - 70, 206, 70, 14, paint);
        paint.ColorF = new(kit.Color2.R, kit.Color2.G, kit.Color2.B, 1);
        canvas.DrawRect(x, 206, 70, 14, paint);
    }

    static void Write(SKCanvas canvas, string text, float x, float y, float size, SKColor color)
    {
        var line = Lettering.Set(text, new(Weight.Heavy, size, Scoreboard: true));
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        // x is the middle of the text and y its baseline. Text without a blob draws nothing.
        if (line.Blob != null) canvas.DrawText(line.Blob, x - line.Width / 2, y, paint);
    }
}
