using Turf;

namespace Touchline;

/// <summary>Opens a connection, with a few attempts one after another.</summary>
public abstract class ConnectionHelper<T> : SingletonBehaviour<T> where T : ConnectionHelper<T>
{
    public string serverIp = VexArgs.Loopback;
    public int serverPort = 5000;
    public float timeout = 5; // s, of one attempt
    public int maxAttemptsToConnect = 5;
    public float waitAndConnect = 0.2f; // s
    public bool connectOnStart = true;
    public SceneEvent OnConnectedEvent = new(), OnFailedConnectEvent = new(), OnDisconnectedEvent = new();

    int currentAttemptToConnect;
    bool isConnecting;
    float startConnectionTime;

    public IClientSocket? Connection { get; set; }
    public bool IsConnected => Connection is { IsConnected: true };

    static string Title => typeof(T).Name.FromCamelcase();

    protected override void Wired()
    {
        maxAttemptsToConnect = Math.Max(1, maxAttemptsToConnect);
        waitAndConnect = Math.Clamp(waitAndConnect, 0, 60);
        timeout = Math.Clamp(timeout, 2, 60);
    }

    protected override void Created()
    {
        base.Created();
        if (isNowDestroying) return;
        Connection ??= ConnectionFactory();
        Object.PutUnder(null);
        connectOnStart = Vex.Args.AsBool(VexArgNames.StartClientConnection, connectOnStart);
    }

    protected override void Started()
    {
        if (!connectOnStart || isNowDestroying) return;
        if (waitAndConnect <= 0) StartConnection(serverIp, serverPort, maxAttemptsToConnect);
        else VexTimer.WaitForSeconds(waitAndConnect, () =>
        {
            if (this.IsPresent()) StartConnection(serverIp, serverPort, maxAttemptsToConnect);
        });
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Connection?.RemoveConnectionOpenListener(OnConnectedEventHandler);
        Connection?.RemoveConnectionCloseListener(OnDisconnectedEventHandler);
    }

    public void SetIpAddress(string address) => serverIp = address;
    public void SetPort(int port) => serverPort = port;

    public void StartConnection() => StartConnection(maxAttemptsToConnect);
    public void StartConnection(int numberOfAttempts) => StartConnection(serverIp, serverPort, numberOfAttempts);

    public void StartConnection(string serverIp, int serverPort, int numberOfAttempts)
    {
        if (Connection == null) return;
        startConnectionTime = Clock.RealTime;
        currentAttemptToConnect = 0;
        if (numberOfAttempts > 0) maxAttemptsToConnect = numberOfAttempts;
        Connection.AddConnectionOpenListener(OnConnectedEventHandler, invokeInstantlyIfConnected: true);
        Connection.AddConnectionCloseListener(OnDisconnectedEventHandler, invokeInstantlyIfDisconnected: false);
        StartConnectionProcess(serverIp, serverPort, numberOfAttempts);
    }

    protected virtual IClientSocket ConnectionFactory() => Vex.Connection;

    protected virtual void StartConnectionProcess(string serverIp, int serverPort, int numberOfAttempts)
    {
        var connection = Connection!;
        if (connection.IsConnected || isConnecting) return;
        isConnecting = true;
        currentAttemptToConnect++;
        if (connection.IsConnecting)
            logger.Info($"{Title} is retrying to connect to server at: {serverIp}:{serverPort}. Attempt: {currentAttemptToConnect}".ToGreen());
        else
        {
            logger.Info($"Starting {Title}...".ToGreen());
            logger.Info($"{Title} is connecting to server at: {serverIp}:{serverPort}".ToGreen());
        }

        connection.UseSecure = Vex.Settings.UseSecure;
        connection.Connect(serverIp, serverPort, timeout).WaitForConnection(_ =>
        {
            isConnecting = false;
            if (connection.IsConnected || !this.IsPresent()) return;
            if (currentAttemptToConnect != maxAttemptsToConnect)
            {
                StartConnectionProcess(serverIp, serverPort, numberOfAttempts);
                return;
            }
            logger.Info($"{Title} cannot to connect to server at: {serverIp}:{serverPort}".ToRed());
            connection.Close(true);
            OnFailedConnectEvent.Raise();
        }, timeout);
    }

    protected virtual void OnConnectedEventHandler(IClientSocket client)
    {
        logger.Info($"{Title} connected to server at: {client.Address}:{client.Port}. Connection time is: {Clock.RealTime - startConnectionTime}s.".ToGreen());
        OnConnectedEvent.Raise();
    }

    protected virtual void OnDisconnectedEventHandler(IClientSocket client)
    {
        logger.Info($"{Title} disconnected from server".ToRed());
        OnDisconnectedEvent.Raise();
    }
}

/// <summary>Connects this process to the master server.</summary>
public sealed class ClientToMasterConnector : ConnectionHelper<ClientToMasterConnector>
{
    protected override void Created()
    {
        base.Created();
        serverIp = Vex.Args.AsString(VexArgNames.MasterIp, serverIp);
        serverPort = Vex.Args.AsInt(VexArgNames.MasterPort, serverPort);
    }
}
