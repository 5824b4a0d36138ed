/*
 * Holds the settings of the accounts module, the list of signed-in users with the lookups in it,
 * and the table that ties requests to their handlers. Created takes the two secrets from the
 * command line; Initialize checks them, finds the store and the other modules, and registers the
 * handlers, which run on worker threads. These share loggedInUsers, keyed by user id: a sign-in
 * adds to it, a sign-out or a closed connection takes away. Other code can follow users through
 * the events.
 */
using System.Collections.Concurrent;
using System.Text;
using System.Text.RegularExpressions;
using Turf;

namespace Touchline;

public delegate void UserLoggedInEventHandlerDelegate(IUserPeerExtension user);
public delegate void UserLoggedOutEventHandlerDelegate(IUserPeerExtension user);
/// <summary>
/// The peer comes along because a new account has no signed-in user to reach it by.
/// </summary>
public delegate void UserRegisteredEventHandlerDelegate(IPeer peer, IAccountInfoData account);
public delegate void UserEmailConfirmedEventHandlerDelegate(IAccountInfoData account);

/// <summary>The accounts of the game: who is signed in, sign-up and recovery, and the game's own requests.</summary>
public partial class AuthModule : BaseServerModule
{
    const string BuiltInTokenSecret = "qzw4l-&mopx1", BuiltInTemporaryPassword = "zumwelki";

    /// <summary>
    /// Both limits are included: by default a name has 4 to 12 characters.
    /// </summary>
    public int usernameMinChars = 4;
    public int usernameMaxChars = 12;
    public int userPasswordMinChars = 8;
    public bool emailConfirmRequired = true;
    public bool allowGuestLogin = true;
    public string guestPrefix = "user_";
    /// <summary>
    /// A byte, so 255 days at most. With 0 a token has expired as soon as it is made.
    /// </summary>
    public byte tokenExpiresInDays = 60;
    public int getPeerDataPermissionsLevel; // also what every game request needs
    public Mailer? mailer;
    /// <summary>
    /// Matched with regard to case, so by default a capital letter fails. A sign-up lowers the
    /// address first.
    /// </summary>
    public string emailAddressValidationTemplate = @"^[a-z0-9][-a-z0-9._]+@([-a-z0-9]+\.)+[a-z]{2,5}$";
    public string tokenSecret = BuiltInTokenSecret;
    public string temporaryPassword = BuiltInTemporaryPassword; // of accounts made with a social sign-up, until their first e-mail sign-in
    public int serviceCodeMinChars = 6;
    /// <summary>
    /// Null skips the creation of accessors in Initialize, which then takes whatever accessor is
    /// registered.
    /// </summary>
    public DatabaseAccessorFactory? databaseAccessorFactory;
    public List<IdentityProvider> identityProviders = [];

    /// <summary>
    /// Null until Initialize, and after it where no store is registered. DatabaseAccessor turns
    /// that into an exception.
    /// </summary>
    IAccountsDatabaseAccessor? authDatabaseAccessor;
    CensorModule? censorModule;
    RoomsModule? roomsModule;
    ChatModule? chatModule;
    RateLimitManager rateLimit = null!; // from the start on

    /// <summary>
    /// Read from many threads without a lock. EnterAsync adds under one, so that the test of the
    /// peer and the new entry go together. Whoever removes passes the id with the user, so that a
    /// newer entry for the same id stays.
    /// </summary>
    readonly ConcurrentDictionary<string, IUserPeerExtension> loggedInUsers = [];

    public event UserLoggedInEventHandlerDelegate? OnUserLoggedInEvent;
    public event UserLoggedOutEventHandlerDelegate? OnUserLoggedOutEvent;
    public event UserRegisteredEventHandlerDelegate? OnUserRegisteredEvent;
    public event UserEmailConfirmedEventHandlerDelegate? OnUserEmailConfirmedEvent;

    /// <summary>Fails where there is no store.</summary>
    public IAccountsDatabaseAccessor DatabaseAccessor => authDatabaseAccessor ?? throw new InvalidOperationException("There is no accounts store");

    public DatabaseAccessorFactory? DatabaseAccessorFactory
    {
        get => databaseAccessorFactory;
        set => databaseAccessorFactory = value;
    }

    /// <summary>
    /// A copy made at each call, so it can be walked while users come and go.
    /// </summary>
    public IEnumerable<IUserPeerExtension> LoggedInUsers => loggedInUsers.Values;

    protected override void Wired()
    {
        base.Wired();
        // Equal limits are pulled apart too: 12 and 12 become 12 and 13, 15 and 12 become 15 and
        // 16.
        if (usernameMinChars >= usernameMaxChars) usernameMaxChars = usernameMinChars + 1;
    }

    protected override void Created()
    {
        base.Created();
        AddOptionalDependency<CensorModule>();
        AddOptionalDependency<RoomsModule>();
        tokenSecret = Vex.Args.AsString("-vexTokenSecret", tokenSecret);
        temporaryPassword = Vex.Args.AsString("-vexTemporaryPassword", temporaryPassword);
    }

    public override void Initialize(IServer server)
    {
        // Comes first, so that a refused server has looked for no store and registered no handler.
        RefuseBuiltInSecrets();
        databaseAccessorFactory?.CreateAccessors();
        authDatabaseAccessor = Vex.Server.DbAccessors.GetAccessor<IAccountsDatabaseAccessor>();
        // Initialize goes on without a store, and whatever needs it later fails in
        // DatabaseAccessor.
        if (authDatabaseAccessor == null) logger.Fatal("Account database implementation was not found in " + GetType().Name);
        else authDatabaseAccessor.authModule = this;

        censorModule = server.GetModule<CensorModule>();
        roomsModule = server.GetModule<RoomsModule>();
        chatModule = server.GetModule<ChatModule>();
        // Has to exist before the Handle calls, which wrap the limited handlers with it.
        rateLimit = new() { MaxCallsPerSecond = 5, Interval = 1 };

        Handle(VexOpCodes.SignIn, SignInMessageHandler, isLimited: true);
        Handle(VexOpCodes.SignUp, SignUpMessageHandler, isLimited: true);
        Handle(VexOpCodes.SignOut, SignOutMessageHandler);
        Handle(VexOpCodes.GetPasswordResetCode, GetPasswordResetCodeMessageHandler, isLimited: true);
        Handle(VexOpCodes.ChangePassword, ChangePasswordMessageHandler, isLimited: true);
        Handle(VexOpCodes.GetEmailConfirmationCode, GetEmailConfirmationCodeMessageHandler, isLimited: true);
        Handle(VexOpCodes.ConfirmEmail, ConfirmEmailMessageHandler, isLimited: true);
        Handle(VexOpCodes.GetPeerAccountInfo, GetPeerAccountInfoMessageHandler, isLimited: true);
        Handle(VexOpCodes.UpdateData, UpdateData);

        LoadBot();
        StartCloseOuts();

        // Each on a worker: the receiving thread goes on at once. What fails is logged and answered.
        void Handle(ushort operation, Func<IIncomingMessage, Task> handle, bool isLimited = false)
        {
            // Task.Run also takes the part of a handler before its first await, such as the
            // decryption, off the receiving thread. The rate limit is wrapped around the outside
            // of this.
            var handler = AsyncHandler.ToHandler(message => Task.Run(() => handle(message)));
            server.RegisterMessageHandler(operation, isLimited ? rateLimit.WrapWithRateLimit(operation, handler) : handler);
        }
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        _weeklyCheckTimer?.Dispose();
    }

    /// <summary>Everybody knows the built-in values. They only do where nobody else can connect.</summary>
    void RefuseBuiltInSecrets()
    {
        // On a loopback address both built-in values pass; anywhere else either one stops the
        // start.
        if (VexArgs.IsLoopback(Server.Address)) return;
        if (tokenSecret == BuiltInTokenSecret) throw new InvalidOperationException($"The server listens on {Server.Address} with the built-in token secret. Set -vexTokenSecret");
        if (temporaryPassword == BuiltInTemporaryPassword) throw new InvalidOperationException($"The server listens on {Server.Address} with the built-in temporary password. Set -vexTemporaryPassword");
    }

    /// <summary>
    /// Accepts null, which the dictionary itself would throw on.
    /// </summary>
    public IUserPeerExtension? GetLoggedInUserById(string? userId) => userId != null && loggedInUsers.TryGetValue(userId, out var user) ? user : null;
    public bool TryGetLoggedInUserById(string? userId, out IUserPeerExtension? user) => (user = GetLoggedInUserById(userId)) != null;
    /// <summary>
    /// Walks through the users, as the id is the key and not the name. Names that differ in case
    /// are different names here.
    /// </summary>
    public IUserPeerExtension? GetLoggedInUserByUsername(string username) => loggedInUsers.Values.FirstOrDefault(user => user.Username == username);
    public bool TryGetLoggedInUserByUsername(string username, out IUserPeerExtension? user) => (user = GetLoggedInUserByUsername(username)) != null;
    public IUserPeerExtension? GetLoggedInUserByEmail(string email) => loggedInUsers.Values.FirstOrDefault(user => user.Account?.Email == email);
    public bool TryGetLoggedInUserByEmail(string email, out IUserPeerExtension? user) => (user = GetLoggedInUserByEmail(email)) != null;

    /// <summary>
    /// The extension alone is not enough: a user who has left the list may still hang on his peer.
    /// So the entry for his id must be this same object.
    /// </summary>
    public IUserPeerExtension? GetLoggedInUserByPeerId(IPeer peer) =>
        peer.TryGetExtension<IUserPeerExtension>(out var user) && GetLoggedInUserById(user.UserId) == user ? user : null;

    /// <summary>
    /// Keeps the order asked for and drops the ids of users who are not in.
    /// </summary>
    public IEnumerable<IUserPeerExtension> GetLoggedInUsersByIds(string[] userIds) => userIds.Select(GetLoggedInUserById).OfType<IUserPeerExtension>();
    public bool IsUserLoggedInByUsername(string username) => GetLoggedInUserByUsername(username) != null;
    public bool IsUserLoggedInById(string? userId) => !string.IsNullOrEmpty(userId) && loggedInUsers.ContainsKey(userId);

    /// <summary>Somebody who has just left misses it.</summary>
    public void SendToPlayer(ushort opCode, string json, string userId) => GetLoggedInUserById(userId)?.Peer?.SendMessage(opCode, json);

    public Task<IAccountInfoData?> LoadUserFromDB(string userId) => DatabaseAccessor.GetAccountByIdAsync(userId, false, true);
    public Task<IAccountInfoData?> LoadUserFromDBByName(string username) => DatabaseAccessor.GetAccountByUsernameAsync(username, false);

    /// <summary>
    /// A peer without the extension gives null, and null &gt;= 0 is false, so it has no permission
    /// even at the default level.
    /// </summary>
    public bool HasGetPeerInfoPermissions(IPeer peer) => peer.GetExtension<SecurityInfoPeerExtension>()?.PermissionLevel >= getPeerDataPermissionsLevel;

    protected virtual IUserPeerExtension CreateUserPeerExtension(IPeer peer) => new UserPeerExtension(peer);
    protected virtual string GenerateGuestUsername() => (string.IsNullOrEmpty(guestPrefix) ? "user#" : guestPrefix) + Vex.Helper.CreateFriendlyId();
    protected virtual void NotifyOnUserLoggedInEvent(IUserPeerExtension user) => OnUserLoggedInEvent?.Invoke(user);
    protected virtual void NotifyOnUserLoggedOutEvent(IUserPeerExtension user) => OnUserLoggedOutEvent?.Invoke(user);

    public string Base64Encode(string plainText) => Convert.ToBase64String(Encoding.UTF8.GetBytes(plainText));
    /// <summary>
    /// Throws a FormatException on text that is not Base64.
    /// </summary>
    public string Base64Decode(string base64EncodedData) => Encoding.UTF8.GetString(Convert.FromBase64String(base64EncodedData));

    /// <summary>No name may look like that of another user's saved profile.</summary>
    protected virtual bool IsUsernameValid(string? username) =>
        !string.IsNullOrEmpty(username) && !username.Contains(' ') && !username.EndsWith("_profile", StringComparison.OrdinalIgnoreCase) && username.Length >= usernameMinChars && username.Length <= usernameMaxChars && censorModule?.HasCensoredWord(username) != true;

    /// <summary>
    /// A match that takes longer than a second throws instead of giving false.
    /// </summary>
    protected virtual bool IsEmailValid(string? email) => !string.IsNullOrWhiteSpace(email) && Regex.IsMatch(email, emailAddressValidationTemplate, RegexOptions.None, TimeSpan.FromSeconds(1));

    protected virtual bool IsPasswordValid(string? password) => !string.IsNullOrWhiteSpace(password) && password.Length >= userPasswordMinChars;

    /// <summary>The connection of a user has closed.</summary>
    protected virtual void OnUserDisconnectedEventListener(IPeer peer)
    {
        peer.OnConnectionCloseEvent -= OnUserDisconnectedEventListener;
        if (!peer.TryGetExtension<IUserPeerExtension>(out var user)) return;
        loggedInUsers.TryRemove(new(user.UserId, user)); // never somebody else's entry
        logger.Info("************************* CCU " + loggedInUsers.Count);
        SayGoodbye(user);
    }

    void SayGoodbye(IUserPeerExtension user)
    {
        // Subscribers run first, on the caller's thread, when the user is already out of the list.
        NotifyOnUserLoggedOutEvent(user);
        // DatabaseAccessor is read inside the task, so a missing store fails the task and not the
        // goodbye, and a slow one doesn't hold up the closing connection.
        Log.Watch(Task.Run(() => DatabaseAccessor.UpdateLastLogout(user.Account)), "Noting a sign-out");
        SendUpdateInOutEvent(false, user.Username, user.UserId);
    }

    public override VexProperties Info()
    {
        var info = base.Info();
        info.Set("Logged In Users", loggedInUsers.Count);
        info.Set("Allow Guests", allowGuestLogin);
        info.Set("Guest Name Prefix", guestPrefix);
        info.Set("Email Confirm", emailConfirmRequired);
        info.Set("Min Username Length", usernameMinChars);
        info.Set("Min Password Length", userPasswordMinChars);
        return info;
    }

    public override VexJson JsonInfo()
    {
        var json = base.JsonInfo();
        // A failure adds an error field beside those already set, so the rest of the report still
        // goes out.
        try
        {
            json.AddField("loggedInUsers", loggedInUsers.Count);
            json.AddField("allowGuests", allowGuestLogin);
            json.AddField("guestNamePrefix", guestPrefix);
            json.AddField("emailConfirmRequired", emailConfirmRequired);
            json.AddField("minUsernameLength", usernameMinChars);
            json.AddField("minPasswordLength", userPasswordMinChars);
        }
        catch (Exception failure)
        {
            json.AddField("error", failure.ToString());
        }
        return json;
    }
}
