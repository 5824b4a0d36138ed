/*
 * Wraps a client socket in awaitable calls, so that a scenario can be written as a plain sequence
 * of steps. ConnectAsync registers the message handlers before it connects and returns once the
 * status is Connected. Requests go through AskAsync, which turns the socket's callback into a
 * task; sign-up and sign-in first encrypt their values with a key fetched over the same
 * connection. A successful sign-in replaces Account, whose Id goes into the game requests, so
 * those belong after it. Messages that come unasked collect in Pushes and Heard, where callers
 * look for them.
 */
using System.Text.Json.Nodes;

namespace Touchline.Client;

/// <summary>One connection to the master server, on the main thread.</summary>
sealed class Player
{
    public readonly IClientSocket Connection = Vex.Create.ClientSocket();
    public readonly List<JsonObject> Pushes = [];
    public readonly List<ChatMessagePacket> Heard = [];

    public AccountInfoPacket Account { get; private set; } = new();

    public static async Task<Player> ConnectAsync(string address, int port)
    {
        var player = new Player();
        // Text that parses to null becomes an empty object, so searches through Pushes meet no
        // null.
        player.Connection.RegisterMessageHandler(VexOpCodes.UpdateData, message => player.Pushes.Add(Json.Parse(message.AsString("")) ?? []));
        player.Connection.RegisterMessageHandler(VexOpCodes.Notification, _ => { });
        player.Connection.RegisterMessageHandler(VexOpCodes.ChatMessage, message => player.Heard.Add(message.AsPacket<ChatMessagePacket>()));
        player.Connection.Connect(address, port, 20);
        await UntilAsync(() => player.Connection.Status == ConnectionStatus.Connected, "a connection");
        return player;
    }

    public static async Task UntilAsync(Func<bool> holds, string what)
    {
        // The condition is tested before the deadline, so one that comes true during the last
        // frame's wait still counts.
        for (double end = Clock.RealTime + 20; !holds(); await Wait.NextFrameAsync())
            if (Clock.RealTime > end) throw new TimeoutException("Waited in vain for " + what);
    }

    public Task<(ResponseStatus Status, IIncomingMessage? Message)> AskAsync(IOutgoingMessage message, int timeout = 20)
    {
        var answer = new TaskCompletionSource<(ResponseStatus, IIncomingMessage?)>();
        // The answer and the loss of the connection compete for one task. TrySetResult lets the
        // first win and ignores the other, so a caller isn't left waiting when the server hangs
        // up.
        Connection.OnConnectionCloseEvent += _ => answer.TrySetResult((ResponseStatus.NotConnected, null));
        Connection.SendMessage(message, (status, response) => answer.TrySetResult((status, response)), timeout);
        return answer.Task;
    }

    public async Task<(ResponseStatus Status, string Text)> AskAsync(ushort operation, string text) => Text(await AskAsync(MessageHelper.Create(operation, text)));

    public async Task<ResponseStatus> SignUpAsync(string name, string password) =>
        (await AskAsync(MessageHelper.Create(VexOpCodes.SignUp, await SealAsync((AccountKeys.Username, name), (AccountKeys.Password, password), (AccountKeys.Email, $"{name.ToLowerInvariant()}@example.org"))))).Status;

    public async Task<ResponseStatus> SignInAsync(params (string, string)[] credentials)
    {
        var (status, message) = await AskAsync(MessageHelper.Create(VexOpCodes.SignIn, await SealAsync(credentials)));
        if (status == ResponseStatus.Success) Account = message!.AsPacket<AccountInfoPacket>();
        return status;
    }

    public Task<ResponseStatus> SignInAsync(string name, string password) => SignInAsync((AccountKeys.Username, name), (AccountKeys.Password, password), (AccountKeys.Country, "VN"));

    public async Task<(ResponseStatus Status, JsonObject? Reply)> RequestAsync(updateType type, params (string, JsonNode?)[] members)
    {
        var (status, text) = await AskAsync(VexOpCodes.UpdateData, Written(type, members));
        return (status, Json.Parse(text));
    }

    /// <summary>For requests that get no answer.</summary>
    public void Tell(updateType type, params (string, JsonNode?)[] members) => Connection.SendMessage(VexOpCodes.UpdateData, Written(type, members));

    string Written(updateType type, (string, JsonNode?)[] members)
    {
        var request = new JsonObject { ["type"] = (int)type, ["id"] = Account.Id };
        // Written after type and id, so a member named "id" replaces the account's. Visit needs
        // this for purchases and for posing as somebody else.
        foreach (var (name, value) in members) request[name] = value;
        return request.ToJsonString();
    }

    async Task<byte[]> SealAsync(params (string, string)[] values)
    {
        var key = new TaskCompletionSource<string?>();
        Vex.Security.GetAesKey(answer => key.TrySetResult(answer), Connection);
        // ToDictionary throws if a key is given twice, and a null key from the server ends the
        // attempt here, before credentials are sent.
        return Vex.Security.EncryptAES(new VexProperties(values.ToDictionary(value => value.Item1, value => value.Item2)).ToBytes(), await key.Task ?? throw new InvalidOperationException("The server shares no key"));
    }

    static (ResponseStatus, string) Text((ResponseStatus Status, IIncomingMessage? Message) answer) => (answer.Status, answer.Message?.AsString("") ?? "");
}
