/*
 * Carries a client's chat over a connection to the server. Requests about names and channels go
 * through Ask, requests for lists through AskForList, and both kinds of message through
 * SendMessage; each takes another connection in place of the client's own. What arrives unasked
 * reaches the handlers registered in the constructor, which turn it into the three events.
 */
namespace Touchline;

/// <summary>
/// On failure the list is empty, not null, and error says why; on success error is empty.
/// </summary>
public delegate void ChatChannelsCallback(List<ChatChannelInfo> channels, string error);
public delegate void ChatUsersCallback(List<string> users, string error);
public delegate void ChatUserHandler(string channel, string user);
public delegate void ChatMessageHandler(ChatMessagePacket message);

/// <summary>A client's chat.</summary>
public partial class VexChatClient : VexBaseClient
{
    public event ChatUserHandler? OnUserLeftChannelEvent, OnUserJoinedChannelEvent;
    public event ChatMessageHandler? OnMessageReceivedEvent;

    public VexChatClient(IClientSocket connection) : base(connection)
    {
        // The event is read when a message arrives, not when the handler is registered, so those
        // who subscribe later are told too.
        RegisterMessageHandler(VexOpCodes.UserJoinedChannel, message => Tell(OnUserJoinedChannelEvent, message));
        RegisterMessageHandler(VexOpCodes.UserLeftChannel, message => Tell(OnUserLeftChannelEvent, message));
        RegisterMessageHandler(VexOpCodes.ChatMessage, message => OnMessageReceivedEvent?.Invoke(message.AsPacket<ChatMessagePacket>()));

        static void Tell(ChatUserHandler? handler, IIncomingMessage message)
        {
            // The channel comes first, then the user. A message with fewer than two texts is
            // dropped silently, and further texts are ignored.
            if (new List<string>().FromBytes(message.AsBytes()) is [var channel, var user, ..]) handler?.Invoke(channel, user);
        }
    }

    public void PickUsername(string username, SuccessCallback? callback, IClientSocket? connection = null) => Ask(VexOpCodes.PickUsername, username, callback, connection);
    public void JoinChannel(string channel, SuccessCallback? callback, IClientSocket? connection = null) => Ask(VexOpCodes.JoinChannel, channel, callback, connection);
    public void LeaveChannel(string channel, SuccessCallback? callback, IClientSocket? connection = null) => Ask(VexOpCodes.LeaveChannel, channel, callback, connection);
    public void SetDefaultChannel(string channel, SuccessCallback? callback, IClientSocket? connection = null) => Ask(VexOpCodes.SetDefaultChannel, channel, callback, connection);

    /// <summary>
    /// The lambda around callback is needed because AskForList takes an Action, and C# doesn't
    /// convert one delegate type to another by itself.
    /// </summary>
    public void GetMyChannels(ChatChannelsCallback callback, IClientSocket? connection = null) => AskForList(MessageHelper.Create(VexOpCodes.GetCurrentChannels),
        answer => answer.AsPacket<ChatChannelsListPacket>().Channels, (channels, error) => callback(channels, error), connection ?? Connection);

    public void GetUsersInChannel(string channel, ChatUsersCallback callback, IClientSocket? connection = null) => AskForList(MessageHelper.Create(VexOpCodes.GetUsersInChannel, channel),
        answer => new List<string>().FromBytes(answer.AsBytes()), (users, error) => callback(users, error), connection ?? Connection);

    public void SendToDefaultChannel(string message, SuccessCallback? callback, IClientSocket? connection = null) => SendChannelMessage("", message, callback, connection);

    /// <summary>
    /// The message type decides how Receiver is meant: here it holds a channel, in
    /// SendPrivateMessage a user.
    /// </summary>
    public void SendChannelMessage(string channel, string message, SuccessCallback? callback, IClientSocket? connection = null) =>
        SendMessage(new() { MessageType = ChatMessageType.ChannelMessage, Receiver = channel, Message = message }, callback, connection);

    public void SendPrivateMessage(string receiver, string message, SuccessCallback? callback, IClientSocket? connection = null) =>
        SendMessage(new() { MessageType = ChatMessageType.PrivateMessage, Receiver = receiver, Message = message }, callback, connection);

    public void SendMessage(ChatMessagePacket packet, SuccessCallback? callback, IClientSocket? connection = null) =>
        (connection ?? Connection).SendMessage(VexOpCodes.ChatMessage, packet, Vex.Create.SuccessCallback(callback));

    /// <summary>
    /// Without a connection nothing is sent or queued, and the callback hears of it before this
    /// method returns. Otherwise it waits for the answer.
    /// </summary>
    void Ask(ushort operation, string text, SuccessCallback? callback, IClientSocket? connection)
    {
        connection ??= Connection;
        if (connection.IsConnected) connection.SendMessage(operation, text, Vex.Create.SuccessCallback(callback));
        else callback?.Invoke(false, "Not connected");
    }

    /// <summary>
    /// Reads the answer with the caller's function, so that channels and users share one way of
    /// handling errors. The callback can't be null here, and it may run before this method returns
    /// when there is no connection.
    /// </summary>
    static void AskForList<T>(IOutgoingMessage request, Func<IIncomingMessage, List<T>> read, Action<List<T>, string> callback, IClientSocket connection)
    {
        if (!connection.IsConnected) callback([], "Not connected");
        else connection.SendMessage(request, (status, answer) =>
        {
            // Only a successful answer is parsed, and it must have a body. A failed one may lack
            // it, and then "Unknown error" stands in for its text.
            if (status == ResponseStatus.Success) callback(read(answer!), "");
            else callback([], answer?.AsString("Unknown error") ?? "Unknown error");
        });
    }
}
