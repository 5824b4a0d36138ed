/*
 * Signs users up and out. A sign-up checks the form of the data first, then holds _signUps while
 * it looks for the e-mail address and the name and stores the account, and reports success once
 * that is released. A peer without a user gets a new account, while a guest's own account becomes
 * a full one. Signing up does not sign anybody in.
 */
namespace Touchline;

// Sign-up and sign-out.
public partial class AuthModule
{
    readonly SemaphoreSlim _signUps = new(1); // two users can't take one name at the same moment

    protected virtual async Task SignUpMessageHandler(IIncomingMessage message)
    {
        var user = message.Peer.GetExtension<IUserPeerExtension>();
        // Lets through a peer without a user as well as a guest. SignUpAsync tells the two apart
        // again when it stores the account.
        if (user is { Account.IsGuest: false })
        {
            Refuse($"Player {user.Username} is already logged in");
            return;
        }
        if (DecryptedProperties(message) is not { } credentials) return;

        // The address is lowered before it is checked, looked up and stored, as the default
        // template takes no capitals. The name keeps its case.
        string name = credentials.AsString(AccountKeys.Username), password = credentials.AsString(AccountKeys.Password), email = credentials.AsString(AccountKeys.Email).ToLowerInvariant();
        if (!IsPasswordValid(password)) Refuse("Invalid password", ResponseStatus.Error);
        else if (!IsUsernameValid(name)) Refuse("Invalid username", ResponseStatus.Invalid);
        else if (!IsEmailValid(email)) Refuse("Invalid email", ResponseStatus.Invalid);
        else await SignUpAsync();

        async Task SignUpAsync()
        {
            IAccountInfoData account;
            await _signUps.WaitAsync();
            try
            {
                if (await DatabaseAccessor.GetAccountByEmailAsync(email) != null)
                {
                    Refuse($"email {email} is already exist! ", log: "A sign-up named an e-mail address that is taken");
                    return;
                }
                if (await DatabaseAccessor.GetAccountByUsernameAsync(name, true) != null)
                {
                    Refuse($"userName {name} is already exist! ");
                    return;
                }
                account = user == null ? await StoreAsync(DatabaseAccessor.CreateAccountInstance(), isNew: true) : await ChangeAccountAsync(user.UserId, guest => StoreAsync(guest, isNew: false));
            }
            finally
            {
                _signUps.Release();
            }
            logger.Info($"{account.Id} signed up as {name}");
            message.Respond(ResponseStatus.Success);
            OnUserRegisteredEvent?.Invoke(message.Peer, account);
        }

        async Task<IAccountInfoData> StoreAsync(IAccountInfoData account, bool isNew)
        {
            // The three tuples must list the same fields in the same order, or a failed write puts
            // values back in the wrong place. The level is raised to at least 1: 0 becomes 1, 7
            // stays 7.
            var before = (account.Username, account.Email, account.IsGuest, account.Lvl, account.Password, account.IsEmailConfirmed);
            (account.Username, account.Email, account.IsGuest, account.Lvl, account.Password, account.IsEmailConfirmed) =
                (name, email, false, Math.Max(1, account.Lvl), Vex.Security.CreateHash(password), !emailConfirmRequired);
            try
            {
                if (isNew) await DatabaseAccessor.InsertAccountAsync(account);
                else await DatabaseAccessor.UpdateAccountAsync(account);
            }
            catch
            {
                (account.Username, account.Email, account.IsGuest, account.Lvl, account.Password, account.IsEmailConfirmed) = before; // still the guest he was
                // Passed on so that SignUpAsync frees _signUps and does not get to its Success
                // answer.
                throw;
            }
            return account;
        }

        void Refuse(string reason, ResponseStatus status = ResponseStatus.Failed, string? log = null)
        {
            logger.Error(log ?? reason);
            message.Respond(reason, status);
        }
    }

    protected virtual Task SignOutMessageHandler(IIncomingMessage message)
    {
        if (message.Peer.GetExtension<IUserPeerExtension>() is not { Account: not null } user) return Task.CompletedTask;
        // Out of the list before subscribers hear of it, and only if the id still leads to this
        // very user.
        loggedInUsers.TryRemove(new(user.UserId, user));
        SayGoodbye(user);
        message.Peer.Disconnect("Signed out");
        return Task.CompletedTask;
    }
}
