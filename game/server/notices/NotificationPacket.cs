namespace Touchline;

/// <summary>A room server's wish to tell somebody something. Ids of recipients are those on the master server.</summary>
public sealed class NotificationPacket : SerializablePacket
{
    public int RoomId { get; set; } = -1; // none; 0 is a room
    public string Message { get; set; } = "";
    public List<int> Recipients { get; set; } = [];
    public List<int> IgnoreRecipients { get; set; } = [];

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        writer.Write(RoomId);
        writer.Write(Message);
        foreach (var ids in (List<int>[])[Recipients, IgnoreRecipients])
        {
            writer.Write(ids.Count);
            foreach (int id in ids) writer.Write(id);
        }
    }

    public override void FromBinaryReader(EndianBinaryReader reader)
    {
        (RoomId, Message) = (reader.ReadInt32(), reader.ReadString());
        foreach (var ids in (List<int>[])[Recipients, IgnoreRecipients])
            for (int left = reader.ReadSize(); left > 0; left--) ids.Add(reader.ReadInt32());
    }
}
