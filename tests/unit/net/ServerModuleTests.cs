/*
 * Checks how a server orders its modules and how the censor, rate limit, mail and web socket
 * modules behave. The order tests build small modules from a short notation and read the start
 * order from a static list. The other tests run the real modules: against the word list on disk, a
 * peer that only notes its disconnect, an SMTP server inside the test, and a web socket client.
 * Time passes only when the scene is stepped, so waiting periods are exact and cost no real time.
 */
using SmtpServer;
using SmtpServer.ComponentModel;
using SmtpServer.Mail;
using SmtpServer.Protocol;
using SmtpServer.Storage;

namespace Touchline.Tests;

/// <summary>The order of modules, and what the common ones do.</summary>
public sealed class ServerModuleTests : IDisposable
{
    readonly TestScene _scene = new();

    public void Dispose() => Loop.Reset();

    [Theory]
    [InlineData("A?B B?A", "A B", "")] // a circle of wishes breaks at the first
    [InlineData("C!D E", "E", "C")]
    [InlineData("A!B B!A", "", "A B")]
    [InlineData("A!C B C!B", "B C A", "")]
    [InlineData("A?X B?A", "A B", "")] // nobody has X
    [InlineData("A!Base D", "D A", "")] // D derives from the base
    public void Modules_start_after_those_they_need(string declared, string started, string left)
    {
        var server = TestServer.Start();
        // In the notation the first letter is the module, "!" marks a needed type, "?" a wished
        // one, and the rest names that type. "C!D E" adds C, which needs the absent D, and then E:
        // E starts and C is left over.
        foreach (string text in declared.Split(' '))
        {
            var module = (TestModule)Activator.CreateInstance(TypeOf(text[..1]))!;
            if (text.Length > 1) (text[1] == '!' ? module.Dependencies : module.OptionalDependencies).Add(TypeOf(text[2..]));
            server.AddModule(module);
        }
        // The list is static and keeps the names from earlier cases, so it is emptied just before
        // the run.
        TestModule.Order.Clear();

        // The result is true only if no module is left. An unmet wish doesn't hold a module back,
        // an unmet need does, and two modules that need each other both stay behind.
        Assert.Equal(left == "", server.InitializeModules());
        Assert.Equal(started, string.Join(' ', TestModule.Order));
        Assert.Equal(left, string.Join(' ', server.GetUninitializedModules().Select(module => module.GetType().Name)));
        // A second module of the same type is refused, even if the first one couldn't be started.
        Assert.Contains("already exists", Assert.Throws<InvalidOperationException>(() => server.AddModule((TestModule)Activator.CreateInstance(TypeOf(declared[..1]))!)).Message);

        // GetNestedType finds public types only. The test modules must therefore stay public, or
        // the lookup would quietly give X in their place.
        static Type TypeOf(string name) => name == "Base" ? typeof(Base) : typeof(ServerModuleTests).GetNestedType(name) ?? typeof(X);
    }

    public abstract class TestModule : BaseServerModule
    {
        /// <summary>
        /// The cases create their modules by reflection and keep no reference to them, so the start
        /// order is gathered in one static place.
        /// </summary>
        public static readonly List<string> Order = [];
        public override void Initialize(IServer server) => Order.Add(GetType().Name);
    }

    public abstract class Base : TestModule;
    public sealed class A : TestModule;
    public sealed class B : TestModule;
    public sealed class C : TestModule;
    public sealed class D : Base;
    public sealed class E : TestModule;
    public sealed class X : TestModule;

    [Theory]
    [InlineData("stupid", true)]
    [InlineData("S.t u-P1d", true)]
    [InlineData("$+up!d", true)]
    [InlineData("so stupid", false)] // only the whole text counts
    [InlineData("stupids", false)]
    [InlineData("", false)]
    public void Censor_sees_through_disguises(string text, bool forbidden)
    {
        DataFolder.Path = Path.Combine(Content.Root, "server", "master");
        var censor = _scene.Add<CensorModule>();
        // The censor is given no server, so its Initialize must not use the argument.
        censor.Initialize(null!);
        Assert.False(censor.HasCensoredWord(text)); // not read yet
        // The words are read some time after Initialize, while the scene advances. Six seconds are
        // enough for that.
        _scene.Step(seconds: 6);
        Assert.Equal(forbidden, censor.HasCensoredWord(text));
    }

    [Theory]
    [InlineData("0 0 0 0 0", true)]
    [InlineData("0 0 0 0 0 1", false)] // a full second still counts
    [InlineData("0 0 0 0 0 1.2 1.2 1.2 1.2 1.2", true)]
    public void Who_asks_too_often_is_sent_away(string times, bool stays)
    {
        var peer = new QuietPeer();
        int handled = 0;
        // The limit of 1 stands for five messages within a second, as the cases show: five at time
        // 0 pass, a sixth at 1 is refused, and five more at 1.2 pass because the first five no
        // longer count.
        var handler = new RateLimitManager().WrapWithRateLimit(1, _ => handled++);
        float now = 0;
        foreach (float time in times.Split(' ').Select(float.Parse))
        {
            // The times in a case are counted from its start, so the scene is stepped by the
            // difference to the one before.
            _scene.Step(time - now);
            now = time;
            handler(new IncomingMessage(1, 0, [], peer));
        }
        Assert.Equal(stays ? null : "Rate limit exceeded", peer.Reason);
        // The message that breaks the limit isn't handled: of six, five reach the handler.
        Assert.Equal(times.Split(' ').Length - (stays ? 0 : 1), handled);
    }

    sealed class QuietPeer : BasePeer
    {
        /// <summary>
        /// Stays null as long as nobody disconnects the peer, which is how the test sees that it
        /// may stay.
        /// </summary>
        public string? Reason;
        public override bool IsConnected => true;
        public override void SendMessage(IOutgoingMessage message, DeliveryMethod deliveryMethod) { }
        public override void Disconnect(string reason = "") => Reason = reason;
        public override void Disconnect(ushort code, string reason) => Reason = reason;
    }

    [Fact]
    public void Letters_go_out_side_by_side_in_their_template()
    {
        int port = TestServer.FreePort();
        var letters = new Letters();
        var services = new ServiceProvider();
        services.Add(letters);
        var sink = new SmtpServer.SmtpServer(new SmtpServerOptionsBuilder().ServerName("localhost").Port(port).Build(), services);
        // The task lasts until Shutdown, so awaiting it here would block the test.
        _ = sink.StartAsync(default);
        var mailer = new SceneObject("Post").Add<SmtpMailer>(mailer => (mailer.smtpHost, mailer.smtpPort, mailer.enableSsl, mailer.emailBodyTemplate) = ("127.0.0.1", port, false, "server/master/mail"));

        // Five letters are started before any is awaited, so the mailer must not share the state
        // of one letter with the next.
        var sent = _scene.Await(Task.WhenAll(Enumerable.Range(1, 5).Select(i => mailer.SendMailAsync($"user{i}@example.com", "Your code", $"It is <b>{i}</b>"))));
        Assert.Equal([true, true, true, true, true], sent);
        // "Touchline" occurs in none of the arguments, so it shows that the template was used. No
        // "#{" may remain, as that would be a placeholder nobody filled, and "<b>" must arrive
        // unescaped.
        Assert.Equal(5, letters.Texts.Count(text => text.Contains("Subject: Your code") && text.Contains("<b>") && text.Contains("Touchline") && !text.Contains("#{")));

        sink.Shutdown();
        // Nobody listens on the new port. A failed delivery must come back as false and not as an
        // exception.
        mailer.smtpPort = TestServer.FreePort();
        Assert.False(_scene.Await(mailer.SendMailAsync("user@example.com", "", "")));
        _scene.Step();
        // The failure is logged under the mailer's name but without the recipient's address, which
        // must not get into the log.
        Assert.Contains(_scene.Errors, error => error.Contains(nameof(SmtpMailer)) && !error.Contains("user@example.com"));
    }

    sealed class Letters : MessageStore
    {
        /// <summary>
        /// Letters sent side by side may be stored from several threads at once, hence a concurrent
        /// collection.
        /// </summary>
        public readonly System.Collections.Concurrent.ConcurrentBag<string> Texts = [];

        public override Task<SmtpResponse> SaveAsync(ISessionContext context, IMessageTransaction transaction, System.Buffers.ReadOnlySequence<byte> buffer, CancellationToken cancellationToken)
        {
            Texts.Add(MimeKit.MimeMessage.Load(new MemoryStream(System.Buffers.BuffersExtensions.ToArray(buffer))) is var letter ? $"Subject: {letter.Subject}\n{letter.HtmlBody}" : "");
            return Task.FromResult(SmtpResponse.Ok);
        }
    }

    [Fact]
    public void Controllers_answer_over_their_web_socket()
    {
        int port = TestServer.FreePort();
        TestServer.Start(modules =>
        {
            // Without credentials the handshake needs no login, so the plain client below can
            // connect.
            modules.Add<HttpServerModule>(web => (web.httpPort, web.useCredentials) = (port, false));
            modules.Add<Repeater>();
        });
        using var socket = new System.Net.WebSockets.ClientWebSocket();
        _scene.Await(socket.ConnectAsync(new($"ws://127.0.0.1:{port}/ws"), default));
        _scene.Step();

        // One question is answered before the next is sent, so each answer belongs to the text
        // just sent. Errors don't close the socket, and a message without an ackId is answered
        // with -1.
        foreach (var (asked, answered) in ((string, string)[])
        [
            ("""{"ackId":3,"opCode":"repeat","data":{"x":1}}""", """{"ackId":3,"opCode":"repeat","data":{"x":1}}"""),
            ("""{"opCode":"other"}""", """{"ackId":-1,"error":"No handler with opcode [other] found"}"""),
            ("""{}""", """{"ackId":-1,"error":"This message has no opcode"}""")
        ])
        {
            _scene.Await(socket.SendAsync(asked.ToBytes(), System.Net.WebSockets.WebSocketMessageType.Text, true, default));
            byte[] answer = new byte[200];
            // Only the received bytes are decoded. The buffer of 200 must hold a whole answer, as
            // there is just one receive for each.
            int length = _scene.Await(socket.ReceiveAsync(answer, default)).Count;
            Assert.Equal(answered, System.Text.Encoding.UTF8.GetString(answer, 0, length));
        }
    }

    public sealed class Repeater : WsController
    {
        public override void Initialize(HttpServerModule httpServer, WsControllerService wsService)
        {
            base.Initialize(httpServer, wsService);
            // The answer is the parsed message printed again, so the first case also shows that
            // ackId and data survive reading and printing.
            wsService.RegisterHandler("repeat", (message, service) => service.SendAsync(message.ToString()));
        }
    }
}
