/*
 * Reads a WAV file chunk by chunk into an array that the mixer plays from, and refuses formats
 * other than the one it can mix.
 */
using System.Buffers.Binary;

namespace Turf.Desktop;

/// <summary>A clip's samples in memory: 44.1 kHz, 16 bit, left and right in turn.</summary>
sealed class Recording
{
    public const int Rate = 44100;

    public readonly short[] Samples;

    /// <summary>
    /// A frame is one left and one right sample.
    /// </summary>
    public int Frames => Samples.Length / 2;

    public Recording(short[] samples) => Samples = samples;

    public static Recording Read(string file)
    {
        byte[] bytes = File.ReadAllBytes(file);
        int channels = 0, rate = 0, bits = 0;
        // The first 12 bytes are the file's header; after it each chunk has a name of 4 bytes, a
        // size of 4 and its content.
        for (int at = 12; at + 8 <= bytes.Length;)
        {
            var name = bytes.AsSpan(at, 4);
            int size = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(at + 4)), start = at + 8;
            if (name.SequenceEqual("fmt "u8))
            {
                channels = BinaryPrimitives.ReadInt16LittleEndian(bytes.AsSpan(start + 2));
                rate = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(start + 4));
                bits = BinaryPrimitives.ReadInt16LittleEndian(bytes.AsSpan(start + 14));
            }
            if (name.SequenceEqual("data"u8))
            {
                // The format must have come before the data, otherwise these are still zero and
                // the file is refused.
                if ((channels, rate, bits) is not (2, Rate, 16)) break;
                // A file cut short gives what is there, in whole frames of 4 bytes: 10 bytes make
                // 4 samples.
                var samples = new short[Math.Min(size, bytes.Length - start) / 4 * 2];
                Buffer.BlockCopy(bytes, start, samples, 0, samples.Length * 2);
                return new(samples);
            }
            // Chunks are padded to an even length: after 5 bytes the next begins at 6.
            at = start + size + size % 2;
        }
        throw new InvalidDataException($"{file}: only WAV files with 44.1 kHz, 16 bit and two channels can be played");
    }
}
