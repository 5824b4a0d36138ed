/*
 * Handles a user's inbox letters and the record of purchases. Deleting goes by owner as well as
 * letter id, and friend requests can be cleared as a group.
 */
using LinqToDB;
using LinqToDB.Async;

namespace Touchline.Sql;

// Letters and purchases.
public sealed partial class AccountsDatabaseAccessor
{
    const string FriendRequest = "FriendAdd";

    public Task<int> InsertInboxUserAsync(InboxUser inbox) => ChangeAsync(db => db.InsertWithInt32IdentityAsync(inbox));

    public async Task<List<InboxUser>?> LoadInbox(string idUser)
    {
        await using var db = Connect();
        return await db.Inbox.Where(letter => letter.IdUser == idUser).OrderByDescending(letter => letter.Time).ToListAsync();
    }

    public async Task RemoveInbox(int idToDelete, bool all, string idUser)
    {
        // Must come before the single delete: RemoveAllInboxType looks the letter up to see
        // whether it is a friend request. Were it already gone, the other requests would stay.
        if (idToDelete == -1 || all) await RemoveAllInboxType(idToDelete, idUser);
        await ChangeAsync(db => db.Inbox.Where(letter => letter.Id == idToDelete && letter.IdUser == idUser).DeleteAsync());
    }

    /// <summary>Clears the user's friend requests: with -1 always, with a letter's id when it is one of them.</summary>
    public Task<bool> RemoveAllInboxType(int inboxId, string idUser)
    {
        // These ids name no letter, so there is nothing to do and that counts as success.
        if (inboxId is 0 or < -1) return Task.FromResult(true);
        return ChangeAsync(async db =>
        {
            // False tells that this letter is not one of the user's friend requests; nothing is
            // deleted then.
            if (inboxId != -1 && !await db.Inbox.AnyAsync(letter => letter.Id == inboxId && letter.IdUser == idUser && letter.type == FriendRequest)) return false;
            await db.Inbox.Where(letter => letter.IdUser == idUser && letter.type == FriendRequest).DeleteAsync();
            return true;
        });
    }

    /// <summary>
    /// A letter already claimed is left untouched.
    /// </summary>
    public Task UpdateInboxClamed(int inboxId) =>
        ChangeAsync(db => db.Inbox.Where(letter => letter.Id == inboxId && !letter.HasClaimed).Set(letter => letter.HasClaimed, true).UpdateAsync());

    /// <summary>
    /// Status 0 records a new purchase. Any other status updates the row with the same account,
    /// pack and time, so later calls must pass the very time text of the first.
    /// </summary>
    public async Task SaveIAP(IAccountInfoData account, string id, double price, string time, int status)
    {
        try
        {
            await ChangeAsync(db => status == 0
                ? db.InsertAsync(new IAP { idUser = account.Id, username = account.Username, idpack = id, price = price, time = time })
                : db.GetTable<IAP>().Where(row => row.idUser == account.Id && row.idpack == id && row.time == time).Set(row => row.status, status).UpdateAsync());
        }
        catch (Exception failure)
        {
            // The caller isn't told: the task completes normally even if nothing was saved.
            Logger.Error(failure);
        }
    }
}
