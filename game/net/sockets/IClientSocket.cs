namespace Touchline;

public enum ConnectionStatus { None, Connecting, Connected, Disconnected }

public delegate void ConnectionDelegate(IClientSocket client);
public delegate void ConnectionStatusDelegate(ConnectionStatus status);

/// <summary>The client end of a connection. Its handlers, answers and events come on the main thread.</summary>
public interface IClientSocket : IMsgDispatcher
{
    ushort CloseCode { get; }
    ConnectionStatus Status { get; }

    /// <summary>Already before the server has admitted the client.</summary>
    bool IsConnected { get; }
    bool IsConnecting { get; }
    string Address { get; }
    int Port { get; }
    bool UseSecure { get; set; }

    /// <summary>The path on the server.</summary>
    string Service { get; set; }
    string Password { get; set; }

    /// <summary>Open comes after admission only.</summary>
    event ConnectionDelegate? OnConnectionOpenEvent, OnConnectionCloseEvent;
    event ConnectionStatusDelegate? OnStatusChangedEvent;

    IClientSocket Connect(string ip, int port, float timeoutSeconds);
    IClientSocket Connect(string ip, int port);

    /// <summary>Calls back when it opens or the time is over; look whether it is connected.</summary>
    void WaitForConnection(ConnectionDelegate callback, float timeoutSeconds);
    void WaitForConnection(ConnectionDelegate callback);

    /// <summary>When it is open already, all open listeners are called.</summary>
    void AddConnectionOpenListener(ConnectionDelegate callback, bool invokeInstantlyIfConnected = true);
    void RemoveConnectionOpenListener(ConnectionDelegate callback);
    void AddConnectionCloseListener(ConnectionDelegate callback, bool invokeInstantlyIfDisconnected = true);
    void RemoveConnectionCloseListener(ConnectionDelegate callback);

    /// <summary>One handler per operation; the latest stays.</summary>
    IPacketHandler RegisterMessageHandler(IPacketHandler handler);
    IPacketHandler RegisterMessageHandler(ushort opCode, IncommingMessageHandler handlerMethod);
    void UnregisterMessageHandler(IPacketHandler handler);
    void UnregisterMessageHandler(ushort opCode);

    void Reconnect(bool fireEvent = true);
    void Close(bool fireEvent = true);
    void Close(ushort code, bool fireEvent = true);
    void Close(ushort code, string reason, bool fireEvent = true);
}

/// <summary>Sends through whatever peer the connection has at the moment.</summary>
public abstract class BaseClientSocket : IMsgDispatcher
{
    public IPeer? Peer { get; protected set; }

    public void SendMessage(IOutgoingMessage message, DeliveryMethod deliveryMethod) => Peer?.SendMessage(message, deliveryMethod);

    public int SendMessage(IOutgoingMessage message, ResponseCallback responseCallback, int timeoutSecs, DeliveryMethod deliveryMethod)
    {
        if (Peer is { } peer) return peer.SendMessage(message, responseCallback, timeoutSecs, deliveryMethod);
        responseCallback(ResponseStatus.NotConnected, null);
        return -1;
    }
}
