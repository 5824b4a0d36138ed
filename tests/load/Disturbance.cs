using System.Net.Sockets;
using System.Net.WebSockets;

namespace Touchline.Load;

/// <summary>Clients that hang up at every stage of getting in, and some that ask without ever reading an answer.</summary>
static class Disturbance
{
    static readonly byte[] Handshake = ("GET /" + VexAdvancedSettings.BuiltInApplicationKey + " HTTP/1.1\r\nHost: x\r\nConnection: Upgrade\r\nUpgrade: websocket\r\nSec-WebSocket-Version: 13\r\nSec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\n\r\n").ToBytes();

    public static Task RunAsync(int port, CancellationToken over) => Task.WhenAll([HangUpAsync(port, over), .. Enumerable.Range(0, 10).Select(_ => NeverReadAsync(port, over))]);

    /// <summary>After every single byte of the handshake, and in the middle of the first frame.</summary>
    static async Task HangUpAsync(int port, CancellationToken over)
    {
        byte[] everything = [.. Handshake, 0x82, 0xFE, 0x01, 0x00, 1, 2, 3, 4, 5, 6, 7, 8];
        for (int length = 0; !over.IsCancellationRequested; length = (length + 1) % everything.Length)
        {
            using var client = new TcpClient { LingerState = new(length % 2 == 0, 0) }; // every other one without a goodbye
            await client.ConnectAsync("127.0.0.1", port);
            await client.GetStream().WriteAsync(everything.AsMemory(0, length));
        }
    }

    static async Task NeverReadAsync(int port, CancellationToken over)
    {
        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(LoadClient.AddressOf(port), default);
        byte[] request = LoadClient.Frame(LoadServer.Echo, new byte[4096]);
        try
        {
            while (true) await socket.SendAsync(request, WebSocketMessageType.Binary, endOfMessage: true, over);
        }
        catch (Exception e) when (e is OperationCanceledException or WebSocketException) { } // the end, or cut off
    }
}
