namespace Touchline;

public enum Endianness { LittleEndian, BigEndian }

/// <summary>Numbers to bytes and back in one byte order. Everything that travels is big-endian.</summary>
public abstract class EndianBitConverter
{
    public static readonly EndianBitConverter Little = new LittleEndianBitConverter(), Big = new BigEndianBitConverter();

    public abstract bool IsLittleEndian();
    public abstract Endianness Endianness { get; }

    protected abstract long FromBytes(byte[] value, int startIndex, int bytesToConvert);
    protected abstract void CopyBytesImpl(long value, int bytes, byte[] buffer, int index);

    public bool ToBoolean(byte[] value, int startIndex) => CheckedFromBytes(value, startIndex, 1) != 0;
    public int ToInt32(byte[] value, int startIndex) => (int)CheckedFromBytes(value, startIndex, 4);
    public long ToInt64(byte[] value, int startIndex) => CheckedFromBytes(value, startIndex, 8);
    public float ToSingle(byte[] value, int startIndex) => BitConverter.Int32BitsToSingle(ToInt32(value, startIndex));

    /// <summary>Without a sign for fewer than 8 bytes.</summary>
    public long CheckedFromBytes(byte[] value, int startIndex, int bytesToConvert)
    {
        ArgumentNullException.ThrowIfNull(value);
        if (startIndex < 0 || startIndex > value.Length - bytesToConvert) throw new ArgumentOutOfRangeException(nameof(startIndex));
        return FromBytes(value, startIndex, bytesToConvert);
    }

    /// <summary>The lowest bytes of a value.</summary>
    public void CopyBytes(long value, int bytes, byte[] buffer, int index)
    {
        if (buffer == null) throw new ArgumentNullException(nameof(buffer), "Byte array must not be null");
        if (index < 0 || index > buffer.Length - bytes) throw new ArgumentOutOfRangeException(nameof(buffer), "Buffer not big enough for value");
        CopyBytesImpl(value, bytes, buffer, index);
    }

    public void CopyBytes(bool value, byte[] buffer, int index) => CopyBytes(value ? 1 : 0, 1, buffer, index);
    public void CopyBytes(int value, byte[] buffer, int index) => CopyBytes(value, 4, buffer, index);
    public void CopyBytes(long value, byte[] buffer, int index) => CopyBytes(value, 8, buffer, index);
    public void CopyBytes(float value, byte[] buffer, int index) => CopyBytes(BitConverter.SingleToInt32Bits(value), 4, buffer, index);
}

/// <summary>Most significant byte first.</summary>
public sealed class BigEndianBitConverter : EndianBitConverter
{
    public override bool IsLittleEndian() => false;
    public override Endianness Endianness => Endianness.BigEndian;

    protected override long FromBytes(byte[] value, int startIndex, int bytesToConvert)
    {
        long result = 0;
        for (int i = 0; i < bytesToConvert; i++) result = result << 8 | value[startIndex + i];
        return result;
    }

    protected override void CopyBytesImpl(long value, int bytes, byte[] buffer, int index)
    {
        for (int i = bytes - 1; i >= 0; i--, value >>= 8) buffer[index + i] = (byte)value;
    }
}

/// <summary>Least significant byte first.</summary>
public sealed class LittleEndianBitConverter : EndianBitConverter
{
    public override bool IsLittleEndian() => true;
    public override Endianness Endianness => Endianness.LittleEndian;

    protected override long FromBytes(byte[] value, int startIndex, int bytesToConvert)
    {
        long result = 0;
        for (int i = bytesToConvert - 1; i >= 0; i--) result = result << 8 | value[startIndex + i];
        return result;
    }

    protected override void CopyBytesImpl(long value, int bytes, byte[] buffer, int index)
    {
        for (int i = 0; i < bytes; i++, value >>= 8) buffer[index + i] = (byte)value;
    }
}
