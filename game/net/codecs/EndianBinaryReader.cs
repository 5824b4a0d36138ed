using System.Text;

namespace Touchline;

/// <summary>Reads values from a stream, which it owns. Sizes come from peers: nothing is reserved that isn't there.</summary>
public sealed class EndianBinaryReader : IDisposable
{
    readonly byte[] _scratch = new byte[8];
    bool _disposed;

    public EndianBinaryReader(EndianBitConverter bitConverter, Stream stream) : this(bitConverter, stream, Encoding.UTF8) { }

    public EndianBinaryReader(EndianBitConverter bitConverter, Stream stream, Encoding encoding)
    {
        ArgumentNullException.ThrowIfNull(bitConverter);
        ArgumentNullException.ThrowIfNull(stream);
        ArgumentNullException.ThrowIfNull(encoding);
        if (!stream.CanRead) throw new ArgumentException("Stream isn't readable", nameof(stream));
        (BitConverter, BaseStream, Encoding) = (bitConverter, stream, encoding);
    }

    public EndianBitConverter BitConverter { get; }
    public Encoding Encoding { get; }
    public Stream BaseStream { get; }

    public byte ReadByte() => (byte)Take(1);
    public bool ReadBoolean() => Take(1) != 0;
    public short ReadInt16() => (short)Take(2);
    public ushort ReadUInt16() => (ushort)Take(2);
    public int ReadInt32() => (int)Take(4);
    public long ReadInt64() => Take(8);
    public float ReadSingle() => System.BitConverter.Int32BitsToSingle(ReadInt32());
    public double ReadDouble() => System.BitConverter.Int64BitsToDouble(ReadInt64());

    public string ReadString()
    {
        byte[] text = new byte[LengthOf(ReadInt16())];
        Fill(text, text.Length);
        return Encoding.GetString(text);
    }

    /// <summary>Fewer when the stream ends first.</summary>
    public byte[] ReadBytes(int count)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        CheckDisposed();
        var bytes = new MemoryStream();
        byte[] block = new byte[Math.Min(count, 4096)];
        while (bytes.Length < count && BaseStream.Read(block, 0, (int)Math.Min(block.Length, count - bytes.Length)) is > 0 and var read) bytes.Write(block, 0, read);
        return bytes.ToArray();
    }

    public void Dispose()
    {
        if (_disposed) return;
        _disposed = true;
        BaseStream.Dispose();
    }

    static int LengthOf(short length) => length >= 0 ? length : throw new InvalidDataException($"A text can't be {length} bytes long");

    long Take(int bytes)
    {
        Fill(_scratch, bytes);
        return BitConverter.CheckedFromBytes(_scratch, 0, bytes);
    }

    void Fill(byte[] into, int count)
    {
        CheckDisposed();
        int read = BaseStream.ReadAtLeast(into.AsSpan(0, count), count, throwOnEndOfStream: false);
        if (read < count) throw new EndOfStreamException($"End of stream reached with {count - read} byte{(count - read == 1 ? "" : "s")} left to read.");
    }

    void CheckDisposed() => ObjectDisposedException.ThrowIf(_disposed, this);
}
