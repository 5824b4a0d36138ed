/*
 * Keeps friends and requests as rows that point from an account's id to the other user's name. One
 * call changes one direction only, so a mutual friendship takes two calls with the sides
 * exchanged.
 */
using LinqToDB;
using LinqToDB.Async;

namespace Touchline.Sql;

// Friends and friend requests. A friendship of both sides is two rows.
public sealed partial class AccountsDatabaseAccessor
{
    /// <summary>
    /// Friend replaces an earlier friend or request row. Request replaces only an earlier request
    /// and leaves a friendship standing. Ended removes every row for the pair in this direction.
    /// </summary>
    public Task InsertOrUpdateFriend(string accountId, string friend_id, int status)
    {
        // Any other status is ignored without an error.
        if (status is not (FriendInfoData.Friend or FriendInfoData.Ended or FriendInfoData.Request)) return Task.CompletedTask;
        return ChangeAsync(async db =>
        {
            // A new friend is no longer a request, and nobody is listed twice.
            await db.Friends.Where(row => row.account_id == accountId && row.friend_id == friend_id
                && (status == FriendInfoData.Ended || row.status == status || status == FriendInfoData.Friend && row.status == FriendInfoData.Request)).DeleteAsync();
            // Ended is never stored; the delete above has done its work.
            if (status != FriendInfoData.Ended) await db.InsertAsync(new FriendInfoData { account_id = accountId, friend_id = friend_id, status = status });
            return true;
        });
    }

    public async Task<bool> CheckFriendExist(string accountId, string friend_id)
    {
        await using var db = Connect();
        return await db.Friends.AnyAsync(row => row.account_id == accountId && row.friend_id == friend_id && row.status == FriendInfoData.Friend);
    }

    public async Task<List<IAccountInfoData>?> LoadFriend(string account_id, int type, int total)
    {
        await using var db = Connect();
        // Type 0 offers random accounts from level 1 up and doesn't look at account_id.
        if (type == 0) return [.. await PickAsync(db, accounts => accounts.Where(row => row.Lvl >= 1), total)];
        if (type is not (1 or 2)) return [];

        int status = type == 1 ? FriendInfoData.Friend : FriendInfoData.Request;
        var names = await db.Friends.Where(row => row.account_id == account_id && row.status == status).Select(row => row.friend_id).Take(total).ToListAsync();
        if (names.Count == 0) return [];
        // The lookup ignores case because the database may match names that way; an exact one
        // could then lose a friend.
        var accounts = (await db.Accounts.Where(row => names.Contains(row.Username)).ToListAsync()).ToLookup(account => account.Username, StringComparer.OrdinalIgnoreCase);
        // Keeps the order of the friend rows. Names without an account give null, which OfType
        // drops.
        return [.. names.Select(name => accounts[name].FirstOrDefault()).OfType<AccountInfoData>()];
    }
}
