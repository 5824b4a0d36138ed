using Turf;

namespace Touchline;

/// <summary>Builds everything a match needs around the match manager, and tears it down again. Every road into a match passes through here.</summary>
public sealed class MatchEngineLoader : SceneObjectSingleton<MatchEngineLoader>
{
    const float BeforeReport = 3, BeforeQuit = 300; // s, on a gameplay server

    public SingleAddressableLoader loader = new() { Address = "match/MatchObjects" };
    public bool isLoading, isLoaded;

    /// <summary>Brings up the match interface and announces the match; its first screen starts it.</summary>
    public static async Task CreateMatch(MatchCreateRequest matchData)
    {
        EventManager.Trigger(new CloseAllPanelsEvent());
        Neighbours.Menus?.ClearHistory();
        if (UILoader.Current is { } ui)
        {
            await ui.MatchUILoader.Load();
            ui.GeneralUILoader.Unload();
        }
        EventManager.Trigger(new UpcomingMatchEvent(matchData));
    }

    /// <summary>Loads and starts the match. True for a kit: the away kit. Ignored while another match loads.</summary>
    public async Task StartMatchEngine(UpcomingMatchEvent matchEvent, bool homeKit, bool awayKit)
    {
        if (isLoading) return;
        if (isLoaded) await UnloadMatch();
        var (home, away) = (matchEvent.details.homeTeam, matchEvent.details.awayTeam);
        if ((homeKit ? home.AwayKit : home.HomeKit) is { } homeWears && (awayKit ? away.AwayKit : away.HomeKit) is { } awayWears)
            EventManager.Trigger(new MatchKitsEvent(homeWears, awayWears));

        bool isServer = DataManager.Instance is { isServerGamePlay: true } && Neighbours.GameplayServer != null;
        await LoadMatch(isServer ? StadiumType.SmallStadiumServer : StadiumType.SmallStadium,
            async () =>
            {
                await StadiumLook.OpenFor(home.HomeKit, matchEvent.details.dayTime);
                await MatchManager.CreateMatch(new MatchManager.MatchDetails(matchEvent, homeKit, awayKit));
            });
    }

    /// <summary>The same for a match that is shown from a recording.</summary>
    public async Task StartMatchEngineRecord(TeamEntry home, TeamEntry away, bool homeKit, bool awayKit)
    {
        if (isLoading) return;
        if (isLoaded) await UnloadMatch();
        Neighbours.Menus?.ClearHistory();
        if (UILoader.Current is { } ui)
        {
            await ui.MatchUILoader.Load();
            ui.GeneralUILoader.Unload();
        }
        await LoadMatch(StadiumType.SmallStadium, () => MatchManager.CreateMatchRecord(new MatchManager.MatchDetails(home, away, homeKit, awayKit)));
    }

    /// <summary>When a step fails the overlay closes, the user reads why and is back in the menu, ready for another match.</summary>
    async Task LoadMatch(StadiumType stadium, Func<Task> create)
    {
        isLoading = true;
        EventManager.Trigger(new CloseAllPanelsEvent());
        EventManager.Trigger(new BigLoadingEvent());
        try
        {
            await GraphicLoaders.Current.stadiumLoader.LoadStadium(stadium);
            await loader.Load();
            ShowSky(true);
            await create();
            await GraphicLoaders.Current.ballLoader.LoadRandomBall();
            isLoaded = true;
        }
        catch (Exception e)
        {
            Log.Error("The match can't be loaded", e);
            EventManager.Trigger<BigLoadingEvent>(null);
            await UnloadMatchView();
            EventManager.Trigger(new ErrorEvent("The match could not be started."));
            throw;
        }
        finally { isLoading = false; }
        EventManager.Trigger<BigLoadingEvent>(null);
    }

    /// <summary>After play, back to the menus. A gameplay server reports the result instead and ends five minutes later.</summary>
    public async Task UnloadMatch()
    {
        if (!MatchManager.Current.IsPresent())
        {
            Log.Warn("Match is not loaded to unload.");
            return;
        }
        bool isServer = DataManager.Instance is { isServerGamePlay: true };
        if (isServer && Neighbours.GameplayServer is { } server) ReportLater(server);
        await TearDown(returnsToMenus: !isServer);
    }

    static void ReportLater(IGameplayServer server)
    {
        Later.Call(BeforeReport, () =>
        {
            if (DataManager.Instance.CurrentMatch is not { } match) return;
            server.SendEndGame(match.ScoreTeam1, match.ScoreTeam2);
            DataManager.Instance.CurrentMatch = null;
        });
        Later.Call(BeforeQuit, () => Loop.Quit());
    }

    /// <summary>Straight back to the main menu, also when the match is gone already.</summary>
    public async Task UnloadMatchView()
    {
        await TearDown(returnsToMenus: true);
        EventManager.Trigger(new CloseAllPanelsEvent());
        EventManager.Trigger(new MainMenuEvent());
        Neighbours.Menus?.ReturnLiveModeHome();
        Neighbours.Sounds?.StopBackground();
    }

    async Task TearDown(bool returnsToMenus)
    {
        ShowSky(false);
        EventManager.Trigger(new CloseAllPanelsEvent());
        if (MatchManager.Current is { } match && match.IsPresent()) match.ClearMatch(); // before its objects go
        GraphicLoaders.Current.ballLoader.UnloadBall();
        loader.Unload();
        GraphicLoaders.Current.stadiumLoader.Unload();
        Neighbours.Menus?.ClearHistory();
        UILoader.Current?.MatchUILoader.Unload();
        isLoaded = false;
        Clock.Scale = 1; // menus don't stand still with a frozen match
        Content.ReleaseUnused();
        if (!returnsToMenus) return;
        if (UILoader.Current is { } ui) await ui.GeneralUILoader.Load();
        Neighbours.Menus?.SwitchInputToUI();
    }

    static void ShowSky(bool show)
    {
        if (Camera.Main is not { } camera) return;
        camera.Clears = show ? Clearing.Sky : Clearing.Color;
        if (show) camera.Sees = GraphicLoaders.Current.renderLayer;
    }
}
