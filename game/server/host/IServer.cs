namespace Touchline;

/// <summary>A message server as its modules see it.</summary>
public interface IServer
{
    /// <summary>Told of admitted clients only.</summary>
    event PeerActionHandler? OnPeerConnectedEvent;

    /// <summary>Told of everybody who leaves.</summary>
    event PeerActionHandler? OnPeerDisconnectedEvent;

    void AddModule(IBaseServerModule module);
    void AddModuleAndInitialize(IBaseServerModule module);
    bool ContainsModule(IBaseServerModule module);
    bool InitializeModules();
    T? GetModule<T>() where T : class, IBaseServerModule;
    List<IBaseServerModule> GetInitializedModules();
    List<IBaseServerModule> GetUninitializedModules();

    // Of two handlers for one operation the first stays. They run on the receiving threads.
    void RegisterMessageHandler(IPacketHandler handler);
    void RegisterMessageHandler(ushort opCode, IncommingMessageHandler handler);
    void RegisterMessageHandler(string opCode, IncommingMessageHandler handler);

    /// <summary>What fails while it is awaited is logged and answered as well.</summary>
    void RegisterMessageHandler(ushort opCode, Func<IIncomingMessage, Task> handler);

    /// <summary>Null for a client that isn't admitted.</summary>
    IPeer? GetPeer(int peerId);
}
