/*
 * Lets any thread send on a socket that permits only one send at a time. Send and Close put frames
 * in a queue, and the caller who finds no loop running starts SendWaitingAsync, which drains the
 * queue through Next and ends when it is empty. The queue and the flags are changed under _guard
 * only.
 */
using System.Net.WebSockets;

namespace Touchline;

/// <summary>Sends frames in order without making anybody wait for the other side. A close goes out behind them.</summary>
sealed class FrameSender(System.Net.WebSockets.WebSocket socket)
{
    const int MostWaiting = 16 << 20; // bytes; who reads that slowly is cut off
    const int LongestReason = 123; // bytes, by the protocol

    readonly Lock _guard = new();
    readonly TaskCompletionSource _closed = new();
    readonly Queue<(byte[] Data, WebSocketMessageType Type)> _waiting = [];
    /// <summary>
    /// Written under _guard; volatile so that WaitingBytes can read it without the lock.
    /// </summary>
    volatile int _waitingBytes;
    bool _isSending, _isClosing;
    (ushort Code, string Reason) _close;

    /// <summary>Ends when the close has gone out, or can't any more.</summary>
    public Task Closed => _closed.Task;

    public int WaitingBytes => _waitingBytes;

    public void Send(byte[] data, WebSocketMessageType type = WebSocketMessageType.Binary) => Enqueue(data, type);

    public void Close(ushort code, string reason) => Enqueue([], WebSocketMessageType.Close, (code, Shortened(reason)));

    void Enqueue(byte[] data, WebSocketMessageType type, (ushort, string) close = default)
    {
        lock (_guard)
        {
            // After a close or cut-off, frames are dropped silently, and a second Close doesn't
            // replace the first reason.
            if (_isClosing) return;
            if (type == WebSocketMessageType.Close) (_isClosing, _close) = (true, close);
            // Tested before adding, so one frame may exceed the limit and the next one cuts the
            // connection off.
            if (_waitingBytes > MostWaiting)
            {
                _isClosing = true;
                socket.Abort();
                _closed.TrySetResult();
                return;
            }
            _waiting.Enqueue((data, type));
            _waitingBytes += data.Length;
            if (_isSending) return;
            _isSending = true;
        }
        // Outside the lock, so other senders needn't wait while the socket takes the first frame.
        _ = SendWaitingAsync();
    }

    async Task SendWaitingAsync()
    {
        try
        {
            while (Next() is var (data, type))
            {
                if (type != WebSocketMessageType.Close) await socket.SendAsync(data, type, endOfMessage: true, default).ConfigureAwait(false);
                else
                {
                    // In other states a close can't be sent any more; Closed is completed all the
                    // same.
                    if (socket.State is WebSocketState.Open or WebSocketState.CloseReceived)
                        await socket.CloseOutputAsync((WebSocketCloseStatus)_close.Code, _close.Reason, default).ConfigureAwait(false);
                    _closed.TrySetResult();
                }
            }
        }
        catch (Exception e) when (e is WebSocketException or IOException or InvalidOperationException or OperationCanceledException)
        {
            socket.Abort(); // whoever receives on it notices
            _closed.TrySetResult();
        }
    }

    (byte[] Data, WebSocketMessageType Type)? Next()
    {
        lock (_guard)
        {
            // Taking a frame and clearing the flag are one step under the lock. Otherwise a frame
            // queued between them would find a loop that is just ending, and stay unsent.
            _isSending = _waiting.TryDequeue(out var frame);
            _waitingBytes -= frame.Data?.Length ?? 0;
            return _isSending ? frame : null;
        }
    }

    /// <summary>
    /// Drops characters from the end until the UTF-8 form fits: 100 times "é" is 200 bytes and
    /// shrinks to 61 characters, 122 bytes.
    /// </summary>
    static string Shortened(string reason)
    {
        while (System.Text.Encoding.UTF8.GetByteCount(reason) > LongestReason) reason = reason[..^1];
        return reason;
    }
}
