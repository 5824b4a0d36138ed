/*
 * Opens on an UpcomingMatchEvent, fills both halves, brings on the captains and waits for the
 * start; a null event closes it. eventObject holds the request in hand, and kits the choice for
 * each side, with home at 0 and away at 1 as in teams. StartMatch can be called from outside, by
 * the countdown in LateInFrame or, where StartsItself holds, straight from Show. Whichever comes
 * first sets started, and the later calls do nothing.
 */
using Turf;

namespace Touchline;

/// <summary>Two clubs before their match: line-ups, captains and the kits to choose, until somebody kicks off.</summary>
public sealed class UpcomingMatchPanel : EventPanel<UpcomingMatchEvent>
{
    const float StartsBy = 30; // s, in a match between two users

    public static UpcomingMatchPanel? Instance { get; private set; }

    public TeamVisual[] teams = new TeamVisual[2]; // home, away
    public Label autoTimeTx = null!;
    public SceneObject FormationBtn = null!;
    public SceneObject[] FormationBtnPos = []; // beside the home and the away team
    public CaptainStage? captains;

    readonly bool[] kits = [true, false]; // home kit; else the away kit
    UpcomingMatchEvent? eventObject;
    float autoTimeStart; // s left, 0 for none
    /// <summary>
    /// -1 is no second that is ever shown, so the first ShowTimeLeft(0) gets through and hides the
    /// board.
    /// </summary>
    int _shownTime = -1;
    bool started;

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    static string? UserId => DataManager.Instance?.userData.accountInfoPacket?.Id;

    /// <summary>
    /// An empty id is ruled out first, or a team without a user would match a user without an id.
    /// </summary>
    static bool IsUsers(TeamEntry team) => !string.IsNullOrEmpty(team.userID) && team.userID == UserId;

    /// <summary>Nobody sits before this process to press start.</summary>
    static bool StartsItself => DataManager.Instance is { } data && (data.isServerGamePlay || data.AutoPlay || data.CurrentMatch is { isRecord: true });

    protected override async void OnEventCalled(UpcomingMatchEvent? upcoming)
    {
        eventObject = upcoming;
        if (upcoming == null)
        {
            Disappear();
            return;
        }
        // Nobody can await this handler, so a failure has to be caught and logged here.
        try { await Show(upcoming.details); }
        catch (Exception e) { Log.Error("The match can't be presented", e); }
    }

    async Task Show(MatchCreateRequest match)
    {
        Log.Debug($"Upcoming match homeTeam {match.homeTeam.SubPlayers.Count}");
        Log.Debug($"Upcoming match awayTeam {match.awayTeam.SubPlayers.Count}");
        ShowTimeLeft(0);
        // Only a match between two users gets the 30 s; with 0 LateInFrame leaves the clock alone.
        autoTimeStart = DataManager.Instance?.CurrentMatch?.CupType == eCupType.PvpHomeAway ? StartsBy : 0;
        EventManager.Trigger(new LoadingEvent("PREPARING_MATCH"));
        await ShowTeams(match);
        (kits[0], kits[1]) = (true, false);
        Appear();
        PlaceFormationButton(match.homeTeam);
        // No captains on a server or for a recorded match. Without a DataManager neither test
        // applies, and they are shown.
        if (DataManager.Instance is not { isServer: true } and not { CurrentMatch.isRecord: true }) captains?.Show(match.homeTeam, teams[0], match.awayTeam, teams[1]);
        // Has to follow captains.Show, because Dress passes over captains who have not been chosen
        // yet.
        UpdateKits();
        EventManager.Trigger<LoadingEvent>(null);
        if (!StartsItself) return;

        // The stored pair says "away" where kits says "home", hence the negation below. Without a
        // recorder both are false, and both teams wear their home kits.
        var (isHomeAway, isAwayAway) = Neighbours.Recorder?.StoredKits ?? default;
        (kits[0], kits[1]) = (!isHomeAway, !isAwayAway);
        StartMatch();
    }

    async Task ShowTeams(MatchCreateRequest match)
    {
        await teams[0].SetTeam(match.homeTeam, match.homeTeam.Formation, match.homeTeam.Players);
        await teams[1].SetTeam(match.awayTeam, match.awayTeam.Formation, match.awayTeam.Players);
    }

    /// <summary>After the user has changed his line-up.</summary>
    public async void RefreshTeam()
    {
        try
        {
            // Only the halves are filled again; the chosen kits, the captains and the clock go on
            // as they were.
            if (eventObject != null) await ShowTeams(eventObject.details);
        }
        catch (Exception e) { Log.Error("The teams can't be shown again", e); }
    }

    void PlaceFormationButton(TeamEntry home)
    {
        // The button needs both the club screens and a side that belongs to the user.
        FormationBtn.IsOn = Neighbours.ClubScreens != null && (IsUsers(home) || eventObject is { details.awayTeam: { } away } && IsUsers(away));
        if (DataManager.Instance is { isServerGamePlay: true } || FormationBtnPos.Length < 2) return;
        // Place 0 if the home team is the user's, otherwise place 1.
        FormationBtn.Place.Position = FormationBtnPos[IsUsers(home) ? 0 : 1].Place.Position;
    }

    /// <summary>0 home, 1 away.</summary>
    public void SwitchKit(int index)
    {
        kits[index] = !kits[index];
        UpdateKits();
    }

    public void UpdateKits()
    {
        if (eventObject is not { details: var match }) return;
        teams[0].ShowKit(KitOf(match.homeTeam, kits[0]), kits[0]);
        teams[1].ShowKit(KitOf(match.awayTeam, kits[1]), kits[1]);
        captains?.Dress(KitOf(match.homeTeam, kits[0]), KitOf(match.awayTeam, kits[1]));
    }

    static KitEntry KitOf(TeamEntry team, bool isHomeKit) => isHomeKit ? team.HomeKit : team.AwayKit;

    public async void StartMatch()
    {
        // The countdown and a press can both arrive here, and the engine must be started only
        // once.
        if (started || eventObject == null) return;
        Disappear();
        started = true;
        // The copy leaves the request of the first event unchanged; the engine gets a new event
        // with the user's side and the time of day filled in.
        var details = eventObject.details with
        {
            aiLevel = AILevel.WorldClass,
            userTeam = UserSide(eventObject.details),
            dayTime = MatchSettingsPanel.DAYTIMES
        };
        eventObject = new(details);
        Log.Debug($" details.aiLevel {details.aiLevel}");
        Log.Debug($"Home Kit {kits[0]} AwayKit {kits[1]}");
        captains?.Leave();
        // The engine is asked the other way round: true stands for the away kit.
        try { await MatchEngineLoader.Current.StartMatchEngine(eventObject, !kits[0], !kits[1]); }
        catch (Exception e) { Log.Error("The match can't start", e); }
    }

    /// <summary>
    /// The order decides: a game server plays for nobody, and the away side is tested before the
    /// home side.
    /// </summary>
    static MatchCreateRequest.UserTeam UserSide(MatchCreateRequest match) =>
        DataManager.Instance is { isServerGamePlay: true } ? MatchCreateRequest.UserTeam.None
        : IsUsers(match.awayTeam) ? MatchCreateRequest.UserTeam.Away
        : IsUsers(match.homeTeam) ? MatchCreateRequest.UserTeam.Home
        : MatchCreateRequest.UserTeam.None;

    /// <summary>The clock of a match between two users runs while they share a room.</summary>
    protected override void LateInFrame()
    {
        if (autoTimeStart == 0 || Neighbours.RoomTable is not { IsInRoom: true }) return;
        autoTimeStart -= Clock.FrameTime;
        ShowTimeLeft(autoTimeStart);
        if (autoTimeStart > 0) return;
        // Back to 0, the sign for no clock, before the start, so that the next frame doesn't count
        // on.
        autoTimeStart = 0;
        StartMatch();
    }

    void ShowTimeLeft(float seconds)
    {
        int whole = (int)seconds;
        // LateInFrame calls this in every frame, but the label changes only with the whole second:
        // 29.9 and 29.1 both show 29s.
        if (whole == _shownTime) return;
        _shownTime = whole;
        autoTimeTx.Text = seconds > 0 ? $"{whole}s" : "";
        if (autoTimeTx.Object.Parent is { } board) board.IsOn = seconds > 0;
    }

    public void ShowFormationSetting()
    {
        if (eventObject is not { details: var match }) return;
        // 1 opens the formation of the home team and 2 that of the away team; any other value
        // opens nothing.
        switch (Preferences.Int("SETTING_SIDE"))
        {
            case 1: Neighbours.ClubScreens?.ShowFormation(match.homeTeam); break;
            case 2: Neighbours.ClubScreens?.ShowFormation(match.awayTeam); break;
        }
    }
}
