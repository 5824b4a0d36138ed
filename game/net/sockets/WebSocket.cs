/*
 * Wraps a ClientWebSocket for a single connection attempt. Connect starts RunAsync on the thread
 * pool, which opens the socket, creates the FrameSender and queues incoming messages until the
 * stream ends. Callers take them out with Recv and answer through Send. That task and its callers
 * share the flags, the close code and the queue, hence the volatile access and the concurrent
 * queue. An instance isn't reusable: once it was closed or has run, Connect does nothing.
 */
using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;

namespace Touchline;

/// <summary>A connection to a server. It receives on its own; the main thread takes what has arrived.</summary>
public sealed class WebSocket
{
    const int LargestMessage = 64 << 20;
    static readonly TimeSpan KeepAlive = TimeSpan.FromSeconds(20);

    readonly Logger logger = Vex.Create.Logger(nameof(WebSocket));
    readonly ConcurrentQueue<byte[]> messages = [];
    readonly Uri url;
    ClientWebSocket? socket;
    FrameSender? sender;
    /// <summary>
    /// isClosed tells of a Close on this side. When the server ends the connection it stays false,
    /// and just isConnected drops.
    /// </summary>
    volatile bool isConnected, isConnecting, isClosed;
    int closeCode;

    public WebSocket(Uri url)
    {
        if (url.Scheme is not ("ws" or "wss")) throw new ArgumentException("Unsupported protocol: " + url.Scheme);
        this.url = url;
    }

    public bool IsConnected => isConnected && !isClosed;
    public bool IsConnecting => isConnecting;
    public ushort CloseCode => (ushort)Volatile.Read(ref closeCode);
    public string Error { get; private set; } = "";

    public void Connect()
    {
        // socket isn't set back to null when a run ends, so a new connection needs a new instance.
        if (isClosed || isConnecting || socket != null) return;
        isConnecting = true;
        socket = new();
        socket.Options.KeepAliveInterval = socket.Options.KeepAliveTimeout = KeepAlive; // finds out when the server has vanished
        Turf.Log.Watch(Task.Run(() => RunAsync(socket)), "A connection");
    }

    /// <summary>The oldest message that waits; null when none does.</summary>
    public byte[]? Recv() => messages.TryDequeue(out byte[]? message) ? message : null;
    public string? RecvString() => Recv() is { } message ? Encoding.UTF8.GetString(message) : null;

    public void Send(byte[] data)
    {
        if (isConnected) sender?.Send(data);
    }

    public void SendString(string text)
    {
        if (isConnected) sender?.Send(text.ToBytes(), WebSocketMessageType.Text);
    }

    public void Close() => Close("Connection closed successfuly");
    public void Close(string reason) => Close(1000, reason);

    /// <summary>It counts as closed at once; the farewell goes on in the background.</summary>
    public void Close(ushort code, string reason)
    {
        // The first Close decides: a later one changes neither code nor reason.
        if (isClosed) return;
        isClosed = true;
        Volatile.Write(ref closeCode, code);
        isConnected = isConnecting = false;
        messages.Clear();
        // Without a sender the handshake isn't through yet. Abort then makes ConnectAsync fail,
        // and RunAsync ends in its catch.
        if (sender != null) sender.Close(code, reason);
        else socket?.Abort();
    }

    async Task RunAsync(ClientWebSocket socket)
    {
        using (socket)
        {
            try
            {
                await socket.ConnectAsync(url, default).ConfigureAwait(false);
                sender = new(socket);
                isConnecting = false;
                isConnected = true;
                // Close may have come before the sender was set and so couldn't say goodbye. It is
                // made up for here, with the code kept from that call. IsConnected stays false
                // meanwhile, because it looks at isClosed too.
                if (isClosed) sender.Close(CloseCode, "");
                else logger.Debug("WebSocket opened connection");
                while (await FrameReceiver.ReceiveAsync(socket, LargestMessage).ConfigureAwait(false) is { } message)
                    if (!isClosed) messages.Enqueue(message.Data);
                sender.Close(1000, "");
                await sender.Closed;
            }
            catch (Exception e) when (e is WebSocketException or IOException or OperationCanceledException or ObjectDisposedException or HttpRequestException)
            {
                Error = e.Message;
                if (!isClosed) logger.Error(e.Message);
            }
            NoteClosed(socket);
        }
    }

    void NoteClosed(ClientWebSocket socket)
    {
        // Without a close frame from the server there is no status. 1006 is the protocol's code
        // for such an end.
        ushort code = (ushort)(socket.CloseStatus ?? (WebSocketCloseStatus)1006);
        if (!isClosed) Volatile.Write(ref closeCode, code);
        isConnected = isConnecting = false;
        logger.Debug($"WebSocket closed connection with code [{code}:{(WebSocketCloseStatus)code}]. Reason: [{socket.CloseStatusDescription}]");
    }
}
