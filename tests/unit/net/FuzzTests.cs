/*
 * Sends damaged input to the parsers and to a live server. Changed damages a valid sample, and Try
 * passes it to a reader and checks which exceptions come out and how much memory was taken. The
 * network test sends such data from several senders at once, while a well-behaved client must keep
 * getting its answers. The constructor silences the console and the logs, which the whole process
 * shares, so Dispose has to turn them on again.
 */
using System.Net.Sockets;
using System.Net.WebSockets;

namespace Touchline.Tests;

/// <summary>Whatever strangers send, nothing crashes, grows or disturbs others. TOUCHLINE_FUZZ sets another number of cases.</summary>
public sealed class FuzzTests : IDisposable
{
    const int MostBytes = 1 << 20; // one short text may make the program reserve

    /// <summary>
    /// A missing or unreadable number gives 300,000. The network senders take a fraction of it:
    /// 3,000 frames or 300 requests each.
    /// </summary>
    static readonly int Cases = int.TryParse(Environment.GetEnvironmentVariable("TOUCHLINE_FUZZ"), out int cases) ? cases : 300_000;

    /// <summary>
    /// Field initializers run before the constructor's body, so these two hold the settings from
    /// before the silence.
    /// </summary>
    readonly TextWriter _console = Console.Error;
    readonly LogLevel _level = Logs.Logger.LogLevel;

    public FuzzTests()
    {
        Console.SetError(TextWriter.Null); // every broken text is reported
        (LogManager.LogLevel, Logs.Logger.LogLevel) = (LogLevel.Off, LogLevel.Off);
    }

    public void Dispose()
    {
        (LogManager.LogLevel, Logs.Logger.LogLevel) = (LogLevel.All, _level);
        Console.SetError(_console);
        Loop.Reset();
    }

    [Fact]
    public void Broken_frames_are_dropped()
    {
        var whole = MessageHelper.Create(7, new byte[20]);
        (whole.AckRequestId, whole.AckResponseId) = (1, 2);
        Try(Cases, [whole.ToBytes()], frame => MessageHelper.FromBytes(frame, 0, null!), mayFail: false);
    }

    [Fact]
    public void Broken_packets_fail_and_nothing_worse()
    {
        // Found by reflection, so a new packet with a parameterless constructor is tested without
        // a change here.
        var packets = typeof(SerializablePacket).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && !type.ContainsGenericParameters && type.IsAssignableTo(typeof(ISerializablePacket)) && type.GetConstructor([]) != null && type != typeof(Serializer)).ToArray();
        // Guards against a search that finds next to nothing, which would let the test pass
        // without testing, and keeps the division below from zero.
        Assert.True(packets.Length > 10);
        foreach (var type in packets)
        {
            var packet = (ISerializablePacket)Activator.CreateInstance(type)!;
            // Filled in so that the sample contains lengths and characters that can be damaged.
            foreach (var text in type.GetProperties().Where(property => property.PropertyType == typeof(string) && property.CanWrite)) text.SetValue(packet, "text");
            byte[] whole = packet.ToBytes();
            // The second sample is the packet written twice, which leaves bytes over behind a
            // complete one. The cases are shared out among the types, so more packets don't make
            // the test longer.
            Try(Cases / packets.Length, [whole, [.. whole, .. whole]], data => ((ISerializablePacket)Activator.CreateInstance(type)!).FromBinaryReader(SerializationExtensions.ReaderOf(data)));
        }
    }

    [Fact]
    public void Broken_json_is_read_as_far_as_it_goes()
    {
        byte[][] texts = [.. ((string[])["""{"a":[1,2.5,{"b":"x\"y"}],"c":null,"d":true}""", """[[[]],{},"",-1e5,"\\n"]"""]).Select(text => text.ToBytes())];
        // Latin1 turns each byte into one character, so the damage reaches the parser unchanged.
        // The UTF-8 decoding below replaces broken sequences first.
        Try(Cases, texts, text => new VexJson(System.Text.Encoding.Latin1.GetString(text)).ToString(), mayFail: false);
        Try(Cases / 10, texts, text => Json.Parse(System.Text.Encoding.UTF8.GetString(text)), mayFail: false);
    }

    [Fact]
    public void Strangers_disturb_nobody()
    {
        var scene = new TestScene();
        int webPort = TestServer.FreePort();
        var server = TestServer.Start(modules =>
        {
            modules.Add<PingModule>();
            modules.Add<DashboardModule>();
            modules.Add<HttpServerModule>(web => web.httpPort = webPort);
            modules.Add<VexInfoHttpController>();
        });
        var user = server.Connect();
        scene.Until(() => user.Status == ConnectionStatus.Connected);

        // The senders work in the background while this thread steps the scene through Ask. The
        // last one sends HTTP to the port meant for sockets.
        var strangers = Task.Run(() => Task.WhenAll(SendFramesAsync(server.Port, admitted: false), SendFramesAsync(server.Port, admitted: true), SendHttpAsync(webPort), SendHttpAsync(server.Port)));
        while (!strangers.IsCompleted) Assert.Equal(ResponseStatus.Success, scene.Ask(user, MessageHelper.Create(VexOpCodes.Ping)).Status);
        scene.Await(strangers);
        // Only the user may be left. Peers of broken connections that were never cleared away
        // would keep the count above one.
        scene.Until(() => server.CurrentPeersCount == 1);

        using var browser = new HttpClient();
        Assert.Equal(401, (int)browser.Send(new(HttpMethod.Get, $"http://127.0.0.1:{webPort}/info")).StatusCode);
    }

    /// <summary>Known operations and unknown ones, all with broken contents.</summary>
    static async Task SendFramesAsync(int port, bool admitted)
    {
        var random = new Random(admitted ? 1 : 2);
        ushort[] codes = [.. typeof(VexOpCodes).GetFields().Select(field => (ushort)field.GetValue(null)!)];
        // Built once and sent as the first frame of each connection of the admitted sender; the
        // other sender goes without it.
        byte[] proof = MessageHelper.Create(VexOpCodes.ServerAccessRequest, new ProvideServerAccessCheckPacket { ApplicationKey = Vex.Security.CreateHash(Vex.Settings.ApplicationKey) }).ToBytes();
        ClientWebSocket? socket = null;
        for (int i = 0; i < Cases / 100; i++)
        {
            // The server may close the connection after a bad frame. The next round then opens a
            // new one and, if admitted, sends the proof again.
            if (socket?.State != WebSocketState.Open)
            {
                socket?.Dispose();
                socket = new();
                await socket.ConnectAsync(new($"ws://127.0.0.1:{port}/{VexAdvancedSettings.BuiltInApplicationKey}"), default);
                if (admitted) await socket.SendAsync(proof, WebSocketMessageType.Binary, true, default);
            }
            byte[] data = new byte[random.Next(60)];
            random.NextBytes(data);
            var message = MessageHelper.Create(codes[random.Next(codes.Length)], data);
            // Every second message carries a request id. Every fifth is damaged as a whole frame,
            // while the others are well formed around random contents.
            if (i % 2 == 0) message.AckRequestId = i;
            try { await socket.SendAsync(i % 5 == 0 ? Changed(message.ToBytes(), random) : message.ToBytes(), WebSocketMessageType.Binary, true, default); }
            catch (WebSocketException) { } // sent away
        }
        socket?.Dispose();
    }

    static async Task SendHttpAsync(int port)
    {
        var random = new Random(port);
        // One sample is both a POST with a body of five bytes and a request to upgrade to a
        // socket, so damage can touch either.
        byte[] whole = "POST /info?x=%20 HTTP/1.1\r\nHost: x\r\nAuthorization: Basic cXhydnU6cW9ydnU=\r\nContent-Length: 5\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\nhello".ToBytes();
        for (int i = 0; i < Cases / 1000; i++)
        {
            using var client = new TcpClient();
            await client.ConnectAsync("127.0.0.1", port);
            // The answer is not read: the client closes right after writing, which the server has
            // to bear as well.
            try { await client.GetStream().WriteAsync(Changed(whole, random)); }
            catch (IOException) { } // hung up
        }
    }

    static void Try(int cases, byte[][] seeds, Action<byte[]> read, bool mayFail = true)
    {
        for (int i = 0; i < cases; i++)
        {
            // The samples take turns, and the index seeds the generator, so case i has the same
            // bytes in each run and a failure can be repeated.
            byte[] data = Changed(seeds[i % seeds.Length], new Random(i));
            // Counts what this thread allocates, including what is freed again, so the reader has
            // to do its work on this thread.
            long before = GC.GetAllocatedBytesForCurrentThread();
            // The listed types form one pattern, so mayFail governs them all: if it is false, any
            // exception fails the test. An early end of the stream counts as an IOException.
            try { read(data); }
            catch (Exception e) when (mayFail && e is IOException or InvalidDataException or ArgumentException or FormatException or OverflowException) { }
            catch (Exception e) { Assert.Fail($"{Convert.ToHexString(data)}: {e}"); }
            Assert.True(GC.GetAllocatedBytesForCurrentThread() - before < MostBytes, $"{Convert.ToHexString(data)} takes too much memory");
        }
    }

    /// <summary>Some bytes changed, cut out or repeated.</summary>
    static byte[] Changed(byte[] whole, Random random)
    {
        var data = whole.ToList();
        // One to five changes, since Next excludes its upper bound. Empty input is returned as it
        // is.
        for (int changes = random.Next(1, 6); changes > 0 && data.Count > 0; changes--)
        {
            int at = random.Next(data.Count);
            switch (random.Next(4))
            {
                case 0: data[at] = (byte)random.Next(256); break;
                // Writes 0 or 255, the extremes that make a length or count very small or very
                // large.
                case 1: data[at] = (byte)(random.Next(2) * 255); break;
                // The cut is shorter than the rest of the data, so at least one byte remains; it
                // can also be zero bytes long.
                case 2: data.RemoveRange(at, random.Next(data.Count - at)); break;
                default: data.InsertRange(at, data.GetRange(at, random.Next(data.Count - at))); break;
            }
        }
        return [.. data];
    }
}
