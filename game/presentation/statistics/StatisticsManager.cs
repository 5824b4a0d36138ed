namespace Touchline;

/// <summary>Counts what happens in one match, for each side and each footballer.</summary>
public sealed class StatisticsManager(int[] players, Ball ball) : IDisposable
{
    public void Update() => throw new NotImplementedException();
    public void ResetPositions() => throw new NotImplementedException();
    public float PlayerRating(int playerId) => throw new NotImplementedException();
    public void Dispose() => throw new NotImplementedException($"{players.Length}{ball}");
}
