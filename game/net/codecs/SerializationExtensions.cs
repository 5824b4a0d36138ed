using System.Text;

namespace Touchline;

/// <summary>Lists and maps as bytes: a count, then the items. Maps also have a readable text form.</summary>
public static class SerializationExtensions
{
    public static byte[] ToBytes(this string text) => Encoding.UTF8.GetBytes(text);

    public static byte[] ToBytes(this IEnumerable<string> texts) => Listed(texts, static (writer, text) => writer.Write(text));

    public static byte[] ToBytes(this IEnumerable<ISerializablePacket> packets) => Listed(packets, static (writer, packet) => packet.ToBinaryWriter(writer));

    public static List<string> FromBytes(this List<string> list, byte[] data)
    {
        using var reader = ReaderOf(data);
        list.AddRange(reader.ReadList(reader.ReadString));
        return list;
    }

    public static byte[] ToBytes(this Dictionary<int, int> dictionary) => Listed(dictionary, static (writer, pair) =>
    {
        writer.Write(pair.Key);
        writer.Write(pair.Value);
    });

    public static byte[] ToBytes(this Dictionary<string, int> dictionary) => Listed(dictionary, static (writer, pair) =>
    {
        writer.Write(pair.Key);
        writer.Write(pair.Value);
    });

    public static byte[] ToBytes(this Dictionary<string, float> dictionary) => Listed(dictionary, static (writer, pair) =>
    {
        writer.Write(pair.Key);
        writer.Write(pair.Value);
    });

    public static byte[] ToBytes(this Dictionary<string, string>? dictionary) => Written(writer => dictionary.ToWriter(writer));

    public static Dictionary<int, int> FromBytes(this Dictionary<int, int> dictionary, byte[] data) => Filled(dictionary, data, static reader => (reader.ReadInt32(), reader.ReadInt32()));
    public static Dictionary<string, int> FromBytes(this Dictionary<string, int> dictionary, byte[] data) => Filled(dictionary, data, static reader => (reader.ReadString(), reader.ReadInt32()));
    public static Dictionary<string, float> FromBytes(this Dictionary<string, float> dictionary, byte[] data) => Filled(dictionary, data, static reader => (reader.ReadString(), reader.ReadSingle()));
    public static Dictionary<string, string> FromBytes(this Dictionary<string, string> dictionary, byte[] data) => Filled(dictionary, data, static reader => (reader.ReadString(), reader.ReadString()));

    /// <summary>A missing map is written as an empty one.</summary>
    public static void ToWriter(this Dictionary<string, string>? dictionary, EndianBinaryWriter writer)
    {
        writer.Write(dictionary?.Count ?? 0);
        foreach (var (key, value) in dictionary ?? [])
        {
            writer.Write(key);
            writer.Write(value);
        }
    }

    public static Dictionary<string, string> FromReader(this Dictionary<string, string> dictionary, EndianBinaryReader reader)
    {
        for (int left = reader.ReadInt32(); left > 0; left--) dictionary[reader.ReadString()] = reader.ReadString();
        return dictionary;
    }

    public static void Write(this EndianBinaryWriter writer, ISerializablePacket packet) => packet.ToBinaryWriter(writer);

    public static void Write(this EndianBinaryWriter writer, Dictionary<string, string>? dictionary) => writer.WriteDictionary(dictionary);

    /// <summary>As a block behind its length; a missing map is the length 0 alone.</summary>
    public static void WriteDictionary(this EndianBinaryWriter writer, Dictionary<string, string>? dictionary)
    {
        byte[] block = dictionary?.ToBytes() ?? [];
        writer.Write(block.Length);
        writer.Write(block);
    }

    public static Dictionary<string, string> ReadDictionary(this EndianBinaryReader reader)
    {
        int length = reader.ReadInt32();
        return length > 0 ? new Dictionary<string, string>().FromBytes(reader.ReadBytes(length)) : [];
    }

    /// <summary>A count of items or bytes that can really follow.</summary>
    public static int ReadSize(this EndianBinaryReader reader)
    {
        int size = reader.ReadInt32();
        return size >= 0 && size <= reader.BaseStream.Length - reader.BaseStream.Position ? size : throw new InvalidDataException($"{size} items or bytes can't follow here");
    }

    public static T ReadPacket<T>(this EndianBinaryReader reader) where T : ISerializablePacket, new()
    {
        var packet = new T();
        packet.FromBinaryReader(reader);
        return packet;
    }

    public static List<T> ReadPackets<T>(this EndianBinaryReader reader) where T : ISerializablePacket, new() => reader.ReadList(reader.ReadPacket<T>);

    public static List<TValue> ReadList<TValue>(this EndianBinaryReader reader, Func<TValue> readItem)
    {
        var list = new List<TValue>(); // grows with what is really there
        for (int left = reader.ReadInt32(); left > 0; left--) list.Add(readItem());
        return list;
    }

    public static string ToReadableString(this Dictionary<string, string>? dictionary, string itemsSeparator = ";", string kvpSeparator = ":") =>
        string.Join(itemsSeparator, (dictionary ?? []).Select(pair => pair.Key + kvpSeparator + pair.Value));

    /// <summary>Replaces the content by what the text says; an item without its separator or a repeated key fails.</summary>
    public static Dictionary<string, string> FromReadableString(this Dictionary<string, string> dictionary, string value, string itemsSplitter = ";", string kvpSplitter = ":")
    {
        dictionary.Clear();
        foreach (string item in value.Split(itemsSplitter, StringSplitOptions.RemoveEmptyEntries))
        {
            int split = item.IndexOf(kvpSplitter, StringComparison.Ordinal);
            if (split < 0) throw new ArgumentException($"\"{item}\" has no \"{kvpSplitter}\"", nameof(value));
            dictionary.Add(item[..split].Trim(), item[(split + kvpSplitter.Length)..].Trim());
        }
        return dictionary;
    }

    internal static byte[] Written(Action<EndianBinaryWriter> write)
    {
        var stream = new MemoryStream();
        using var writer = new EndianBinaryWriter(EndianBitConverter.Big, stream);
        write(writer);
        return stream.ToArray();
    }

    internal static EndianBinaryReader ReaderOf(byte[] data) => new(EndianBitConverter.Big, new MemoryStream(data, writable: false));

    static byte[] Listed<T>(IEnumerable<T> items, Action<EndianBinaryWriter, T> write) => Written(writer =>
    {
        var list = items as IReadOnlyCollection<T> ?? items.ToArray();
        writer.Write(list.Count);
        foreach (var item in list) write(writer, item);
    });

    static Dictionary<TKey, TValue> Filled<TKey, TValue>(Dictionary<TKey, TValue> dictionary, byte[] data, Func<EndianBinaryReader, (TKey, TValue)> read) where TKey : notnull
    {
        using var reader = ReaderOf(data);
        for (int left = reader.ReadInt32(); left > 0; left--)
        {
            var (key, value) = read(reader);
            dictionary[key] = value;
        }
        return dictionary;
    }
}
