/*
 * Delivers short text notices to logged-in users over their connections. Recipients are kept by
 * user id: login or a subscribe message adds them, logout or an unsubscribe message removes them.
 * Other code calls the NoticeTo methods directly, while a peer with enough permission reaches a
 * room or chosen peers through the Notification message. Notices for everybody can also be
 * promised, which means kept in a short list and sent to each user at login.
 */
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;

namespace Touchline;

/// <summary>Somebody who gets notices.</summary>
public sealed class NotificationRecipient(string userId, IPeer peer)
{
    public string UserId => userId;
    public IPeer Peer => peer;

    public void Notify(string message) => peer.SendMessage(VexOpCodes.Notification, message);
}

/// <summary>Short notices for one user, a room or everybody. The latest for everybody also reach those who come later.</summary>
public class NotificationModule : BaseServerModule
{
    const string About = "This is the NotificationModule theat helps rooms send notifications to their players or helps admins of Master server send notifications to list of recipients";

    /// <summary>
    /// Decides only whether logins and logouts are followed. The sending methods look at authModule
    /// itself.
    /// </summary>
    public bool useAuthModule = true;
    public bool useRoomsModule = true;
    public int notifyPermissionLevel = 1;
    /// <summary>
    /// Must be at least 1: the list is trimmed before adding, and RemoveAt(0) throws on an empty
    /// list.
    /// </summary>
    public int maxPromisedMessages = 10;

    /// <summary>
    /// One entry per user id, so a user gets notices over one connection at a time, the one added
    /// last.
    /// </summary>
    readonly ConcurrentDictionary<string, NotificationRecipient> registeredRecipients = [];
    readonly List<string> promisedMessages = []; // oldest first; also their lock
    AuthModule? authModule;
    RoomsModule? roomsModule;

    protected override void Created()
    {
        base.Created();
        // Both are optional, so the fields set in Initialize may stay null, and the sending
        // methods check for that.
        AddOptionalDependency<AuthModule>();
        AddOptionalDependency<RoomsModule>();
    }

    public override void Initialize(IServer server)
    {
        (authModule, roomsModule) = (server.GetModule<AuthModule>(), server.GetModule<RoomsModule>());
        if (useAuthModule && authModule != null)
        {
            authModule.OnUserLoggedInEvent += OnUserLoggedInEventHandler;
            authModule.OnUserLoggedOutEvent += OnUserLoggedOutEventHandler;
        }
        else if (useAuthModule) logger.Error($"{GetType().Name} was set to use AuthModule, but AuthModule was not found");
        if (useRoomsModule && roomsModule == null)
            logger.Error($"{GetType().Name} was set to use RoomsModule, but RoomsModule was not found. It means that room players cannot receive notifications");

        Handle(VexOpCodes.SubscribeToNotifications, OnSubscribeToNotificationsMessageHandler);
        Handle(VexOpCodes.UnsubscribeFromNotifications, OnUnsubscribeFromNotificationsMessageHandler);
        Handle(VexOpCodes.Notification, OnNotificationMessageHandler);

        // Lets the handlers throw: the failure is logged and the sender gets Error. Unlike the
        // failure, success isn't answered here, so each handler must respond itself.
        void Handle(ushort operation, IncommingMessageHandler handle) => server.RegisterMessageHandler(operation, message =>
        {
            try
            {
                handle(message);
            }
            catch (Exception failure)
            {
                logger.Error(failure.Message);
                message.Respond(ResponseStatus.Error);
            }
        });
    }

    /// <summary>A user who comes over a new connection gets his notices there.</summary>
    public NotificationRecipient AddRecipient(IUserPeerExtension user) => registeredRecipients.AddOrUpdate(user.UserId,
        id => new(id, user.Peer!), (id, known) => known.Peer == user.Peer ? known : new(id, user.Peer!));

    public void RemoveRecipient(string userId) => registeredRecipients.TryRemove(userId, out _);
    public bool HasRecipient(string userId) => registeredRecipients.ContainsKey(userId);
    public NotificationRecipient? GetRecipient(string userId) => registeredRecipients.GetValueOrDefault(userId);
    public bool TryGetRecipient(string userId, [NotNullWhen(true)] out NotificationRecipient? recipient) => registeredRecipients.TryGetValue(userId, out recipient);

    /// <summary>
    /// A peer without the extension gives null, and null &gt;= 1 is false, so it has no permission.
    /// That holds even with a level of 0.
    /// </summary>
    protected virtual bool HasPermissionToNotify(IPeer peer) => peer.GetExtension<SecurityInfoPeerExtension>()?.PermissionLevel >= notifyPermissionLevel;

    protected virtual void OnUserLoggedInEventHandler(IUserPeerExtension user)
    {
        var recipient = AddRecipient(user);
        string[] missed;
        // Copied under the lock and sent after it, so a slow send doesn't hold up a NoticeToAll
        // that wants to add to the list.
        lock (promisedMessages) missed = [.. promisedMessages];
        foreach (string message in missed) recipient.Notify(message);
    }

    protected virtual void OnUserLoggedOutEventHandler(IUserPeerExtension user)
    {
        // A late logout of an old connection must not remove the new one. If the user has come
        // back over connection 2 when the logout of connection 1 arrives, the peers differ and the
        // entry stays. Removing by key and value also spares an entry that was replaced after the
        // lookup.
        if (TryGetRecipient(user.UserId, out var recipient) && recipient.Peer == user.Peer) registeredRecipients.TryRemove(new(user.UserId, recipient));
    }

    public virtual void NoticeToRoom(int roomId, List<int> ignoreRecipients, string message)
    {
        if (roomsModule == null)
        {
            logger.Error("This message is for room users, but rooms module is not found");
            return;
        }
        // An unknown room throws, which a sender of a Notification message sees as Error. The
        // ignored ids are peer ids, not user ids.
        foreach (var peer in roomsModule.GetPlayersOfRoom(roomId) ?? throw new InvalidOperationException($"There is no room {roomId}"))
            if (!ignoreRecipients.Contains(peer.Id)) Notify(peer, message);
    }

    public virtual void NoticeToRecipients(List<int> peerIds, string message)
    {
        if (authModule == null) logger.Error("This message is for authorized users, but auth module is not found");
        else foreach (int id in peerIds) Notify(Server.GetPeer(id), message);
    }

    /// <summary>
    /// Skips a missing peer, one without a user and a user who isn't a recipient, so one bad id
    /// doesn't stop the others. The notice goes over the connection stored for the user, which may
    /// be a newer one than this peer.
    /// </summary>
    void Notify(IPeer? peer, string message)
    {
        if (peer?.GetExtension<IUserPeerExtension>() is { } user && TryGetRecipient(user.UserId, out var recipient)) recipient.Notify(message);
    }

    /// <summary>A promised notice also reaches users who sign in later.</summary>
    public virtual void NoticeToAll(string message, bool addToPromise = false)
    {
        // Returns before the promise is stored, so without the auth module the notice isn't kept
        // either.
        if (authModule == null)
        {
            logger.Error("This message is for authorized users, but auth module is not found");
            return;
        }
        // A ConcurrentDictionary may change while it is enumerated, so logins and logouts can go
        // on during the sending.
        foreach (var (_, recipient) in registeredRecipients) recipient.Notify(message);
        if (!addToPromise) return;
        lock (promisedMessages)
        {
            // A repeated text has been sent again above but is stored once and keeps its old
            // place. With a limit of 10 and m1 to m10 stored, m11 drops m1 and leaves m2 to m11.
            if (promisedMessages.Contains(message)) return;
            if (promisedMessages.Count >= maxPromisedMessages) promisedMessages.RemoveAt(0);
            promisedMessages.Add(message);
        }
    }

    protected virtual void OnSubscribeToNotificationsMessageHandler(IIncomingMessage message)
    {
        if (message.Peer.GetExtension<IUserPeerExtension>() is { } user)
        {
            // Only registers the user; the promised notices are sent at login, not here.
            AddRecipient(user);
            message.Respond(ResponseStatus.Success);
            return;
        }
        message.Respond(ResponseStatus.Unauthorized);
        logger.Error("Unauthorized user is trying to subscribe to notifications");
    }

    protected virtual void OnUnsubscribeFromNotificationsMessageHandler(IIncomingMessage message)
    {
        // A peer without a user has nothing to remove and gets Success as well.
        if (message.Peer.GetExtension<IUserPeerExtension>() is { } user) RemoveRecipient(user.UserId);
        message.Respond(ResponseStatus.Success);
    }

    protected virtual void OnNotificationMessageHandler(IIncomingMessage message)
    {
        // Checked before the packet is read, so a peer without permission gets no further than
        // this.
        if (!HasPermissionToNotify(message.Peer))
        {
            message.Respond(ResponseStatus.Unauthorized);
            logger.Error("The room tries to send a notification, but does not have the right to do so");
            return;
        }
        var packet = message.AsPacket<NotificationPacket>();
        if (packet.Message == "")
        {
            message.Respond(ResponseStatus.Invalid);
            logger.Error("Message cannot be empty");
            return;
        }
        // A room comes before a list, and 0 counts as a room. RoomId 3 with recipients [7] reaches
        // only room 3; RoomId -1 with [7] reaches peer 7. When useRoomsModule is off, RoomId is
        // ignored and the list decides.
        if (useRoomsModule && packet.RoomId >= 0) NoticeToRoom(packet.RoomId, packet.IgnoreRecipients, packet.Message);
        else if (packet.Recipients.Count > 0) NoticeToRecipients(packet.Recipients, packet.Message);
        message.Respond(ResponseStatus.Success);
    }

    public override VexProperties Info()
    {
        var info = base.Info();
        info.Set("Description", About);
        info.Set("Recipients", registeredRecipients.Count);
        return info;
    }

    public override VexJson JsonInfo()
    {
        var json = base.JsonInfo();
        try
        {
            json.SetField("description", About);
            json.AddField("recipients", registeredRecipients.Count);
        }
        catch (Exception failure)
        {
            // A failure while filling in the fields is put into the JSON, so the caller still gets
            // the rest.
            json.AddField("error", failure.ToString());
        }
        return json;
    }
}
