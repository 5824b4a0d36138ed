/*
 * Stores accounts whole, in part, or only their token and extra properties. The public methods
 * open a transaction through ChangeAsync and pass its connection to StoreExtras, so an exception
 * at any property undoes the account's row as well. As a change may run more than once, its body
 * must bear repetition.
 */
using LinqToDB;
using LinqToDB.Async;

namespace Touchline.Sql;

// Writes accounts. An account and its extra properties are stored together or not at all.
public sealed partial class AccountsDatabaseAccessor
{
    public async Task<string> InsertAccountAsync(IAccountInfoData account)
    {
        Logger.Info("InsertAccountAsync " + account.Username);
        var row = (AccountInfoData)account;
        Widths.Check(row);
        await ChangeAsync(async db =>
        {
            // The stored name answers two questions: null means that the id is new, and a
            // different name means that the friends' rows must follow.
            string? knownAs = await db.Accounts.Where(stored => stored.Id == row.Id).Select(stored => stored.Username).FirstOrDefaultAsync();
            if (knownAs == null) await db.InsertAsync(row);
            else await db.UpdateAsync(row);
            if (knownAs != null && knownAs != row.Username) // friends are kept by name
                await db.Friends.Where(friend => friend.friend_id == knownAs).Set(friend => friend.friend_id, row.Username).UpdateAsync();
            // A new account stores its extras in any case; a known one leaves the stored extras
            // alone while HasOnlyStandIns is true.
            if (knownAs == null || !row.HasOnlyStandIns) await StoreExtras(db, row.Id, row.ExtraProperties);
            return true;
        });
        return account.Id;
    }

    public async Task<bool> UpdateAccountAsync(IAccountInfoData account)
    {
        // Set before the row is written, so that the new time is stored with it. An account with
        // an unknown id is inserted.
        account.Updated = AccountInfoData.Now;
        await InsertAccountAsync(account);
        return true;
    }

    public Task<bool> InsertOrUpdateAccountData(IAccountInfoData account)
    {
        var from = (AccountInfoData)account;
        Widths.Check(from);
        return ChangeAsync(async db =>
        {
            // Only these columns are written, so an older copy of the account can't bring back a
            // former name, password or token. An id without a row is not inserted here.
            await db.Accounts.Where(row => row.Id == from.Id)
                .Set(row => row.Gold, from.Gold)
                .Set(row => row.Gem, from.Gem)
                .Set(row => row.Avatar, from.Avatar)
                .Set(row => row.AvatarURL, from.AvatarURL)
                .Set(row => row.Exp, from.Exp)
                .Set(row => row.Lvl, from.Lvl)
                .Set(row => row.Division, from.Division)
                .Set(row => row.Energy, from.Energy)
                .Set(row => row.PvpScore, from.PvpScore)
                .UpdateAsync();
            if (!from.HasOnlyStandIns) await StoreExtras(db, from.Id, from.ExtraProperties);
            return true;
        });
    }

    public async Task<bool> InsertOrUpdateTokenAsync(IAccountInfoData account, string token, string IP, string country)
    {
        // Before the first wait: the caller answers the client from this record.
        (account.Token, account.IP, account.country) = (token, IP, country);
        var seen = new Dictionary<string, string> { ["IP"] = IP, ["Country"] = country };
        // A new dictionary takes the place of the old one, so code that is still going through the
        // old one isn't disturbed.
        account.ExtraProperties = new(account.ExtraProperties) { ["IP"] = IP, ["Country"] = country };

        Logger.Debug("InsertOrUpdateTokenAsync account.Id " + account.Id);
        return await ChangeAsync(async db =>
        {
            await db.Accounts.Where(row => row.Id == account.Id)
                .Set(row => row.Token, token).Set(row => row.IP, IP).Set(row => row.country, country).UpdateAsync();
            // Only the two values seen now are written; the other stored properties may be newer
            // than those in this record.
            await StoreExtras(db, account.Id, seen);
            return true;
        });
    }

    /// <summary>
    /// With nothing to store, no transaction is opened and no turn as writer is awaited.
    /// </summary>
    public Task InsertOrUpdateExtraProperties(string accountId, Dictionary<string, string> properties) => properties.Count == 0
        ? Task.CompletedTask
        : ChangeAsync(async db =>
        {
            await StoreExtras(db, accountId, properties);
            return true;
        });

    /// <summary>
    /// Must run inside the caller's change. A property replaces the stored one with the same
    /// account and key; stored keys that are missing from the dictionary stay, so nothing can be
    /// removed this way.
    /// </summary>
    async Task StoreExtras(Database db, string accountId, Dictionary<string, string> properties)
    {
        foreach (var (key, value) in properties)
        {
            var row = new ExtraPropertyData { AccountId = accountId, PropertyKey = key, PropertyValue = value };
            Widths.Check(row);
            await db.InsertOrReplaceAsync(row);
            Logger.Debug("property.Key " + key);
        }
    }
}
