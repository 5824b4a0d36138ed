/*
 * Runs the same cases on each kind of accounts store, so that the kinds stay interchangeable.
 * Cases maps a sentence to a check, EveryCaseOnEveryStore pairs each sentence with each kind, and
 * Accounts opens a store of that kind and runs the check on it. A case added to the dictionary is
 * therefore run on all kinds without further work. New is also used by the SQL tests.
 */
namespace Touchline.Tests;

/// <summary>What every accounts store must do: the same cases on each.</summary>
public class AccountStoreTests
{
    static readonly Dictionary<string, Func<IAccountsDatabaseAccessor, Task>> Cases = new()
    {
        ["an account comes back by id, name, address, token and device"] = async store =>
        {
            var made = New(store, "Kim");
            (made.Email, made.DeviceId, made.IsGuest) = ("kim@example.org", "phone1", false);
            // The expected id is read before the insert runs, so an account has its id from the
            // start and the store must return that one.
            Assert.Equal(made.Id, await store.InsertAccountAsync(made));
            await store.InsertOrUpdateTokenAsync(made, "ToKeN", "10.0.0.1", "VN");

            IAccountInfoData?[] found =
            [
                await store.GetAccountByIdAsync(made.Id, false, true), await store.GetAccountByUsernameAsync("Kim", true), await store.GetAccountByEmailAsync("kim@example.org"),
                await store.GetAccountByTokenAsync("ToKeN"), await store.GetAccountByDeviceIdAsync("phone1")
            ];
            // The token was written by a separate call, yet each of the five ways to the account
            // must bring it along.
            Assert.All(found, account => Assert.Equal((made.Id, "Kim", "kim@example.org", false, "ToKeN"), (account!.Id, account.Username, account.Email, account.IsGuest, account.Token)));
        },
        ["nobody is found by what no account has"] = async store =>
        {
            await store.InsertAccountAsync(New(store, "Kim"));
            Assert.Null(await store.GetAccountByIdAsync("no such id", false, true));
            // One letter more than the stored name, which a search by prefix or likeness could let
            // through.
            Assert.Null(await store.GetAccountByUsernameAsync("Kimm", true));
            Assert.Null(await store.GetAccountByTokenAsync("token"));
        },
        ["texts keep their blanks"] = async store =>
        {
            var made = New(store, "Kim");
            (made.DeviceName, made.AvatarURL) = (" phone ", " ");
            await store.InsertAccountAsync(made);
            // A missing account turns into a default pair of nulls, so the test fails on the
            // comparison and not on a null reference.
            Assert.Equal((" phone ", " "), (await store.GetAccountByIdAsync(made.Id, false, false)) is { } found ? (found.DeviceName, found.AvatarURL) : default);
        },
        ["a new token replaces the old one"] = async store =>
        {
            var made = New(store, "Kim");
            await store.InsertAccountAsync(made);
            await store.InsertOrUpdateTokenAsync(made, "first", "", "");
            await store.InsertOrUpdateTokenAsync(made, "second", "", "");
            Assert.Null(await store.GetAccountByTokenAsync("first"));
            Assert.NotNull(await store.GetAccountByTokenAsync("second"));
        },
        ["a guest who takes a name keeps his one account"] = async store =>
        {
            var made = New(store, "user_1");
            await store.InsertAccountAsync(made);
            (made.Username, made.IsGuest, made.Lvl) = ("Kim", false, 1);
            // Only the id still links this object to its record, as the name has changed. The old
            // name must then find nobody, or the guest would have two accounts.
            Assert.True(await store.UpdateAccountAsync(made));
            Assert.Null(await store.GetAccountByUsernameAsync("user_1", false));
            Assert.Equal(("Kim", 1), (await store.GetAccountByIdAsync(made.Id, false, false)) is { } found ? (found.Username, found.Lvl) : default);
        },
        ["a guest is found by his device in any letter case it was stored with"] = async store =>
        {
            var made = New(store, "user_1");
            // A store that lowers the case on just one side, when writing or when asking, would
            // miss this device.
            made.DeviceId = "PHONE1";
            await store.InsertAccountAsync(made);
            Assert.Equal(made.Id, (await store.GetAccountByDeviceIdAsync("PHONE1"))?.Id);
        },
        ["a confirmation code works once, exactly as mailed"] = async store =>
        {
            // The address is saved in two letter cases but counts as one, so the second code
            // replaces the first. The code itself is compared exactly. The three failed tries must
            // not use it up; the successful one does, and the last check fails.
            await store.SaveEmailConfirmationCodeAsync("Kim@example.org", "old111");
            await store.SaveEmailConfirmationCodeAsync("kim@example.org", "AbC123");
            Assert.False(await store.CheckEmailConfirmationCodeAsync("kim@example.org", "old111"));
            Assert.False(await store.CheckEmailConfirmationCodeAsync("kim@example.org", "abc123"));
            Assert.False(await store.CheckEmailConfirmationCodeAsync("lee@example.org", "AbC123"));
            Assert.True(await store.CheckEmailConfirmationCodeAsync("kim@example.org", "AbC123"));
            Assert.False(await store.CheckEmailConfirmationCodeAsync("kim@example.org", "AbC123"));
        }
    };

    public static TheoryData<string, string> EveryCaseOnEveryStore()
    {
        var rows = new TheoryData<string, string>();
        foreach (string kind in Stores.All) foreach (string what in Cases.Keys) rows.Add(kind, what);
        return rows;
    }

    [Theory, MemberData(nameof(EveryCaseOnEveryStore))]
    public async Task Accounts(string kind, string what)
    {
        // Most cases name their account Kim, so they count on a store that holds nothing from
        // another case.
        using var store = Stores.Open(kind);
        await Cases[what](store);
    }

    internal static IAccountInfoData New(IAccountsDatabaseAccessor store, string name)
    {
        // The store makes the instance because each kind may have its own account class.
        var account = store.CreateAccountInstance();
        account.Username = name;
        return account;
    }
}
