/*
 * Looks accounts up by one of several fields and stamps login and logout times. The look-ups share
 * FindAsync, which only reads and, if asked, adds the extra properties and a count of unclaimed
 * letters. The stamps are separate writes that touch a single column.
 */
using System.Globalization;
using System.Linq.Expressions;
using LinqToDB;
using LinqToDB.Async;

namespace Touchline.Sql;

// Finds accounts, and notes when their users came and went.
public sealed partial class AccountsDatabaseAccessor
{
    /// <summary>
    /// Looking up doesn't move the login time, whatever updateLastLogin says; UpdateLastLogin does
    /// that.
    /// </summary>
    public Task<IAccountInfoData?> GetAccountByIdAsync(string accountId, bool updateLastLogin, bool includeExtra) =>
        FindAsync(row => row.Id == accountId, withExtras: includeExtra, withInbox: false);

    /// <summary>
    /// Here includeExtra decides about the letter counts too, unlike the look-up by id.
    /// </summary>
    public Task<IAccountInfoData?> GetAccountByUsernameAsync(string username, bool includeExtra) =>
        FindAsync(row => row.Username == username, withExtras: includeExtra, withInbox: includeExtra);

    public Task<IAccountInfoData?> GetAccountByEmailAsync(string email) => FindAsync(row => row.Email == email);
    public Task<IAccountInfoData?> GetAccountByTokenAsync(string token) => FindAsync(row => row.Token == token);
    public Task<IAccountInfoData?> GetAccountByDeviceIdAsync(string deviceId) => FindAsync(row => row.DeviceId == deviceId);

    /// <summary>Not kept by this store.</summary>
    public Task<IAccountInfoData?> GetAccountByExtraPropertyAsync(string propertyKey, string propertyValue) => Task.FromResult<IAccountInfoData?>(null);

    async Task<IAccountInfoData?> FindAsync(Expression<Func<AccountInfoData, bool>> which, bool withExtras = true, bool withInbox = true)
    {
        await using var db = Connect();
        // The connection is closed on this way out as well, through await using.
        if (await db.Accounts.FirstOrDefaultAsync(which) is not { } account) return null;

        // Without this step the account keeps the dictionary it was created with, so an empty one
        // doesn't prove that nothing is stored.
        if (withExtras) account.ExtraProperties = Map(await db.Extras.Where(extra => extra.AccountId == account.Id).ToListAsync());
        if (withInbox) account.EventProperties = await WaitingLetters(db, account.Id);
        return account;
    }

    public async Task<Dictionary<string, string>> GetExtraPropertiesAsync(string accountId)
    {
        await using var db = Connect();
        return Map(await db.Extras.Where(extra => extra.AccountId == accountId).ToListAsync());
    }

    /// <summary>
    /// Returns account ids, not names. The country comes from the extra property of that name, not
    /// from the account row.
    /// </summary>
    public async Task<List<string>> LocalUsersDataPropertyAsync(string country)
    {
        await using var db = Connect();
        return await db.Extras.Where(extra => extra.PropertyKey == "country" && extra.PropertyValue == country).Select(extra => extra.AccountId).ToListAsync();
    }

    public async Task<bool> UpdateLastLogin(IAccountInfoData account)
    {
        // Set on the record first, so that memory and database hold the same text.
        account.LastLogin = AccountInfoData.Now;
        // Writes this one column, so changes others have made to the rest of the row survive.
        await ChangeAsync(db => db.Accounts.Where(row => row.Id == account.Id).Set(row => row.LastLogin, account.LastLogin).UpdateAsync());
        Logger.Info(" account.LastLogin " + account.LastLogin);
        // The number of changed rows isn't checked, so true doesn't prove that the account exists.
        return true;
    }

    public async Task<bool> UpdateLastLogout(IAccountInfoData account)
    {
        // The logout time is kept in Updated.
        account.Updated = AccountInfoData.Now;
        await ChangeAsync(db => db.Accounts.Where(row => row.Id == account.Id).Set(row => row.Updated, account.Updated).UpdateAsync());
        return true;
    }

    internal async Task<Dictionary<string, string>> GetUnprocessedInboxSummary(string idUser)
    {
        await using var db = Connect();
        return await WaitingLetters(db, idUser);
    }

    /// <summary>How many letters of each kind nobody has claimed yet.</summary>
    static async Task<Dictionary<string, string>> WaitingLetters(Database db, string idUser)
    {
        // Counted by the database, so the letters themselves aren't fetched. Three unclaimed
        // "Reward" letters and one "FriendAdd" give "3" and "1"; a kind with none waiting is
        // absent.
        var kinds = await db.Inbox.Where(letter => letter.IdUser == idUser && !letter.HasClaimed)
            .GroupBy(letter => letter.type).Select(kind => new { kind.Key, Letters = kind.Count() }).ToListAsync();
        // Needs a type on each letter, as null can't be a dictionary key.
        return kinds.ToDictionary(kind => kind.Key, kind => kind.Letters.ToString(CultureInfo.InvariantCulture));
    }
}
