/*
 * Runs a message server from its start to its stop. Started makes the socket and registers the
 * built-in handlers, and StartServer then listens, finds the modules and tells the subclass and
 * the subscribers. A new client passes PeerConnected and waits in unauthenticatedPeers until its
 * access request is accepted. OnMessageReceived sends each message to the handler registered for
 * its operation, and PeerDisconnected clears up after a client. The socket's events come on many
 * threads, hence the concurrent dictionaries and interlocked counters.
 */
using System.Collections.Concurrent;
using System.Security.Authentication;
using Turf;

namespace Touchline;

/// <summary>Makes a process a message server: admits clients and hands their messages to its modules.</summary>
public abstract partial class ServerBehaviour : Component, IServer
{
    public bool lookForModules = true;
    public bool lookInChildrenOnly = true;
    public List<PermissionEntry> permissions = [];
    public int targetFrameRate = 30;
    public LogLevel logLevel = LogLevel.Info;
    public string serverIp = VexArgs.Loopback;
    public int serverPort = 5000;
    public ushort maxConnections; // admitted clients; 0: no limit
    public bool useSecure;
    public SslProtocols sslProtocols = SslProtocols.Tls12;

    protected IServerSocket? socket;
    protected Logger logger = null!;

    // Clients come and talk on many threads at once.
    readonly ConcurrentDictionary<ushort, IPacketHandler> handlers = [];
    /// <summary>
    /// A client is entered as unauthenticated when it connects, moves to connectedPeers on
    /// admission and leaves both when it disconnects.
    /// </summary>
    readonly ConcurrentDictionary<int, IPeer> connectedPeers = [], unauthenticatedPeers = [];
    /// <summary>
    /// Changed through Interlocked only. The total counts admissions and never falls: after three
    /// admissions, one departure and another admission it is 4, while the highest is 3.
    /// </summary>
    int totalPeersCount, highestPeersCount, rejectedPeersCount;

    public event PeerActionHandler? OnPeerConnectedEvent, OnPeerDisconnectedEvent;
    public event Action? OnServerStartedEvent, OnServerStoppedEvent;

    public bool IsRunning { get; private set; }
    public string Address => serverIp;
    public int Port => serverPort;
    public int CurrentPeersCount => connectedPeers.Count;
    /// <summary>
    /// Clients that have lost their connection but haven't yet been taken out by PeerDisconnected.
    /// </summary>
    public int currentInactivePeersCount => connectedPeers.Values.Count(peer => !peer.IsConnected);

    protected string Title => GetType().Name.FromCamelcase();

    protected override void Created() => logger = Vex.Create.Logger(GetType().Name, logLevel);

    /// <summary>Ready to listen. The application key of this moment is the path for clients.</summary>
    protected override void Started()
    {
        // Checked before anything is made, so a server without a key gets no socket and can't
        // listen later.
        if (!Vex.Settings.HasApplicationKey) throw new InvalidOperationException("ApplicationKey is not defined");
        if (!Vex.Runtime.IsEditor) Loop.TargetFrameRate = Vex.Args.AsInt(VexArgNames.TargetFrameRate, targetFrameRate);
        VexTimer.TryGetOrCreate(out _); // time-outs of clients need it, and they are made on other threads

        socket = Vex.Create.ServerSocket();
        socket.LogLevel = logLevel;
        // Either the shared setting or this server's own field is enough to turn it on.
        socket.UseSecure = Vex.Settings.UseSecure || useSecure;
        socket.CertificatePath = Vex.Settings.CertificatePath;
        socket.CertificatePassword = Vex.Settings.CertificatePassword;
        socket.Service = Vex.Settings.ApplicationKey;
        // Also written to the shared settings, where the server that started last decides.
        socket.SslProtocols = Vex.Settings.SslProtocols = sslProtocols;
        socket.OnPeerConnectedEvent += PeerConnected;
        socket.OnPeerDisconnectedEvent += PeerDisconnected;

        // The modules that StartServer finds come later, and the first handler for an operation
        // stays, so they can't replace these. A subclass changes the virtual ones by overriding
        // them.
        RegisterMessageHandler(VexOpCodes.AesKeyRequest, AesKeyRequestHandler);
        RegisterMessageHandler(VexOpCodes.PermissionLevelRequest, PermissionLevelRequestHandler);
        RegisterMessageHandler(VexOpCodes.PeerGuidRequest, PeerGuidRequestHandler);
        RegisterMessageHandler(VexOpCodes.ServerAccessRequest, ServerAccessRequestHandler);
    }

    protected override void Destroyed() => StopServer();

    public void SetLookForModules(bool isOn, bool inChildrenOnly) => (lookForModules, lookInChildrenOnly) = (isOn, inChildrenOnly);
    public void SetIpAddress(string ip) => serverIp = ip;
    public void SetPort(int port) => serverPort = port;

    public virtual void StartServer() => StartServer(serverIp, serverPort);
    public virtual void StartServer(int port) => StartServer(serverIp, port);

    public virtual void StartServer(string ip, int port)
    {
        // A second start is ignored, even with another address.
        if (IsRunning) return;
        if (socket == null) throw new InvalidOperationException($"{Title} can't listen before it has started");
        // With the built-in key only a loopback address is accepted. The check comes before the
        // address is stored and the socket listens, so a refusal changes nothing.
        if (socket.Service == VexAdvancedSettings.BuiltInApplicationKey && !VexArgs.IsLoopback(ip))
            throw new InvalidOperationException($"{Title} doesn't listen on {ip} with the built-in application key, which everybody knows. " +
                $"Set another as Key in the server's XML file, and {VexArgNames.ApplicationKey} for its clients");
        (serverIp, serverPort) = (ip, port);
        logger.Info($"Starting {Title}...\n" + new Dictionary<string, string>
        {
            ["\tFPS is"] = Loop.TargetFrameRate.ToString(),
            ["\tApp key"] = Masked,
            ["\tSecure"] = socket.UseSecure.ToString(),
            ["\tCertificate Path"] = socket.UseSecure ? socket.CertificatePath : "Undefined",
            ["\tCertificate Pass"] = socket.UseSecure && socket.CertificatePath != "" ? Masked : "Undefined"
        }.ToReadableString(";\n", " "));

        // Comes before the search for modules, so that a port that can't be had fails before any
        // of them is initialised.
        socket.Listen(ip, port);
        try
        {
            // Throws for two modules of one type or when a module's Initialize throws. Missing
            // dependencies only lead to a warning, and the server runs without those modules.
            if (lookForModules) FindModules();
        }
        catch
        {
            socket.Stop(); // nobody is served by half of the modules
            throw;
        }
        // Set before the notifications, so that whoever is told of the start already sees a
        // running server.
        IsRunning = true;
        OnStartedServer();
        OnServerStartedEvent?.Invoke();
    }

    public virtual void StopServer()
    {
        IsRunning = false;
        if (socket != null)
        {
            // Unhooked before the socket stops, so clients dropped by the stop don't pass through
            // PeerDisconnected.
            socket.OnPeerConnectedEvent -= PeerConnected;
            socket.OnPeerDisconnectedEvent -= PeerDisconnected;
            socket.Stop();
        }
        // Subscribers hear of the stop before the subclass does, the reverse of the start.
        OnServerStoppedEvent?.Invoke();
        OnStoppedServer();
    }

    public void DisconnectAllClients()
    {
        // Values is a snapshot, so clients may be taken out during the loop. Those not yet
        // admitted aren't in it.
        foreach (var peer in connectedPeers.Values) peer.Disconnect("Debug");
    }

    public IPeer? GetPeer(int peerId) => connectedPeers.GetValueOrDefault(peerId);

    public void RegisterMessageHandler(IPacketHandler handler)
    {
        // A duplicate is logged and dropped without an exception, so the caller doesn't learn of
        // it.
        if (!handlers.TryAdd(handler.OpCode, handler)) logger.Error($"Handler with opcode {handler.OpCode} is already registered");
    }

    public void RegisterMessageHandler(ushort opCode, IncommingMessageHandler handler) => RegisterMessageHandler(new PacketHandler(opCode, handler));
    /// <summary>
    /// Names are hashed to 16 bits, so two different ones can meet in the same number; the second
    /// is then refused as a duplicate.
    /// </summary>
    public void RegisterMessageHandler(string opCode, IncommingMessageHandler handler) => RegisterMessageHandler(opCode.ToUint16Hash(), handler);
    public void RegisterMessageHandler(ushort opCode, Func<IIncomingMessage, Task> handler) => RegisterMessageHandler(opCode, handler.ToHandler());

    protected virtual void OnPeerConnected(IPeer peer) { }
    protected virtual void OnPeerDisconnected(IPeer peer) { }

    protected virtual void OnStoppedServer() => logger.Info($"{Title} stopped");

    protected virtual void OnStartedServer()
    {
        logger.Info($"{Title} started and listening to: {serverIp}:{serverPort}");
        // Modules added by code alone aren't listed when the search is off.
        if (!lookForModules) return;
        var names = GetInitializedModules().Select(module => module.GetType().FullName).ToArray();
        logger.Info(names.Length > 0 ? "Successfully initialized modules: \n" + string.Join(" \n", names) : "No modules found");
    }

    void PeerConnected(IPeer peer)
    {
        if (maxConnections != 0 && connectedPeers.Count >= maxConnections)
        {
            // Returns before anything is attached, so a client that is turned away has no message
            // handler, no security extension and no entry.
            peer.Disconnect("The max number of connections has been reached");
            return;
        }
        peer.OnMessageReceivedEvent += OnMessageReceived;
        peer.AddExtension(new SecurityInfoPeerExtension { UniqueGuid = Vex.Helper.CreateGuid(), Peer = peer });
        unauthenticatedPeers[peer.Id] = peer;
    }

    void PeerDisconnected(IPeer peer)
    {
        // These removals do nothing for a client that was never entered, such as one turned away
        // at the limit.
        peer.OnMessageReceivedEvent -= OnMessageReceived;
        connectedPeers.TryRemove(peer.Id, out _);
        unauthenticatedPeers.TryRemove(peer.Id, out _);
        // Called for clients that were never admitted too, so an override can't count on an
        // earlier OnPeerConnected. The client is already out of the dictionaries but not yet
        // disposed of.
        OnPeerDisconnected(peer);
        OnPeerDisconnectedEvent?.Invoke(peer);
        peer.Dispose();
        logger.Debug($"Client {peer.Id} disconnected from server. Total clients are: {CurrentPeersCount}");
    }

    protected virtual void OnMessageReceived(IIncomingMessage message)
    {
        message.Peer.LastActivity = BasePeer.Now;
        // Before admission only the access request gets through. Anything else is answered as
        // unauthorized, or dropped when no answer is expected.
        if (message.OpCode != VexOpCodes.ServerAccessRequest && unauthenticatedPeers.ContainsKey(message.Peer.Id))
        {
            if (message.IsExpectingResponse) message.Respond(ResponseStatus.Unauthorized);
        }
        else if (handlers.TryGetValue(message.OpCode, out var handler))
        {
            // An exception from a handler becomes an answer to this client and doesn't reach the
            // receiving thread.
            try { handler.Handle(message); }
            catch (Exception e) { message.AnswerFailure(e); }
        }
        else
        {
            logger.Error($"You are trying to handle message with OpCode [{message.OpCode}]. But a handler for this message does not exist. " +
                "This may have happened because you did not initialize the server module that should handle this message or did not register the message handler properly.");
            if (message.IsExpectingResponse) message.Respond(ResponseStatus.NotHandled);
        }
    }
}
