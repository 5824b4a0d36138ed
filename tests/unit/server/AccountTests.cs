/*
 * Follows accounts through the master server as a client sees them: signing up and in, guests,
 * password resets, confirming an address and identity providers. TestMaster supplies the server,
 * its store and a mailbox that keeps the letters, and its clients send the real requests. Codes
 * and passwords are cut out of the letters, so the wording of the mail templates is part of what
 * these tests depend on. Texts of refusals are compared exactly, spelling included.
 */
using static Touchline.ResponseStatus;

namespace Touchline.Tests;

/// <summary>Signing up, in and out, as clients meet it.</summary>
public class AccountTests
{
    /// <summary>
    /// The restart test runs once for each store listed here, so a store added to Stores.All is
    /// covered without further work.
    /// </summary>
    public static TheoryData<string> Kinds => [.. Stores.All];

    [Theory, MemberData(nameof(Kinds))]
    public void A_user_signs_up_and_comes_back_with_his_token_after_a_restart(string store)
    {
        var master = new TestMaster(store: store);
        var kim = master.Join("Kim_1");
        Assert.Equal(("Kim_1", "kim_1@example.org", 1, false), (kim.Account.Username, kim.Account.Email, kim.Account.Lvl, kim.Account.IsGuest));
        Assert.NotEmpty(kim.Account.Token!);

        Assert.True(kim.Request(updateType.RankingLvl).Status == Success); // empty where there is none
        kim.Leave();
        // The profile accessor and the store are both closed before the second master opens the
        // same database. What it then finds can only come from what was saved.
        Vex.Server.DbAccessors.GetAccessor<IProfilesDatabaseAccessor>()!.Dispose();
        master.Store.Dispose();
        var restarted = new TestMaster(master.Database, store: store);
        var again = restarted.Connect();
        Assert.Equal(Success, again.SignIn((AccountKeys.Token, kim.Account.Token!)).Status);
        Assert.Equal(kim.Account.Id, again.Account.Id);
    }

    [Fact]
    public void A_long_country_costs_nobody_his_gold()
    {
        var master = new TestMaster();
        master.Join("Kim_1").Leave();
        var kim = master.Connect();
        // The country is longer than one would be, and sign-in still succeeds. The balance is
        // changed afterwards because that saves the account again: a value that can't be stored
        // must not make this later save fail.
        Assert.Equal(Success, kim.SignIn((AccountKeys.Username, "Kim_1"), (AccountKeys.Password, "password1"), (AccountKeys.Country, new string('x', 60))).Status);
        Assert.Equal(50, master.Scene.Await(master.Accounts.ChangeBalanceAsync(kim.Account.Id!, 50, 0)).Gold);
    }

    [Fact]
    public void Sign_in_is_refused_with_a_reason()
    {
        var master = new TestMaster();
        var kim = master.Join("Kim_1");
        var other = master.Connect();
        // The account is in use, so it is refused to another connection, and in the next step to
        // the very client that holds it.
        Assert.Equal((Failed, "Another user with Kim_1 is already logged in"), other.SignIn((AccountKeys.Username, "Kim_1"), (AccountKeys.Password, "password1")));
        Assert.Equal(Failed, kim.SignIn((AccountKeys.Username, "Kim_1"), (AccountKeys.Password, "password1")).Status);
        // The account must be given up here, or the later attempts would fail as already logged in
        // and not for the reason under test.
        kim.Leave();

        // A wrong password and an unknown name give the same text, and only the status tells them
        // apart.
        Assert.Equal((Invalid, "Username or passowrd is invalid!"), other.SignIn((AccountKeys.Username, "Kim_1"), (AccountKeys.Password, "password2")));
        Assert.Equal((NotFound, "Username or passowrd is invalid!"), other.SignIn((AccountKeys.Username, "Kim_2"), (AccountKeys.Password, "password1")));
        // A new connection starts with a fresh allowance. Seven tries follow from here back to the
        // first on "other", four on that client and three on this one, so neither reaches the
        // limit.
        var third = master.Connect(); // five tries a second
        Assert.Equal((Error, ""), third.SignIn((AccountKeys.Username, "Kim_1")));
        Assert.Equal(Unauthorized, third.SignIn((AccountKeys.Email, "kim_1@example.org")).Status); // an address proves nothing
        Assert.Equal(TokenExpired, third.SignIn((AccountKeys.Token, "")).Status);
        Assert.Equal(Success, other.SignIn((AccountKeys.Username, "Kim_1"), (AccountKeys.Password, "password1")).Status);
    }

    [Fact]
    public void Sign_up_checks_what_it_is_given()
    {
        var master = new TestMaster();
        master.Join("Kim_1");
        // Each row uses a new client, but all share one store, so the order counts. The last row
        // succeeds with the name Lee_1, which proves that none of the refused rows before it left
        // an account behind. Names and addresses are compared without regard to case: kim_1
        // collides with Kim_1. Eight spaces are long enough as a password and are still refused.
        foreach (var (name, password, email, expected) in new[]
        {
            ("Lee", "password1", "lee@example.org", (Invalid, "Invalid username")),
            ("Lee Ann", "password1", "lee@example.org", (Invalid, "Invalid username")),
            ("Lee_1", "passwor", "lee@example.org", (Error, "Invalid password")),
            ("Lee_1", "        ", "lee@example.org", (Error, "Invalid password")),
            ("Lee_1", "password1", "lee@example", (Invalid, "Invalid email")),
            ("Lee_1", "password1", "KIM_1@example.org", (Failed, "email kim_1@example.org is already exist! ")),
            ("kim_1", "password1", "lee@example.org", (Failed, "userName kim_1 is already exist! ")),
            ("Lee_1", "password1", "a.very.long.address.indeed.of.somebody@example.org", (Error, "")), // can't be stored, so nobody is told it was
            ("Lee_1", "password1", "LEE@example.org", (Success, ""))
        }) Assert.Equal(expected, master.Connect().SignUp(name, password, email));
    }

    [Fact]
    public void A_device_keeps_its_guest_who_can_become_a_user()
    {
        var master = new TestMaster();
        var guest = master.Connect();
        Assert.Equal(Success, guest.SignIn((AccountKeys.IsGuest, "1"), (AccountKeys.DeviceId, "phone")).Status);
        Assert.StartsWith("user_", guest.Account.Username);
        // The level is raised on the server's copy of the account and saved. It serves as a mark,
        // to show later that signing up kept the guest's progress.
        master.Scene.Await(master.Accounts.ChangeAccountAsync(guest.Account.Id!, account =>
        {
            account.Lvl = 7;
            return master.Store.InsertOrUpdateAccountData(account);
        }));
        // Signing up while signed in as a guest changes that same account and creates no second
        // one. The id and level 7 are therefore found again below, under the new name.
        Assert.Equal(Success, guest.SignUp("Kim_1", "password1", "kim@example.org").Status);
        guest.Leave();

        var again = master.Connect();
        // The device still leads to the account after it has stopped being a guest's, so a guest
        // sign-in returns Kim_1.
        Assert.Equal(Success, again.SignIn((AccountKeys.IsGuest, "1"), (AccountKeys.DeviceId, "phone")).Status);
        Assert.Equal((guest.Account.Id, "Kim_1", 7), (again.Account.Id, again.Account.Username, again.Account.Lvl));

        // Without a device nobody gets somebody else's account.
        var stranger = master.Connect();
        Assert.Equal(Success, stranger.SignIn((AccountKeys.IsGuest, "1")).Status);
        var another = master.Connect();
        Assert.Equal(Success, another.SignIn((AccountKeys.IsGuest, "1")).Status);
        // Two guests without a device id must not be matched with each other through the missing
        // value, so three clients have three accounts.
        Assert.Equal(3, new[] { again, stranger, another }.Select(user => user.Account.Id).Distinct().Count());
    }

    [Fact]
    public void A_forgotten_password_is_reset_once_with_the_mailed_code()
    {
        var master = new TestMaster();
        master.Join("Kim_1").Leave();
        var client = master.Connect();
        Assert.Equal(Success, client.Ask(VexOpCodes.GetPasswordResetCode, "kim_1@example.org").Status);
        // The code is the six characters after "password: " in the only letter sent. Single would
        // fail if a second one had gone out.
        string code = master.Mails.All.Single().Body.Split("password: ")[1][..6];

        // A wrong code must not use up the right one, which works in the next step. After that it
        // is spent, and a second change with it is refused.
        Assert.Equal(Invalid, Change("wrong1", "password2").Status);
        Assert.Equal(Success, Change(code, "password2").Status);
        Assert.Equal(Invalid, Change(code, "password3").Status);
        // The old password must stop working, and the refused third change must not have replaced
        // "password2".
        Assert.Equal(Invalid, client.SignIn((AccountKeys.Username, "Kim_1"), (AccountKeys.Password, "password1")).Status);
        Assert.Equal(Success, client.SignIn((AccountKeys.Username, "Kim_1"), (AccountKeys.Password, "password2")).Status);

        (ResponseStatus Status, IIncomingMessage?) Change(string code, string password) => client.Ask(VexOpCodes.ChangePassword,
            new VexProperties { { AccountKeys.ResetCode, code }, { AccountKeys.ResetEmail, "kim_1@example.org" }, { AccountKeys.NewPassword, password } }.ToBytes());
    }

    [Fact]
    public void An_address_is_confirmed_with_the_mailed_code()
    {
        var master = new TestMaster();
        var kim = master.Join("Kim_1");
        Assert.False(kim.Account.IsEmailConfirmed);
        Assert.Equal(Success, kim.Ask(VexOpCodes.GetEmailConfirmationCode, "").Status);
        // The code is the first six characters of the heading in the letter.
        string code = master.Mails.All.Single().Body.Split("<h1>")[1][..6];
        Assert.Equal((Invalid, "Invalid activation code"), kim.Ask(VexOpCodes.ConfirmEmail, code + "x"));
        Assert.Equal(Success, kim.Ask(VexOpCodes.ConfirmEmail, code).Status);
        // The account is read from the store again, since the client's own copy wouldn't prove
        // that the confirmation was saved.
        Assert.True(master.Scene.Await(master.Store.GetAccountByIdAsync(kim.Account.Id!, false, false))!.IsEmailConfirmed);
        // The right code is no use to a client that isn't signed in, as the code is checked for
        // the account of the connection.
        Assert.Equal(Unauthorized, master.Connect().Ask(VexOpCodes.ConfirmEmail, code).Status);
    }

    [Fact]
    public void An_identity_provider_opens_the_account_of_its_address_only()
    {
        var master = new TestMaster();
        master.Accounts.identityProviders.Add(master.Server.Object.Add<KnownIdentity>());
        var kim = master.Connect();
        // The account is given the configured temporary password, to show in the next step that
        // this password never opens an account by name.
        kim.SignUp("Kim_1", master.Accounts.temporaryPassword, "kim@example.org");
        Assert.Equal(Invalid, kim.SignIn((AccountKeys.Username, "Kim_1"), (AccountKeys.Password, master.Accounts.temporaryPassword)).Status);
        // The provider vouches for lee's address while the request names kim's, so a valid token
        // for one address must not open the account of another.
        Assert.Equal(Unauthorized, SignIn("lee@example.org"));
        Assert.Equal(Success, SignIn("kim@example.org"));
        // Signing in through the provider also mails a new password, the eight characters after
        // the label. It is tried below with the user name, once the account is free again.
        string password = master.Mails.All.Single(mail => mail.Subject == "Login by Email").Body.Split("Password:</b> ")[1][..8];
        kim.Leave();
        Assert.Equal(Success, master.Connect().SignIn((AccountKeys.Username, "Kim_1"), (AccountKeys.Password, password)).Status);

        // The claimed address is always kim's, and only the one that the token proves varies.
        ResponseStatus SignIn(string proven) => kim.SignIn((AccountKeys.Email, "kim@example.org"), (AccountKeys.IdentityProvider, "known"), (AccountKeys.IdentityToken, proven)).Status;
    }

    /// <summary>Takes a token for the address that it proves.</summary>
    sealed class KnownIdentity : IdentityProvider
    {
        /// <summary>
        /// Must equal the provider name sent by the test's sign-in, as that is how the provider is
        /// chosen.
        /// </summary>
        public override string ProviderName => "known";
        public override bool IsConfigured => true;
        /// <summary>
        /// The token is itself the address, so a test decides what is proven by the token it sends.
        /// </summary>
        public override Task<string?> FindEmailAsync(string token) => Task.FromResult<string?>(token);
    }
}
