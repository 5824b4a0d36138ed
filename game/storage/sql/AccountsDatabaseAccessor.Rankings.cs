/*
 * Builds the rankings of accounts and stores the scores behind the weekly ones. SaveScoreTime
 * writes a score twice in one transaction, as an event and as part of a sum per week, kind and
 * player; SumsOfWeek reads the sums back for LoadWeeklyRank and, by way of BestOfWeek, for
 * LoadRank. Points that don't stand in the column shown go through InOrder, which sets them on
 * copies of the accounts. Writer and reader find a week's rows by equality, so both must arrive at
 * the same start of the week.
 */
using LinqToDB;
using LinqToDB.Async;

namespace Touchline.Sql;

// Rankings by level, in ranking mode and in boss mode.
public sealed partial class AccountsDatabaseAccessor
{
    const int LowestLevel = 10, LowestRankingScore = 200, LowestBossPoints = 5, WeeklyPlaces = 100;

    public static DateTime GetStartOfCurrentWeek() => Helper.GetStartOfCurrentWeek();

    public async Task<List<IAccountInfoData>?> LoadRank(int typerank, int total, int type, IAccountInfoData? user)
    {
        await using var db = Connect();
        // Levels have no weekly list, so type is ignored for 0. The weekly lists take up to
        // WeeklyPlaces sums whatever total says, and an unknown typerank gives an empty list.
        var accounts = (typerank, ofWeek: type != 0) switch
        {
            (0, _) => await db.Accounts.Where(row => row.Lvl >= LowestLevel).OrderByDescending(row => row.Lvl).Take(total).ToListAsync(),
            (1, false) => await db.Accounts.Where(row => row.PvpScore >= LowestRankingScore).OrderByDescending(row => row.PvpScore).Take(total).ToListAsync(),
            (1, true) => await BestOfWeek(db, Score.Ranking, (account, points) => account.PvpScore = points),
            (2, false) => await BossRanking(db, total),
            (2, true) => await BestOfWeek(db, Score.Boss, (account, points) => account.Energy = points),
            _ => []
        };
        await FillExtrasAsync(db, accounts);
        return [.. accounts];
    }

    /// <summary>Somebody who changed his name or country during the week has a place for each.</summary>
    static async Task<List<AccountInfoData>> BestOfWeek(Database db, int kind, Action<AccountInfoData, int> show)
    {
        var entries = await SumsOfWeek(db, kind, WeeklyPlaces);
        return await InOrder(db, entries.ConvertAll(entry => (entry.idUser, entry.score)), show);
    }

    static async Task<List<AccountInfoData>> BossRanking(Database db, int total)
    {
        // The values are stored as text, so they are compared and sorted as numbers: as text, "9"
        // would stand above "10".
        var points = await db.Extras
            .Where(extra => extra.PropertyKey == "Challenge" && LinqToDB.Sql.Convert<int, string?>(extra.PropertyValue) >= LowestBossPoints)
            .Select(extra => new { extra.AccountId, Points = LinqToDB.Sql.Convert<int, string?>(extra.PropertyValue) })
            .OrderByDescending(extra => extra.Points).Take(total).ToListAsync();
        return await InOrder(db, points.ConvertAll(row => (row.AccountId, row.Points)), (account, sum) => account.Energy = sum);
    }

    /// <summary>The accounts of a list of points, each carrying its own; who no longer exists is left out.</summary>
    static async Task<List<AccountInfoData>> InOrder(Database db, List<(string AccountId, int Points)> places, Action<AccountInfoData, int> show)
    {
        var ids = places.Select(place => place.AccountId).Distinct().ToList();
        if (ids.Count == 0) return [];
        // The database returns these rows in no promised order, so they are only looked up by id
        // here; the loop below follows the order of places.
        var accounts = await db.Accounts.Where(row => ids.Contains(row.Id)).ToDictionaryAsync(row => row.Id);

        var listed = new List<AccountInfoData>(places.Count);
        foreach (var (id, points) in places)
        {
            if (!accounts.TryGetValue(id, out var account)) continue;
            // One account can hold two places in a week. Without a copy for each, the points shown
            // last would replace those of the earlier place.
            var entry = account.Copy();
            show(entry, points);
            listed.Add(entry);
        }
        return listed;
    }

    public async Task<List<Score>> LoadWeeklyRank(int total, int typeRank)
    {
        await using var db = Connect();
        return await SumsOfWeek(db, typeRank, total);
    }

    static async Task<List<Score>> SumsOfWeek(Database db, int kind, int total)
    {
        var start = GetStartOfCurrentWeek();
        var sums = await db.WeekSums.Where(row => row.weekStart.Is(start) && row.type == kind).OrderByDescending(row => row.score).Take(total).ToListAsync();
        return sums.ConvertAll(user => new Score { idUser = user.idUser, username = user.username, country = user.country, score = user.score });
    }

    public async Task SaveScoreTime(IAccountInfoData account, string id, string usernaem, string country, int score, int type, DateTime time)
    {
        try
        {
            var made = new Score { idUser = account.Id, username = account.Username, country = account.country ?? "", score = score, type = type, time = time };
            // The week comes from the time of the score, not from now, so a score reported late
            // still counts for its own week.
            var week = Helper.GetStartOfWeek(time);
            await ChangeAsync(async db =>
            {
                await db.InsertAsync(made);
                // Scores of 30 and 20 leave two events and one sum of 50. When no row was updated,
                // the sum is inserted; if another server inserts it first, the duplicate key makes
                // ChangeAsync roll back, event included, and run again, and then the update finds
                // the row.
                if (await db.WeekSums.Where(row => row.weekStart.Is(week) && row.type == type && row.idUser == made.idUser && row.username == made.username && row.country == made.country)
                    .Set(row => row.score, row => row.score + score).UpdateAsync() == 0)
                    await db.InsertAsync(new WeekSum { weekStart = week, type = type, idUser = made.idUser, username = made.username, country = made.country, score = score });
                return true;
            });
        }
        catch (Exception failure)
        {
            // The failure ends here: the caller gets a completed task even when nothing was
            // stored.
            Logger.Error(failure);
        }
    }
}
