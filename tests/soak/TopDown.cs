/*
 * Collects small pictures of a running match on one sheet and writes each sheet as a numbered PNG.
 * The caller reports each stretch of time through Look, which keeps its own clock, records the
 * ball's way and, when a picture is due, lets Draw paint it into the next cell. SaveSheet runs
 * when the twelfth cell is filled and again from Dispose, so a sheet that is only partly full
 * reaches the disk only if the object is disposed.
 */
using System.Numerics;
using SkiaSharp;

namespace Touchline.Soak;

/// <summary>Draws a match from above every few seconds, a dozen moments to a sheet, so that one can see how the sides stand and move.</summary>
sealed class TopDown(string folder, float every) : IDisposable
{
    const int Columns = 3, Rows = 4;
    const float Scale = 6, Margin = 14; // pixels per metre, pixels

    static readonly SKColor Grass = new(0x2E, 0x7D, 0x32), Line = new(255, 255, 255, 150);
    static readonly SKColor[] Shirts = [new(0xE5, 0x39, 0x35), new(0x29, 0x62, 0xFF)];

    static readonly TypeStyle Small = new(Weight.Medium, 9), Large = new(Weight.SemiBold, 13);

    readonly Vector3[] _trail = new Vector3[40]; // where the ball was in the last seconds
    SKSurface? _sheet;
    /// <summary>
    /// _drawn counts the cells used on the present sheet, _sheets numbers the files, and _trailed
    /// counts the ball's points ever taken; its remainder by 40 is the slot to overwrite next.
    /// </summary>
    int _drawn, _sheets, _trailed;
    double _next, _nextTrail, _time;

    static float Width => 117 * Scale + 2 * Margin;
    static float Height => 76 * Scale + 2 * Margin + 16;

    public void Look(MatchManager match, double seconds)
    {
        _time += seconds;
        if (_time >= _nextTrail)
        {
            // Forty points cover one interval between pictures: with every = 4 one is taken each
            // 0.1 s. A call takes one point at most, so rarer calls stretch the trail over a
            // longer time.
            _nextTrail = _time + every / _trail.Length;
            _trail[_trailed++ % _trail.Length] = match.ball.Place.Position;
        }
        // While play is stopped _next stays in the past, so a picture that has come due is taken
        // at the first call after play goes on.
        if (_time < _next || (match.MatchFlags & MatchStatus.Playing) == 0) return;
        _next = _time + every;

        _sheet ??= SKSurface.Create(new SKImageInfo((int)(Width * Columns), (int)(Height * Rows)));
        var canvas = _sheet.Canvas;
        canvas.Save();
        // Whole-number division picks the cell before the size is applied: picture 7 goes to
        // column 1, row 2, at 730 and 1000 pixels.
        canvas.Translate(_drawn % Columns * Width, _drawn / Columns * Height);
        Draw(canvas, match);
        canvas.Restore();
        if (++_drawn == Columns * Rows) SaveSheet();
    }

    void Draw(SKCanvas canvas, MatchManager match)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Grass };
        canvas.DrawRect(0, 0, Width - 2, Height - 2, paint);
        paint.Color = SKColors.White;
        var ball = match.ball;
        string holder = ball.HolderPlayer is { } man ? $"{man.MatchPlayer.Position} of {(man.GameTeam.TeamId == 0 ? "red" : "blue")}: {man.CurrentAct}" : $"loose, {ball.Velocity.Length():0} m/s";
        Write(canvas, paint, $"{match.minutes:0.0}'  {match.homeTeamScore}:{match.awayTeamScore}   {holder}", Large, new(Margin, 13), centred: false);
        canvas.Translate(Margin, Margin + 12);

        DrawLines(canvas, paint);
        // Sets only a colour and draws with the stroke and width that DrawLines left, so it has to
        // come right after it.
        DrawTrail(canvas, paint);
        foreach (var player in MatchManager.AllPlayers) DrawMan(canvas, paint, player);

        paint.Style = SKPaintStyle.Fill;
        paint.Color = SKColors.Yellow;
        canvas.DrawCircle(At(ball.Place.Position), 3 + ball.Place.Position.Y * 0.8f, paint);
    }

    static void DrawLines(SKCanvas canvas, SKPaint paint)
    {
        (paint.Style, paint.Color, paint.StrokeWidth) = (SKPaintStyle.Stroke, Line, 1);
        canvas.DrawRect(0, 0, 117 * Scale, 76 * Scale, paint);
        canvas.DrawLine(At(new(58.5f, 0, 0)), At(new(58.5f, 0, 76)), paint);
        canvas.DrawCircle(At(new(58.5f, 0, 38)), 9.15f * Scale, paint);
        foreach (float x in (float[])[0, 117 - 16.5f]) canvas.DrawRect(x * Scale, 17.85f * Scale, 16.5f * Scale, 40.3f * Scale, paint);
        foreach (float x in (float[])[-1.5f, 117]) canvas.DrawRect(x * Scale, 34.3f * Scale, 1.5f * Scale, 7.4f * Scale, paint);
    }

    void DrawTrail(SKCanvas canvas, SKPaint paint)
    {
        paint.Color = new(255, 235, 59, 110);
        // After 100 points i runs from 61 to 99 and joins points 60 to 99. One step earlier would
        // read a slot already overwritten and tie the newest point to the oldest.
        for (int i = Math.Max(1, _trailed - _trail.Length + 1); i < _trailed; i++)
            canvas.DrawLine(At(_trail[(i - 1) % _trail.Length]), At(_trail[i % _trail.Length]), paint);
    }

    void DrawMan(SKCanvas canvas, SKPaint paint, PlayerBase player)
    {
        var place = player.Position;
        (paint.Style, paint.Color, paint.StrokeWidth) = (SKPaintStyle.Stroke, new(255, 255, 255, 200), 1.5f);
        canvas.DrawLine(At(place), At(place + player.Velocity), paint); // where he is in a second
        (paint.Style, paint.Color) = (SKPaintStyle.Fill, Shirts[player.GameTeam.TeamId].WithAlpha(player.LogicDisable ? (byte)140 : (byte)255));
        canvas.DrawCircle(At(place), 5.5f, paint);
        paint.Color = SKColors.White;
        Write(canvas, paint, $"{player.MatchPlayer.Number}", Small, At(place) + new SKPoint(0, 3), centred: true);
        Write(canvas, paint, Short(player.CurrentAct), Small, At(place) + new SKPoint(0, 13), centred: true);
    }

    static void Write(SKCanvas canvas, SKPaint paint, string text, TypeStyle style, SKPoint at, bool centred)
    {
        var line = Lettering.Set(text, style);
        if (line.Blob != null) canvas.DrawText(line.Blob, centred ? at.X - line.Width / 2 : at.X, at.Y, paint);
    }

    static string Short(Acts act) => act switch
    {
        Acts.Nothing or Acts.TacticalPositioning or Acts.DefensiveTacticalPositioningBehaviour or Acts.StrikerTacticalBehaviour => "",
        Acts.GoingToGetTheBall_BallChasing or Acts.GoingToGetTheBall_WithCaution => "chase",
        Acts.GoingToTackle => "close",
        Acts.BecomeAPassOption => "option",
        Acts.RunningBehindTheDefenseLine => "behind",
        Acts.JoinTheAttack => "join",
        Acts.MarkTheLastGuy => "mark",
        _ => act.ToString()
    };

    /// <summary>
    /// Z grows up the picture while pixels grow downwards, hence 76 - Z: the side at Z = 76 lands
    /// on row 0. Height is dropped.
    /// </summary>
    static SKPoint At(Vector3 place) => new(place.X * Scale, (76 - place.Z) * Scale);

    void SaveSheet()
    {
        // Nothing is open right after a full sheet or before the first picture, so Dispose then
        // writes no empty file.
        if (_sheet == null) return;
        Directory.CreateDirectory(folder);
        using var picture = _sheet.Snapshot();
        using var file = File.Create(Path.Combine(folder, $"{_sheets++:000}.png"));
        picture.Encode(SKEncodedImageFormat.Png, 90).SaveTo(file);
        _sheet.Dispose();
        _sheet = null;
        _drawn = 0;
    }

    public void Dispose() => SaveSheet();
}
