namespace Touchline;

/// <summary>What every store of the master server offers. Disposing one releases its connection, client or file.</summary>
public interface IDatabaseAccessor : IDisposable
{
    VexProperties CustomProperties { get; }
    Logger Logger { get; set; }
}
