/*
 * Answers the game's own operations without reading or writing anything, so that a store deriving
 * from it has to implement only accounts, codes and the like. Writes return tasks that are already
 * complete, and most lookups give null. None of the methods is virtual; a derived class such as
 * AccountsDatabaseAccessor meets IAccountsDatabaseAccessor through these inherited public members.
 */
namespace Touchline;

/// <summary>What stores that keep accounts alone answer to the game's own operations.</summary>
public abstract class AccountsOnlyAccessor
{
    public VexProperties CustomProperties { get; } = new();
    public Logger Logger { get; set; } = null!;
    public AuthModule? authModule { get; set; }

    /// <summary>
    /// True here means only that the call was accepted; the account is not touched, and the same
    /// goes for the two methods below.
    /// </summary>
    public Task<bool> UpdateLastLogin(IAccountInfoData account) => Task.FromResult(true);
    public Task<bool> UpdateLastLogout(IAccountInfoData account) => Task.FromResult(true);
    public Task<bool> InsertOrUpdateAccountData(IAccountInfoData account) => Task.FromResult(true);
    /// <summary>
    /// Null rather than an empty list, so callers must check before they loop.
    /// </summary>
    public Task<List<IAccountInfoData>?> LoadRank(int typerank, int total, int type, IAccountInfoData? user) => None<IAccountInfoData>();
    public Task UpdateTopScorerAsync(string userId, string userName, string guidPlayer, string playerName, int goal, string json) => Task.CompletedTask;
    public Task<List<TopScorerAllTime>?> LoadScocerTopAllTimeAsync(int total) => None<TopScorerAllTime>();
    public Task<List<TopScorerWeekly>?> LoadTopScoreWeeklyAsync(int offsetWeeks, int total) => None<TopScorerWeekly>();
    public Task<List<IAccountInfoData>?> FindLeagueOpponents(string excludeUser, int userDivision, int userLevel, int total, int levelRange, List<string?>? excludeList) => None<IAccountInfoData>();
    public Task<List<WeeklyTopRank>?> LoadWeeklyTopRank(int rankType, int total) => None<WeeklyTopRank>();
    public Task CheckWeeklyRankUpdate(string[] rewardPvp, string[] rewardChallenge, string[] rewardScocer) => Task.CompletedTask;
    public Task<List<InboxUser>?> LoadInbox(string idUser) => None<InboxUser>();
    /// <summary>
    /// No letter is stored, and the number returned is 0.
    /// </summary>
    public Task<int> InsertInboxUserAsync(InboxUser inbox) => Task.FromResult(0);
    public Task RemoveInbox(int idToDelete, bool all, string idUser) => Task.CompletedTask;
    public Task UpdateInboxClamed(int inboxId) => Task.CompletedTask;
    public Task SaveWeeklyTopRank(int rankType, string[] rewardList) => Task.CompletedTask;
    public Task<List<IAccountInfoData>?> LoadFriend(string account_id, int type, int total) => None<IAccountInfoData>();
    public Task<List<IAccountInfoData>?> LoadUsersPvP(string excludeUser, int lvl, int total, int minLevel, int maxLevel) => None<IAccountInfoData>();
    public Task InsertOrUpdateFriend(string accountId, string friend_id, int status) => Task.CompletedTask;
    public Task<bool> CheckFriendExist(string accountId, string friend_id) => Task.FromResult(false);
    public Task SaveIAP(IAccountInfoData account, string id, double price, string time, int status) => Task.CompletedTask;
    public Task SaveScoreTime(IAccountInfoData account, string id, string usernaem, string country, int score, int type, DateTime time) => Task.CompletedTask;
    /// <summary>
    /// Unlike the other lists, this one is empty and not null; each call makes a new one, which the
    /// caller may change.
    /// </summary>
    public Task<List<string>> LocalUsersDataPropertyAsync(string country) => Task.FromResult(new List<string>());

    /// <summary>
    /// The type has to be spelled out, since it can't be inferred from null. The task is already
    /// complete, so awaiting it doesn't wait.
    /// </summary>
    static Task<List<T>?> None<T>() => Task.FromResult<List<T>?>(null);
}
