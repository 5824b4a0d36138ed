using Turf;

namespace Touchline;

/// <summary>The crowd gets louder the nearer the ball comes to a goal, and holds its breath during a pause.</summary>
public sealed class CrowdNoise : Component
{
    const float HeardFrom = 40, Full = 30; // m to the goal; m over which it grows
    const float Defended = 0.4f; // share of it while the defenders have the ball
    const float Calm = 0.75f, Excited = 0.5f, Held = 0.33f; // levels of the background
    const float Rises = 1 / 0.8f, Falls = 1 / 3f; // a second

    float _danger;

    protected override void Disabled() => AudioManager.Background.Level = 1;

    protected override void EachFrame()
    {
        float goal = Danger(), step = Clock.RealFrameTime;
        _danger = Geometry.MoveTowards(_danger, goal, (goal > _danger ? Rises : Falls) * step);
        AudioManager.Background.Level = (Calm + Excited * _danger) * (MatchPause.IsPaused ? Held : 1);
    }

    /// <summary>0 in midfield, 1 before a goal.</summary>
    static float Danger()
    {
        if (MatchManager.Current is not { } match || !match.IsPresent() || !match.MatchFlags.HasFlag(MatchStatus.Playing)) return 0;
        var ball = match.ball.Place.Position;
        bool isHomeGoal = ball.X < match.fieldEndX / 2f;
        float metres = (ball - match.CentreSpot with { X = isHomeGoal ? 0 : match.fieldEndX }).Flat().Length();
        float danger = Math.Clamp((HeardFrom - metres) / Full, 0, 1);
        bool isDefended = match.ball.HolderPlayer is { } holder && holder.GameTeam == (isHomeGoal ? match.GameTeam1 : match.GameTeam2);
        return isDefended ? danger * Defended : danger;
    }
}
