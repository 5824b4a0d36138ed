/*
 * Sends a room server's notices, addressed either to listed peers or to a whole room. Each public
 * method ends in Send, which wraps the packet and leaves the connection check, logging and
 * callback to VexNotificationClient.Send.
 */
namespace Touchline;

/// <summary>Notices that a room server sends. Ids of recipients are those on the master server.</summary>
public partial class VexNotificationServer(IClientSocket connection) : VexBaseClient(connection)
{
    public void NotifyRecipient(int peerId, string message, SuccessCallback? callback, IClientSocket? connection = null) => NotifyRecipients([peerId], message, callback, connection);

    /// <summary>
    /// RoomId isn't set here, just as NotifyRoom leaves Recipients unset; a packet uses one way of
    /// addressing.
    /// </summary>
    public void NotifyRecipients(List<int> peerIds, string message, SuccessCallback? callback, IClientSocket? connection = null) =>
        Send(new() { Recipients = peerIds, Message = message }, callback, connection);

    /// <summary>
    /// The empty list means that nobody in the room is left out.
    /// </summary>
    public void NotifyRoom(int roomId, string message, SuccessCallback? callback, IClientSocket? connection = null) => NotifyRoom(roomId, [], message, callback, connection);

    public void NotifyRoom(int roomId, List<int> ignoreRecipients, string message, SuccessCallback? callback, IClientSocket? connection = null) =>
        Send(new() { RoomId = roomId, IgnoreRecipients = ignoreRecipients, Message = message }, callback, connection);

    void Send(NotificationPacket packet, SuccessCallback? callback, IClientSocket? connection) => VexNotificationClient.Send(connection ?? Connection,
        MessageHelper.Create(VexOpCodes.Notification, packet), "Unknown error occurred while sending notification to recipients", callback);
}
