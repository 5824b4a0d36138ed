/*
 * Counts goals per user and footballer in two tables, one for all time and one with a row per
 * week. UpdateTopScorerAsync raises both in one transaction, so they can't drift apart through a
 * failure halfway. The loading methods read the best rows of either table, and
 * CleanupOldWeeklyScorersAsync removes old weeks, including the weekly score sums of the rankings.
 */
using LinqToDB;
using LinqToDB.Async;
using Turf;

namespace Touchline.Sql;

// Goals of the users' footballers, of all time and by week.
public sealed partial class AccountsDatabaseAccessor
{
    public Task UpdateTopScorerAsync(string userId, string userName, string guidPlayer, string playerName, int goal, string json)
    {
        // Taken once, outside the change: when ChangeAsync runs it again, even past the turn of a
        // week, the goals still go to the same week.
        var (now, week) = (Clock.UtcNow, GetStartOfCurrentWeek());
        return ChangeAsync(async db =>
        {
            // The database adds, so that no two reports at once lose a goal.
            if (await db.GetTable<TopScorerAllTime>().Where(row => row.UserId == userId && row.GuidPlayer == guidPlayer)
                .Set(row => row.Goals, row => row.Goals + goal).Set(row => row.JsonData, json).Set(row => row.Updated, now).UpdateAsync() == 0)
                await db.InsertAsync(new TopScorerAllTime { Id = Guid.NewGuid().ToString(), UserId = userId, UserName = userName, GuidPlayer = guidPlayer, PlayerName = playerName, Goals = goal, JsonData = json, Updated = now });

            // An update that finds no row returns 0 and leads to the insert. Later reports add
            // goals and replace the JSON, while the names stay as first inserted.
            if (await db.GetTable<TopScorerWeekly>().Where(row => row.UserId == userId && row.GuidPlayer == guidPlayer && row.WeekStart.Is(week))
                .Set(row => row.Goals, row => row.Goals + goal).Set(row => row.JsonData, json).UpdateAsync() == 0)
                await db.InsertAsync(new TopScorerWeekly { UserId = userId, UserName = userName, GuidPlayer = guidPlayer, PlayerName = playerName, Goals = goal, JsonData = json, WeekStart = week });
            return true;
        });
    }

    public async Task<List<TopScorerAllTime>?> LoadScocerTopAllTimeAsync(int total)
    {
        await using var db = Connect();
        return await db.GetTable<TopScorerAllTime>().OrderByDescending(row => row.Goals).Take(total).ToListAsync();
    }

    public async Task<List<TopScorerWeekly>?> LoadTopScoreWeeklyAsync(int offsetWeeks, int total)
    {
        // An offset of 0 is this week and -1 the one before, 7 days earlier.
        var week = GetStartOfCurrentWeek().AddDays(7 * offsetWeeks);
        await using var db = Connect();
        return await BestScorers(db, week, total);
    }

    static Task<List<TopScorerWeekly>> BestScorers(Database db, DateTime week, int total) =>
        db.GetTable<TopScorerWeekly>().Where(row => row.WeekStart.Is(week)).OrderByDescending(row => row.Goals).Take(total).ToListAsync();

    /// <summary>This week and the last one stay.</summary>
    public Task CleanupOldWeeklyScorersAsync()
    {
        // The end of IsBetween is exclusive. If this week starts on the 15th, keepFrom is the 8th:
        // rows of the 8th and 15th stay, those of the 1st go.
        var keepFrom = GetStartOfCurrentWeek().AddDays(-7);
        return ChangeAsync(async db =>
        {
            await db.WeekSums.Where(row => row.weekStart.IsBetween(DateTime.UnixEpoch, keepFrom)).DeleteAsync();
            return await db.GetTable<TopScorerWeekly>().Where(row => row.WeekStart.IsBetween(DateTime.UnixEpoch, keepFrom)).DeleteAsync();
        });
    }
}
