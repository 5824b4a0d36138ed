/*
 * Starts matches, moves them forward in time and brings up the screens around them. Announce sets
 * up tables and overlays, StartMatch adds the loaded match with its intro, and PlayMatch skips the
 * intro and lets the computer play; the states build on one of these or on StartProgram. Time
 * passes only when a frame is run, so tasks and conditions are waited for by stepping the loop,
 * never by sleeping. Until is the heart of this: it plays without drawing to the screen and fails
 * loudly when its time is up.
 */
using System.Runtime.CompilerServices;

namespace Touchline.Screens;

// The screens of a match, from its announcement to the last figure.
static partial class States
{
    /// <summary>
    /// The step for getting ahead in a match; Frames uses a finer one for what is to be seen.
    /// </summary>
    const float Step = 1 / 30f;

    /// <summary>As the program starts: tables, overlays, and a match between two clubs.</summary>
    static void Announce(string home = "SAL", string away = "GUL")
    {
        // A fixed seed comes before anything draws by chance, so that a state looks alike from run
        // to run.
        Chance.Seed(5);
        Preferences.KeepInMemory();
        Preferences.Set("TutorialStep", 1); // no help in the first match
        var data = DataManager.Open();
        data.userData.accountInfoPacket.Id = "local";
        Shell.Open();
        InputMobile.Load();
        // The task needs the loop to get on, so it is stepped to its end here.
        Wait(TableMatch.Announce(Club(home), Club(away)));
        Seconds(2);

        // Find gives null for an unknown code, and the mark only quiets the compiler: the codes
        // must be in the tables.
        ClubData Club(string code) => data.ListClubData.Find(club => club.AssetID == code)!;
    }

    static void PlayMatch(float seconds, string home = "SAL", string away = "GUL")
    {
        StartMatch(home, away);
        MatchManager.Current.StopIntroAndStartGame();
        InputMobile.Instance!.TabAuto(); // the computer plays
        Seconds(8 + seconds); // the kick-off comes after about 8
    }

    /// <summary>
    /// Returns as soon as the engine has loaded, with the intro still to come, or after 200 steps,
    /// which are 6.7 s.
    /// </summary>
    static void StartMatch(string home = "SAL", string away = "GUL")
    {
        Announce(home, away);
        UpcomingMatchPanel.Instance!.StartMatch();
        for (int i = 0; i < 200 && MatchEngineLoader.Current is not { isLoaded: true }; i++) Loop.RunFrame(Step);
    }

    /// <summary>
    /// The task has to finish within 1000 steps, about 33 s, as no frame runs after them. GetResult
    /// then throws the task's own exception here if it failed, so that the state doesn't go on
    /// without its result.
    /// </summary>
    static void Wait(Task task)
    {
        for (int i = 0; i < 1000 && !task.IsCompleted; i++) Loop.RunFrame(Step);
        task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Measured on the real clock, which a stopped or slowed game doesn't hold up. The extra second
    /// keeps Until, which adds up steps by itself, from giving up just before the end through
    /// rounding.
    /// </summary>
    static void Seconds(float seconds)
    {
        float end = Clock.RealTime + seconds;
        Until(() => Clock.RealTime >= end, seconds + 1);
    }

    /// <summary>Without drawing the match until the end, which takes far longer than playing it.</summary>
    static void Until(Func<bool> reached, float atMost = 120, [CallerArgumentExpression(nameof(reached))] string what = "")
    {
        // Cameras with a target of their own go on drawing; those for the screen are remembered,
        // to switch on again just these.
        var cameras = World.All<Camera>(alsoHidden: true).FindAll(camera => camera.IsEnabled && camera.Target == null);
        foreach (var camera in cameras) camera.IsEnabled = false;
        for (float time = 0; !reached(); time += Step)
        {
            if (time >= atMost) throw new TimeoutException($"not within {atMost} s: {what}");
            Loop.RunFrame(Step);
        }
        // A scene change during the wait may have removed some of them.
        foreach (var camera in cameras)
            if (camera.IsPresent()) camera.IsEnabled = true;
        // Draws the match as it now stands, since nothing has reached the screen during the wait.
        Frames(2);
    }

    /// <summary>As the program does.</summary>
    static void StartProgram()
    {
        Chance.Seed(5);
        Preferences.KeepInMemory();
        Preferences.Set("TutorialStep", 1);
        DataManager.Open();
        Shell.Open();
        InputMobile.Load();
        // Here the program picks the match itself, whereas Announce names the two clubs.
        TableMatch.Open();
        Until(() => UpcomingMatchPanel.Instance is { IsActive: true });
    }

    /// <summary>Through a whole match to the screen before the next one.</summary>
    static void PlayToNextMatch()
    {
        StartProgram();
        UpcomingMatchPanel.Instance!.StartMatch();
        Until(() => MatchEngineLoader.Current is { isLoaded: true });
        MatchManager.Current.StopIntroAndStartGame();
        Seconds(12);
        // Jumps to just before the end of the second half, so that the final whistle comes soon
        // and the rest of the match need not be played.
        var match = MatchManager.Current;
        (match.halfIndex, match.minutes, match.homeTeamScore) = (2, 89.9f, 1);
        Until(() => World.First<MatchStatistics>() is { IsActive: true });
        World.First<MatchStatistics>()!.CloseClick();
        Until(() => UpcomingMatchPanel.Instance is { IsActive: true });
        Seconds(3);
    }

    /// <summary>
    /// The scorer depends on the minute: 23 gives index 7, 41 gives 9 and 64 gives 10. The index
    /// runs from 7 to 10, so the team needs eleven players.
    /// </summary>
    static void Score(bool away, int minute)
    {
        var match = MatchManager.Current;
        var team = away ? match.GameTeam2 : match.GameTeam1;
        if (away) match.awayTeamScore++;
        else match.homeTeamScore++;
        EventManager.Trigger(new GoalScoredEvent(away, team.Team.Players[10 - minute % 4].Player, minute));
    }

    static void ShowGoals()
    {
        PlayMatch(4);
        Score(away: false, 23);
        Score(away: true, 41);
        Score(away: false, 64);
        EventManager.Trigger(new InfoboardEvent());
        Seconds(2);
    }

    static void ShowStatistics()
    {
        PlayMatch(60);
        Score(away: false, 23);
        EventManager.Trigger(new MatchStatisticsEvent());
        Seconds(2);
    }

    static void ShowShootOut()
    {
        PlayMatch(4);
        // Fills in the board directly, with no kick taken: team 1 scores two of three, team 2 one
        // of two.
        foreach (var (team, goal) in new[] { (1, true), (2, false), (1, false), (2, true), (1, true) }) LiveScoreboardPanel.Instance!.SetPenalty(team, goal);
        Seconds(0.5f);
    }

    static void ShowTactics()
    {
        PlayMatch(10);
        EventManager.Trigger(new TeamChangedTactic(MatchManager.Current.GameTeam1, TacticPresetTypes.HighPressure));
        Seconds(0.4f);
        EventManager.Trigger(new TeamChangedTactic(MatchManager.Current.GameTeam2, TacticPresetTypes.ParkTheBus));
        Seconds(1);
    }

    static void ShowLineUps()
    {
        StartMatch("SAL", "SNO"); // four and five at the back
        Seconds(5);
    }

    static void DressClub()
    {
        StartProgram();
        World.Find("KitsDoor")!.Get<Button>()!.Click();
        World.First<KitCustom>()!.SelColor(10);
        Seconds(0.5f);
    }

    static void ShowCard(LiveStatistics.StatisticsType type)
    {
        PlayMatch(30);
        var card = World.First<LiveStatistics>()!;
        card.OpenStatistics(type);
        card.Appear();
        Seconds(1);
    }
}
