/*
 * Wraps message handlers so that each call is first counted per client and operation. The wrapper
 * runs the handler while IsWithinLimit agrees and otherwise disconnects the client; handlers
 * wrapped by one manager share its counts.
 */
using System.Runtime.CompilerServices;
using Turf;

namespace Touchline;

/// <summary>Sends away clients that repeat one operation too often.</summary>
public sealed class RateLimitManager
{
    readonly Lock _guard = new();
    readonly ConditionalWeakTable<IPeer, Dictionary<ushort, Tracker>> rateTrackers = []; // entries go with their peers

    public int MaxCallsPerSecond { get; set; } = 5;

    /// <summary>Seconds from a first message on, in which the others are counted.</summary>
    public float Interval { get; set; } = 1;

    public IncommingMessageHandler WrapWithRateLimit(ushort opCode, IncommingMessageHandler handler) => message =>
    {
        if (IsWithinLimit(message.Peer, opCode)) handler(message);
        else
        {
            Log.Warn($"[RateLimit] Peer {message.Peer.Id} exceeded rate limit for opcode {opCode}. Disconnecting.");
            message.Peer.Disconnect("Rate limit exceeded");
        }
    };

    bool IsWithinLimit(IPeer peer, ushort opCode)
    {
        double now = Clock.SecondsSinceStart;
        // Messages arrive on several threads, and the inner dictionary and its counters aren't
        // made for that. The handler itself runs outside the lock.
        lock (_guard)
        {
            var trackers = rateTrackers.GetValue(peer, static _ => []);
            if (!trackers.TryGetValue(opCode, out var tracker)) trackers[opCode] = tracker = new() { LastResetTime = now };
            // With 5 calls in 1 s, messages at 0.0 to 0.4 s count 1 to 5 and pass, and a sixth at
            // 0.5 s fails. Had it come at 1.1 s, it would have begun a new window with 1.
            if (now - tracker.LastResetTime > Interval) (tracker.Count, tracker.LastResetTime) = (1, now);
            else tracker.Count++;

            if (tracker.Count <= MaxCallsPerSecond) return true;
            rateTrackers.Remove(peer);
            return false;
        }
    }

    sealed class Tracker
    {
        public int Count;
        public double LastResetTime;
    }
}
