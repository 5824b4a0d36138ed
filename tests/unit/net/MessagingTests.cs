/*
 * Drives the message layer through real sockets on loopback: admission, request and answer,
 * disconnects, permission levels, TLS and the byte layout of a frame. Where a server is needed, a
 * test starts a TestServer, connects clients to it and then advances the scene until a condition
 * holds, because neither side makes progress that a test can see without it. Requests go through
 * Ask, which turns the answer callback into a pair of status and message. The client authenticator
 * belongs to the process-wide Vex.Security, so a test that replaces it relies on the server's
 * teardown to put null back, and Dispose resets the loop to bring that about.
 */
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Touchline.Tests;

/// <summary>A server and its clients over loopback.</summary>
public sealed class MessagingTests : IDisposable
{
    readonly TestScene _scene = new();

    public void Dispose() => Loop.Reset(); // ends the servers

    [Fact]
    public void Admitted_clients_are_answered()
    {
        var server = TestServer.Start(modules => modules.Add<PingModule>());
        server.RegisterMessageHandler("Fail", _ => throw new InvalidOperationException("on purpose"));
        // Task.Yield lets this handler return to the server before it throws, whereas "Fail"
        // throws inside the call. Both have to reach the client as Error. Registering by hash here
        // and by name above also shows that the two ways lead to the same op codes.
        server.RegisterMessageHandler("FailLater".ToUint16Hash(), async _ =>
        {
            await Task.Yield();
            throw new InvalidOperationException("on purpose");
        });
        // It takes the message and gives no answer, so only the asker's own timeout can end the
        // request.
        server.RegisterMessageHandler("Silence", _ => { });
        var statuses = new List<ConnectionStatus>();
        int opened = 0;
        var client = server.Connect();
        // Both handlers are attached before the scene is advanced, since the last assertions
        // compare the whole list of statuses and expect exactly one opening.
        client.OnStatusChangedEvent += statuses.Add;
        client.OnConnectionOpenEvent += _ => opened++;
        _scene.Until(() => opened > 0);

        var (status, answer) = _scene.Ask(client, MessageHelper.Create(VexOpCodes.Ping));
        Assert.Equal((ResponseStatus.Success, "Hello, Pong!"), (status, answer!.AsString()));
        // No handler is registered for op code 1, which is told apart from a handler that failed:
        // NotHandled here, Error in the next two.
        Assert.Equal(ResponseStatus.NotHandled, _scene.Ask(client, MessageHelper.Create(1)).Status);
        Assert.Equal(ResponseStatus.Error, _scene.Ask(client, MessageHelper.Create("Fail".ToUint16Hash())).Status);
        Assert.Equal(ResponseStatus.Error, _scene.Ask(client, MessageHelper.Create("FailLater".ToUint16Hash())).Status);

        (status, answer) = _scene.Ask(client, MessageHelper.Create("Silence".ToUint16Hash()), timeoutSecs: 2);
        // A timeout also delivers a message, made on the asking side, so its text can be read like
        // that of a real answer.
        Assert.Equal((ResponseStatus.Timeout, "Time out"), (status, answer!.AsString()));

        client.Close();
        // Sending on a closed client still calls back, with NotConnected. Ask depends on that,
        // because it waits for the callback.
        Assert.Equal(ResponseStatus.NotConnected, _scene.Ask(client, MessageHelper.Create(VexOpCodes.Ping)).Status);
        // The server learns of the closing only while the scene runs, so the count is awaited and
        // not read at once. "Total clients" stays at 1 although the current count has gone back to
        // 0.
        _scene.Until(() => server.CurrentPeersCount == 0);
        Assert.Equal((1, "1"), (opened, server.Info().AsString("Total clients")));
        Assert.Equal([ConnectionStatus.Connected, ConnectionStatus.Disconnected], statuses);
    }

    [Theory]
    [InlineData("another key")]
    [InlineData(null)] // an empty hash, which equals every other empty one
    public void Clients_without_the_key_learn_why_and_are_sent_away(string? key)
    {
        var server = TestServer.Start();
        string? refusal = null;
        // This must be in place before Connect, as the client uses it once its connection is up.
        // It sends the access request itself, to be able to keep the text of the refusal.
        Vex.Security.SetClientAuthenticator((connection, callback) =>
        {
            // The text has the form iterations:salt:hash. For the null case the third part is left
            // out, which must be refused just like the hash of a wrong key.
            string hash = key != null ? Vex.Security.CreateHash(key) : "1000:AA==:";
            connection.SendMessage(VexOpCodes.ServerAccessRequest, new ProvideServerAccessCheckPacket { ApplicationKey = hash }, (status, response) =>
            {
                refusal = response?.AsString();
                callback(status == ResponseStatus.Success, refusal ?? "");
            });
        });
        var client = server.Connect();
        client.OnConnectionOpenEvent += _ => Assert.Fail("nobody may open");

        // The reason has to arrive before the connection is cut, hence two waits: first for the
        // answer, then for the disconnect.
        _scene.Until(() => refusal != null);
        Assert.Equal("Application key is not valid", refusal);
        _scene.Until(() => !client.IsConnected);
        Assert.Equal("1", server.Info().AsString("Peers rejected"));
    }

    [Fact]
    public void Before_admission_nothing_is_handled()
    {
        // PingModule is present so that the refusal below can't be put down to a missing handler.
        // The limit of one connection matters only in the second half.
        var server = TestServer.Start(modules => modules.Add<PingModule>(), server => server.maxConnections = 1);
        // The callback reports success on the client's side without any request to the server, so
        // the client believes it is admitted while the server knows nothing of it.
        Vex.Security.SetClientAuthenticator((_, callback) => callback(true, "")); // doesn't ask
        var stranger = server.Connect();
        _scene.Until(() => stranger.IsConnected);
        Assert.Equal(ResponseStatus.Unauthorized, _scene.Ask(stranger, MessageHelper.Create(VexOpCodes.Ping)).Status);

        Vex.Security.SetClientAuthenticator(null);
        var first = server.Connect();
        // The stranger is connected too but isn't counted, so the first client gets the single
        // place. Without this wait the second client might take it instead.
        _scene.Until(() => server.CurrentPeersCount == 1);
        var second = server.Connect();
        // The client must be seen connected first. Otherwise the next condition would already hold
        // before the connection was made, and the test would prove nothing.
        _scene.Until(() => second.IsConnected);
        _scene.Until(() => !second.IsConnected);
        Assert.True(first.IsConnected && stranger.IsConnected);
    }

    [Fact]
    public void Nobody_listens_to_a_client_who_was_sent_away()
    {
        var server = TestServer.Start();
        int heard = 0;
        server.RegisterMessageHandler("Leave", message => message.Peer.Disconnect("Go"));
        server.RegisterMessageHandler("Talk", _ => heard++);
        var client = server.Connect();
        _scene.Until(() => client.Status == ConnectionStatus.Connected);

        // The four messages leave without a scene step between them, so the last two may already
        // have arrived when "Leave" is handled. The first "Talk" is counted and those after the
        // disconnect aren't: 1, not 3.
        foreach (string what in (string[])["Talk", "Leave", "Talk", "Talk"]) client.SendMessage(what.ToUint16Hash());
        _scene.Until(() => server.CurrentPeersCount == 0);
        Assert.Equal(1, heard);
    }

    [Fact]
    public void Client_and_server_share_a_secret_and_levels()
    {
        // The same key is listed twice, with levels 1 and 5, to show that the higher level is
        // granted.
        var server = TestServer.Start(wire: server => server.permissions = [new() { key = "room", permissionLevel = 1 }, new() { key = "room", permissionLevel = 5 }]);
        var client = server.Connect();
        _scene.Until(() => client.Status == ConnectionStatus.Connected);

        var secrets = new List<string?>();
        // The first call needs an answer from the server, so the scene runs until it comes. The
        // second is checked without running the scene: the secret must be known by then and handed
        // over within the call.
        Vex.Security.GetAesKey(secrets.Add, client);
        _scene.Until(() => secrets.Count == 1);
        Vex.Security.GetAesKey(secrets.Add, client);
        Assert.Equal(8, secrets[0]!.Length);
        Assert.Equal(secrets[0], secrets[1]);

        var levels = new List<(int?, string)>();
        // All four requests go out at once and their answers are expected in the same order. An
        // empty key asks for the present level: 0 at first, and 5 after "room" was accepted. The
        // wrong key gives null and changes nothing.
        foreach (string key in new[] { "", "wrong", "room", "" }) Vex.Security.RequestPermissionLevel(key, (level, error) => levels.Add((level, error)), client);
        _scene.Until(() => levels.Count == 4);
        Assert.Equal([(0, ""), (null, "Invalid permission key"), (5, ""), (5, "")], levels);
        Assert.Equal(16, _scene.Ask(client, MessageHelper.Create(VexOpCodes.PeerGuidRequest)).Message!.Data.Length);
    }

    [Fact]
    public void Nobody_listens_so_the_wait_ends()
    {
        IClientSocket? waited = null;
        // The port was free a moment ago and has no listener. WaitForConnection must still call
        // back when the time is up, handing over a socket that isn't connected and whose status is
        // still Connecting.
        var client = Vex.Create.ClientSocket().Connect("127.0.0.1", TestServer.FreePort(), timeoutSeconds: 3);
        client.WaitForConnection(socket => waited = socket);
        _scene.Until(() => waited != null);
        Assert.Equal((false, ConnectionStatus.Connecting), (waited!.IsConnected, waited.Status));
    }

    [Fact]
    public void Secure_servers_need_their_certificate()
    {
        using var key = RSA.Create(2048);
        string path = Path.GetTempFileName();
        // The certificate is valid from a day ago until tomorrow, so small differences between
        // clocks don't matter. It is exported with a password, because the socket has to be given
        // both path and password.
        File.WriteAllBytes(path, new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
            .CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1)).Export(X509ContentType.Pkcs12, "secret"));
        var socket = new WsServerSocket { UseSecure = true, SslProtocols = System.Security.Authentication.SslProtocols.Tls12 };
        int port = TestServer.FreePort();

        // The first two calls report an error each and don't throw. They must also leave the
        // socket usable, since the third call listens with the same object on the same port.
        socket.Listen(port);
        socket.CertificatePath = path;
        socket.Listen(port);
        Assert.Equal(2, _scene.Errors.Count); // no path, then no password
        socket.CertificatePassword = "secret";
        socket.Listen(port);

        using var client = new System.Net.WebSockets.ClientWebSocket();
        // A self-signed certificate leads to no known authority, so the default check of the
        // client would refuse the connection.
        client.Options.RemoteCertificateValidationCallback = (_, _, _, _) => true;
        _scene.Await(client.ConnectAsync(new($"wss://127.0.0.1:{port}/echo"), default));
        _scene.Await(client.SendAsync(new byte[2048], System.Net.WebSockets.WebSocketMessageType.Text, true, default));
        byte[] answer = new byte[500];
        _scene.Await(client.ReceiveAsync(answer, default));
        // The whole buffer is decoded, including the zero bytes after the text, so the answer is
        // searched and not compared. 2048 bytes sent are reported as 2kb.
        Assert.Contains("Size: 2kb.", System.Text.Encoding.UTF8.GetString(answer));
        socket.Stop();
        File.Delete(path);
    }

    [Theory]
    [InlineData("", "4D2", "0004D200000000")] // hexadecimal: data, code, frame
    [InlineData("00000007", "5753", "00575300000004" + "00000007")]
    public void Frames_have_fixed_bytes(string data, string code, string frame)
    {
        ushort opCode = Convert.ToUInt16(code, 16);
        // A plain frame is one flag byte, the op code in two bytes, the data length in four, then
        // the data, with high bytes first. Code 4D2 without data gives 00, 04D2, 00000000.
        Assert.Equal(frame, Convert.ToHexString(MessageHelper.Create(opCode, Convert.FromHexString(data)).ToBytes()));

        var asked = MessageHelper.Create(opCode, Convert.FromHexString(data));
        (asked.AckRequestId, asked.AckResponseId, asked.Status) = (1, 2, ResponseStatus.Banned);
        byte[] bytes = asked.ToBytes();
        // With both ids set the first byte becomes 03, and the two ids and the status follow the
        // data.
        Assert.Equal("03" + frame[2..] + "00000001" + "00000002" + "0D", Convert.ToHexString(bytes));
        // The bytes start at offset 1 and a stray byte follows them, so the reader must respect
        // the offset and stop at the end of the frame. The ids change places: what was sent as
        // request id 1 is read as response id 1, since the receiver answers to it.
        var read = MessageHelper.FromBytes([9, .. bytes, 9], 1, null!)!;
        Assert.Equal((opCode, 1, 2, ResponseStatus.Banned, data), (read.OpCode, read.AckResponseId, read.AckRequestId, read.Status, Convert.ToHexString(read.Data)));
        // Each shortened frame, from no bytes up to one too few, must give null and not an
        // exception.
        for (int length = 0; length < bytes.Length; length++) Assert.Null(MessageHelper.FromBytes(bytes[..length], 0, null!));
    }
}
