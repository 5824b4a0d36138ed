/*
 * Reacts to the whistle by closing the scoreboard and triggering an InfoboardEvent; at the end of
 * a match it also picks what follows. A recorder with goals rules out the statistics, and the
 * first goal is looped only where UseNewRecord is set and this is no server game.
 */
using Turf;

namespace Touchline;

/// <summary>Leads from the whistle that ends a half to the scorers, and after a match to its statistics or to its first goal.</summary>
public sealed class FinalWhistlePanel : Component
{
    const float showStatisticsAfterSeconds = 5;

    protected override void Enabled() => EventManager.Subscribe<FinalWhistleEvent>(OnEventCalled);

    protected override void Disabled() => EventManager.UnSubscribe<FinalWhistleEvent>(OnEventCalled);

    void OnEventCalled(FinalWhistleEvent whistle)
    {
        EventManager.Trigger<ShowScoreboardEvent>(null);
        EventManager.Trigger(new InfoboardEvent());
        if (!whistle.EndMatch) return;

        var recorder = Neighbours.Recorder;
        if (DataManager.Instance is not { isServerGamePlay: true })
        {
            if (MatchManager.Current is { UseNewRecord: true }) Later.Call(showStatisticsAfterSeconds, ShowFirstGoal, this);
            else if (recorder != null)
            {
                recorder.ShowControls(false);
                MatchManager.Current.IsEnabled = false;
            }
        }
        // A missing recorder counts as one without goals, so the statistics come then too.
        if (recorder is not { HasGoals: true }) Later.Call(showStatisticsAfterSeconds, () => EventManager.Trigger(new MatchStatisticsEvent()), this);
    }

    static void ShowFirstGoal()
    {
        if (!MatchManager.Current.IsPresent()) return; // the user has left already
        // Recording ends and the match is disabled before the replay begins. The score panel goes
        // only if the loop really starts.
        Neighbours.Recorder?.StopRecord();
        MatchManager.Current.IsEnabled = false;
        if (Neighbours.Recorder is { HasGoals: true } recorder && recorder.LoopFirstGoal()) BigScorePanel.Instance?.Disappear();
    }
}
