/*
 * Defines the chat's packets and how they turn into bytes and back. Each writer and its reader
 * must agree on order and types, as the bytes carry no field names.
 */
namespace Touchline;

/// <summary>
/// The number goes over the wire as one byte (0, 1, 2), so add new kinds at the end. The server
/// delivers nothing for Unknown.
/// </summary>
public enum ChatMessageType : byte { Unknown, PrivateMessage, ChannelMessage }

/// <summary>One chat message. The server fills in sender and time.</summary>
public sealed class ChatMessagePacket : SerializablePacket
{
    public ChatMessageType MessageType { get; set; }
    public string Receiver { get; set; } = ""; // a user, a channel, or nothing for the sender's default channel
    public string Time { get; set; } = "";
    public string Sender { get; set; } = "";
    public bool Read { get; set; } // only on the receiving client
    public int Avatar { get; set; }
    public string AvatarURL { get; set; } = "";
    public string Message { get; set; } = "";

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        writer.Write((byte)MessageType);
        writer.Write(Avatar);
        // This order differs from that of the properties and must match the reader: Avatar,
        // AvatarURL, Receiver, Sender, Message, Time. Read is not sent.
        foreach (string text in (string[])[AvatarURL, Receiver, Sender, Message, Time]) writer.Write(text);
    }

    public override void FromBinaryReader(EndianBinaryReader reader)
    {
        (MessageType, Avatar, AvatarURL) = ((ChatMessageType)reader.ReadByte(), reader.ReadInt32(), reader.ReadString());
        (Receiver, Sender, Message, Time) = (reader.ReadString(), reader.ReadString(), reader.ReadString(), reader.ReadString());
    }

    /// <summary>
    /// A shallow copy is enough, since the members are numbers, flags and strings, which can't
    /// change underneath it.
    /// </summary>
    internal ChatMessagePacket Copy() => (ChatMessagePacket)MemberwiseClone();
}

public sealed class ChatChannelInfo
{
    public string Name { get; set; } = "";
    public int OnlineCount { get; set; }
}

public sealed class ChatChannelsListPacket : SerializablePacket
{
    public List<ChatChannelInfo> Channels { get; set; } = [];

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        // The count takes two bytes, so a list can carry at most 65535 channels.
        writer.Write((ushort)Channels.Count);
        foreach (var channel in Channels)
        {
            writer.Write(channel.Name);
            writer.Write(channel.OnlineCount);
        }
    }

    public override void FromBinaryReader(EndianBinaryReader reader)
    {
        // Starts a new list, so entries from before do not mix with those read.
        Channels = [];
        // The initializer reads the name first and then the count, as they were written.
        for (int left = reader.ReadUInt16(); left > 0; left--) Channels.Add(new() { Name = reader.ReadString(), OnlineCount = reader.ReadInt32() });
    }
}
