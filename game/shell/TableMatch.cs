using Turf;

namespace Touchline;

/// <summary>While there are no menus: the main menu's place is taken by the next match between two clubs of the tables, the first of them the user's.</summary>
public sealed class TableMatch : Component
{
    const string LocalUser = "local";
    const float BeforeMusic = 0.5f; // s; a new match interface ends what was playing

    ClubData? _own;

    protected override void Enabled() => EventManager.Subscribe<MainMenuEvent>(OnMainMenu);

    protected override void Disabled() => EventManager.UnSubscribe<MainMenuEvent>(OnMainMenu);

    protected override void Started() => Announce();

    void OnMainMenu(MainMenuEvent? menu)
    {
        if (menu != null) Later.Call(0, Announce, this); // the match is still being left
    }

    /// <summary>Opens the pre-match screen.</summary>
    async void Announce()
    {
        try
        {
            var data = DataManager.Instance;
            data.userData.accountInfoPacket.Id ??= LocalUser;
            Preferences.Set("SETTING_SIDE", 1);
            var playable = data.ListClubData.FindAll(club => club.Players is { Count: >= 11 } && !string.IsNullOrEmpty(club.League));
            var home = _own ??= Chance.Pick(playable);
            var away = Chance.Pick(playable.FindAll(club => club != home && club.League == home.League));
            await Announce(home, away);
            Later.Call(BeforeMusic, () => UINavigationAudio.Current?.LoadCollection(PlayMusic), this);
        }
        catch (Exception e) { Log.Error("No match can be announced", e); }
    }

    static void PlayMusic() => UINavigationAudio.Current?.audioManager?.PlayBackground("Menu", 1, false, true);

    public static Task Announce(ClubData home, ClubData away)
    {
        var data = DataManager.Instance;
        var match = data.CurrentMatch = new() { CupType = eCupType.Friendly, MatchType = ematchType.extraTime, Team1 = home.ID, Team2 = away.ID };
        (match.team1, match.team2) = (TeamOf(home), TeamOf(away));
        match.team1.userID = data.userData.accountInfoPacket.Id;
        UiLook.Ground = new(match.team1.HomeKit.Color1, match.team1.HomeKit.Color2);
        return MatchEngineLoader.CreateMatch(new(match.team1, match.team2, clone: true));
    }

    static TeamEntry TeamOf(ClubData club)
    {
        var (team, looks) = (DataManager.CreateSimulation(club, null), DatabaseService.LoadTeam(club));
        (team.HomeKit, team.AwayKit, team.TeamLogo, team.Formation) = (looks.HomeKit, looks.AwayKit, looks.TeamLogo, looks.Formation);
        foreach (var player in team.Players) DataManager.DrawMoveSkills(player.playerData!);
        team.TacticPresetTypes = TacticPresetTypes.Balanced;
        return team;
    }
}
