/*
 * Keeps one client connection and finds out about its changes by polling. Connect drops the former
 * connection, builds a WebSocket with its WsClientPeer and joins VexUpdateRunner. DoUpdate then
 * hands waiting frames to the peer, whose message event leads to the handler registered for the op
 * code. It also compares the transport's state with IsConnected and passes a difference to
 * SetStatus. An opened transport still has to be admitted: the status turns to Connected when the
 * authentication has answered.
 */
namespace Touchline;

/// <summary>A client's connection over WebSocket. It looks for news once a frame.</summary>
public sealed class WsClientSocket : BaseClientSocket, IClientSocket, IUpdatable
{
    readonly Dictionary<ushort, IPacketHandler> handlers = [];
    WsClientPeer? _peer;
    WebSocket? webSocket;
    /// <summary>
    /// Lags behind IsConnected: between the opening of the transport and the answer to the
    /// authentication, IsConnected is true while this is still Connecting.
    /// </summary>
    ConnectionStatus connectionStatus = ConnectionStatus.Disconnected;
    float connectionTimeout = 10; // s

    public event ConnectionDelegate? OnConnectionOpenEvent, OnConnectionCloseEvent;
    public event ConnectionStatusDelegate? OnStatusChangedEvent;

    public ConnectionStatus Status => connectionStatus;
    public bool IsConnecting => connectionStatus == ConnectionStatus.Connecting;
    public bool IsConnected { get; private set; }
    public string Address { get; private set; } = "";
    public int Port { get; private set; }
    public bool UseSecure { get; set; }
    public string Service { get; set; } = VexAdvancedSettings.ClientKey;
    public string Password { get; set; } = "";
    public ushort CloseCode { get; private set; }

    public IClientSocket Connect(string ip, int port) => Connect(ip, port, connectionTimeout);

    public IClientSocket Connect(string ip, int port, float timeoutSeconds)
    {
        // Close listeners hear nothing of this, but OnStatusChangedEvent is raised if a connection
        // was up or under way.
        Close(1000, "", fireEvent: false);
        (Address, Port, connectionTimeout) = (ip, port, timeoutSeconds);
        SetStatus(ConnectionStatus.Connecting, fireEvent: false);

        // Service becomes the path, which WsServerSocket compares with its own Service. If they
        // differ, the handshake is refused.
        webSocket = new(new Uri($"{(UseSecure ? "wss" : "ws")}://{ip}:{port}/{Service}"));
        Peer = _peer = new(webSocket);
        _peer.OnMessageReceivedEvent += OnMessageReceivedHandler;
        VexTimer.TryGetOrCreate(out _); // time-outs need it
        // Add skips what is already listed, so connecting again doesn't lead to two updates a
        // frame.
        VexUpdateRunner.Add(this);
        webSocket.Connect();
        return this;
    }

    public void WaitForConnection(ConnectionDelegate callback) => WaitForConnection(callback, connectionTimeout);

    /// <summary>
    /// Calls back at most once, at the open event or at the time-out, whichever is first, and
    /// doesn't say which it was. The time-out counts game time, as WaitForSeconds does.
    /// </summary>
    public void WaitForConnection(ConnectionDelegate callback, float timeoutSeconds)
    {
        if (IsConnected)
        {
            callback(this);
            return;
        }
        bool isOver = false;
        OnConnectionOpenEvent += Finish;
        VexTimer.WaitForSeconds(timeoutSeconds, () => Finish(this));

        void Finish(IClientSocket client)
        {
            if (isOver) return;
            isOver = true;
            OnConnectionOpenEvent -= Finish;
            callback(client);
        }
    }

    public void AddConnectionOpenListener(ConnectionDelegate callback, bool invokeInstantlyIfConnected = true)
    {
        // Taking it off first keeps a callback listed once, however often it is added. Removing
        // one that isn't listed does nothing.
        OnConnectionOpenEvent -= callback;
        OnConnectionOpenEvent += callback;
        if (IsConnected && invokeInstantlyIfConnected) OnConnectionOpenEvent(this);
    }

    public void RemoveConnectionOpenListener(ConnectionDelegate callback) => OnConnectionOpenEvent -= callback;

    public void AddConnectionCloseListener(ConnectionDelegate callback, bool invokeInstantlyIfDisconnected = true)
    {
        OnConnectionCloseEvent -= callback;
        OnConnectionCloseEvent += callback;
        if (!IsConnected && invokeInstantlyIfDisconnected) OnConnectionCloseEvent(this);
    }

    public void RemoveConnectionCloseListener(ConnectionDelegate callback) => OnConnectionCloseEvent -= callback;

    public IPacketHandler RegisterMessageHandler(ushort opCode, IncommingMessageHandler handlerMethod) => RegisterMessageHandler(new PacketHandler(opCode, handlerMethod));

    public IPacketHandler RegisterMessageHandler(IPacketHandler handler)
    {
        if (handlers.ContainsKey(handler.OpCode)) Logs.Warn($"The handler with code [{handler.OpCode.FromHash()}] has already been registered. Overwriting it with new one");
        return handlers[handler.OpCode] = handler;
    }

    public void UnregisterMessageHandler(IPacketHandler handler) => UnregisterMessageHandler(handler.OpCode);
    public void UnregisterMessageHandler(ushort opCode) => handlers.Remove(opCode);

    public void Reconnect(bool fireEvent = true)
    {
        // Address, Port and the time-out outlive Close, so they can be used again. Connect closes
        // once more, but finds the status Disconnected already and raises nothing.
        Close(1000, fireEvent);
        Connect(Address, Port, connectionTimeout);
    }

    public void Close(bool fireEvent = true) => Close(1000, fireEvent);
    public void Close(ushort code, bool fireEvent = true) => Close(code, "", fireEvent);

    public void Close(ushort code, string reason, bool fireEvent = true)
    {
        // The transport goes first, because SetStatus reads its close code afterwards.
        webSocket?.Close(code, reason);
        if (_peer != null)
        {
            _peer.OnMessageReceivedEvent -= OnMessageReceivedHandler;
            _peer.Dispose();
        }
        // Set here so that the next DoUpdate sees no difference and doesn't report the same end
        // again.
        IsConnected = false;
        SetStatus(ConnectionStatus.Disconnected, fireEvent);
    }

    public void DoUpdate()
    {
        // Frames are taken before the state is compared, so what arrived ahead of a disconnect is
        // still handled. A handler may call Connect and replace webSocket within the loop. The
        // comparison with transport then stops it, and no old frame reaches the new peer.
        if (webSocket is not { } transport) return;
        while (transport == webSocket && transport.Recv() is { } frame) _peer!.HandleReceivedData(frame);
        if (transport != webSocket || transport.IsConnected == IsConnected) return;

        IsConnected = transport.IsConnected;
        SetStatus(IsConnected ? ConnectionStatus.Connected : ConnectionStatus.Disconnected, fireEvent: true);
    }

    /// <summary>
    /// fireEvent governs the open and close events; OnStatusChangedEvent is raised regardless.
    /// Connected isn't stored here but in the answer to AskForAdmission.
    /// </summary>
    void SetStatus(ConnectionStatus status, bool fireEvent)
    {
        if (status == connectionStatus) return;
        if (status == ConnectionStatus.Connected)
        {
            AskForAdmission(fireEvent);
            return;
        }
        connectionStatus = status;
        // Stored before the events, so that their listeners can read it.
        if (status == ConnectionStatus.Disconnected) CloseCode = webSocket?.CloseCode ?? 0;
        OnStatusChangedEvent?.Invoke(status);
        if (status == ConnectionStatus.Disconnected && fireEvent) OnConnectionCloseEvent?.Invoke(this);
    }

    /// <summary>The server lets nobody do anything before. Connected is also who was refused, until the server hangs up.</summary>
    void AskForAdmission(bool fireEvent)
    {
        var transport = webSocket;
        // Starts the peer's wait of 0.2 s; what is sent before it ends is queued.
        _peer!.SendDelayedMessages();
        Vex.Security.AuthenticateConnection(this, (isSuccessful, _) =>
        {
            if (transport != webSocket || !IsConnected) return; // an answer to a connection that is gone
            if (connectionStatus != ConnectionStatus.Connected)
            {
                connectionStatus = ConnectionStatus.Connected;
                OnStatusChangedEvent?.Invoke(connectionStatus);
            }
            // After a refusal the status event was raised, but open listeners hear nothing. A
            // WaitForConnection callback then comes from its time-out.
            if (isSuccessful && fireEvent) OnConnectionOpenEvent?.Invoke(this);
        });
    }

    void OnMessageReceivedHandler(IIncomingMessage message)
    {
        if (handlers.TryGetValue(message.OpCode, out var handler))
        {
            // An exception ends here, so that DoUpdate goes on with the remaining frames. Whoever
            // expects a response gets an error instead of waiting for one.
            try { handler.Handle(message); }
            catch (Exception e)
            {
                Logs.Error($"Failed to handle a message. OpCode: {message.OpCode.FromHash()}, Error: {e}");
                AnswerError(message);
            }
        }
        else if (message.IsExpectingResponse)
        {
            Logs.Error($"Connection is missing a handler. OpCode: {message.OpCode.FromHash()}");
            AnswerError(message);
        }
    }

    static void AnswerError(IIncomingMessage message)
    {
        // Responding can fail as well, and this is called from a catch block: an exception from
        // here would leave DoUpdate.
        try
        {
            if (message.IsExpectingResponse) message.Respond(ResponseStatus.Error);
        }
        catch (Exception e)
        {
            Logs.Error(e);
        }
    }
}
