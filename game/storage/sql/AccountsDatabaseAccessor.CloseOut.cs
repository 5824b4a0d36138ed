/*
 * Closes the weekly rankings and hands out their prizes, then reads the saved winners back for
 * display. CheckWeeklyRankUpdate saves the ranking, boss and scorer lists in turn and then cleans
 * up old scorer rows. Each save compares the current best with the rows already stored for this
 * week and adds only newcomers, so it can be run repeatedly during the week. The week's start
 * marks which rows belong together.
 */
using LinqToDB;
using LinqToDB.Async;
using LinqToDB.Data;
using Turf;

namespace Touchline.Sql;

// The weekly prizes. Whoever is newly found among the ten best is recorded and gets his letter in the same step, once a week.
public sealed partial class AccountsDatabaseAccessor
{
    const int Places = 10;

    readonly SemaphoreSlim _closeOut = new(1); // runs never overlap

    public async Task CheckWeeklyRankUpdate(string[] rewardPvp, string[] rewardChallenge, string[] rewardScocer)
    {
        // Stands before the try, so the finally gives back only a turn that was really taken.
        await _closeOut.WaitAsync();
        try
        {
            // An exception here skips the steps below, but the turn is still released.
            await SaveWeeklyTopRank(Score.Ranking, rewardPvp);
            await SaveWeeklyTopRank(Score.Boss, rewardChallenge);
            await SaveWeeklyTopScorer(rewardScocer);
            await CleanupOldWeeklyScorersAsync();
        }
        finally
        {
            _closeOut.Release();
        }
    }

    /// <summary>
    /// The list runs from the best place down and may be shorter than ten: with 3 entries, place
    /// index 9 gets entry min(9, 2) = 2. It must not be empty, or the index becomes -1 and throws
    /// as soon as anybody is ranked.
    /// </summary>
    public async Task SaveWeeklyTopRank(int rankType, string[] rewardList)
    {
        var start = GetStartOfCurrentWeek();
        int rewarded = await ChangeAsync(async db =>
        {
            // Read inside the same change as the inserts, to know who has had his prize this week.
            var known = await db.GetTable<WeeklyTopRank>().Where(row => row.RankType == rankType && row.WeekStart.Is(start)).Select(row => row.IdUser).ToListAsync();
            // Places are numbered before known winners are dropped. If the first two are known,
            // the third still gets RankIndex 3 and the reward at index 2, not those of the first
            // place. Should a user appear twice, DistinctBy keeps his better place.
            var winners = (await SumsOfWeek(db, rankType, Places))
                .Select((entry, i) => new WeeklyTopRank
                {
                    RankType = rankType, IdUser = entry.idUser, Username = entry.username, Country = entry.country, Score = entry.score,
                    RankIndex = i + 1, RewardString = RewardOf(i, rewardList), WeekStart = start, WeekEnd = start.AddDays(7)
                })
                .Where(winner => !known.Contains(winner.IdUser)).DistinctBy(winner => winner.IdUser).ToList();

            // Any type other than Score.Ranking is called boss mode in the letter.
            string mode = rankType == Score.Ranking ? "Ranking mode" : "Boss mode";
            foreach (var winner in winners) await db.InsertAsync(winner);
            await SendRewards(db, winners.Select(winner => Reward(winner.IdUser, winner.Username, $"Reward top {winner.RankIndex} {mode}", winner.RewardString)));
            return winners.Count;
        });
        // Logged only after the change has gone through, and not when a run found nobody new.
        if (rewarded > 0) Logger.Info($"Added {rewarded} new players to WeeklyTopRank (rankType={rankType})");
    }

    public async Task SaveWeeklyTopScorer(string[] rewardList)
    {
        var start = GetStartOfCurrentWeek();
        int rewarded = await ChangeAsync(async db =>
        {
            var known = await db.GetTable<WeeklyTopScorerRank>().Where(row => row.WeekStart.Is(start)).Select(row => row.IdUser).ToListAsync();
            // As in SaveWeeklyTopRank, places are counted over all the best scorers first, and
            // those already rewarded are taken out afterwards.
            var winners = (await BestScorers(db, start, Places))
                .Select((scorer, i) => new WeeklyTopScorerRank
                {
                    IdUser = scorer.UserId, Username = scorer.UserName, GuidPlayer = scorer.GuidPlayer, PlayerName = scorer.PlayerName,
                    Goals = scorer.Goals, RankIndex = i + 1, RewardString = RewardOf(i, rewardList), WeekStart = start
                })
                .Where(winner => !known.Contains(winner.IdUser)).ToList();

            foreach (var winner in winners) await db.InsertAsync(winner);
            await SendRewards(db, winners.Select(winner => Reward(winner.IdUser, winner.Username, $"Reward top {winner.RankIndex} Weekly Top Scorer", winner.RewardString)));
            return winners.Count;
        });
        if (rewarded > 0) Logger.Info($"Added {rewarded} new weekly scorers");
    }

    /// <summary>Places beyond the list get what its last place gets.</summary>
    static string RewardOf(int place, string[] rewards) => rewards[Math.Min(place, rewards.Length - 1)];

    static InboxUser Reward(string userId, string userName, string content, string? value) => new()
    {
        type = "Reward", IdUser = userId, username = userName, usersend = "System", content = content, value = value, Time = Clock.UtcNow
    };

    /// <summary>Bots take their places, but nobody would read their letters.</summary>
    async Task SendRewards(Database db, IEnumerable<InboxUser> letters)
    {
        // Without an auth module or bot list the set is empty and everyone gets a letter. Names
        // are compared exactly, including case.
        var bots = authModule?.botList?.Bots.Select(bot => bot.Name).ToHashSet() ?? [];
        foreach (var letter in letters.Where(letter => !bots.Contains(letter.username))) await db.InsertAsync(letter);
    }

    /// <summary>This week's winners with their accounts; last week's as long as there are none.</summary>
    public async Task<List<WeeklyTopRank>?> LoadWeeklyTopRank(int rankType, int total)
    {
        var thisWeek = GetStartOfCurrentWeek();
        await using var db = Connect();
        var winners = await OfWeek(thisWeek);
        // Early in the week nobody may be recorded yet, so the previous list stays visible. If
        // that is empty too, the caller gets an empty list, not null.
        if (winners.Count == 0) winners = await OfWeek(thisWeek.AddDays(-7));
        if (winners.Count == 0) return winners;

        var ids = winners.ConvertAll(winner => winner.IdUser);
        // One query for all winners instead of one for each.
        var accounts = await db.Accounts.Where(row => ids.Contains(row.Id)).ToListAsync();
        await FillExtrasAsync(db, accounts);
        // A winner whose account no longer exists stays in the list with null here.
        foreach (var winner in winners) winner.accountInfoData = accounts.Find(account => account.Id == winner.IdUser);
        return winners;

        // Sorted by score, with total as the upper limit.
        Task<List<WeeklyTopRank>> OfWeek(DateTime start) => db.GetTable<WeeklyTopRank>()
            .Where(row => row.RankType == rankType && row.WeekStart.Is(start)).OrderByDescending(row => row.Score).Take(total).ToListAsync();
    }
}
