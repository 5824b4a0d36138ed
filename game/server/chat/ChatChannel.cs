/*
 * Records who is in which channel from both sides: a channel maps names to users, and a user holds
 * the set of his channels. AddUser and RemoveUser change both sides together and then tell the
 * other members. Neither type takes a lock itself.
 */
namespace Touchline;

/// <summary>Somebody who chats. Read and changed only under the chat module's lock.</summary>
public sealed class ChatUserPeerExtension(IPeer peer, string username) : IPeerExtension
{
    /// <summary>
    /// Changed by ChatChannel's AddUser and RemoveUser; a change made elsewhere would let the two
    /// sides disagree.
    /// </summary>
    public HashSet<ChatChannel> CurrentChannels { get; } = [];
    public ChatChannel? DefaultChannel { get; set; }
    public string Username => username;
    public IPeer Peer => peer;
}

/// <summary>A room for talk. Read and changed only under the chat module's lock.</summary>
public class ChatChannel(string name)
{
    readonly Dictionary<string, ChatUserPeerExtension> channelUsers = [];

    public string Name => name;
    public IReadOnlyCollection<ChatUserPeerExtension> Users => channelUsers.Values;

    public bool AddUser(ChatUserPeerExtension user)
    {
        if (!IsUserAllowed(user)) return false;
        // Add throws on a name that is present, so an override of IsUserAllowed must still refuse
        // those.
        channelUsers.Add(user.Username, user);
        user.CurrentChannels.Add(this);
        NotifyOnJoined(user);
        return true;
    }

    public void RemoveUser(ChatUserPeerExtension user)
    {
        // Does no harm for somebody who is not a member: the set ignores him, and Has then stops
        // the rest.
        user.CurrentChannels.Remove(this);
        if (user.DefaultChannel == this) user.DefaultChannel = null;
        if (Has(user) && channelUsers.Remove(user.Username)) NotifyOnLeft(user);
    }

    /// <summary>
    /// Compares the object and not just the name, so an old user can't pass for a newer one of the
    /// same name.
    /// </summary>
    public bool Has(ChatUserPeerExtension user) => channelUsers.GetValueOrDefault(user.Username) == user;

    /// <summary>To every member, the sender too.</summary>
    public virtual void BroadcastMessage(ChatMessagePacket packet)
    {
        // A message to the default channel arrives with an empty receiver; members need the
        // channel's name to place it.
        packet.Receiver = name;
        var message = MessageHelper.Create(VexOpCodes.ChatMessage, packet);
        foreach (var user in Users) user.Peer.SendMessage(message);
    }

    /// <summary>Not twice under one name.</summary>
    protected virtual bool IsUserAllowed(ChatUserPeerExtension user) => !channelUsers.ContainsKey(user.Username);

    protected virtual void NotifyOnJoined(ChatUserPeerExtension newUser) => Tell(VexOpCodes.UserJoinedChannel, newUser);
    protected virtual void NotifyOnLeft(ChatUserPeerExtension removedUser) => Tell(VexOpCodes.UserLeftChannel, removedUser);

    void Tell(ushort operation, ChatUserPeerExtension about)
    {
        // The payload is the channel's name first, then the user's.
        var message = MessageHelper.Create(operation, ((string[])[name, about.Username]).ToBytes());
        foreach (var user in Users)
            if (user.Username != about.Username) user.Peer.SendMessage(message);
    }
}
