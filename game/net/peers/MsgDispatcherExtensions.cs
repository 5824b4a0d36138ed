/*
 * Shortens sending for peers and connections alike. The overloads that take an optional callback
 * build the message with MessageHelper and meet in the last one, which chooses between a request
 * and a plain message. The overload with a DeliveryMethod goes straight to the dispatcher and
 * can't await an answer.
 */
namespace Touchline;

/// <summary>The ways to send: with a callback an answer is awaited, for the usual time unless another is given.</summary>
public static class MsgDispatcherExtensions
{
    /// <summary>
    /// Used for requests and plain messages unless the caller names a method.
    /// </summary>
    const DeliveryMethod Usual = DeliveryMethod.ReliableFragmentedSequenced;

    /// <summary>
    /// Returns nothing; a caller that needs the request's id must build the message itself and use
    /// the last overload.
    /// </summary>
    public static void SendMessage(this IMsgDispatcher to, ushort opCode, ResponseCallback? responseCallback = null, int? timeoutSecs = null) =>
        to.SendMessage(MessageHelper.Create(opCode), responseCallback, timeoutSecs);

    public static void SendMessage(this IMsgDispatcher to, ushort opCode, ISerializablePacket packet, ResponseCallback? responseCallback = null, int? timeoutSecs = null) =>
        to.SendMessage(MessageHelper.Create(opCode, packet), responseCallback, timeoutSecs);

    public static void SendMessage(this IMsgDispatcher to, ushort opCode, ISerializablePacket packet, DeliveryMethod method) =>
        to.SendMessage(MessageHelper.Create(opCode, packet), method);

    public static void SendMessage(this IMsgDispatcher to, ushort opCode, byte[] data, ResponseCallback? responseCallback = null, int? timeoutSecs = null) =>
        to.SendMessage(MessageHelper.Create(opCode, data), responseCallback, timeoutSecs);

    public static void SendMessage(this IMsgDispatcher to, ushort opCode, string data, ResponseCallback? responseCallback = null, int? timeoutSecs = null) =>
        to.SendMessage(MessageHelper.Create(opCode, data), responseCallback, timeoutSecs);

    public static void SendMessage(this IMsgDispatcher to, ushort opCode, int data, ResponseCallback? responseCallback = null, int? timeoutSecs = null) =>
        to.SendMessage(MessageHelper.Create(opCode, data), responseCallback, timeoutSecs);

    /// <summary>The request's id; -1 without a callback or a connection.</summary>
    public static int SendMessage(this IMsgDispatcher to, IOutgoingMessage message, ResponseCallback? responseCallback = null, int? timeoutSecs = null)
    {
        // The default is read at each call, so a change to it affects later requests only. A
        // time-out given without a callback has no effect.
        if (responseCallback != null) return to.SendMessage(message, responseCallback, timeoutSecs ?? BasePeer.DefaultTimeoutSecs, Usual);
        // Binds to the interface's own method, which registers no request; hence the -1.
        to.SendMessage(message, Usual);
        return -1;
    }
}
