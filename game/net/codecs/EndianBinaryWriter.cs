using System.Text;

namespace Touchline;

/// <summary>Writes values into a stream, which it owns.</summary>
public sealed class EndianBinaryWriter : IDisposable
{
    readonly byte[] _scratch = new byte[8];
    bool _disposed;

    public EndianBinaryWriter(EndianBitConverter bitConverter, Stream stream) : this(bitConverter, stream, new UTF8Encoding(false)) { }

    public EndianBinaryWriter(EndianBitConverter bitConverter, Stream stream, Encoding encoding)
    {
        ArgumentNullException.ThrowIfNull(bitConverter);
        ArgumentNullException.ThrowIfNull(stream);
        ArgumentNullException.ThrowIfNull(encoding);
        if (!stream.CanWrite) throw new ArgumentException("Stream isn't writable", nameof(stream));
        (BitConverter, BaseStream, Encoding) = (bitConverter, stream, encoding);
    }

    public EndianBitConverter BitConverter { get; }
    public Encoding Encoding { get; }
    public Stream BaseStream { get; }

    public void Write(bool value) => Put(value ? 1 : 0, 1);
    public void Write(byte value) => Put(value, 1);
    public void Write(short value) => Put(value, 2);
    public void Write(ushort value) => Put(value, 2);
    public void Write(int value) => Put(value, 4);
    public void Write(long value) => Put(value, 8);
    public void Write(float value) => Put(System.BitConverter.SingleToInt32Bits(value), 4);
    public void Write(double value) => Put(System.BitConverter.DoubleToInt64Bits(value), 8);

    /// <summary>The bytes alone, without their number.</summary>
    public void Write(byte[] value)
    {
        ArgumentNullException.ThrowIfNull(value);
        CheckDisposed();
        BaseStream.Write(value);
    }

    /// <summary>The number of bytes in two, then the text.</summary>
    public void Write(string value)
    {
        ArgumentNullException.ThrowIfNull(value);
        byte[] bytes = Encoding.GetBytes(value);
        if (bytes.Length > short.MaxValue) throw new ArgumentException("String is too long to be written like this");
        Write((short)bytes.Length);
        Write(bytes);
    }

    public void Flush()
    {
        CheckDisposed();
        BaseStream.Flush();
    }

    public void Dispose()
    {
        if (_disposed) return;
        Flush();
        _disposed = true;
        BaseStream.Dispose();
    }

    void Put(long value, int bytes)
    {
        CheckDisposed();
        BitConverter.CopyBytes(value, bytes, _scratch, 0);
        BaseStream.Write(_scratch, 0, bytes);
    }

    void CheckDisposed() => ObjectDisposedException.ThrowIf(_disposed, this);
}
