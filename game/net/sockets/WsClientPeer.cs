/*
 * Sends the client's messages over a WebSocket, but holds them in delayedMessages until the flush
 * that SendDelayedMessages schedules. From then on the queue is null and SendMessage passes frames
 * straight on.
 */
using Turf;

namespace Touchline;

/// <summary>The server as its client sees it. Frames of the first moment wait, so that the server is ready for them.</summary>
public sealed class WsClientPeer(WebSocket socket) : BasePeer
{
    const float delay = 0.2f; // s

    readonly Lock _guard = new();
    Queue<byte[]>? delayedMessages = [];

    public override bool IsConnected => socket.IsConnected;

    public override void Disconnect(string reason = "") => Disconnect(1000, reason);
    public override void Disconnect(ushort code, string reason) => socket.Close(code, reason);

    public override void SendMessage(IOutgoingMessage message, DeliveryMethod deliveryMethod)
    {
        if (!IsConnected) return;
        lock (_guard)
        {
            if (delayedMessages != null)
            {
                delayedMessages.Enqueue(message.ToBytes());
                return;
            }
        }
        Vex.TrafficStatistics.RegisterOpCodeTrafic(message.OpCode, message.Data.Length, TrafficType.Outgoing);
        socket.Send(message.ToBytes());
    }

    public void SendDelayedMessages() => Later.Call(delay, () =>
    {
        lock (_guard)
        {
            // Sending and setting null happen under one lock, so a SendMessage from another thread
            // can't overtake the waiting frames or add to a queue that is already emptied. A
            // second flush finds null and sends nothing.
            foreach (byte[] frame in delayedMessages ?? []) socket.Send(frame);
            delayedMessages = null;
        }
    });
}
