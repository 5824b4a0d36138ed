namespace Touchline;

/// <summary>A count, then the items. Reading adds to the items that are there.</summary>
public abstract class BaseListPacket<T> : SerializablePacket
{
    public List<T> Items { get; set; } = [];

    public abstract void WriteItem(T item, EndianBinaryWriter writer);
    public abstract T ReadItem(EndianBinaryReader reader);

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        writer.Write(Items.Count);
        foreach (var item in Items) WriteItem(item, writer);
    }

    public override void FromBinaryReader(EndianBinaryReader reader)
    {
        for (int left = reader.ReadInt32(); left > 0; left--) Items.Add(ReadItem(reader));
    }
}

public sealed class IntListPacket : BaseListPacket<int>
{
    public override void WriteItem(int item, EndianBinaryWriter writer) => writer.Write(item);
    public override int ReadItem(EndianBinaryReader reader) => reader.ReadInt32();
}

public sealed class StringListPacket : BaseListPacket<string>
{
    public override void WriteItem(string item, EndianBinaryWriter writer) => writer.Write(item);
    public override string ReadItem(EndianBinaryReader reader) => reader.ReadString();
}
