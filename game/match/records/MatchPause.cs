using Turf;

namespace Touchline;

/// <summary>Whether the match is paused, and the switch.</summary>
public static class MatchPause
{
    static MatchManager? _paused;

    /// <summary>A pause ends with its match.</summary>
    public static bool IsPaused => _paused.IsPresent();

    public static void Pause()
    {
        _paused = IsPaused ? null : MatchManager.Current;
        if (!IsPaused)
        {
            Clock.Scale = MatchManager.Current.timescale;
            EventManager.Trigger<MatchPauseEvent>(null);
            return;
        }
        EventManager.Trigger(new MatchPauseEvent());
        if (!GoesOnBehindTheMenu()) Clock.Scale = 0;
    }

    /// <summary>An opponent on the network doesn't wait.</summary>
    static bool GoesOnBehindTheMenu() =>
        DataManager.Instance is { } data && (data.AutoPlay || data.CurrentMatch?.CupType == eCupType.PvpHomeAway);
}
