/*
 * Puts the parts of one WebSocket message together in a pooled buffer that doubles as needed, and
 * returns a copy of exact size.
 */
using System.Buffers;
using System.Net.WebSockets;

namespace Touchline;

/// <summary>Receives whole messages. While nothing arrives no buffer is held.</summary>
static class FrameReceiver
{
    /// <summary>Null when the other side closes or sends more than the largest message.</summary>
    public static async Task<(byte[] Data, WebSocketMessageType Type)?> ReceiveAsync(System.Net.WebSockets.WebSocket socket, int largest)
    {
        // Waits with an empty buffer, so idle connections take nothing from the pool.
        var first = await socket.ReceiveAsync(Memory<byte>.Empty, default).ConfigureAwait(false);
        if (first.MessageType == WebSocketMessageType.Close) return null;

        byte[] buffer = ArrayPool<byte>.Shared.Rent(4096);
        try
        {
            for (int length = 0; ;)
            {
                var part = await socket.ReceiveAsync(buffer.AsMemory(length), default).ConfigureAwait(false);
                if (part.MessageType == WebSocketMessageType.Close) return null;
                length += part.Count;
                // Copied because the buffer goes back to the pool on return.
                if (part.EndOfMessage) return (buffer.AsSpan(0, length).ToArray(), part.MessageType);
                if (length < buffer.Length) continue;
                // Reached only with a full buffer. With a limit of 1 << 20 that is at 1048576
                // bytes, after 4096 has doubled eight times.
                if (length >= largest) return null;

                byte[] larger = ArrayPool<byte>.Shared.Rent(buffer.Length * 2);
                buffer.CopyTo(larger, 0);
                // Only after the copy, since another renter may overwrite it at once. Assigning
                // the larger one next makes the finally block return that and not this one twice.
                ArrayPool<byte>.Shared.Return(buffer);
                buffer = larger;
            }
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
    }
}
