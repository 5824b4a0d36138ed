using Turf;

namespace Touchline;

/// <summary>Tells when a side changes its tactic.</summary>
public sealed class TeamTacticsUI : EventPanel<MatchInitializationCompletedEvent>
{
    public static TeamTacticsUI? Instance { get; private set; }

    public TacticPresenter homeTacticPresenter = null!, awayTacticPresenter = null!;

    protected override void Enabled()
    {
        base.Enabled();
        EventManager.Subscribe<FinalWhistleEvent>(FinalWhistle);
        EventManager.Subscribe<TeamChangedTactic>(TeamChangedTactics);
        EventManager.Subscribe<ShowScoreboardEvent>(ShowScoreboard);
        Instance = this;
    }

    protected override void Disabled()
    {
        base.Disabled();
        EventManager.UnSubscribe<FinalWhistleEvent>(FinalWhistle);
        EventManager.UnSubscribe<TeamChangedTactic>(TeamChangedTactics);
        EventManager.UnSubscribe<ShowScoreboardEvent>(ShowScoreboard);
    }

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    protected override void OnEventCalled(MatchInitializationCompletedEvent? eventObject) => Appear();

    void ShowScoreboard(ShowScoreboardEvent? show)
    {
        if (show != null) Appear();
        else Disappear();
    }

    void FinalWhistle(FinalWhistleEvent whistle) => Disappear();

    void TeamChangedTactics(TeamChangedTactic change)
    {
        Log.Debug("TeamChangedTactics UI Update");
        var banner = change.Team == MatchManager.Current.GameTeam1 ? homeTacticPresenter : awayTacticPresenter;
        banner.teamText.Text = change.Team.Team.Team.ShortName();
        banner.Set(change.TacticPreset);
    }
}
