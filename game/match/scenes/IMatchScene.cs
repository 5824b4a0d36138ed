namespace Touchline;

/// <summary>What an in-match scene answers for one frame.</summary>
public enum ESceneResult
{
    BlockLogic = 0, // the scene runs, the match logic doesn't
    FreeLogic = 1, // both run
    Failed = 2 // the scene is idle
}

/// <summary>A cut scene that can take over from play.</summary>
public interface IMatchScene : IDisposable
{
    ESceneResult Update();
}
