using System.IO.Compression;

namespace Touchline;

/// <summary>Packs and unpacks byte arrays.</summary>
public static class BytesExtensions
{
    public static byte[] CompressDeflate(this byte[] data) => Through(data, into => new DeflateStream(into, CompressionLevel.Optimal, leaveOpen: true));
    public static byte[] CompressGzip(this byte[] data) => Through(data, into => new GZipStream(into, CompressionLevel.Optimal, leaveOpen: true));
    public static byte[] DecompressDeflate(this byte[] data) => Whole(new DeflateStream(new MemoryStream(data), CompressionMode.Decompress));
    public static byte[] DecompressGzip(this byte[] data) => Whole(new GZipStream(new MemoryStream(data), CompressionMode.Decompress));

    static byte[] Through(byte[] data, Func<Stream, Stream> packer)
    {
        var packed = new MemoryStream();
        using (var stream = packer(packed)) stream.Write(data);
        return packed.ToArray();
    }

    static byte[] Whole(Stream stream)
    {
        using (stream)
        {
            var whole = new MemoryStream();
            stream.CopyTo(whole);
            return whole.ToArray();
        }
    }
}
