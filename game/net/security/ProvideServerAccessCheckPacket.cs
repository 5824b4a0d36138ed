/*
 * Carries a client's proof and options to the server as plain values without names or tags, so
 * both methods must keep the same order of fields.
 */
namespace Touchline;

/// <summary>How a client asks to be admitted: hashes of what it knows.</summary>
public sealed class ProvideServerAccessCheckPacket : SerializablePacket
{
    public string DeviceId { get; set; } = "";
    public string ApplicationKey { get; set; } = "";
    public VexProperties CustomOptions { get; set; } = new();

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        writer.Write(DeviceId);
        writer.Write(ApplicationKey);
        writer.WriteDictionary(CustomOptions.ToDictionary());
    }

    public override void FromBinaryReader(EndianBinaryReader reader)
    {
        DeviceId = reader.ReadString();
        ApplicationKey = reader.ReadString();
        // Replaces the options as a whole; entries set before reading are gone.
        CustomOptions = new(reader.ReadDictionary());
    }
}
