/*
 * Holds single observable values, each with three forms: bytes, plain text and JSON. FromBytes
 * hands the decoded value to Read, while Deserialize and FromJson store into _value directly and
 * so bypass the Value setter. Numbers go out as big-endian bytes, and numbers and dates use the
 * invariant culture as text, so that neither the machine nor its language changes the result.
 */
using System.Globalization;
using System.Text;
using Turf;

namespace Touchline;

public class ObservableBool(ushort key, bool defaultValue = false) : ObservableScalar<bool>(key, defaultValue)
{
    /// <summary>
    /// An equal value is dropped here. Value is not overridden in this class, so assigning it
    /// directly does not make this check.
    /// </summary>
    public void Set(bool value)
    {
        if (value != _value) Value = value;
    }

    /// <summary>Four bytes, of which the first counts.</summary>
    public override byte[] ToBytes() => [_value ? (byte)1 : (byte)0, 0, 0, 0];
    public override void FromBytes(byte[] data) => Read(EndianBitConverter.Big.ToBoolean(data, 0));
    public override string Serialize() => _value.ToString();
    public override void Deserialize(string value) => _value = bool.Parse(value);
    public override VexJson ToJson() => VexJson.Create(_value);
    public override void FromJson(VexJson json) => _value = json.BoolValue;
    /// <summary>
    /// Null gives false. Text other than true or false, in whatever case, throws.
    /// </summary>
    public override void FromJson(string json) => _value = json != null && bool.Parse(json);
}

public class ObservableInt(ushort key, int defaultValue = 0) : ObservableScalar<int>(key, defaultValue)
{
    public override int Value
    {
        get => _value;
        set
        {
            // An equal value never reaches the base setter.
            if (value != _value) base.Value = value;
        }
    }

    /// <summary>Refused above the most. Past the largest number it starts again at the smallest.</summary>
    public bool Add(int value, int max = int.MaxValue) => Change(unchecked(_value + value), int.MinValue, max);

    /// <summary>
    /// The result is checked before it is stored: 5 minus 8 with a min of 0 gives -3, which is
    /// refused with false, and 5 stays.
    /// </summary>
    public bool Subtract(int value, int min = int.MinValue) => Change(unchecked(_value - value), min, int.MaxValue);

    /// <summary>
    /// Sets base.Value directly and so passes by the comparison in Value: adding 0 still counts as
    /// a set. Both limits are inclusive.
    /// </summary>
    bool Change(int value, int min, int max)
    {
        if (value < min || value > max) return false;
        base.Value = value;
        return true;
    }

    public override byte[] ToBytes()
    {
        byte[] data = new byte[4];
        // The highest byte comes first, so 258 becomes 0, 0, 1, 2.
        EndianBitConverter.Big.CopyBytes(_value, data, 0);
        return data;
    }

    public override void FromBytes(byte[] data) => Read(EndianBitConverter.Big.ToInt32(data, 0));
    public override string Serialize() => _value.ToString(CultureInfo.InvariantCulture);
    public override void Deserialize(string value) => _value = int.Parse(value, CultureInfo.InvariantCulture);
    public override VexJson ToJson() => VexJson.Create(_value);
    public override void FromJson(VexJson json) => _value = json.IntValue;
    /// <summary>
    /// Null gives 0, but text that is no whole number throws.
    /// </summary>
    public override void FromJson(string json) => _value = json == null ? 0 : int.Parse(json, CultureInfo.InvariantCulture);
}

public class ObservableFloat(ushort key, float defaultValue = 0) : ObservableScalar<float>(key, defaultValue)
{
    public override float Value
    {
        get => _value;
        set
        {
            if (value != _value) base.Value = value; // also whatever is no number
        }
    }

    /// <summary>
    /// With 8 held and a max of 10, adding 5 is refused and 8 stays. A sum that is NaN fails the
    /// comparison and is refused too, as is positive infinity under the default max.
    /// </summary>
    public bool Add(float value, float max = float.MaxValue) => _value + value <= max && Change(_value + value);
    public bool Subtract(float value, float min = float.MinValue) => _value - value >= min && Change(_value - value);

    /// <summary>
    /// Returns true so that Add and Subtract can chain it behind their check with &amp;&amp;.
    /// </summary>
    bool Change(float value)
    {
        base.Value = value;
        return true;
    }

    public override byte[] ToBytes()
    {
        byte[] data = new byte[4];
        EndianBitConverter.Big.CopyBytes(_value, data, 0);
        return data;
    }

    public override void FromBytes(byte[] data) => Read(EndianBitConverter.Big.ToSingle(data, 0));
    /// <summary>
    /// Seven significant digits are kept, so 0.12345678 is written as 0.1234568. The byte form
    /// keeps the exact value.
    /// </summary>
    public override string Serialize() => _value.ToString("G7", CultureInfo.InvariantCulture);
    public override void Deserialize(string value) => _value = float.Parse(value, CultureInfo.InvariantCulture);
    public override VexJson ToJson() => VexJson.Create(_value);
    public override void FromJson(VexJson json) => _value = json.FloatValue;
    public override void FromJson(string json) => _value = json == null ? 0 : float.Parse(json, CultureInfo.InvariantCulture);
}

public class ObservableString(ushort key, string defaultValue = "") : ObservableScalar<string>(key, defaultValue)
{
    public override string Value
    {
        get => _value;
        set
        {
            if (value != _value) base.Value = value;
        }
    }

    /// <summary>
    /// Null is sent as no bytes at all and arrives as an empty string.
    /// </summary>
    public override byte[] ToBytes() => Encoding.UTF8.GetBytes(_value ?? "");
    public override void FromBytes(byte[] data) => Read(Encoding.UTF8.GetString(data));
    public override string Serialize() => _value;
    public override void Deserialize(string value) => _value = value;
    public override VexJson ToJson() => new(VexJson.ValueType.String) { StringValue = _value }; // "Create" would take quotes off
    public override void FromJson(VexJson json) => _value = json.StringValue ?? "";
    public override void FromJson(string json) => _value = Unquoted(json);
}

/// <summary>Normally UTC.</summary>
public class ObservableDateTime(ushort key, DateTime value) : ObservableScalar<DateTime>(key, value)
{
    /// <summary>
    /// Starts at the moment of creation, so two copies made at different times differ until one is
    /// sent to the other.
    /// </summary>
    public ObservableDateTime(ushort key) : this(key, Clock.UtcNow) { }

    public override byte[] ToBytes()
    {
        byte[] data = new byte[8];
        // The binary form holds the kind beside the ticks, so a UTC time is still UTC after
        // FromBytes.
        EndianBitConverter.Big.CopyBytes(_value.ToBinary(), data, 0);
        return data;
    }

    public override void FromBytes(byte[] data) => Read(DateTime.FromBinary(EndianBitConverter.Big.ToInt64(data, 0)));
    /// <summary>
    /// This format writes all seven decimals of the second and the kind, which RoundtripKind in
    /// Deserialize reads back unchanged.
    /// </summary>
    public override string Serialize() => _value.ToString("O", CultureInfo.InvariantCulture);

    /// <summary>A text that is no date gives the smallest one.</summary>
    public override void Deserialize(string? value) =>
        _value = DateTime.TryParse(value, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var date) ? date : default;

    public override VexJson ToJson() => VexJson.Create(Serialize());
    public override void FromJson(VexJson json) => Deserialize(json.StringValue);
    public override void FromJson(string json) => Deserialize(Unquoted(json));
}
