namespace Touchline;

/// <summary>A goal: score, celebration, coaches, replay, and the way back to the kick-off.</summary>
public sealed class GoalCelebrationScene : IMatchScene
{
    public ESceneResult Update() => throw new NotImplementedException();
    public void Dispose() => throw new NotImplementedException();
}
