/*
 * Answers requests about reset codes, confirmation codes and the account behind another
 * connection. Both kinds of code work in two steps: one handler makes a code, stores it and mails
 * it, and a later one checks it and changes the account. Those changes go through
 * ChangeAccountAsync, which takes the account's turn and prefers the live record of a signed-in
 * user. Refusals with a reason pass through Refuse, which also logs them.
 */
namespace Touchline;

// Codes by e-mail for a forgotten password and a new address, and a look at another connection's account.
public partial class AuthModule
{
    protected virtual async Task GetPasswordResetCodeMessageHandler(IIncomingMessage message)
    {
        string email = message.AsString();
        if (await DatabaseAccessor.GetAccountByEmailAsync(email) is not { } account)
        {
            // The log names the connection, while the address goes only into the answer.
            logger.Error($"No account found with the email of client {message.Peer.Id}");
            message.Respond($"No account found with email {email} ", ResponseStatus.NotFound);
            return;
        }

        string code = Vex.Helper.CreateRandomAlphanumericString(serviceCodeMinChars);
        // The code is stored before it is mailed, so a code that reaches the user is already known
        // to the database.
        await DatabaseAccessor.SavePasswordResetCodeAsync(account, code);
        // Without a mailer the test stops at its first half and the request is refused like a
        // failed sending.
        bool isSent = mailer != null && await mailer.SendMailAsync(account.Email, "Password Reset Code", "<h3>You have requested reset password</h3><p>Here is your reset code</p>"
            + $"<h1>username : {account.Username} , password: {code}</h1><p>Copy this code and paste it to your reset password form</p>");
        if (isSent) message.Respond(ResponseStatus.Success);
        else Refuse(message, ResponseStatus.Failed, $"Couldn't send an activation code to email {account.Email}", log: $"Couldn't send a reset code to account {account.Id}");
    }

    protected virtual async Task ChangePasswordMessageHandler(IIncomingMessage message)
    {
        var request = VexProperties.FromBytes(message.AsBytes());
        string code = request.AsString(AccountKeys.ResetCode), email = request.AsString(AccountKeys.ResetEmail), password = request.AsString(AccountKeys.NewPassword);
        // The checks run from cheap to costly and the first failure answers, so a malformed
        // request ends before the database is asked about the code.
        if (code == "") Refuse(message, ResponseStatus.Invalid, "Invalid password change request. Code required");
        else if (!IsEmailValid(email)) Refuse(message, ResponseStatus.Invalid, "Invalid password change request. Email required");
        else if (!IsPasswordValid(password)) Refuse(message, ResponseStatus.Invalid, "Invalid password change request. Wrong length of the password or it is empty");
        else if (!await DatabaseAccessor.CheckPasswordResetCodeAsync(email, code)) Refuse(message, ResponseStatus.Invalid, "Invalid code provided");
        else
        {
            var found = await DatabaseAccessor.GetAccountByEmailAsync(email) ?? throw new InvalidOperationException("A reset code belongs to no account");
            // The hash is made before the turn is taken, so other changes that share the turn do
            // not wait for it.
            string hash = Vex.Security.CreateHash(password);
            // The account found above serves only for its id. A signed-in user has a live record,
            // and changing another copy would leave that one with the old hash.
            await ChangeAccountAsync(found.Id, account =>
            {
                account.Password = hash;
                return DatabaseAccessor.UpdateAccountAsync(account);
            });
            // Sent only after the update has finished; when storing throws, this line is not
            // reached.
            message.Respond(ResponseStatus.Success);
        }
    }

    protected virtual async Task GetEmailConfirmationCodeMessageHandler(IIncomingMessage message)
    {
        // RegisteredUser has already answered when it gives null, so a second answer must not
        // follow.
        if (RegisteredUser(message) is not { Account: var account }) return;

        // Two texts for one failure: the user is told the address, the log gets only the account
        // id.
        string code = Vex.Helper.CreateRandomAlphanumericString(serviceCodeMinChars), problem = $"Couldn't send a confirmation code to e-mail {account.Email}", log = $"Couldn't send a confirmation code to account {account.Id}";
        // The code is stored under the address, not the account id. ConfirmEmailMessageHandler
        // looks it up by the address the account has at that time.
        await DatabaseAccessor.SaveEmailConfirmationCodeAsync(account.Email, code);
        if (mailer == null) Refuse(message, ResponseStatus.Failed, problem, log);
        else if (await mailer.SendMailAsync(account.Email, "E-mail confirmation", "<h3>You have requested email activation</h3><p>Here is your email activation code</p>"
            + $"<h1>{code}</h1><p>Copy this code and paste it to your account activation form</p>")) message.Respond(ResponseStatus.Success);
        else Refuse(message, ResponseStatus.Failed, "", log);
    }

    protected virtual async Task ConfirmEmailMessageHandler(IIncomingMessage message)
    {
        string code = message.AsString();
        if (RegisteredUser(message) is not { } user) return;

        // An address that is already confirmed succeeds without a look at the code, so a repeated
        // request does no harm and does not raise the event again.
        if (user.Account.IsEmailConfirmed) message.Respond(ResponseStatus.Success);
        else if (!await DatabaseAccessor.CheckEmailConfirmationCodeAsync(user.Account.Email, code)) Refuse(message, ResponseStatus.Invalid, "Invalid activation code");
        else
        {
            await ChangeAccountAsync(user.UserId, account =>
            {
                account.IsEmailConfirmed = true;
                return DatabaseAccessor.UpdateAccountAsync(account);
            });
            message.Respond(ResponseStatus.Success);
            // Raised after the turn has been released, so a handler may itself call
            // ChangeAccountAsync; from within the change it would wait for a turn that is never
            // given back.
            OnUserEmailConfirmedEvent?.Invoke(user.Account);
        }
    }

    protected virtual Task GetPeerAccountInfoMessageHandler(IIncomingMessage message)
    {
        // Permission is checked before the id is looked up, so a caller without it gets the same
        // answer whether or not the peer exists.
        if (!HasGetPeerInfoPermissions(message.Peer))
        {
            message.Respond(ResponseStatus.Unauthorized);
            return Task.CompletedTask;
        }

        int peerId = message.AsInt();
        var peer = Server.GetPeer(peerId);
        // Three outcomes: no such connection, a connection without an account, or a packet with
        // the name, id, guest flag and the extras that PublicExtras lets through.
        if (peer == null) Refuse(message, ResponseStatus.NotFound, "User is not in the game", log: $"Peer with a given Id {peerId} is not in the game");
        else if (peer.GetExtension<IUserPeerExtension>()?.Account is not { } account) Refuse(message, ResponseStatus.NotFound, "User is not authenticated", log: $"Peer with a given ID {peerId} is not authenticated");
        else message.Respond(new PeerAccountInfoPacket { PeerId = peerId, Username = account.Username, UserId = account.Id, IsGuest = account.IsGuest, ExtraProperties = PublicExtras(account) }, ResponseStatus.Success);
        return Task.CompletedTask;
    }

    /// <summary>Null after a refusal.</summary>
    IUserPeerExtension? RegisteredUser(IIncomingMessage message)
    {
        // A connection without an account gets a bare status, a guest also a reason; only a
        // registered user is returned, so callers may rely on Account being set.
        var user = message.Peer.GetExtension<IUserPeerExtension>();
        if (user?.Account == null) message.Respond(ResponseStatus.Unauthorized);
        else if (user.Account.IsGuest) Refuse(message, ResponseStatus.Unauthorized, "Guests cannot confirm e-mails");
        else return user;
        return null;
    }

    /// <summary>Addresses of users stay out of the log.</summary>
    void Refuse(IIncomingMessage message, ResponseStatus status, string reason, string? log = null)
    {
        // Without a separate log text the reason goes to both places, so pass one whenever the
        // reason contains an address.
        logger.Error(log ?? reason);
        message.Respond(reason, status);
    }
}
