/*
 * Sets up a friendly match in which the user owns the home team, and steps it forward. Start has
 * to come first, as it opens the tables, the overlays and the engine that the other methods rely
 * on. Play and Until then move time on in coarse steps, with the cameras left on.
 */
using System.Numerics;

namespace Touchline.Screens;

/// <summary>A match that the user plays at home, with everything on the screen.</summary>
static class UserPlays
{
    const float Frame = 1 / 15f; // few pictures are drawn on the way

    public static MatchManager Match => MatchManager.Current;

    /// <summary>
    /// The home team carries the same ID as the account, which makes it the user's. Without
    /// skipIntro it returns while the intro is still to be played.
    /// </summary>
    public static void Start(bool skipIntro = true, DayTimes dayTime = DayTimes.Afternoon)
    {
        Chance.Seed(7);
        Preferences.KeepInMemory();
        Preferences.Set("TutorialStep", 1);
        var data = DataManager.Open();
        data.userData.accountInfoPacket.Id = "local";
        data.CurrentMatch = new() { CupType = eCupType.Friendly };
        Shell.Open();
        InputMobile.Load();
        Await(UILoader.Current.MatchUILoader.Load());
        var request = new MatchCreateRequest(PlayedMatch.Team(data, 0), PlayedMatch.Team(data, 1), clone: true) { dayTime = dayTime, userTeam = MatchCreateRequest.UserTeam.Home };
        request.homeTeam.userID = "local";
        Await(MatchEngineLoader.Current.StartMatchEngine(new(request), homeKit: false, awayKit: true));
        if (!skipIntro) return;
        Play(1);
        Match.StopIntroAndStartGame();
        Until(() => Match.MatchFlags == MatchStatus.Playing);
    }

    static void Await(Task task)
    {
        for (int i = 0; i < 1000 && !task.IsCompleted; i++) Loop.RunFrame(Frame);
        task.GetAwaiter().GetResult();
    }

    public static void Play(float seconds)
    {
        for (float time = 0; time < seconds; time += Frame) Loop.RunFrame(Frame);
    }

    /// <summary>
    /// Unlike States.Until, this returns quietly when the time is up, so a caller that depends on
    /// the condition has to check it again.
    /// </summary>
    public static void Until(Func<bool> reached, float atMost = 120)
    {
        for (float time = 0; time < atMost && !reached(); time += Frame) Loop.RunFrame(Frame);
    }

    /// <summary>Open play without choices, seen in a view.</summary>
    public static void See(string view, float seconds = 8)
    {
        Start();
        // Lets the computer decide, so that play doesn't stop for the user's choices.
        InputMobile.Instance!.TabAuto();
        _ = CameraSystem.Instance!.SwitchCamera(view);
        Play(seconds);
    }
}
