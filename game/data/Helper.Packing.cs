using System.Buffers.Binary;
using System.IO.Compression;
using System.Numerics;
using System.Text;

namespace Touchline;

// Packed texts and transforms. Saves, command lines and servers share these forms. Safe from any thread.
public static partial class Helper
{
    const int LengthBytes = 4;
    const int LongestText = 64 << 20; // bytes; packed texts also come from other users

    // The runtime writes nothing at all for an empty text.
    static readonly byte[] EmptyGzip = [31, 139, 8, 0, 0, 0, 0, 0, 0, 255, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0];

    /// <summary>The count of UTF-8 bytes and the gzipped text, in base64.</summary>
    public static string CompressString(string text)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        using var packed = new MemoryStream();
        packed.SetLength(LengthBytes);
        packed.Position = LengthBytes;
        if (bytes.Length == 0) packed.Write(EmptyGzip);
        else using (var gzip = new GZipStream(packed, CompressionLevel.Optimal, leaveOpen: true)) gzip.Write(bytes);
        BinaryPrimitives.WriteInt32LittleEndian(packed.GetBuffer(), bytes.Length);
        return Convert.ToBase64String(packed.GetBuffer(), 0, (int)packed.Length);
    }

    /// <summary>Throws on anything that isn't a packed text.</summary>
    public static string DecompressString(string compressedText)
    {
        byte[] packed = Convert.FromBase64String(compressedText);
        if (packed.Length < LengthBytes) throw new InvalidDataException("A packed text begins with its length");
        int length = BinaryPrimitives.ReadInt32LittleEndian(packed);
        if (length is < 0 or > LongestText) throw new InvalidDataException($"A packed text can't have {length} bytes");

        using var gzip = new GZipStream(new MemoryStream(packed, LengthBytes, packed.Length - LengthBytes), CompressionMode.Decompress);
        byte[] bytes = new byte[length]; // what the data leaves empty stays zero
        gzip.ReadAtLeast(bytes, length, throwOnEndOfStream: false);
        return Encoding.UTF8.GetString(bytes);
    }

    public static string Base64Encode(string plainText) => Convert.ToBase64String(Encoding.UTF8.GetBytes(plainText));

    public static string Base64Decode(string base64EncodedData) => Encoding.UTF8.GetString(Convert.FromBase64String(base64EncodedData));

    public static CompressedTransform CompressTransform(Vector3 position, Quaternion rotation)
    {
        return new(Whole(position.X * 100), Whole(position.Y * 100), Whole(position.Z * 100),
            Whole(rotation.X * 32767), Whole(rotation.Y * 32767), Whole(rotation.Z * 32767), Whole(rotation.W * 32767));

        // Cut off towards zero; what is too large wraps around.
        static short Whole(float value) => float.IsFinite(value) ? unchecked((short)(int)value) : (short)0;
    }

    public static Vector3 DecompressPosition(CompressedTransform data) => new(data.posX / 100f, data.posY / 100f, data.posZ / 100f);

    /// <summary>Not exactly of length 1.</summary>
    public static Quaternion DecompressRotation(CompressedTransform data)
    {
        const float step = 1 / 32767f;
        return new(data.rotX * step, data.rotY * step, data.rotZ * step, data.rotW * step);
    }

    /// <summary>The two samples around a moment, and the share of the way between them. Outside of all samples both are the nearest.</summary>
    public static void Sample(AIData[] buffer, double localTimeline, out int from, out int to, out double t)
    {
        t = 0;
        for (int i = 0; i + 1 < buffer.Length; i++)
        {
            double before = buffer[i].timeServer, after = buffer[i + 1].timeServer;
            if (localTimeline < before || localTimeline > after) continue;
            (from, to) = (i, i + 1);
            if (after != before) t = Math.Clamp((localTimeline - before) / (after - before), 0, 1);
            return;
        }
        from = to = localTimeline < buffer[0].timeServer ? 0 : buffer.Length - 1;
    }
}
