/*
 * Plays a seeded match of computer against computer until a wanted moment and leaves the scene
 * ready to be photographed. PlayUntil loads the data, starts the match, adds the scenery that is
 * missing and then takes turns between Broadcast and Loop.RunFrame. It creates the shared _camera,
 * so Look and LookAtHolder work only after it.
 */
using System.Numerics;
using Touchline.Soak;

namespace Touchline.Screens;

/// <summary>A match of computer against computer, photographed while it is played.</summary>
static class LiveMatch
{
    static Camera _camera = null!;

    /// <summary>Plays until the moment comes, or the time is up.</summary>
    public static void PlayUntil(Func<MatchManager, bool> moment, float seconds = 30, int seed = 3)
    {
        Chance.Seed(seed);
        var data = new SceneObject("Data") { SurvivesSceneLoads = true }.Add<DataManager>();
        data.LoadGamesData();
        var (home, away) = new Clubs(Options.Read([])!).Draw();
        data.CurrentMatch = new() { CupType = eCupType.Friendly };
        var loader = new SceneObject("Loader") { SurvivesSceneLoads = true }.Add<MatchEngineLoader>();
        var loading = loader.StartMatchEngine(new(new MatchCreateRequest(home, away, clone: true) { aiLevel = AILevel.WorldClass }), homeKit: false, awayKit: true);
        while (!loading.IsCompleted) Loop.RunFrame(0.02f);
        // The task has ended by now, so this waits for nothing; it rethrows whatever made the
        // start fail.
        loading.GetAwaiter().GetResult();

        if (World.First<StadiumLook>() == null) new SceneObject("Look").Add<StadiumLook>();
        if (World.First<Light>() == null) new SceneObject("Sun").Add<Light>(sun => sun.Intensity = 1.9f).Place.Forward = new(0.45f, -0.80f, 0.42f);
        _camera = new SceneObject("Camera").Add<Camera>(c => (c.IsMain, c.FieldOfView) = (true, 24));
        float end = Clock.GameTime + seconds;
        // The moment is asked for before each frame. Running out of time ends the loop without an
        // exception.
        while (Clock.GameTime < end && !moment(MatchManager.Current))
        {
            Broadcast();
            Loop.RunFrame(0.033f);
        }
    }

    static void Broadcast()
    {
        var ball = MatchManager.Current.ball.Place.Position;
        // The clamp holds the camera back near the goals while its aim goes on: a ball at X 5, Z
        // 38 is seen from X 20, aiming at X 5, Z 34.8.
        Look(new(Math.Clamp(ball.X, 20, 97), 17.5f, -28), new(ball.X, 0, ball.Z * 0.6f + 12), 21);
    }

    public static void Look(Vector3 from, Vector3 at, float fieldOfView)
    {
        _camera.FieldOfView = fieldOfView;
        _camera.Place.Position = from;
        _camera.Place.LookAt(at);
    }

    /// <summary>Close to the man who has the ball or had it last.</summary>
    public static void LookAtHolder(float distance)
    {
        // A ball on its way has no holder, hence the fallback; somebody must have touched it
        // before.
        var man = MatchManager.Current.ball.HolderPlayer ?? MatchManager.Current.ball.LastTouchedPlayer!;
        var side = Geometry.Direction(man.PlayerController.Forward + man.PlayerController.EngineObject.Place.Right);
        Look(man.Position + side * distance + new Vector3(0, 1.5f, 0), man.Position + new Vector3(0, 0.9f, 0), 36);
    }
}
