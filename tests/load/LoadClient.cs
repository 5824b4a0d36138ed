/*
 * Drives one WebSocket connection of the load test and records how long its answers take.
 * ConnectAsync opens a whole set of clients and takes them as far as the kind of server requires:
 * connected, admitted or signed in. AskUntilAsync then sends prepared frames one after another and
 * waits for each answer. A client has one buffer and one open request, so AskAsync must not run
 * twice at a time on the same instance.
 */
using System.Diagnostics;
using System.Net.WebSockets;
using System.Security.Cryptography;

namespace Touchline.Load;

/// <summary>One client that asks again as soon as it is answered.</summary>
sealed class LoadClient : IDisposable
{
    const int AtOnce = 64; // connections being opened

    static readonly byte[][] Echoes = [.. ((int[])[64, 512, 4096]).Select(size => Frame(LoadServer.Echo, new byte[size]))];
    static readonly byte[] Admission = Frame(VexOpCodes.ServerAccessRequest, new ProvideServerAccessCheckPacket { ApplicationKey = Vex.Security.CreateHash(Vex.Settings.ApplicationKey) }.ToBytes());

    /// <summary>
    /// Shared by the clients of this process, since making a 2048-bit pair for each would slow down
    /// connecting considerably.
    /// </summary>
    static readonly RSA Keys = RSA.Create(2048);

    readonly ClientWebSocket _socket = new();
    /// <summary>
    /// A whole message has to fit into these 65,536 bytes, because AskAsync gathers its parts here
    /// and doesn't enlarge the buffer.
    /// </summary>
    readonly byte[] _buffer = new byte[1 << 16];
    byte[][] _requests = Echoes;

    public List<double> Milliseconds { get; } = [];

    public static async Task<LoadClient[]> ConnectAsync(ServerProcess server, int count)
    {
        using var free = new SemaphoreSlim(AtOnce);
        return await Task.WhenAll(Enumerable.Range(0, count).Select(async _ =>
        {
            // The slot is kept through admission and sign-in, so at most 64 clients are anywhere
            // in that sequence. It is released even on failure, or the waiting ones would hang.
            await free.WaitAsync();
            try
            {
                var client = new LoadClient();
                await client._socket.ConnectAsync(AddressOf(server.Port), default);
                if (server.Kind != "echo") await client.AskAsync(Admission);
                if (server.Kind == "master") await client.SignInAsync();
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
        // The same number serves every frame because a client has one request open at a time. It
        // also marks an echoed frame as an answer, which AskAsync would otherwise skip.
        message.AckRequestId = 1;
        return message.ToBytes();
    }

    public async Task AskUntilAsync(CancellationToken over)
    {
        // The token is looked at between requests, so the last one is finished and counted, not
        // cut off. With three frames the order is 64, 512, 4096 and 64 bytes again.
        for (int i = 0; !over.IsCancellationRequested; i++)
        {
            long start = Stopwatch.GetTimestamp();
            await AskAsync(_requests[i % _requests.Length]);
            Milliseconds.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }

    public void Dispose() => _socket.Dispose();

    /// <summary>As a guest, who then looks around in the game.</summary>
    async Task SignInAsync()
    {
        var key = Keys.ExportParameters(false);
        // Sends the public half alone. The server's secret comes back encrypted with it, and the
        // decrypted bytes are read as UTF-16 text to get the AES key.
        var secret = await AskAsync(Frame(VexOpCodes.AesKeyRequest, new RSAParametersPacket { exponent = key.Exponent!, modulus = key.Modulus! }.ToBytes()));
        var credentials = new VexProperties { { AccountKeys.IsGuest, true }, { AccountKeys.DeviceName, "load" }, { AccountKeys.DeviceId, Guid.NewGuid().ToString() } };
        string aesKey = System.Text.Encoding.Unicode.GetString(Keys.Decrypt(secret.AsBytes(), RSAEncryptionPadding.Pkcs1));
        var answer = await AskAsync(Frame(VexOpCodes.SignIn, Vex.Security.EncryptAES(credentials.ToBytes(), aesKey)));
        string id = answer.AsPacket<AccountInfoPacket>().Id!;
        // From here on the client takes turns with five requests, one ping and four that carry the
        // id from the sign-in answer.
        _requests = [Frame(VexOpCodes.Ping, []), .. ((updateType[])[updateType.RankingLvl, updateType.LoadFriend, updateType.EmailInbox, updateType.RankingPvp])
            .Select(type => Frame(VexOpCodes.UpdateData, $$"""{"type":{{(int)type}},"id":"{{id}}","tab":0}""".ToBytes()))];
    }

    /// <summary>What the server tells on its own is passed over.</summary>
    async Task<IIncomingMessage> AskAsync(byte[] request)
    {
        await _socket.SendAsync(request, WebSocketMessageType.Binary, endOfMessage: true, default);
        while (true)
        {
            int length = 0;
            for (bool isWhole = false; !isWhole;)
            {
                // A message may arrive in several parts; each is placed behind the previous one
                // until the end is marked.
                var part = await _socket.ReceiveAsync(_buffer.AsMemory(length), default);
                (length, isWhole) = (length + part.Count, part.EndOfMessage);
            }
            var message = MessageHelper.FromBytes(_buffer[..length], 0, null!)!;
            if (message.AckRequestId == null && message.AckResponseId == null) continue;
            return message.Status is ResponseStatus.Success or ResponseStatus.Default ? message // an echo has none
                : throw new InvalidOperationException($"{message.OpCode.FromHash()} is answered {message.Status}: {message.AsString()}");
        }
    }
}
