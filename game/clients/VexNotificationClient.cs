/*
 * Receives the server's notices and raises them as an event, and switches their delivery on or off
 * by request. Notices enter through the handler registered in the constructor or through Receive
 * directly. Send is shared with VexNotificationServer, so both report failures alike.
 */
namespace Touchline;

public delegate void NotificationEvent(string message);

/// <summary>Notices to this client.</summary>
public partial class VexNotificationClient : VexBaseClient
{
    public event NotificationEvent? OnNotificationReceivedEvent;

    public VexNotificationClient(IClientSocket connection) : base(connection) => connection.RegisterMessageHandler(VexOpCodes.Notification, message =>
    {
        // A notice without text is dropped, so it is neither logged nor raised.
        if (message.AsString("") is { Length: > 0 } text) Receive(text);
    });

    /// <summary>The account's client hands notices over when it handles them on the same connection.</summary>
    internal void Receive(string text)
    {
        Logs.Debug("Notification from server: " + text);
        OnNotificationReceivedEvent?.Invoke(text);
    }

    public void Subscribe(SuccessCallback? callback, IClientSocket? connection = null) =>
        Ask(VexOpCodes.SubscribeToNotifications, "Unknown error occurred while requesting a subscription to notifications", callback, connection ?? Connection);

    public void Unsubscribe(SuccessCallback? callback, IClientSocket? connection = null) =>
        Ask(VexOpCodes.UnsubscribeFromNotifications, "Unknown error occurred while requesting an unsubscription from notifications", callback, connection ?? Connection);

    static void Ask(ushort operation, string unknownError, SuccessCallback? callback, IClientSocket connection) =>
        Send(connection, MessageHelper.Create(operation), unknownError, callback);

    /// <summary>
    /// Failures are logged even when the caller gives no callback. Without a connection the message
    /// is dropped, not kept for later, and the callback runs before this method returns.
    /// </summary>
    internal static void Send(IClientSocket connection, IOutgoingMessage message, string unknownError, SuccessCallback? callback)
    {
        if (!connection.IsConnected)
        {
            Logs.Error("Not connected");
            callback?.Invoke(false, "Not connected");
            return;
        }
        // The wrapper logs first and then passes the result on unchanged.
        connection.SendMessage(message, Vex.Create.SuccessCallback((isSuccessful, error) =>
        {
            if (!isSuccessful) Logs.Error(error);
            callback?.Invoke(isSuccessful, error);
        }, unknownError));
    }
}
