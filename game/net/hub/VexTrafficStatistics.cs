/*
 * Keeps running totals of bytes for each direction and, beside them, sums per operation code,
 * using interlocked additions and concurrent dictionaries in place of a lock.
 */
using System.Collections.Concurrent;

namespace Touchline;

public enum TrafficType { Incoming, Outgoing }

/// <summary>Counts bytes sent and received, from any thread.</summary>
public sealed class VexTrafficStatistics
{
    readonly ConcurrentDictionary<ushort, long> _sent = [], _received = [];
    long _totalBytesSent, _totalBytesReceived;

    public long TotalSent => Interlocked.Read(ref _totalBytesSent);
    public long TotalReceived => Interlocked.Read(ref _totalBytesReceived);

    public void RegisterGenericTrafic(long dataLength, TrafficType trafficType) =>
        Interlocked.Add(ref trafficType == TrafficType.Incoming ? ref _totalBytesReceived : ref _totalBytesSent, dataLength);

    public void RegisterOpCodeTrafic(ushort opCode, long dataLength, TrafficType trafficType)
    {
        // Already adds to the total, so the same bytes mustn't also be passed to
        // RegisterGenericTrafic.
        RegisterGenericTrafic(dataLength, trafficType);
        (trafficType == TrafficType.Incoming ? _received : _sent).AddOrUpdate(opCode, static (_, more) => more, static (_, total, more) => total + more, dataLength);
    }
}
