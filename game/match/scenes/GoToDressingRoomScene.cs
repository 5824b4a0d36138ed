namespace Touchline;

/// <summary>The walk to the dressing room after each half, and the scenes after the final whistle.</summary>
public sealed class GoToDressingRoomScene : IMatchScene
{
    public ESceneResult Update() => throw new NotImplementedException();
    public void Dispose() => throw new NotImplementedException();
}
