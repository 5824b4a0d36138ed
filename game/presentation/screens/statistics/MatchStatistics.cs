using Turf;

namespace Touchline;

/// <summary>After the match: the result and what led to it, and the way back to the menus.</summary>
public sealed class MatchStatistics : EventPanel<MatchStatisticsEvent>
{
    const float UnitsPerKilometre = 100; // of the pitch, as shown to the user
    const int TaskLeagueWin = 1, TaskFriendlyWin = 3, TaskRankingWin = 7;
    const float AfterLeaving = 0.25f; // s

    public static MatchStatistics? Instance { get; private set; }

    public SceneObject quitMatchButton = null!, SaveBtn = null!;
    public MatchStatisticsTeam homeTeam = null!, awayTeam = null!;
    public MatchStatisticsRow possessionText = null!, passingCount = null!, succesfulPassingCountText = null!, passingPercentageText = null!, attemptCountText = null!,
        succesfulAttemptCountText = null!, totalDistanceText = null!, cornersCountText = null!, ballWinningCountText = null!;
    public KitInOut AnimPlayMain = null!; // its end leaves the match

    KitInOut[] anims = [];
    bool isInitialized, processing;

    protected override void Started() => anims = [.. Object.Below<KitInOut>(alsoHidden: true)];

    protected override void Enabled()
    {
        base.Enabled();
        AnimPlayMain.OutDone.Add(OutDone);
        EventManager.Subscribe<FinalWhistleEvent>(OnFinalWhistle);
        if (CupType == eCupType.PvpHomeAway && Neighbours.RoomTable is { IsInRoom: true }) Neighbours.Menus?.ShowDetailButton();
    }

    protected override void Disabled()
    {
        base.Disabled();
        AnimPlayMain.OutDone.Remove(OutDone);
        EventManager.UnSubscribe<FinalWhistleEvent>(OnFinalWhistle);
    }

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    static eCupType? CupType => DataManager.Instance?.CurrentMatch?.CupType;

    static bool IsGameplayServer => DataManager.Instance is { isServerGamePlay: true } && Neighbours.GameplayServer != null;

    void OnFinalWhistle(FinalWhistleEvent whistle)
    {
        quitMatchButton.IsOn = true;
        Neighbours.Menus?.UpdateLayer(Object);
    }

    protected override void OnEventCalled(MatchStatisticsEvent? eventObject)
    {
        if (eventObject == null)
        {
            Disappear();
            return;
        }
        if (MatchManager.CurrentMatchDetails is not { } details || MatchManager.Current is not { } match) return; // left meanwhile
        SaveBtn.IsOn = Neighbours.Recorder != null && DataManager.Instance?.CurrentMatch is not { isRecord: true };
        homeTeam.SetTeam(details.homeTeam, match.homeTeamScore);
        awayTeam.SetTeam(details.awayTeam, match.awayTeamScore);
        Appear();
        Neighbours.Coaches?.Hide();
        if (IsGameplayServer) QuitMatch();
        ReportWin(match);
    }

    protected override void OnAppearing()
    {
        base.OnAppearing();
        Initialize();
        foreach (var anim in anims) anim.PlayIn();
        GameInput.SwitchToUI();
    }

    protected override void OnDisappeared()
    {
        base.OnDisappeared();
        EventManager.Trigger(new MatchCompleteEvent());
    }

    void Initialize()
    {
        if (isInitialized) return;
        Instance = this;
        if (MatchManager.Statistics is not { } counted || MatchManager.CurrentMatchDetails is not { } details) return;
        EventManager.Trigger(new LoadingEvent());
        foreach (var row in Object.Below<MatchStatisticsRow>(alsoHidden: true)) row.ShowColours(details);
        possessionText.Show(counted.possesioning.TeamPositioning, "%");
        passingCount.Show(counted.passing.Passes);
        succesfulPassingCountText.Show(counted.passing.SuccesfulPasses);
        passingPercentageText.Show(counted.passing.PassingPercentage, "%");
        attemptCountText.Show(counted.shooting.Attempts);
        succesfulAttemptCountText.Show(counted.shooting.AttemptsOnTarget);
        totalDistanceText.Show(counted.runningDistance.TeamDistances, LocalizedDistance);
        cornersCountText.Show(counted.corners.CornerCount);
        ballWinningCountText.Show(counted.ballWinning.Winnings);
        EventManager.Trigger<LoadingEvent>(null);
        isInitialized = true;
    }

    /// <summary>Metres below a kilometre: 55.5 gives 555 METERS, 250 gives 2.5 KM.</summary>
    public static string LocalizedDistance(float distance) => distance < UnitsPerKilometre
        ? FormattableString.Invariant($"{MathF.Round(distance * 1000 / UnitsPerKilometre)} METERS")
        : FormattableString.Invariant($"{(float)Math.Round(distance / UnitsPerKilometre, 2)} KM");

    /// <summary>A win of the signed-in user counts for his tasks, and his opponent reads of it.</summary>
    static void ReportWin(MatchManager match)
    {
        if (DataManager.Instance is not { CurrentMatch: { } played } data || data.userData.accountInfoPacket is not { Id: { Length: > 0 } id } account) return;
        int home = match.homeTeamScore, away = match.awayTeamScore;
        if (!(home > away && played.team1?.userID == id) && !(away > home && played.team2?.userID == id)) return;

        int task = played.CupType switch { eCupType.League => TaskLeagueWin, eCupType.Friendly => TaskFriendlyWin, eCupType.Ranking => TaskRankingWin, _ => 0 };
        if (task > 0) Neighbours.GoalReports?.UpdateTaskProgress(task, 1);
        if (played.CupType is not (eCupType.Ranking or eCupType.Challenge)) return;
        Neighbours.GoalReports?.SendResultMatch(new()
        {
            userID = id, username = account.Username, avatar = account.Avatar, avatarURL = account.AvatarURL, country = account.country,
            team = data.myClub?.Name, teamLogo = data.myClub?.TeamLogo ?? 0,
            scoreUser = Math.Max(home, away), scoreOpp = Math.Min(home, away), matchType = played.CupType.ToString()
        }, data.idUserOpponent, data.usernameOpponent);
    }

    public void SaveReplay()
    {
        SaveBtn.IsOn = false;
        if (MatchManager.CurrentMatchDetails is { } details && MatchManager.Current is { } match)
            Neighbours.Recorder?.SaveRecord(details, match.homeTeamScore, match.awayTeamScore, CupType ?? eCupType.Friendly);
    }

    public void CloseClick()
    {
        foreach (var anim in anims) anim.PlayOut();
    }

    public void GoToMatchRewards() => Disappear();

    public void OutDone()
    {
        if (processing) return;
        processing = true;
        Later.Call(AfterLeaving, QuitMatch, this);
    }

    async void QuitMatch()
    {
        try { await Leave(); }
        catch (Exception e) { Log.Error("The match can't be left", e); }
    }

    static async Task Leave()
    {
        UINavigationAudio.Current?.audioManager?.StopBackground();
        if (MatchEngineLoader.Current is not { } loader) return;
        var (match, data) = (MatchManager.Current, DataManager.Instance);
        if (data?.CurrentMatch is { } played && match.IsPresent())
            (played.finished, played.ScoreTeam1, played.ScoreTeam2) = (true, match.homeTeamScore, match.awayTeamScore);
        if (data is { isServerGamePlay: true })
        {
            await loader.UnloadMatch(); // it reports the result and ends the process
            return;
        }
        if (data?.CurrentMatch is { CupType: eCupType.League }) Neighbours.League?.FinishRound();
        if (match.IsPresent()) match.UpdateFitnessToData();
        await loader.UnloadMatch();

        EventManager.Trigger<InfoboardEvent>(null);
        EventManager.Trigger<MatchCompleteEvent>(null);
        EventManager.Trigger(new BigLoadingEvent());
        EventManager.Trigger(new MainMenuEvent());
        EventManager.Trigger<BigLoadingEvent>(null);
    }
}
