using Turf;

namespace Touchline;

/// <summary>While there are no menus: the main menu's place is taken by the next match of the user's club against one of the tables, and by a door to his kits.</summary>
public sealed class TableMatch : Component
{
    const string LocalUser = "local", ClubName = "Touchline FC";
    const int OwnClub = 9999, HomeKit = 14, AwayKit = 5, Badge = 0, White = 0; // an id; places in the lists of ImagesHelper
    const float BeforeMusic = 0.5f; // s; a new match interface ends what was playing

    public SceneObject kitsDoor = null!, kits = null!;

    ClubData _model = null!, _opponent = null!; // whose squad the user's club has, and whom it meets next

    static DataManager Data => DataManager.Instance;

    /// <summary>Once, at the start of a program with a user.</summary>
    public static void Open()
    {
        var template = Content.Resource<Template>("screens/TableMatch") ?? throw new FileNotFoundException("There is no content screens/TableMatch");
        template.Copy().SurvivesSceneLoads = true;
    }

    protected override void Enabled() => EventManager.Subscribe<MainMenuEvent>(OnMainMenu);

    protected override void Disabled() => EventManager.UnSubscribe<MainMenuEvent>(OnMainMenu);

    protected override void Started()
    {
        FoundClub();
        DrawOpponent();
    }

    protected override void EachFrame() => kitsDoor.IsOn = UpcomingMatchPanel.Instance is { IsActive: true } && !kits.IsOn;

    static List<ClubData> Playable => Data.ListClubData.FindAll(club => club.Players is { Count: >= 11 } && !string.IsNullOrEmpty(club.League));

    void FoundClub()
    {
        _model = Chance.Pick(Playable);
        var club = Data.myClub = Data.userData.Club = _model.Shallowcopy();
        (club.ID, club.Name, club.AssetID, club.iconURL) = (OwnClub, ClubName, null, null);
        (club.IndexHomeKit, club.IndexHomeKitColor2, club.IndexAwayKit, club.TeamLogo) = (HomeKit, White, AwayKit, Badge);
        club.Formation = (int)DatabaseService.LoadTeam(_model).Formation;
        Data.userData.accountInfoPacket.Id ??= LocalUser;
        Preferences.Set("SETTING_SIDE", 1);
    }

    void OnMainMenu(MainMenuEvent? menu)
    {
        if (menu != null) Later.Call(0, DrawOpponent, this); // the match is still being left
    }

    void DrawOpponent()
    {
        _opponent = Chance.Pick(Playable.FindAll(club => club != _model && club.League == _model.League));
        ShowMatch();
        Later.Call(BeforeMusic, () => UINavigationAudio.Current?.LoadCollection(PlayMusic), this);
    }

    static void PlayMusic() => UINavigationAudio.Current?.audioManager?.PlayBackground("Menu", 1, false, true);

    public void OpenKits() => kits.IsOn = true;

    /// <summary>The same match again, in what the user has chosen.</summary>
    public void CloseKits()
    {
        kits.IsOn = false;
        ShowMatch();
    }

    async void ShowMatch()
    {
        try { await Announce(Data.myClub!, _opponent); }
        catch (Exception e) { Log.Error("No match can be announced", e); }
    }

    /// <summary>Opens the pre-match screen; the home side is the user's.</summary>
    public static Task Announce(ClubData home, ClubData away)
    {
        var match = Data.CurrentMatch = new() { CupType = eCupType.Friendly, MatchType = ematchType.extraTime, Team1 = home.ID, Team2 = away.ID };
        (match.team1, match.team2) = (TeamOf(home), TeamOf(away));
        match.team1.userID = Data.userData.accountInfoPacket.Id;
        UiLook.Ground = new(match.team1.HomeKit.Color1, match.team1.HomeKit.Color2);
        return MatchEngineLoader.CreateMatch(new(match.team1, match.team2, clone: true));
    }

    /// <summary>Copies of its men play, so that everybody comes rested to the next match.</summary>
    static TeamEntry TeamOf(ClubData club)
    {
        var rested = club.Shallowcopy();
        rested.Players = [.. club.Players.Select(player => player.Shallowcopy())];
        var (team, looks) = (DataManager.CreateSimulation(rested, null), DatabaseService.LoadTeam(club));
        (team.HomeKit, team.AwayKit, team.TeamLogo) = (looks.HomeKit, looks.AwayKit, looks.TeamLogo);
        if (club.AssetID != null) team.Formation = looks.Formation;
        foreach (var player in team.Players) DataManager.DrawMoveSkills(player.playerData!);
        team.TacticPresetTypes = TacticPresetTypes.Balanced;
        return team;
    }
}
