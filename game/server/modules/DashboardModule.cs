/*
 * Collects the newest system, server and module reports of connected sources, keyed by source id.
 * A source must send JoinDashboard first: that makes the entries which later reports replace, and
 * a report for an id without entries is answered with an error. When the connection closes, the
 * entries stay for a short delay and go only if the same id hasn't joined again. The lock covers
 * the two collections that track registration, while the report dictionaries are concurrent and
 * are changed outside it.
 */
using System.Collections.Concurrent;
using Turf;

namespace Touchline;

/// <summary>The server that a connection to the dashboard reports for.</summary>
public sealed class DashboardPeerExtension(string sourecId, IPeer peer) : IPeerExtension
{
    public string SourceId { get; } = sourecId ?? throw new ArgumentNullException(nameof(sourecId));
    public IPeer Peer { get; } = peer ?? throw new ArgumentNullException(nameof(peer));
}

/// <summary>Keeps the latest reports of all servers. Who disconnects has a moment to come back.</summary>
public sealed class DashboardModule : BaseServerModule
{
    const float RemovalDelay = 10; // s

    /// <summary>
    /// Held for registeredSources and sourcesToRemove together, so a join and a close of the same
    /// id can't see one changed without the other.
    /// </summary>
    readonly Lock _guard = new();
    readonly Dictionary<string, DashboardPeerExtension> registeredSources = [];
    /// <summary>
    /// Ids whose removal is pending. An id leaves the set when it joins again or when a wait ends,
    /// whichever is first.
    /// </summary>
    readonly HashSet<string> sourcesToRemove = [];

    public ConcurrentDictionary<string, SystemInfoPacket> SystemInfo { get; } = [];
    public ConcurrentDictionary<string, ServerInfoPacket> ServerInfo { get; } = [];

    /// <summary>One report per module, in the order in which they first came. Lists are replaced, never changed.</summary>
    public ConcurrentDictionary<string, List<ModuleInfoPacket>> ModulesInfo { get; } = [];

    public override void Initialize(IServer server)
    {
        server.RegisterMessageHandler(VexOpCodes.JoinDashboard, Answered(Join));
        server.RegisterMessageHandler(VexOpCodes.SystemInfo, Answered(message =>
        {
            var packet = message.AsPacket<SystemInfoPacket>();
            Replace(SystemInfo, packet.Id, packet);
        }));
        server.RegisterMessageHandler(VexOpCodes.ServerInfo, Answered(message =>
        {
            var packet = message.AsPacket<ServerInfoPacket>();
            Replace(ServerInfo, packet.Id, packet);
        }));
        server.RegisterMessageHandler(VexOpCodes.ModulesInfo, Answered(message =>
        {
            var packet = message.AsPacket<ModuleInfoPacket>();
            var known = ModulesInfo.GetValueOrDefault(packet.Id) ?? [];
            // The position is kept on replacement. With known [A, B, C] a packet for B gives at =
            // 1 and the list [A, new B, C]; a packet for D gives at = -1 and is appended.
            int at = known.FindIndex(module => module.Module == packet.Module);
            Replace(ModulesInfo, packet.Id, at < 0 ? [.. known, packet] : [.. known[..at], packet, .. known[(at + 1)..]]);
        }));
    }

    void Join(IIncomingMessage message)
    {
        // A repeated join over the same connection changes nothing, and Answered still reports
        // success.
        if (message.Peer.HasExtension<DashboardPeerExtension>()) return;
        string id = message.AsString();
        if (id == "") throw new ArgumentException("sourceId cannot be empty");

        lock (_guard)
        {
            // Calls off a pending removal: RemoveUnlessBack finds the id gone from the set and
            // leaves the reports alone.
            sourcesToRemove.Remove(id);
            registeredSources[id] = message.Peer.AddExtension(new DashboardPeerExtension(id, message.Peer));
        }
        // TryAdd keeps the reports from before a quick reconnect and otherwise makes the entries
        // that Replace insists on.
        SystemInfo.TryAdd(id, new());
        ServerInfo.TryAdd(id, new());
        ModulesInfo.TryAdd(id, []);
        message.Peer.OnConnectionCloseEvent += OnSourceClosed;
        logger.Info($"Source {id} successfully registered");
    }

    /// <summary>
    /// Assigning by index would create an entry for an id that never joined or was just removed.
    /// TryUpdate writes only while the old value is still there, so a change by another thread in
    /// between also ends in the exception.
    /// </summary>
    static void Replace<T>(ConcurrentDictionary<string, T> reports, string id, T report)
    {
        if (id == "") throw new ArgumentException("Source Id cannot be empty");
        if (!reports.TryGetValue(id, out var old) || !reports.TryUpdate(id, report, old)) throw new InvalidOperationException($"Source with id {id} is not registered");
    }

    /// <summary>
    /// Success is sent only after the handler has returned. An exception is logged and its text
    /// goes back to the sender, so handlers refuse a message by throwing.
    /// </summary>
    IncommingMessageHandler Answered(IncommingMessageHandler handle) => message =>
    {
        try
        {
            handle(message);
            message.Respond(ResponseStatus.Success);
        }
        catch (Exception e)
        {
            logger.Error(e);
            message.Respond(e.ToString(), ResponseStatus.Error);
        }
    };

    void OnSourceClosed(IPeer peer)
    {
        peer.OnConnectionCloseEvent -= OnSourceClosed;
        if (!peer.TryGetExtension<DashboardPeerExtension>(out var source)) return;
        // Stops when a newer connection has taken over the id, which shows as a different
        // extension object, or when a removal is already pending, because Add then returns false.
        lock (_guard)
            if (registeredSources.GetValueOrDefault(source.SourceId) != source || !sourcesToRemove.Add(source.SourceId)) return; // or back already
        VexTimer.RunInMainThread(() => VexTimer.WaitForRealtimeSeconds(RemovalDelay, () => RemoveUnlessBack(source.SourceId)));
    }

    void RemoveUnlessBack(string id)
    {
        lock (_guard)
        {
            if (!sourcesToRemove.Remove(id)) return;
            registeredSources.Remove(id);
        }
        SystemInfo.TryRemove(id, out _);
        ServerInfo.TryRemove(id, out _);
        ModulesInfo.TryRemove(id, out _);
    }
}
