/*
 * Starts a seeded match between the first two clubs of the tables and plays it on by running
 * frames itself. Start has to come first, as it creates the _camera that the other methods move.
 * Play and PlayUntil let Follow lead the camera before each frame, while PlayUnseenUntil turns it
 * off to pass the time. Look and LookFromSide set it by hand, which lasts until the next Play or
 * PlayUntil.
 */
using System.Numerics;

namespace Touchline.Screens;

/// <summary>A real match between two clubs of the tables, watched by a camera of its own.</summary>
static class PlayedMatch
{
    static Camera _camera = null!;

    public static void Start(DayTimes dayTime = DayTimes.Morning)
    {
        Chance.Seed(7);
        var data = DataManager.Open();
        data.CurrentMatch = new() { CupType = eCupType.Friendly, MatchType = ematchType.normal };
        var loader = new SceneObject("Loader") { SurvivesSceneLoads = true }.Add<MatchEngineLoader>();
        var request = new MatchCreateRequest(Team(data, 0), Team(data, 1), clone: true) { dayTime = dayTime };
        var starting = loader.StartMatchEngine(new(request), homeKit: false, awayKit: true);
        // 600 frames of a sixtieth give the start ten seconds of game time.
        for (int i = 0; i < 600 && !starting.IsCompleted; i++) Loop.RunFrame(1 / 60f);
        starting.GetAwaiter().GetResult();
        _camera = new SceneObject("Camera").Add<Camera>(c => (c.IsMain, c.FieldOfView) = (true, 21));
        Follow();
    }

    public static void Play(float seconds)
    {
        for (float time = 0; time < seconds; time += 1 / 30f)
        {
            Follow();
            Loop.RunFrame(1 / 30f);
        }
    }

    public static void PlayUntil(Func<bool> reached, float atMost = 240)
    {
        // A condition that already holds plays no frame. Running out of time is not reported, so a
        // caller who must know has to check for himself.
        for (float time = 0; time < atMost && !reached(); time += 1 / 30f)
        {
            Follow();
            Loop.RunFrame(1 / 30f);
        }
    }

    public static void Look(Vector3 from, Vector3 at, float fieldOfView)
    {
        _camera.FieldOfView = fieldOfView;
        _camera.Place.Position = from;
        _camera.Place.LookAt(at);
    }

    /// <summary>The same without drawing the match meanwhile.</summary>
    public static void PlayUnseenUntil(Func<bool> reached, float atMost)
    {
        _camera.IsEnabled = false;
        for (float time = 0; time < atMost && !reached(); time += 0.02f) Loop.RunFrame(0.02f);
        _camera.IsEnabled = true;
    }

    /// <summary>From the touchline, at the height of a man's eyes.</summary>
    public static void LookFromSide()
    {
        var ball = Ball.Current.Place.Position;
        _camera.FieldOfView = 36;
        _camera.Place.Position = new(ball.X + 5, 1.7f, ball.Z - 9);
        // The aim stays at 1.4 however high the ball is, which keeps the view level.
        _camera.Place.LookAt(ball with { Y = 1.4f });
    }

    static void Follow()
    {
        // Frames can run while there is no camera or ball, and then the view is left alone.
        if (!_camera.IsPresent() || !Ball.Current.IsPresent()) return;
        var ball = Ball.Current.Place.Position;
        float x = Math.Clamp(ball.X, 18, 99);
        // The camera moves less than the ball and turns for the rest: with the ball at X 99 it
        // stands at about 87.7.
        _camera.Place.Position = new(58.5f + (x - 58.5f) * 0.72f, 17.5f, -28);
        _camera.Place.LookAt(new(x, 0, 35 + (ball.Z - 38) * 0.42f));
    }

    public static TeamEntry Team(DataManager data, int index)
    {
        var club = data.ListClubData[index];
        // The simulated team gets its kits from a second loading of the same club.
        var (team, looks) = (DataManager.CreateSimulation(club, null), DatabaseService.LoadTeam(club));
        (team.HomeKit, team.AwayKit) = (looks.HomeKit, looks.AwayKit);
        foreach (var player in team.Players) DataManager.DrawMoveSkills(player.playerData!);
        return team;
    }
}
