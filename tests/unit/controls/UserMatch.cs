/*
 * Sets up a whole friendly match with the user at home and then plays it through simulated keys
 * and pointer. The constructor seeds chance, fills the data, lets the loader finish, and runs
 * frames until the match is being played, so a test starts from live play. Time moves on just
 * through Scene, and each helper steps it itself. GiveBall and AskWith arrange a situation; Press,
 * Draw and Hold then act on it, turning pitch points into screen points with the current camera.
 */
using System.Numerics;

namespace Touchline.Tests;

/// <summary>A whole match whose home side is the user's, with all his controls and cameras but no window.</summary>
sealed class UserMatch
{
    public readonly TestScene Scene = new();
    public readonly MatchManager Match;

    /// <param name="asks">Play stops for the user's choice, as it does by default.</param>
    public UserMatch(bool asks = false)
    {
        Chance.Seed(11);
        Preferences.Set("TutorialStep", 1);
        var data = DataManager.Open();
        data.CurrentMatch = new() { CupType = eCupType.Friendly };
        InputMobile.Load();
        var loader = new SceneObject("Loader") { SurvivesSceneLoads = true }.Add<MatchEngineLoader>();
        var request = new MatchCreateRequest(WholeMatch.Team(data, 0), WholeMatch.Team(data, 1), clone: true) { userTeam = MatchCreateRequest.UserTeam.Home };
        // Await must finish before the next line, because the loaded match is read from
        // MatchManager.Current.
        Scene.Await(loader.StartMatchEngine(new(request), homeKit: false, awayKit: true));
        Match = MatchManager.Current;
        GameInput.SwitchToMatchEngine();
        Match.StopIntroAndStartGame();
        // Without this, play would stop for the user's choice, so a test that doesn't ask for
        // stops switches to automatic before waiting.
        if (!asks) Controls.TabAuto();
        Wait(() => Match.MatchFlags == MatchStatus.Playing, 30);
    }

    public static InputMobile Controls => InputMobile.Instance!;
    public Ball Ball => Match.ball;
    public PlayerBase? Holder => Ball.HolderPlayer;

    /// <summary>
    /// Tests the condition before each frame of 0.02 s, so one already true costs no frame; 30 s
    /// allows about 1500.
    /// </summary>
    public void Wait(Func<bool> until, float seconds)
    {
        for (float time = 0; time < seconds && !until(); time += 0.02f) Scene.Step();
        Assert.True(until(), $"not within {seconds} s: {Match.MatchFlags} at minute {Match.minutes:0.0}");
    }

    /// <summary>One of the men has the ball and looks up the pitch; no opponent is near.</summary>
    public PlayerBase GiveBall(Vector3 at, bool toUser = true)
    {
        var (side, others) = toUser ? (Match.GameTeam1, Match.GameTeam2) : (Match.GameTeam2, Match.GameTeam1);
        foreach (var player in MatchManager.AllPlayers) player.ResetCheckAnim();
        // Opponents within 25 m go to the far side in z: for a ball at z = 30 they go to 72, which
        // is 42 m off. Their keeper stays.
        foreach (var opponent in others.GamePlayers)
            if (!opponent.IsGK && Vector3.Distance(opponent.Position, at) < 25) opponent.PlayerController.SetInstantPosition(new(opponent.Position.X, 0, at.Z > 38 ? 4 : 72));
        // The present holder is passed over, so the ball really changes hands.
        var man = side.GamePlayers.First(player => !player.IsGK && player != Holder);
        man.PlayerController.SetInstantPosition(at);
        man.PlayerController.SetInstantRotation(Geometry.FromEuler(0, toUser ? 90 : 270, 0));
        Ball.Place.Position = at + new Vector3(toUser ? 0.5f : -0.5f, 0.11f, 0);
        Ball.Hold(man);
        CameraSystem.Instance!.SetTarget(Ball.Object);
        Scene.Step(0.1f);
        return man;
    }

    /// <summary>The same, with play frozen for the user's choice.</summary>
    public PlayerBase AskWith(Vector3 at)
    {
        var man = GiveBall(at);
        // The step in GiveBall may already have stopped play; pass is pressed just when the clock
        // still runs.
        if (Clock.Scale != 0) Controls.ActionPass();
        Assert.Equal(0, Clock.Scale);
        Assert.Same(man, Holder);
        Scene.Step(1); // the camera comes along
        return man;
    }

    public void Press(Key key)
    {
        // Down and up need a frame each, or the game would never see the key held.
        InputFeed.Key(key, true);
        Scene.Step();
        InputFeed.Key(key, false);
        Scene.Step();
    }

    /// <summary>Draws over points of the pitch, a frame for each.</summary>
    public void Draw(params Vector3[] way)
    {
        foreach (var point in way)
        {
            // Each point is projected when its turn comes, as the camera may have moved during the
            // last frame. The button stays down between points, which makes them one stroke.
            InputFeed.Pointer(OnScreen(point));
            InputFeed.Button(0, true);
            Scene.Step();
        }
        LetGo();
    }

    public void Hold(Vector3 point, float seconds)
    {
        InputFeed.Pointer(OnScreen(point));
        InputFeed.Button(0, true);
        Scene.Step(seconds);
        LetGo();
    }

    void LetGo()
    {
        InputFeed.Button(0, false);
        Scene.Step();
    }

    static Vector2 OnScreen(Vector3 place)
    {
        var at = CameraSystem.Instance!.camera.ToScreen(place);
        return new(at.X, at.Y);
    }
}
