/*
 * Gives the server tests a master server with a database, and users to act on it. TestMaster opens
 * the store, starts the server with mail, account and chat modules and hands out TestUser objects
 * through Connect or Join. A TestUser sends requests over its connection and gathers pushes and
 * notices in lists, filled by handlers while the scene runs. Whatever waits goes through the
 * master's one TestScene, so a user is tied to the master that made it. Account data is there
 * after a successful SignIn, and requests take their id from it.
 */
using System.Text.Json.Nodes;

namespace Touchline.Tests;

/// <summary>A master server of this process with a store of its own.</summary>
sealed class TestMaster
{
    public readonly TestScene Scene = new();
    public readonly TestServer Server;
    public readonly AuthModule Accounts;
    public readonly SentMails Mails;

    /// <summary>With the name of an earlier one it finds everything that was stored.</summary>
    public TestMaster(string? database = null, Action<SceneObject>? more = null, string store = "SQLite")
    {
        // The accessors belong to Vex.Server and not to this object, so a newer master replaces
        // those of an earlier one. They are in place before the server starts.
        Vex.Server.DbAccessors = new();
        Database = database ?? Stores.NewName();
        Vex.Server.DbAccessors.AddAccessor(Stores.Open(store, Database));
        Vex.Server.DbAccessors.AddAccessor(Stores.OpenProfiles(store, Database));
        Server = TestServer.Start(holder =>
        {
            holder.Add<SentMails>();
            // SentMails comes first because the account module looks it up in the holder.
            holder.Add<AuthModule>(accounts => accounts.mailer = holder.Get<SentMails>());
            holder.Add<ChatModule>(chat => chat.useCensorModule = false);
            // Modules of the test come last and can find the ones above in the holder.
            more?.Invoke(holder);
        }, server => server.permissions = [new() { key = "room key", permissionLevel = 1 }]);
        Accounts = Server.Get<AuthModule>()!;
        Mails = Server.Get<SentMails>()!;
    }

    public string Database { get; }
    public IAccountsDatabaseAccessor Store => Accounts.DatabaseAccessor;

    public TestUser Connect()
    {
        var connection = Server.Connect();
        Scene.Until(() => connection.Status == ConnectionStatus.Connected);
        return new(this, connection);
    }

    /// <summary>Signed up and in.</summary>
    public TestUser Join(string name)
    {
        // Password and mail address follow from the name, so a test can later sign the same user
        // in again by hand. A name that is already stored makes the sign-up fail, and with it the
        // test.
        var user = Connect();
        Assert.Equal(ResponseStatus.Success, user.SignUp(name, "password1", $"{name.ToLowerInvariant()}@example.org").Status);
        Assert.Equal(ResponseStatus.Success, user.SignIn((AccountKeys.Username, name), (AccountKeys.Password, "password1")).Status);
        return user;
    }
}

/// <summary>Keeps mails instead of sending them.</summary>
sealed class SentMails : Mailer
{
    public readonly List<(string To, string Subject, string Body)> All = [];

    public override Task<bool> SendMailAsync(string to, string subject, string body)
    {
        // Reports success without sending, so callers go on as if the mail had left.
        All.Add((to, subject, body));
        return Task.FromResult(true);
    }
}

/// <summary>A client in the hands of a test.</summary>
sealed class TestUser
{
    readonly TestMaster _master;
    /// <summary>
    /// Pushes nobody has asked for yet, in order of arrival; Push removes what it returns.
    /// </summary>
    readonly List<JsonObject> _pushes = [];

    public readonly IClientSocket Connection;
    public readonly List<string> Notices = [];
    /// <summary>
    /// Empty until SignIn succeeds, so requests sent before that carry no user id.
    /// </summary>
    public AccountInfoPacket Account { get; private set; } = new();

    public TestUser(TestMaster master, IClientSocket connection)
    {
        (_master, Connection) = (master, connection);
        // Registered as soon as the connection is up, before any sign-in, so that pushes sent
        // during the sign-in are kept as well.
        connection.RegisterMessageHandler(VexOpCodes.UpdateData, message => _pushes.Add(Json.Parse(message.AsString())!));
        connection.RegisterMessageHandler(VexOpCodes.Notification, message => Notices.Add(message.AsString()));
    }

    public (ResponseStatus Status, string Text) SignUp(string name, string password, string email) =>
        Text(Ask(VexOpCodes.SignUp, Sealed((AccountKeys.Username, name), (AccountKeys.Password, password), (AccountKeys.Email, email))));

    public (ResponseStatus Status, string Text) SignIn(params (string, string)[] credentials)
    {
        var answer = Ask(VexOpCodes.SignIn, Sealed(credentials));
        // A refusal carries text and not an account packet; Account keeps its earlier value.
        if (answer.Status != ResponseStatus.Success) return Text(answer);
        Account = answer.Message!.AsPacket<AccountInfoPacket>();
        return (answer.Status, "");
    }

    public (ResponseStatus Status, IIncomingMessage? Message) Ask(ushort operation, byte[] data) => _master.Scene.Ask(Connection, MessageHelper.Create(operation, data));
    public (ResponseStatus Status, string Text) Ask(ushort operation, string text) => Text(Ask(operation, text.ToBytes()));

    /// <summary>One of the game's requests; the user's id comes along.</summary>
    public (ResponseStatus Status, JsonObject? Reply) Request(updateType type, params (string, JsonNode?)[] members)
    {
        var (status, text) = Ask(VexOpCodes.UpdateData, Written(type, members));
        return (status, Json.Parse(text));
    }

    /// <summary>One that gets no answer.</summary>
    public void Tell(updateType type, params (string, JsonNode?)[] members) => Connection.SendMessage(VexOpCodes.UpdateData, Written(type, members));

    public JsonObject Push(updateType type)
    {
        JsonObject? found = null;
        // Looks through earlier pushes first and runs the scene until one of this type is there.
        // It takes the oldest and leaves other types for later calls.
        _master.Scene.Until(() => (found = _pushes.Find(push => push.Int("type") == (int)type)) != null);
        _pushes.Remove(found!);
        return found!;
    }

    public void Leave()
    {
        Connection.Close();
        // The server notices a closed connection in its own time; without the wait a new sign-in
        // could meet a user who still counts as logged in.
        _master.Scene.Until(() => !_master.Accounts.IsUserLoggedInById(Account.Id));
    }

    string Written(updateType type, (string, JsonNode?)[] members)
    {
        var request = new JsonObject { ["type"] = (int)type, ["id"] = Account.Id };
        // Written after the defaults, so a member called id replaces the user's own. Tests use
        // this to ask in another's name.
        foreach (var (name, value) in members) request[name] = value;
        return request.ToJsonString();
    }

    byte[] Sealed(params (string, string)[] values)
    {
        string? key = null;
        bool isAnswered = false;
        // The key comes through a callback, so the scene has to run until it is there. The flag is
        // separate because the key itself may be null.
        Vex.Security.GetAesKey(answer => (key, isAnswered) = (answer, true), Connection);
        _master.Scene.Until(() => isAnswered);
        // ToDictionary throws if a credential is given twice.
        return Vex.Security.EncryptAES(new VexProperties(values.ToDictionary(value => value.Item1, value => value.Item2)).ToBytes(), key!);
    }

    /// <summary>
    /// An answer without a message becomes an empty text, so callers need no null check.
    /// </summary>
    static (ResponseStatus, string) Text((ResponseStatus Status, IIncomingMessage? Message) answer) => (answer.Status, answer.Message?.AsString("") ?? "");
}
