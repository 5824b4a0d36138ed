using Turf;

namespace Touchline;

/// <summary>Whether the match is paused, and the switch.</summary>
public static class MatchPause
{
    public static bool IsPaused { get; private set; }

    public static void Pause()
    {
        IsPaused = !IsPaused;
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
