/*
 * Asks the running scene first and, once it answers Failed, offers the same frame to all in array
 * order; the first that isn't idle becomes the active one and keeps the turn.
 */
namespace Touchline;

/// <summary>Holds the in-match scenes and asks each frame whether the match logic may run.</summary>
public sealed class MatchSceneManager : IDisposable
{
    /// <summary>
    /// Order is priority: the earlier scene wins when both are ready.
    /// </summary>
    readonly IMatchScene[] matchScenes = [new GoToDressingRoomScene(), new GoalCelebrationScene()];
    IMatchScene? activeScene;

    public ESceneResult UpdateScenes()
    {
        if (activeScene != null)
        {
            var answer = activeScene.Update();
            if (answer != ESceneResult.Failed) return answer;
            activeScene = null;
        }
        foreach (var scene in matchScenes)
        {
            var answer = scene.Update();
            if (answer == ESceneResult.Failed) continue;
            activeScene = scene;
            return answer;
        }
        return ESceneResult.Failed;
    }

    public void Dispose()
    {
        foreach (var scene in matchScenes) scene.Dispose();
    }
}
