namespace Touchline;

/// <summary>Data with a binary form of its own.</summary>
public interface ISerializablePacket
{
    void ToBinaryWriter(EndianBinaryWriter writer);
    void FromBinaryReader(EndianBinaryReader reader);
    byte[] ToBytes();
    string ToBase64String();
}

/// <summary>Base of all packets: write the fields in a fixed order and read them in the same one.</summary>
public abstract class SerializablePacket : ISerializablePacket
{
    public virtual byte[] ToBytes() => SerializationExtensions.Written(ToBinaryWriter);
    public virtual string ToBase64String() => Convert.ToBase64String(ToBytes());

    public abstract void ToBinaryWriter(EndianBinaryWriter writer);
    public abstract void FromBinaryReader(EndianBinaryReader reader);

    /// <summary>null unless a packet has a JSON form.</summary>
    public virtual VexJson ToJson() => new();
    public virtual void FromJson(VexJson json) { }
    public void FromJson(string json) => FromJson(new VexJson(json));

    public override string ToString() => ToJson().ToString();

    /// <summary>Bytes behind the packet are ignored.</summary>
    public static T FromBytes<T>(byte[] data) where T : ISerializablePacket, new()
    {
        using var reader = SerializationExtensions.ReaderOf(data);
        return reader.ReadPacket<T>();
    }

    public static T FromBase64String<T>(string value) where T : ISerializablePacket, new() => FromBytes<T>(Convert.FromBase64String(value));
}

/// <summary>A one-way packet made of an action.</summary>
public sealed class Serializer : SerializablePacket
{
    Action<EndianBinaryWriter>? _write;
    Action<EndianBinaryReader>? _read;

    public static Serializer Write(Action<EndianBinaryWriter> action) => new() { _write = action };
    public static Serializer Read(Action<EndianBinaryReader> action) => new() { _read = action };

    public override void ToBinaryWriter(EndianBinaryWriter writer) => (_write ?? throw new InvalidOperationException("This packet is only read")).Invoke(writer);
    public override void FromBinaryReader(EndianBinaryReader reader) => (_read ?? throw new InvalidOperationException("This packet is only written")).Invoke(reader);
}
