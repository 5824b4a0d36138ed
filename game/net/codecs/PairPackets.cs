namespace Touchline;

public sealed class IntPairPacket : SerializablePacket
{
    public int A { get; set; }
    public int B { get; set; }

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        writer.Write(A);
        writer.Write(B);
    }

    public override void FromBinaryReader(EndianBinaryReader reader) => (A, B) = (reader.ReadInt32(), reader.ReadInt32());
}

public sealed class IntBoolPairPacket : SerializablePacket
{
    public int A { get; set; }
    public bool B { get; set; }

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        writer.Write(A);
        writer.Write(B);
    }

    public override void FromBinaryReader(EndianBinaryReader reader) => (A, B) = (reader.ReadInt32(), reader.ReadBoolean());
}

public sealed class IntStringPairPacket : SerializablePacket
{
    public int A { get; set; }
    public string B { get; set; } = "";

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        writer.Write(A);
        writer.Write(B);
    }

    public override void FromBinaryReader(EndianBinaryReader reader) => (A, B) = (reader.ReadInt32(), reader.ReadString());
}

public sealed class StringPairPacket : SerializablePacket
{
    public string A { get; set; } = "";
    public string B { get; set; } = "";

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        writer.Write(A);
        writer.Write(B);
    }

    public override void FromBinaryReader(EndianBinaryReader reader) => (A, B) = (reader.ReadString(), reader.ReadString());
}

public sealed class StringBoolPairPacket : SerializablePacket
{
    public string A { get; set; } = "";
    public bool B { get; set; }

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        writer.Write(A);
        writer.Write(B);
    }

    public override void FromBinaryReader(EndianBinaryReader reader) => (A, B) = (reader.ReadString(), reader.ReadBoolean());
}
