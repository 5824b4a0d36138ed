/*
 * Observable lists of whole numbers, floats and texts. Each class says how one item is written and
 * read as bytes, text and JSON. The text form joins items with ";", and Deserialize puts a new
 * list in place of the old one without raising the dirty event.
 */
using System.Globalization;

namespace Touchline;

public class ObservableListInt(ushort key, List<int>? defaultValues = null) : ObservableBaseList<int>(key, defaultValues)
{
    protected override void WriteValue(int value, EndianBinaryWriter writer) => writer.Write(value);
    protected override int ReadValue(EndianBinaryReader reader) => reader.ReadInt32();

    /// <summary>
    /// The list 1, 2, 3 gives 1;2;3. On the way back 1;x;3 gives 1 and 3: a piece that fails to
    /// parse becomes null and is filtered out, whereas a real 0 stays.
    /// </summary>
    public override string Serialize() => string.Join(';', _value.Select(item => item.ToString(CultureInfo.InvariantCulture)));

    /// <summary>Skips what is no number.</summary>
    public override void Deserialize(string value) =>
        _value = [.. from piece in Pieces(value) let item = int.TryParse(piece, CultureInfo.InvariantCulture, out int number) ? number : (int?)null where item != null select item.Value];

    public override VexJson ToJson() => ArrayOf(VexJson.Create);
    public override void FromJson(VexJson json) => FromArray(json, node => node.IntValue);
}

public class ObservableListFloat(ushort key, List<float>? defaultValues = null) : ObservableBaseList<float>(key, defaultValues)
{
    protected override void WriteValue(float value, EndianBinaryWriter writer) => writer.Write(value);
    protected override float ReadValue(EndianBinaryReader reader) => reader.ReadSingle();

    /// <summary>
    /// G7 keeps seven significant digits, so 0.123456789 is written as 0.1234568 and a value may
    /// come back slightly changed. The invariant culture keeps the decimal point a point.
    /// </summary>
    public override string Serialize() => string.Join(';', _value.Select(item => item.ToString("G7", CultureInfo.InvariantCulture)));

    /// <summary>Skips what is no number.</summary>
    public override void Deserialize(string value) =>
        _value = [.. from piece in Pieces(value) let item = float.TryParse(piece, CultureInfo.InvariantCulture, out float number) ? number : (float?)null where item != null select item.Value];

    public override VexJson ToJson() => ArrayOf(VexJson.Create);
    public override void FromJson(VexJson json) => FromArray(json, node => node.FloatValue);
}

public class ObservableListString(ushort key, List<string>? defaultValues = null) : ObservableBaseList<string>(key, defaultValues)
{
    protected override void WriteValue(string value, EndianBinaryWriter writer) => writer.Write(value);
    protected override string ReadValue(EndianBinaryReader reader) => reader.ReadString();

    /// <summary>An item with ";" comes back as several.</summary>
    public override string Serialize() => string.Join(';', _value);
    /// <summary>
    /// Takes each piece as it is, with nothing to parse and so nothing to filter out.
    /// </summary>
    public override void Deserialize(string value) => _value = [.. Pieces(value)];

    public override VexJson ToJson() => ArrayOf(item => new(VexJson.ValueType.String) { StringValue = item });
    /// <summary>
    /// A node without text becomes an empty item, so the other items keep their places.
    /// </summary>
    public override void FromJson(VexJson json) => FromArray(json, node => node.StringValue ?? "");
}
