/*
 * Carries name, ids, guest flag and extra properties of an account as a binary packet.
 */
namespace Touchline;

/// <summary>The account behind another connection, for servers that may ask.</summary>
public sealed class PeerAccountInfoPacket : SerializablePacket
{
    public int PeerId { get; set; }
    public string Username { get; set; } = "";
    public string UserId { get; set; } = "";
    public bool IsGuest { get; set; }
    public Dictionary<string, string> ExtraProperties { get; set; } = [];

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        // The order of the writes is the format, as no field names go out. A new field must be
        // added at the same place in FromBinaryReader.
        writer.Write(PeerId);
        writer.Write(Username);
        writer.Write(UserId);
        writer.Write(IsGuest);
        writer.WriteDictionary(ExtraProperties);
    }

    /// <summary>
    /// The right side of a tuple assignment runs from left to right, so the reads follow the order
    /// of the writes.
    /// </summary>
    public override void FromBinaryReader(EndianBinaryReader reader)
    {
        (PeerId, Username, UserId, IsGuest) = (reader.ReadInt32(), reader.ReadString(), reader.ReadString(), reader.ReadBoolean());
        ExtraProperties = reader.ReadDictionary();
    }

    public override string ToString() => $"[Peer account info: Peer ID: {PeerId}, UserId: {UserId}, Username: {Username}, Properties: {new VexProperties(ExtraProperties)}]";
}
