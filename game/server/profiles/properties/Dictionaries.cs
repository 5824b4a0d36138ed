/*
 * Observable maps for particular types of key and value. Each says how one key and one value are
 * written, read and turned into JSON, while the base class keeps the content and the queue of
 * changes. The bytes carry no type marks, so each Write method and its Read method must agree, and
 * so must both ends of a connection.
 */
using System.Collections.Concurrent;
using System.Globalization;

namespace Touchline;

public class ObservableDictionaryInt(ushort key, ConcurrentDictionary<int, int>? defaultValues = null) : ObservableBaseDictionary<int, int>(key, defaultValues)
{
    /// <summary>
    /// Key and value are 4 bytes each, so a full copy of three pairs is 4 + 3 * 8 = 28 bytes with
    /// its count.
    /// </summary>
    protected override void WriteValue(int value, EndianBinaryWriter writer) => writer.Write(value);
    protected override int ReadValue(EndianBinaryReader reader) => reader.ReadInt32();
    protected override void WriteKey(int key, EndianBinaryWriter writer) => writer.Write(key);
    protected override int ReadKey(EndianBinaryReader reader) => reader.ReadInt32();

    public override VexJson ToJson() => ObjectOf(VexJson.Create);
    /// <summary>
    /// JSON field names are texts, so keys are parsed back from them; a name that is no whole
    /// number makes int.Parse throw.
    /// </summary>
    public override void FromJson(VexJson json) => FromObject(json, name => int.Parse(name, CultureInfo.InvariantCulture), node => node.IntValue);
}

/// <summary>A map with texts as keys.</summary>
public abstract class ObservableDictionaryByText<TValue>(ushort key, ConcurrentDictionary<string, TValue>? defaultValues) : ObservableBaseDictionary<string, TValue>(key, defaultValues)
{
    protected override void WriteKey(string key, EndianBinaryWriter writer) => writer.Write(key);
    protected override string ReadKey(EndianBinaryReader reader) => reader.ReadString();
}

public class ObservableDictionaryString(ushort key, ConcurrentDictionary<string, string>? defaultValues = null) : ObservableDictionaryByText<string>(key, defaultValues)
{
    protected override void WriteValue(string value, EndianBinaryWriter writer) => writer.Write(value);
    protected override string ReadValue(EndianBinaryReader reader) => reader.ReadString();

    public override VexJson ToJson() => ObjectOf(value => new(VexJson.ValueType.String) { StringValue = value });
    /// <summary>
    /// A node without text becomes an empty text, so that WriteValue never gets a null from here.
    /// </summary>
    public override void FromJson(VexJson json) => FromObject(json, name => name, node => node.StringValue ?? "");
}

public class ObservableDictStringFloat(ushort key, ConcurrentDictionary<string, float>? defaultValues = null) : ObservableDictionaryByText<float>(key, defaultValues)
{
    protected override void WriteValue(float value, EndianBinaryWriter writer) => writer.Write(value);
    protected override float ReadValue(EndianBinaryReader reader) => reader.ReadSingle();

    public override VexJson ToJson() => ObjectOf(VexJson.Create);
    public override void FromJson(VexJson json) => FromObject(json, name => name, node => node.FloatValue);
}

public class ObservableDictStringInt(ushort key, ConcurrentDictionary<string, int>? defaultValues = null) : ObservableDictionaryByText<int>(key, defaultValues)
{
    protected override void WriteValue(int value, EndianBinaryWriter writer) => writer.Write(value);
    protected override int ReadValue(EndianBinaryReader reader) => reader.ReadInt32();

    /// <summary>
    /// Numbers are written in the invariant culture, so the text reads back the same on a machine
    /// with other regional settings.
    /// </summary>
    public override string Serialize() => _value.ToDictionary(pair => pair.Key, pair => pair.Value.ToString(CultureInfo.InvariantCulture)).ToReadableString();

    public override void Deserialize(string value)
    {
        // Merges into the map: with a=1 and b=2 there, a text that holds only a=5 leaves a=5 and
        // b=2. It writes to the map directly, so no update is queued. A value that is no whole
        // number throws, and the pairs before it stay.
        foreach (var (key, number) in new Dictionary<string, string>().FromReadableString(value)) _value[key] = int.Parse(number, CultureInfo.InvariantCulture);
    }

    public override VexJson ToJson() => ObjectOf(VexJson.Create);
    /// <summary>
    /// Replaces where Deserialize merges: from the same start, JSON with only a=5 leaves a=5 alone.
    /// </summary>
    public override void FromJson(VexJson json) => FromObject(json, name => name, node => node.IntValue);
}
