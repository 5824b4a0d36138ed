namespace Touchline;

/// <summary>Corners of each side.</summary>
public sealed class Corners : IDisposable
{
    public readonly int[] CornerCount = new int[2];

    public Corners() => EventManager.Subscribe<CornerEvent>(CornerEvent);
    public void Dispose() => EventManager.UnSubscribe<CornerEvent>(CornerEvent);

    /// <summary>At the home side's goal line the away side takes it.</summary>
    void CornerEvent(CornerEvent corner) => CornerCount[corner.Part < 2 ? 1 : 0]++;
}
