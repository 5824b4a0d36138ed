using System.Diagnostics;
using System.Net.WebSockets;

namespace Touchline.Load;

/// <summary>One client that asks again as soon as it is answered.</summary>
sealed class LoadClient : IDisposable
{
    const int AtOnce = 64; // connections being opened

    static readonly byte[][] Requests = [.. ((int[])[64, 512, 4096]).Select(size => Frame(LoadServer.Echo, new byte[size]))];
    static readonly byte[] Admission = Frame(VexOpCodes.ServerAccessRequest, new ProvideServerAccessCheckPacket { ApplicationKey = Vex.Security.CreateHash(Vex.Settings.ApplicationKey) }.ToBytes());

    readonly ClientWebSocket _socket = new();
    readonly byte[] _answer = new byte[8192];

    public List<double> Milliseconds { get; } = [];

    public static async Task<LoadClient[]> ConnectAsync(int port, int count, bool asksForAdmission)
    {
        using var free = new SemaphoreSlim(AtOnce);
        return await Task.WhenAll(Enumerable.Range(0, count).Select(async _ =>
        {
            await free.WaitAsync();
            try
            {
                var client = new LoadClient();
                await client._socket.ConnectAsync(AddressOf(port), default);
                if (asksForAdmission) await client.AskAsync(Admission);
                return client;
            }
            finally
            {
                free.Release();
            }
        }));
    }

    public static Uri AddressOf(int port) => new($"ws://127.0.0.1:{port}/{VexAdvancedSettings.BuiltInApplicationKey}");

    public static byte[] Frame(ushort opCode, byte[] data)
    {
        var message = MessageHelper.Create(opCode, data);
        message.AckRequestId = 1;
        return message.ToBytes();
    }

    public async Task AskUntilAsync(CancellationToken over)
    {
        for (int i = 0; !over.IsCancellationRequested; i++)
        {
            long start = Stopwatch.GetTimestamp();
            await AskAsync(Requests[i % Requests.Length]);
            Milliseconds.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }

    public void Dispose() => _socket.Dispose();

    async Task AskAsync(byte[] request)
    {
        await _socket.SendAsync(request, WebSocketMessageType.Binary, endOfMessage: true, default);
        while (!(await _socket.ReceiveAsync(_answer, default)).EndOfMessage) { }
    }
}
