/*
 * Turns a sign-in request into a live user in loggedInUsers. SignInMessageHandler decrypts the
 * credentials, RunAuthFactory picks one of four ways by the keys they hold, and the chosen method
 * returns an account, or null after refusing through SingleAnswer. EnterAsync then reads the
 * record again and registers the user, and after that the client hears of success. The early
 * checks for a user who is already in may be outdated once the store has replied, so EnterAsync
 * tests again under a lock and has the last word.
 */
using System.Globalization;
using Turf;

namespace Touchline;

// Sign-in: as a guest, with a token, with a password, or with an address that an identity provider confirms.
public partial class AuthModule
{
    /// <summary>
    /// Written in UTC without a zone, so IsTokenExpired has to read it back as universal time. It
    /// holds no '/', which lets the last '/' of a token mark where the time begins.
    /// </summary>
    const string TimeForm = "yyyy-MM-dd HH:mm:ss";
    const int StoredLength = 45; // of what clients tell about themselves

    protected virtual async Task SignInMessageHandler(IIncomingMessage message)
    {
        if (DecryptedProperties(message) is not { } credentials) return;
        var peer = message.Peer;
        var answer = new SingleAnswer(message);
        if (await RunAuthFactory(peer, credentials, answer) is not { } account)
        {
            // Null has two meanings, told apart by IsGiven: a refusal that was already sent, or no
            // account found. SignInWithEmail returns the second kind when nobody has the address,
            // and the client gets its NotFound here.
            if (answer.IsGiven) return;
            logger.Error($"Account for client {peer.Id} not found!");
            message.Respond("Account or password is incorrect!", ResponseStatus.NotFound);
            return;
        }

        var user = await EnterAsync(peer, account);
        if (user == null)
        {
            logger.Error($"Another user with {account.Username} is already logged in");
            message.Respond(ResponseStatus.Failed);
            return;
        }
        logger.Info("************************* CCU login " + loggedInUsers.Count);
        message.Respond(user.CreateAccountInfoPacket(), ResponseStatus.Success);

        try
        {
            NotifyOnUserLoggedInEvent(user);
            SendUpdateInOutEvent(true, user.Username, user.UserId);
            chatModule?.SendEvent(user.UserId);
            await Task.Delay(100);
            await DatabaseAccessor.UpdateLastLogin(user.Account);
        }
        catch (Exception failure)
        {
            logger.Error(failure); // the user is in, and knows it
        }
    }

    /// <summary>Makes the account's record the live one. Null when its user is here already.</summary>
    async Task<IUserPeerExtension?> EnterAsync(IPeer peer, IAccountInfoData account)
    {
        // Held from the reload until the user is in loggedInUsers, so that another sign-in waiting
        // for the same turn finds the entry and gets null.
        var turn = TurnOf(account.Id);
        await turn.WaitAsync();
        try
        {
            // Somebody may have changed the account since it was looked up.
            if (await LoadUserFromDB(account.Id) is { } latest)
            {
                (latest.Token, latest.EventProperties) = (account.Token, account.EventProperties);
                // The fresh record replaces the one looked up, but keeps the token and event
                // properties of that one. Where the store knows no such id, as with a second guest
                // of a device, the given record is used as it is.
                account = latest;
            }

            var user = CreateUserPeerExtension(peer);
            user.Account = account;
            user.CreateAccountInfoPacket().ToBytes(); // what can't be told to the client must not sign in
            // The turn goes by account, so two requests of one peer for different accounts could
            // get here together. Under this lock the test, the entry and the extension are one
            // step, and the second request sees the first one's extension.
            lock (loggedInUsers)
            {
                if (IsSignedIn(peer) || !loggedInUsers.TryAdd(user.UserId, user)) return null;
                peer.AddExtension(user);
            }
            // Listening comes before the look at IsConnected. A later close reaches the listener,
            // an earlier one is caught by the test below. The other way round, a close between the
            // two would leave an entry with nobody behind it.
            peer.OnConnectionCloseEvent += OnUserDisconnectedEventListener;
            if (peer.IsConnected) return user;
            loggedInUsers.TryRemove(new(user.UserId, user)); // closed before anybody listened
            return null;
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>What only this client and the server can read. Null after a refusal.</summary>
    VexProperties? DecryptedProperties(IIncomingMessage message)
    {
        string? key = message.Peer.GetExtension<SecurityInfoPeerExtension>()?.AesKey;
        if (!string.IsNullOrEmpty(key)) return VexProperties.FromBytes(Vex.Security.DecryptAES(message.AsBytes(), key));
        logger.Error($"No AES key found for client {message.Peer.Id}");
        message.Respond("No AES key found", ResponseStatus.Unauthorized);
        return null;
    }

    /// <summary>Null after a refusal, or when no account was found.</summary>
    protected virtual Task<IAccountInfoData?> RunAuthFactory(IPeer peer, VexProperties credentials, SingleAnswer message)
    {
        // The order decides when several keys are present: guest, token, password, e-mail. A user
        // name without a password falls through, so a request with just a name and an e-mail
        // address goes to SignInWithEmail.
        if (credentials.Has(AccountKeys.IsGuest)) return SignInAsGuest(peer, credentials, message);
        if (credentials.Has(AccountKeys.Token)) return SignInWithToken(peer, credentials, message);
        if (credentials.Has(AccountKeys.Username) && credentials.Has(AccountKeys.Password)) return SignInWithLoginAndPassword(peer, credentials, message);
        if (credentials.Has(AccountKeys.Email)) return SignInWithEmail(peer, credentials, message);
        throw new InvalidDataException("The credentials name no way to sign in");
    }

    protected virtual async Task<IAccountInfoData?> SignInWithLoginAndPassword(IPeer peer, VexProperties credentials, SingleAnswer message)
    {
        const string Wrong = "Username or passowrd is invalid!";
        string name = credentials.AsString(AccountKeys.Username), password = credentials.AsString(AccountKeys.Password);
        if (IsSignedIn(peer)) return message.Refuse(ResponseStatus.Failed, "User trying to login, but user is already logged in");
        if (IsUserLoggedInByUsername(name)) return message.Refuse(ResponseStatus.Failed, $"Another user with {name} is already logged in");

        if (await DatabaseAccessor.GetAccountByUsernameAsync(name, true) is not { } account)
        {
            logger.Error($"No account with username {name} found for client {peer.Id}");
            return message.Refuse(ResponseStatus.NotFound, Wrong);
        }
        // Everybody may know the temporary password, and guests have none.
        if (account.Password == "" || password == temporaryPassword || !Vex.Security.ValidatePassword(password, account.Password))
        {
            logger.Error($"Invalid credentials for client {peer.Id}");
            return message.Refuse(ResponseStatus.Invalid, Wrong);
        }
        await CreateAccountToken(account, credentials.AsString(AccountKeys.Ip), credentials.AsString(AccountKeys.Country));
        return account;
    }

    /// <summary>
    /// The token has to pass twice: its own text must name a moment still to come, and the store
    /// must know an account for it. Nothing is renewed here, so even a token in steady use ends on
    /// time.
    /// </summary>
    protected virtual async Task<IAccountInfoData?> SignInWithToken(IPeer peer, VexProperties credentials, SingleAnswer message)
    {
        string token = credentials.AsString(AccountKeys.Token);
        if (IsSignedIn(peer)) return message.Refuse(ResponseStatus.Failed);
        if (IsTokenExpired(token))
        {
            logger.Warn("Session token has expired");
            return message.Refuse(ResponseStatus.TokenExpired);
        }
        if (await DatabaseAccessor.GetAccountByTokenAsync(token) is not { } account)
        {
            logger.Warn("Session token id not valid");
            return message.Refuse(ResponseStatus.Invalid);
        }
        if (!IsUserLoggedInByUsername(account.Username)) return account;
        logger.Error($"Another user with {account.Username} is already logged in");
        return message.Refuse(ResponseStatus.Failed);
    }

    protected virtual async Task<IAccountInfoData?> SignInWithEmail(IPeer peer, VexProperties credentials, SingleAnswer message)
    {
        string email = credentials.AsString(AccountKeys.Email);
        if (IsSignedIn(peer)) return message.Refuse(ResponseStatus.Failed);
        if (!IsEmailValid(email))
        {
            logger.Error($"Client {peer.Id} gave no valid e-mail address");
            return message.Refuse(ResponseStatus.Invalid);
        }

        // Knowing an address proves nothing.
        string name = credentials.AsString(AccountKeys.IdentityProvider);
        // The client names the provider, but the name must match a configured one in
        // identityProviders. With the list empty, as it is by default, this way in is closed.
        if (identityProviders.Find(provider => provider.IsConfigured && provider.ProviderName == name) is not { } provider)
            return message.Refuse(ResponseStatus.Unauthorized, "Sign-in by e-mail is not set up on this server");
        // A provider that gives null is refused here too, since Equals with null is false. Case
        // does not count.
        if (!email.Equals(await provider.FindEmailAsync(credentials.AsString(AccountKeys.IdentityToken)), StringComparison.OrdinalIgnoreCase))
            return message.Refuse(ResponseStatus.Unauthorized, "The e-mail address was not confirmed");

        if (await DatabaseAccessor.GetAccountByEmailAsync(email) is not { } account) return null;
        if (IsUserLoggedInById(account.Id))
        {
            logger.Error("Another user is already logged in with this account");
            return message.Refuse(ResponseStatus.Failed);
        }

        // Stays null unless the stored hash fits the temporary password, and so also tells below
        // whether a mail is due.
        string? newPassword = null;
        if (account.Password != "" && Vex.Security.ValidatePassword(temporaryPassword, account.Password))
        {
            newPassword = Vex.Helper.CreateRandomAlphanumericString(userPasswordMinChars);
            string hash = Vex.Security.CreateHash(newPassword);
            await ChangeAccountAsync(account.Id, latest =>
            {
                latest.Password = hash;
                return DatabaseAccessor.UpdateAccountAsync(latest);
            });
        }
        await CreateAccountToken(account, credentials.AsString(AccountKeys.Ip), credentials.AsString(AccountKeys.Country));
        if (newPassword == null) return account;

        if (mailer == null) return message.Refuse(ResponseStatus.Error, "Couldn't send creadentials to your e-mail. Please contact support");
        if (!await mailer.SendMailAsync(email, "Login by Email", "<h3>You have requested sign in by email</h3><p>Here are your account creadentials</p>"
            + $"<p><b>Username:</b> {account.Username}</p><p><b>Password:</b> {newPassword}</p>"))
            logger.Error($"Couldn't send creadentials to the e-mail of account {account.Id}");
        return account;
    }

    /// <summary>
    /// A device gets its guest back unless that guest is in the game. If he is, the new record
    /// stays in memory without a token. If the device is unknown or empty, the new record is stored
    /// and gets one.
    /// </summary>
    protected virtual async Task<IAccountInfoData?> SignInAsGuest(IPeer peer, VexProperties credentials, SingleAnswer message)
    {
        if (IsSignedIn(peer)) return message.Refuse(ResponseStatus.Failed);
        if (!allowGuestLogin)
        {
            logger.Error("Guest login is not allowed in this game");
            return message.Refuse(ResponseStatus.Failed);
        }

        // Cut before the lookup, because the stored id was cut as well. An id of 60 characters is
        // kept as its first 45, and the whole of it would not be found.
        string device = Fitting(credentials.AsString(AccountKeys.DeviceId));
        // Accounts without a device have an empty one: that is nobody's.
        var known = device == "" ? null : await DatabaseAccessor.GetAccountByDeviceIdAsync(device);
        if (known != null && !IsUserLoggedInById(known.Id))
        {
            if (known.Token == "" || IsTokenExpired(known.Token)) await CreateAccountToken(known, known.IP ?? "", known.country ?? "");
            return known;
        }

        var made = DatabaseAccessor.CreateAccountInstance();
        (made.Username, made.DeviceId, made.DeviceName) = (GenerateGuestUsername(), device, Fitting(credentials.AsString(AccountKeys.DeviceName)));
        if (known != null) return made; // a second guest of a device lives for this connection only
        await DatabaseAccessor.InsertAccountAsync(made);
        await CreateAccountToken(made, credentials.AsString(AccountKeys.Ip), credentials.AsString(AccountKeys.Country)); // proves his saves
        return made;
    }

    /// <summary>A record with a longer text could never be stored again.</summary>
    static string Fitting(string text) => text.Length > StoredLength ? text[..StoredLength] : text;

    static bool IsSignedIn(IPeer peer) => peer.GetExtension<IUserPeerExtension>() != null;

    /// <summary>Done when the token is stored, so that it outlives whatever happens after the answer.</summary>
    protected virtual Task CreateAccountToken(IAccountInfoData account, string ip, string country)
    {
        string expires = Clock.UtcNow.AddDays(tokenExpiresInDays).ToString(TimeForm, CultureInfo.InvariantCulture);
        return DatabaseAccessor.InsertOrUpdateTokenAsync(account, Vex.Security.EncryptStringAES($"{account.Id}/{account.Username}/{expires}", tokenSecret), Fitting(ip), Fitting(country));
    }

    /// <summary>A token names the id, the user and its last moment. The name may hold the sign between them.</summary>
    protected virtual bool IsTokenExpired(string token)
    {
        if (token == "") return true;
        string plain = Vex.Security.DecryptStringAES(token, tokenSecret);
        // The outermost signs count, so a name may hold more of them. In 7/a/b/T, with T for the
        // time, they stand at 1 and 5, and the text from 6 on is parsed. In 7//T they stand at 1
        // and 2: the name is empty and the token counts as expired, as it does without an id or
        // with a time that can't be read. The last moment itself is already too late.
        int first = plain.IndexOf('/'), last = plain.LastIndexOf('/');
        return first <= 0 || last <= first + 1
            || !DateTime.TryParse(plain[(last + 1)..], CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var expires)
            || Clock.UtcNow >= expires;
    }
}

/// <summary>A request that gets one answer: whoever refuses it says so here.</summary>
public sealed class SingleAnswer(IIncomingMessage message)
{
    public bool IsGiven { get; private set; }

    /// <summary>
    /// Gives null so that a sign-in method can refuse and return in one statement. It does not stop
    /// a second call, so each caller returns right after it.
    /// </summary>
    public IAccountInfoData? Refuse(ResponseStatus status, string reason = "")
    {
        IsGiven = true;
        message.Respond(reason, status);
        return null;
    }
}
