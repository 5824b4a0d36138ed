namespace Touchline;

/// <summary>The store of accounts and of the game's own records. What isn't found is null or empty; a failure fails the task.</summary>
public interface IAccountsDatabaseAccessor : IDatabaseAccessor
{
    AuthModule? authModule { get; set; }

    /// <summary>New and unsaved.</summary>
    IAccountInfoData CreateAccountInstance();

    Task<IAccountInfoData?> GetAccountByIdAsync(string accountId, bool updateLastLogin, bool includeExtra);
    Task<bool> UpdateLastLogin(IAccountInfoData account);
    Task<bool> UpdateLastLogout(IAccountInfoData account);

    /// <summary>Level (0), ranking mode (1) or boss mode (2); of all time with <paramref name="type"/> 0, otherwise of this week.</summary>
    Task<List<IAccountInfoData>?> LoadRank(int typerank, int total, int type, IAccountInfoData? user);

    Task UpdateTopScorerAsync(string userId, string userName, string guidPlayer, string playerName, int goal, string json);
    Task<List<TopScorerAllTime>?> LoadScocerTopAllTimeAsync(int total);

    /// <summary>This week with 0, last week with -1.</summary>
    Task<List<TopScorerWeekly>?> LoadTopScoreWeeklyAsync(int offsetWeeks, int total);

    Task<List<IAccountInfoData>?> FindLeagueOpponents(string excludeUser, int userDivision, int userLevel, int total, int levelRange, List<string?>? excludeList);
    Task<List<WeeklyTopRank>?> LoadWeeklyTopRank(int rankType, int total);

    /// <summary>Rewards whoever newly stands among the ten best of the week.</summary>
    Task CheckWeeklyRankUpdate(string[] rewardPvp, string[] rewardChallenge, string[] rewardScocer);

    Task<List<InboxUser>?> LoadInbox(string idUser);
    Task<int> InsertInboxUserAsync(InboxUser inbox);

    /// <summary>With <paramref name="all"/> or the id -1 every friend request of the user goes too.</summary>
    Task RemoveInbox(int idToDelete, bool all, string idUser);

    /// <summary>Whoever calls has checked that the letter is the user's own.</summary>
    Task UpdateInboxClamed(int inboxId);

    Task SaveWeeklyTopRank(int rankType, string[] rewardList);

    /// <summary>Recommended users (0), friends (1) or requests that wait (2).</summary>
    Task<List<IAccountInfoData>?> LoadFriend(string account_id, int type, int total);

    Task<List<IAccountInfoData>?> LoadUsersPvP(string excludeUser, int lvl, int total, int minLevel, int maxLevel);
    Task<IAccountInfoData?> GetAccountByUsernameAsync(string username, bool includeExtra);

    /// <summary>A friend (1), the end of all relations (2) or a request that waits (3). The friend comes by user name.</summary>
    Task InsertOrUpdateFriend(string accountId, string friend_id, int status);

    Task<bool> CheckFriendExist(string accountId, string friend_id);
    Task<IAccountInfoData?> GetAccountByEmailAsync(string email);
    Task<IAccountInfoData?> GetAccountByExtraPropertyAsync(string propertyKey, string propertyValue);
    Task<IAccountInfoData?> GetAccountByTokenAsync(string token);
    Task<IAccountInfoData?> GetAccountByDeviceIdAsync(string deviceId);
    Task SavePasswordResetCodeAsync(IAccountInfoData account, string code);

    /// <summary>Status 0 records a purchase; another one is noted on the purchase of that time.</summary>
    Task SaveIAP(IAccountInfoData account, string id, double price, string time, int status);

    Task SaveScoreTime(IAccountInfoData account, string id, string usernaem, string country, int score, int type, DateTime time);

    /// <summary>A code that matches is used up.</summary>
    Task<bool> CheckPasswordResetCodeAsync(string email, string code);

    Task SaveEmailConfirmationCodeAsync(string email, string code);

    /// <summary>A code that matches is used up.</summary>
    Task<bool> CheckEmailConfirmationCodeAsync(string email, string code);

    Task<bool> UpdateAccountAsync(IAccountInfoData account);
    Task<string> InsertAccountAsync(IAccountInfoData account);

    /// <summary>The account itself carries the new token at once, before it is stored.</summary>
    Task<bool> InsertOrUpdateTokenAsync(IAccountInfoData account, string token, string IP, string country);

    /// <summary>Balances, avatar, level, division, energy, score and extra properties.</summary>
    Task<bool> InsertOrUpdateAccountData(IAccountInfoData account);

    Task<List<string>> LocalUsersDataPropertyAsync(string country);
    Task InsertOrUpdateExtraProperties(string accountId, Dictionary<string, string> properties);
}
