using System.Numerics;

namespace Touchline.Tests;

/// <summary>A whole match whose home side is the user's, with all his controls and cameras but no window.</summary>
sealed class UserMatch
{
    public readonly TestScene Scene = new();
    public readonly MatchManager Match;

    public UserMatch()
    {
        Chance.Seed(11);
        Preferences.Set("TutorialStep", 1);
        var data = DataManager.Open();
        data.CurrentMatch = new() { CupType = eCupType.Friendly };
        InputMobile.Load();
        var loader = new SceneObject("Loader") { SurvivesSceneLoads = true }.Add<MatchEngineLoader>();
        var request = new MatchCreateRequest(WholeMatch.Team(data, 0), WholeMatch.Team(data, 1), clone: true) { userTeam = MatchCreateRequest.UserTeam.Home };
        Scene.Await(loader.StartMatchEngine(new(request), homeKit: false, awayKit: true));
        Match = MatchManager.Current;
        GameInput.SwitchToMatchEngine();
        Match.StopIntroAndStartGame();
        Controls.TabAuto(); // until a test wants to choose, the computer plays on
        Wait(() => Match.MatchFlags == MatchStatus.Playing, 30);
    }

    public static InputMobile Controls => InputMobile.Instance!;
    public Ball Ball => Match.ball;
    public PlayerBase? Holder => Ball.HolderPlayer;

    public void Wait(Func<bool> until, float seconds)
    {
        for (float time = 0; time < seconds && !until(); time += 0.02f) Scene.Step();
        Assert.True(until(), $"not within {seconds} s: {Match.MatchFlags} at minute {Match.minutes:0.0}");
    }

    /// <summary>The ball lies at the feet of one of the user's men, who stands alone somewhere.</summary>
    public PlayerBase GiveBall(Vector3 at, bool toUser = true)
    {
        var side = toUser ? Match.GameTeam1 : Match.GameTeam2;
        foreach (var player in MatchManager.AllPlayers) player.ResetCheckAnim();
        var man = Array.Find(side.GamePlayers, player => !player.IsGK && player != Holder)!;
        foreach (var opponent in (toUser ? Match.GameTeam2 : Match.GameTeam1).GamePlayers)
            if (!opponent.IsGK && Vector3.Distance(opponent.Position, at) < 25) opponent.PlayerController.SetInstantPosition(new(opponent.Position.X, 0, at.Z > 38 ? 4 : 72));
        man.PlayerController.SetInstantPosition(at);
        man.PlayerController.SetInstantRotation(Geometry.FromEuler(0, toUser ? 90 : 270, 0));
        Ball.Place.Position = at + new Vector3(toUser ? 0.5f : -0.5f, 0.11f, 0);
        Ball.Hold(man);
        Scene.Step(0.1f);
        return man;
    }

    public void Press(Key key)
    {
        InputFeed.Key(key, true);
        Scene.Step();
        InputFeed.Key(key, false);
        Scene.Step();
    }

    /// <summary>A place on the pitch in pixels.</summary>
    public static Vector2 OnScreen(Vector3 place)
    {
        var at = CameraSystem.Instance!.camera.ToScreen(place);
        return new(at.X, at.Y);
    }
}
