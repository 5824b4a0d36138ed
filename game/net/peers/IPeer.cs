namespace Touchline;

public delegate void PeerActionHandler(IPeer peer);

/// <summary>Something that a module attaches to a peer.</summary>
public interface IPeerExtension
{
    IPeer? Peer { get; }
}

/// <summary>Whatever messages can be sent through. <see cref="MsgDispatcherExtensions"/> has the short ways to send.</summary>
public interface IMsgDispatcher
{
    /// <summary>The peer behind a connection; none for a peer itself.</summary>
    IPeer? Peer { get; }

    void SendMessage(IOutgoingMessage message, DeliveryMethod deliveryMethod);

    /// <summary>Asks for an answer; returns the request's id, -1 when not connected.</summary>
    int SendMessage(IOutgoingMessage message, ResponseCallback responseCallback, int timeoutSecs, DeliveryMethod deliveryMethod);
}

/// <summary>One end of a connection as seen from the other.</summary>
public interface IPeer : IMsgDispatcher, IDisposable
{
    /// <summary>Given on first use, 0, 1, 2 … over all peers of the process.</summary>
    int Id { get; }
    ushort CloseCode { get; }
    DateTime StartActivity { get; set; }
    DateTime LastActivity { get; set; }
    bool IsConnected { get; }

    event PeerActionHandler? OnConnectionOpenEvent, OnConnectionCloseEvent;
    event Action<IIncomingMessage>? OnMessageReceivedEvent;

    /// <summary>Whatever was sent before still goes out.</summary>
    void Disconnect(string reason = "");
    void Disconnect(ushort code, string reason);

    void SetProperty(uint id, object? data);
    object? GetProperty(uint id);
    object? GetProperty(uint id, object? defaultValue);

    // An extension is found only under the type that it was added as.
    T AddExtension<T>(T extension) where T : class, IPeerExtension;
    bool ClearExtension<T>() where T : class, IPeerExtension;
    T? GetExtension<T>() where T : class, IPeerExtension;
    bool TryGetExtension<T>([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? extension) where T : class, IPeerExtension;
    bool HasExtension<T>() where T : class, IPeerExtension;
}
