/*
 * Runs the chat: it ties connections to chat users, keeps the channels and delivers messages.
 * Requests enter through handlers registered in Initialize, which take the lock and, except for
 * picking a name, look up the chat user first. A chat user comes from a sign-in or a picked name
 * through AddChatUser and goes through RemoveChatUser on sign-out, disconnection or renaming.
 * Users, channels and history are shared state under one lock, which the event handlers and
 * ChangeUsername take themselves.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Turf;

namespace Touchline;

/// <summary>Chat in channels and between two users, and the lines that run over every screen.</summary>
public partial class ChatModule : BaseServerModule
{
    /// <summary>
    /// Messages addressed to this channel are kept as history. The name has 5 letters, just enough
    /// for the default minimum, so a higher minimum would stop a join from creating it.
    /// </summary>
    const string World = "World", Unidentified = "Chat cannot identify you";
    const int HistoryLength = 50;

    public bool useAuthModule = true;
    public bool useCensorModule = true;
    public bool setFirstChannelAsLocal = true;
    public bool setLastChannelAsLocal = true;
    public bool allowUsernamePicking = true;
    public int minChannelNameLength = 5;
    public int maxChannelNameLength = 25;

    protected CensorModule? censorModule;
    protected AuthModule? authModule;

    // All of the chat is read and changed under this lock: requests, sign-ins and disconnections come on many threads.
    readonly Lock _talking = new();

    /// <summary>
    /// By username, with upper and lower case distinct, as in a channel's own list.
    /// </summary>
    public Dictionary<string, ChatUserPeerExtension> ChatUsers { get; } = [];
    /// <summary>
    /// A channel stays here when its last member leaves, so a later join finds the same object.
    /// </summary>
    public Dictionary<string, ChatChannel> ChatChannels { get; } = [];
    public Dictionary<string, List<ChatMessagePacket>> ChatsHistory { get; } = [];

    protected override void Created()
    {
        base.Created();
        // Either module may be missing; Initialize then gets null, and later uses check for it.
        AddOptionalDependency<AuthModule>();
        AddOptionalDependency<CensorModule>();
    }

    public override void Initialize(IServer server)
    {
        // Not wrapped in Identified, since this request is how a connection without a sign-in
        // becomes a chat user.
        Handle(VexOpCodes.PickUsername, OnPickUsernameRequestHandler);
        Handle(VexOpCodes.JoinChannel, Identified(OnJoinChannelRequestHandler));
        Handle(VexOpCodes.LeaveChannel, Identified(OnLeaveChannelRequestHandler));
        Handle(VexOpCodes.SetDefaultChannel, Identified(OnSetDefaultChannelRequestHandler));
        Handle(VexOpCodes.GetUsersInChannel, Identified(OnGetUsersInChannelRequestHandler));
        Handle(VexOpCodes.ChatMessage, Identified(OnChatMessageHandler));
        Handle(VexOpCodes.GetCurrentChannels, Identified(OnGetCurrentChannelsRequestHandler));

        (authModule, censorModule) = (server.GetModule<AuthModule>(), server.GetModule<CensorModule>());
        // Comes after authModule is set, because the reading task sends its lines through it.
        StartAnnouncements();
        if (useAuthModule && authModule != null)
        {
            // These events do not pass through Handle, so their handlers take the lock themselves.
            authModule.OnUserLoggedInEvent += OnUserLoggedInEventHandler;
            authModule.OnUserLoggedOutEvent += OnUserLoggedOutEventHandler;
        }
        else if (useAuthModule) logger.Error($"{GetType().Name} was set to use AuthModule, but AuthModule was not found");
        if (useCensorModule && censorModule == null) logger.Error($"{GetType().Name} was set to use CensorModule, but CensorModule was not found");

        // Each handler runs wholly under the lock, so what it checks still holds when it acts. For
        // the same reason it should not wait for anything slow: all other chat would stand still.
        // An exception is logged and answered as an error, so the client is not left waiting.
        void Handle(ushort operation, IncommingMessageHandler handle) => server.RegisterMessageHandler(operation, message =>
        {
            try
            {
                lock (_talking) handle(message);
            }
            catch (Exception failure)
            {
                logger.Error(failure.Message);
                message.Respond(failure.Message, ResponseStatus.Error);
            }
        });

        // Wraps a handler so that it receives the chat user of the connection; a connection
        // without one is answered as unauthorized. The late sign-in is made up for by calling the
        // event's handler directly. That takes the lock a second time on the same thread, which
        // Lock allows.
        IncommingMessageHandler Identified(Action<IIncomingMessage, ChatUserPeerExtension> handle) => message =>
        {
            // A user may talk before the event of his sign-in is here.
            if (useAuthModule && !message.Peer.HasExtension<ChatUserPeerExtension>() && authModule?.GetLoggedInUserByPeerId(message.Peer) is { } signedIn) OnUserLoggedInEventHandler(signedIn);
            if (message.Peer.TryGetExtension<ChatUserPeerExtension>(out var user)) handle(message, user);
            else message.Respond(Unidentified, ResponseStatus.Unauthorized);
        };
    }

    protected virtual ChatUserPeerExtension CreateChatUser(IPeer peer, string username)
    {
        logger.Debug("Created new chat user " + username);
        return new(peer, username);
    }

    protected virtual bool AddChatUser(ChatUserPeerExtension user)
    {
        // Comes first, so a taken name leaves the connection, its events and its extension
        // untouched.
        if (!ChatUsers.TryAdd(user.Username, user))
        {
            logger.Error($"Trying to add user {user.Username} to chat, but one is already connected");
            return false;
        }
        // Subscribed before IsConnected is read below. The other way round, a connection closing
        // between the two steps would leave its user in the chat for good.
        user.Peer.OnConnectionCloseEvent += OnClientDisconnected;
        user.Peer.AddExtension(user);
        logger.Debug($"User {user.Username} has been successfully added to chat");
        if (!user.Peer.IsConnected) RemoveChatUser(user); // closed before anybody listened
        return true;
    }

    protected virtual void RemoveChatUser(ChatUserPeerExtension user)
    {
        // The entry goes only if it is this very user; the name may by now belong to another
        // connection.
        if (ChatUsers.GetValueOrDefault(user.Username) == user) ChatUsers.Remove(user.Username);
        // A copy, because RemoveUser takes the channel out of the set that would be looped over.
        foreach (var channel in user.CurrentChannels.ToArray()) channel.RemoveUser(user);
        user.Peer.OnConnectionCloseEvent -= OnClientDisconnected;
        logger.Debug($"User {user.Username} has been successfully removed from chat");
    }

    /// <summary>A new name for somebody who already chats.</summary>
    public void ChangeUsername(IPeer peer, string newUsername, bool joinSameChannels = true)
    {
        lock (_talking)
        {
            if (!peer.TryGetExtension<ChatUserPeerExtension>(out var old)) return;
            // Must be read before RemoveChatUser, which empties the channels and clears the
            // default.
            var (channels, home) = (old.CurrentChannels.ToArray(), old.DefaultChannel);
            RemoveChatUser(old);
            var user = CreateChatUser(peer, newUsername);
            if (!AddChatUser(user) || !joinSameChannels) return;
            // Channels hold user objects under their names, so the new user has to join each one
            // afresh. Their other members are told of a leaving and a joining.
            foreach (var channel in channels) GetOrCreateChannel(channel.Name)?.AddUser(user);
            // A default channel is restored only where the new user really became a member.
            if (home?.Has(user) == true) user.DefaultChannel = home;
        }
    }

    protected virtual void OnUserLoggedInEventHandler(IUserPeerExtension user)
    {
        lock (_talking)
        {
            // Identified may have added this user before the event came; the second call then
            // changes nothing.
            if (user.Peer!.TryGetExtension<ChatUserPeerExtension>(out var known) && known.Username == user.Username) return;
            Leave(user.Peer!); // gives back a name that was picked before
            AddChatUser(CreateChatUser(user.Peer!, user.Username));
        }
    }

    protected virtual void OnUserLoggedOutEventHandler(IUserPeerExtension user) => Leave(user.Peer!);

    protected virtual void OnClientDisconnected(IPeer peer) => Leave(peer);

    /// <summary>
    /// Can run twice for one connection, at sign-out and again at closing. The second time the
    /// name, the channels and the subscription are already gone, so nothing happens.
    /// </summary>
    void Leave(IPeer peer)
    {
        lock (_talking)
            if (peer.TryGetExtension<ChatUserPeerExtension>(out var user)) RemoveChatUser(user);
    }

    /// <summary>
    /// With the censor switched off, forbidden words in names are ignored.
    /// </summary>
    protected virtual ChatChannel? GetOrCreateChannel(string channelName) => GetOrCreateChannel(channelName, !useCensorModule);

    /// <summary>Null when the name won't do.</summary>
    protected virtual ChatChannel? GetOrCreateChannel(string channelName, bool ignoreForbidden)
    {
        // Length and words are checked for new names alone; a channel that exists is returned as
        // it is. With the defaults, a new name of 4 characters is refused, 5 to 25 are accepted
        // and 26 is refused.
        if (ChatChannels.TryGetValue(channelName, out var channel)) return channel;
        if (channelName.Length < minChannelNameLength || channelName.Length > maxChannelNameLength) return null;
        // Without a censor module the comparison with true fails, and the name passes.
        if (!ignoreForbidden && censorModule?.HasCensoredWord(channelName) == true) return null;
        logger.Debug("done create " + channelName);
        return ChatChannels[channelName] = new(channelName);
    }

    /// <summary>
    /// The checks run from general to specific, so the user reads the first reason that applies.
    /// The name can't be taken between the check and AddChatUser, as the lock is held throughout.
    /// </summary>
    protected virtual void OnPickUsernameRequestHandler(IIncomingMessage message)
    {
        string name = message.AsString();
        if (!allowUsernamePicking) message.Respond("Username picking is disabled", ResponseStatus.Failed);
        else if (name.Contains(' ')) message.Respond("Username cannot contain whitespaces", ResponseStatus.Failed);
        else if (message.Peer.TryGetExtension<ChatUserPeerExtension>(out var known)) message.Respond("You're already identified as: " + known.Username, ResponseStatus.Failed);
        else if (ChatUsers.ContainsKey(name)) message.Respond("There's already a user who has the same username", ResponseStatus.Failed);
        else if (!AddChatUser(CreateChatUser(message.Peer, name))) message.Respond("Failed to add user to chat", ResponseStatus.Failed);
        else message.Respond(ResponseStatus.Success);
    }

    protected virtual void OnJoinChannelRequestHandler(IIncomingMessage message, ChatUserPeerExtension user)
    {
        string name = message.AsString();
        // Joining a channel twice fails here, since AddUser refuses a name that is already in it.
        if (GetOrCreateChannel(name) is not { } channel || !channel.AddUser(user))
        {
            message.Respond($"Failed to join a channel \"{name}\"", ResponseStatus.Failed);
            return;
        }
        // The count includes the channel just joined, so 1 means it is his first.
        if (setFirstChannelAsLocal && user.CurrentChannels.Count == 1) user.DefaultChannel = channel;
        // The history of World goes along with a join to whichever channel. It is JSON text held
        // as a string inside the answer's JSON, so a reader has to parse twice; it is empty while
        // nothing has been said.
        string history = ChatsHistory.TryGetValue(World, out var said) ? Json.Mapped(said) : "";
        message.Respond(Json.Document(new JsonObject { ["chathistory"] = history }), ResponseStatus.Success);
    }

    protected virtual void OnLeaveChannelRequestHandler(IIncomingMessage message, ChatUserPeerExtension user)
    {
        if (!ChatChannels.TryGetValue(message.AsString(), out var channel))
        {
            message.Respond("This channel does not exist", ResponseStatus.Failed);
            return;
        }
        channel.RemoveUser(user);
        // RemoveUser has cleared the default if it was the channel left. Somebody in two channels
        // who leaves one thus talks in the other from now on.
        if (setLastChannelAsLocal && user.CurrentChannels.Count == 1) user.DefaultChannel = user.CurrentChannels.First();
        message.Respond(ResponseStatus.Success);
    }

    protected virtual void OnSetDefaultChannelRequestHandler(IIncomingMessage message, ChatUserPeerExtension user)
    {
        if (GetOrCreateChannel(message.AsString()) is not { } channel)
        {
            message.Respond("This channel is forbidden", ResponseStatus.Failed);
            return;
        }
        channel.AddUser(user); // a member stays one
        user.DefaultChannel = channel;
        message.Respond(ResponseStatus.Success);
    }

    protected virtual void OnGetUsersInChannelRequestHandler(IIncomingMessage message, ChatUserPeerExtension user)
    {
        // An unknown name that passes the checks creates the channel, and the answer is then an
        // empty list.
        if (GetOrCreateChannel(message.AsString()) is { } channel) message.Respond(channel.Users.Select(member => member.Username).ToBytes(), ResponseStatus.Success);
        else message.Respond("This channel is forbidden", ResponseStatus.Failed);
    }

    protected virtual void OnGetCurrentChannelsRequestHandler(IIncomingMessage message, ChatUserPeerExtension user) => message.Respond(new ChatChannelsListPacket
    {
        Channels = [.. user.CurrentChannels.Select(channel => new ChatChannelInfo { Name = channel.Name, OnlineCount = channel.Users.Count })]
    }, ResponseStatus.Success);

    protected virtual void OnChatMessageHandler(IIncomingMessage message, ChatUserPeerExtension sender)
    {
        if (!TryHandleChatMessage(message.AsPacket<ChatMessagePacket>(), sender, message)) message.Respond("Invalid message", ResponseStatus.NotHandled);
    }

    /// <summary>Also answers the sender, unless nothing here can handle the message.</summary>
    protected virtual bool TryHandleChatMessage(ChatMessagePacket chatMessage, ChatUserPeerExtension sender, IIncomingMessage message)
    {
        (chatMessage.Sender, chatMessage.Time) = (sender.Username, Clock.UtcNow.ToString(DateFormat, CultureInfo.InvariantCulture));
        // Runs before any delivery, so nobody else sees a refused text.
        if (useCensorModule && censorModule?.HasCensoredWord(chatMessage.Message) == true)
        {
            TellSender("Your text message contains forbidden word. Please be kind to all chat users");
            return false;
        }

        switch (chatMessage.MessageType)
        {
            // The guard makes this case match only when the receiver is online; otherwise the next
            // case takes the message, so their order matters.
            case ChatMessageType.PrivateMessage when ChatUsers.TryGetValue(chatMessage.Receiver, out var receiver):
                receiver.Peer.SendMessage(VexOpCodes.ChatMessage, chatMessage);
                // The sender gets the message back too, with the name and time the server filled
                // in.
                sender.Peer.SendMessage(VexOpCodes.ChatMessage, chatMessage);
                message.Respond(ResponseStatus.Success);
                return true;
            case ChatMessageType.PrivateMessage:
                // Built before TellSender, which overwrites the receiver in the same packet.
                string offline = $"User '{chatMessage.Receiver}' is not online";
                message.Respond(offline, ResponseStatus.Failed);
                TellSender(offline);
                return false;
            case ChatMessageType.ChannelMessage when chatMessage.Receiver == "":
                return Say(sender.DefaultChannel, "No channel is set to be your local channel");
            case ChatMessageType.ChannelMessage:
                // A channel that does not exist and one the sender is not in get the same refusal.
                var channel = ChatChannels.GetValueOrDefault(chatMessage.Receiver);
                return Say(channel?.Has(sender) == true ? channel : null, $"You're not in the '{chatMessage.Receiver}' channel");
            default:
                return false;
        }

        // A null channel stands for a refusal, whose text the caller supplies for its own case.
        bool Say(ChatChannel? channel, string refusal)
        {
            if (channel == null)
            {
                message.Respond(refusal, ResponseStatus.Failed);
                return false;
            }
            if (chatMessage.Receiver == World) Remember(chatMessage);
            channel.BroadcastMessage(chatMessage);
            message.Respond(ResponseStatus.Success);
            return true;
        }

        // Reuses the incoming packet as a private message from "Admin", so the user's own text is
        // gone afterwards. Call it last.
        void TellSender(string text)
        {
            (chatMessage.MessageType, chatMessage.Receiver, chatMessage.Sender, chatMessage.Message) = (ChatMessageType.PrivateMessage, sender.Username, "Admin", text);
            sender.Peer.SendMessage(VexOpCodes.ChatMessage, chatMessage);
        }
    }

    /// <summary>Only what everybody was told: newcomers read it too.</summary>
    void Remember(ChatMessagePacket chatMessage)
    {
        if (!ChatsHistory.TryGetValue(World, out var said)) ChatsHistory[World] = said = [];
        // With 50 messages kept, the first is dropped before the next is added, so the list stays
        // at 50, oldest first.
        if (said.Count >= HistoryLength) said.RemoveAt(0);
        // A copy, because the same packet object is handed on to BroadcastMessage, which writes to
        // it.
        said.Add(chatMessage.Copy());
    }
}
