using System.Net.WebSockets;

namespace Touchline;

/// <summary>The session of one client on the server: its messages come one after another.</summary>
public class WsService(System.Net.WebSockets.WebSocket socket) : IDisposable
{
    const int LargestMessage = 4 << 20;
    const int FairShare = 16; // messages in a row, then others have their turn
    const int MostUnread = 1 << 20; // bytes
    const int Pause = 20; // ms
    const ushort Vanished = 1006;
    static readonly TimeSpan Farewell = TimeSpan.FromSeconds(5);

    readonly FrameSender _sender = new(socket);

    public event Action? OnOpenEvent;
    public event Action<ushort, string>? OnCloseEvent;
    public event Action<string>? OnErrorEvent;
    public event Action<byte[]>? OnMessageEvent;

    public WebSocketState ReadyState => socket.State;

    public void SendAsync(byte[] data) => _sender.Send(data);

    public void Disconnect(string reason) => Disconnect(1000, reason);

    /// <summary>Behind everything sent before. Who doesn't say goodbye in time is cut off.</summary>
    public void Disconnect(ushort code, string reason)
    {
        _sender.Close(code, reason);
        _ = CutOffAsync();
    }

    /// <summary>Until the client is gone.</summary>
    public async Task RunAsync()
    {
        try
        {
            OnOpenEvent?.Invoke();
            for (int handled = 1; await FrameReceiver.ReceiveAsync(socket, LargestMessage) is { } message; handled++)
            {
                Handle(message.Data);
                if (handled % FairShare == 0) await Task.Yield();
                while (_sender.WaitingBytes > MostUnread && socket.State == WebSocketState.Open) await Task.Delay(Pause); // who doesn't read answers may ask no more
            }
        }
        catch (Exception e) when (e is WebSocketException or IOException or OperationCanceledException)
        {
            OnCloseEvent?.Invoke(Vanished, e.Message); // without a goodbye, as many do
            return;
        }
        catch (Exception e)
        {
            OnErrorEvent?.Invoke(e.Message);
            return;
        }
        if (socket.State == WebSocketState.Open) Disconnect(1009, "The message is too big");
        else Disconnect(1000, ""); // answers the client's goodbye
        await Task.WhenAny(_sender.Closed, Task.Delay(Farewell));
        OnCloseEvent?.Invoke((ushort)(socket.CloseStatus ?? WebSocketCloseStatus.MessageTooBig), socket.CloseStatusDescription ?? "");
    }

    void Handle(byte[] message)
    {
        try { OnMessageEvent?.Invoke(message); }
        catch (Exception e) { Logs.Error(e); } // one bad message ends no session
    }

    /// <summary>Nobody hears of this session any more.</summary>
    public void Dispose()
    {
        (OnOpenEvent, OnCloseEvent, OnErrorEvent, OnMessageEvent) = (null, null, null, null);
        GC.SuppressFinalize(this);
    }

    async Task CutOffAsync()
    {
        await Task.Delay(Farewell);
        if (socket.State is not (WebSocketState.Closed or WebSocketState.Aborted)) socket.Abort();
    }
}
