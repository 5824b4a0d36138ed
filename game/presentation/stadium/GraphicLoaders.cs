using Turf;

namespace Touchline;

public enum StadiumType { SmallStadium = 0, SmallStadiumServer = 1 }

/// <summary>Loads what a match is played in and with.</summary>
public sealed class GraphicLoaders : SerializedSingletonScriptable<GraphicLoaders>
{
    public StadiumLoader stadiumLoader = new();
    public BallLoader ballLoader = new();
    public LayerMask renderLayer = LayerMask.All; // what the main camera sees in a match
}

/// <summary>The stadium scene by its type.</summary>
public sealed class StadiumLoader
{
    public SerializableSceneCollection<StadiumType> stadiums = new();

    public Task LoadStadium(StadiumType type)
    {
        Log.Debug($"Load Stadium type {type}");
        return stadiums.Load(type);
    }

    public void Unload() => stadiums.Unload();
}

/// <summary>One of the ball models, at the match ball.</summary>
public sealed class BallLoader
{
    public SerializableAssetCollection<int, SceneObject> balls = new();

    SceneObject? activeBall;
    int activeBallType;

    public async Task LoadBall(int type, SceneObject holder)
    {
        activeBallType = type;
        activeBall = await balls.Instantiate(type, holder);
    }

    public Task LoadRandomBall() =>
        balls.Entries.Length == 0 ? Task.CompletedTask : LoadBall(Chance.Int(0, balls.Entries.Length), Shown);

    /// <summary>The stadium's copy moves smoothly between physics steps, and stays in replays, for which the match ball is off.</summary>
    static SceneObject Shown => StadiumManager.Instance?.BallCopyRender ?? Ball.Current.ballAssetPoint;

    public void UnloadBall()
    {
        if (activeBall != null) balls.ReleaseInstantiated(activeBallType, activeBall);
        activeBall = null;
    }
}
