/*
 * Ties a WsService session to BasePeer: the session's events become notifications and received
 * data, and SendMessage leads back to the session. Until 200 ms after OnOpen, outgoing frames wait
 * in delayedMessages. SendDelayedMessagesAsync then sends them, sets the queue to null and carries
 * out a Disconnect that came meanwhile. Both the queue and the delayed close are guarded by
 * _guard.
 */
using System.Net.WebSockets;

namespace Touchline;

/// <summary>A client as the server sees it. Frames of its first moment wait, so that it is ready for them.</summary>
public sealed class WsServerPeer : BasePeer
{
    const int Delay = 200; // ms

    readonly WsService serviceForPeer;
    readonly Lock _guard = new();
    Queue<byte[]>? delayedMessages = [];
    (ushort Code, string Reason)? _delayedClose;
    /// <summary>
    /// Read in OnMessage without the lock, hence volatile. It is set even when the close itself is
    /// delayed.
    /// </summary>
    volatile bool _isSentAway;

    public WsServerPeer(WsService service)
    {
        serviceForPeer = service;
        service.OnOpenEvent += OnOpen;
        service.OnMessageEvent += OnMessage;
        service.OnCloseEvent += NotifyConnectionCloseEvent;
        service.OnErrorEvent += OnError;
    }

    public override bool IsConnected => serviceForPeer.ReadyState == WebSocketState.Open;

    public override void Disconnect(string reason = "") => Disconnect(1000, reason);

    public override void Disconnect(ushort code, string reason)
    {
        _isSentAway = true;
        lock (_guard)
        {
            // Null means that the first moment is over. Before that the earliest close is kept:
            // after Disconnect(1000, "a") and Disconnect(1001, "b"), the client is sent 1000 and
            // "a".
            if (delayedMessages == null) serviceForPeer.Disconnect(code, reason);
            else _delayedClose ??= (code, reason); // an answer before it still reaches the client
        }
    }

    public override void SendMessage(IOutgoingMessage message, DeliveryMethod deliveryMethod)
    {
        if (!IsConnected)
        {
            logger.Error($"Server is trying to send data to peer {Id}, but it is not connected");
            return;
        }
        lock (_guard)
        {
            if (delayedMessages != null)
            {
                delayedMessages.Enqueue(message.ToBytes());
                return;
            }
        }
        Vex.TrafficStatistics.RegisterOpCodeTrafic(message.OpCode, message.Data.Length, TrafficType.Outgoing);
        serviceForPeer.SendAsync(message.ToBytes());
    }

    protected override void Dispose(bool disposing)
    {
        serviceForPeer.Dispose();
        // Emptied but not set to null, since a pending SendDelayedMessagesAsync still walks
        // through it.
        lock (_guard) delayedMessages?.Clear();
        base.Dispose(disposing);
    }

    void OnOpen()
    {
        // Not awaited: the notification goes out at once, and what its listeners send in the
        // meantime is queued.
        _ = SendDelayedMessagesAsync();
        NotifyConnectionOpenEvent();
    }

    /// <summary>Who was sent away may go on talking until the connection ends; nobody listens.</summary>
    void OnMessage(byte[] frame)
    {
        if (!_isSentAway) HandleReceivedData(frame);
    }

    void OnError(string message)
    {
        logger.Error(message);
        NotifyConnectionCloseEvent(1006, message);
    }

    async Task SendDelayedMessagesAsync()
    {
        await Task.Delay(Delay);
        lock (_guard)
        {
            foreach (byte[] frame in delayedMessages!) serviceForPeer.SendAsync(frame);
            delayedMessages = null;
            // Must follow the frames, because the session's close goes behind everything sent
            // before.
            if (_delayedClose is { } close) serviceForPeer.Disconnect(close.Code, close.Reason);
        }
    }
}
