using System.Buffers.Binary;

namespace Turf;

/// <summary>A sound by address; its length is known without a sound device.</summary>
public sealed class SoundClip(string address, float seconds)
{
    public string Address => address;
    public float Seconds => seconds;

    /// <summary>How far sources that give way step back while this is heard, in decibels.</summary>
    public float PushesBack;

    /// <summary>Only the header is read; null when it is no WAV file.</summary>
    internal static SoundClip? FromFile(ContentFile file)
    {
        using var stream = file.Open();
        Span<byte> chunk = stackalloc byte[8], format = stackalloc byte[16];
        stream.Position = 12; // past "RIFF", size and "WAVE"
        int bytesPerSecond = 0;
        while (stream.ReadAtLeast(chunk, 8, throwOnEndOfStream: false) == 8)
        {
            uint size = BinaryPrimitives.ReadUInt32LittleEndian(chunk[4..]);
            if (chunk.StartsWith("data"u8)) return bytesPerSecond > 0 ? new(file.Address, (float)size / bytesPerSecond) : null;
            long next = stream.Position + size + size % 2;
            if (chunk.StartsWith("fmt "u8))
            {
                stream.ReadExactly(format);
                bytesPerSecond = BinaryPrimitives.ReadInt32LittleEndian(format[8..]);
            }
            stream.Position = next;
        }
        return null;
    }
}
