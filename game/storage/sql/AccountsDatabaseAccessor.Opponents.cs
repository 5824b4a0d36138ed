/*
 * Picks opponents at random while keeping them close to the player. A league search loosens its
 * conditions step by step until it has enough, and a PvP search widens its levels once if it finds
 * nobody. Both draw through PickAsync, which shuffles all candidates when they are few and samples
 * a stretch of ids when they are many.
 */
using LinqToDB;
using LinqToDB.Async;

namespace Touchline.Sql;

// Opponents for a league, a ranking match or a challenge.
public sealed partial class AccountsDatabaseAccessor
{
    /// <summary>
    /// NearestLevels counts accounts, not levels.
    /// </summary>
    const int NearestLevels = 50, FewEnoughToShuffle = 1000, LowestFallbackLevel = 10, Spare = 20;

    public async Task<List<IAccountInfoData>?> FindLeagueOpponents(string excludeUser, int userDivision, int userLevel, int total, int levelRange, List<string?>? excludeList)
    {
        // Drops nulls, empty names and repeats in another case, so the query gets a short, clean
        // list.
        List<string> excluded = [.. new[] { excludeUser }.Concat(excludeList ?? []).OfType<string>().Where(name => name != "").Distinct(StringComparer.OrdinalIgnoreCase)];
        // Level 3 with a range of 5 gives 1 to 8, as the lower end stops at 1.
        int minLevel = Math.Max(1, userLevel - levelRange), maxLevel = userLevel + levelRange;
        var result = new List<AccountInfoData>();
        await using var db = Connect();

        // Best matches first: same division and near level, then the division at any level, then
        // other divisions at near level. Changing the order would bring in worse matches while
        // better ones are left.
        await Add(rows => rows.Where(row => row.Division == userDivision && row.Lvl >= minLevel && row.Lvl <= maxLevel));
        await Add(rows => rows.Where(row => row.Division == userDivision));
        await Add(rows => rows.Where(row => row.Division != userDivision && row.Lvl >= minLevel && row.Lvl <= maxLevel));
        if (result.Count < total) await AddNearest();

        await FillExtrasAsync(db, result);
        // Otherwise the best matches would always stand first.
        Helper.Shuffle(result);
        return [.. result];

        IQueryable<AccountInfoData> Free(IQueryable<AccountInfoData> accounts)
        {
            // Built anew for each query, because result has grown since the last; this keeps
            // anyone from being picked twice.
            var picked = result.ConvertAll(account => account.Id);
            return accounts.Where(row => !excluded.Contains(row.Username) && !picked.Contains(row.Id));
        }

        async Task Add(Func<IQueryable<AccountInfoData>, IQueryable<AccountInfoData>> which)
        {
            // Asks only for what is missing: with 3 of 10 found, 7 more.
            if (result.Count < total) result.AddRange(await PickAsync(db, accounts => which(Free(accounts)), total - result.Count));
        }

        async Task AddNearest()
        {
            // Fifty from each side suffice, since the nearest fifty overall can't include more
            // than fifty from one side.
            var above = await Free(db.Accounts).Where(row => row.Lvl >= userLevel).OrderBy(row => row.Lvl).Take(NearestLevels).ToListAsync();
            var below = await Free(db.Accounts).Where(row => row.Lvl < userLevel).OrderByDescending(row => row.Lvl).Take(NearestLevels).ToListAsync();
            // For level 20, accounts at 21, 25 and 18 come out as 21, 18, 25.
            var nearest = above.Concat(below).OrderBy(account => Math.Abs(account.Lvl - userLevel)).Take(NearestLevels).ToList();
            // Shuffled before the cut, so that the very nearest aren't served every time.
            Helper.Shuffle(nearest);
            result.AddRange(nearest.Take(total - result.Count));
        }
    }

    public async Task<List<IAccountInfoData>?> LoadUsersPvP(string excludeUser, int lvl, int total, int minLevel, int maxLevel)
    {
        await using var db = Connect();
        var users = await PickTeams(minLevel, maxLevel);
        // Only when not one was found; a short list is returned as it is.
        if (users.Count == 0) users = await PickTeams(LowestFallbackLevel, int.MaxValue);
        Logger.Debug("users " + users.Count);
        return [.. users];

        // An account without extra properties has no team to play against. Hardly any is without, so a few more than needed will do.
        async Task<List<AccountInfoData>> PickTeams(int from, int to)
        {
            var picked = await PickAsync(db, accounts => accounts.Where(row => row.Username != excludeUser && row.Lvl >= from && row.Lvl <= to), total + Spare);
            await FillExtrasAsync(db, picked);
            return [.. picked.Where(account => account.ExtraProperties.Count > 0).Take(total)];
        }
    }

    /// <summary>Some of these accounts by chance, in random order, quickly however many there are.</summary>
    static async Task<List<AccountInfoData>> PickAsync(Database db, Func<IQueryable<AccountInfoData>, IQueryable<AccountInfoData>> which, int count)
    {
        if (count <= 0) return [];
        List<string> ids;
        // Take stops the count at 1000, so even a huge table is not counted to its end.
        if (await which(db.Accounts).Take(FewEnoughToShuffle).CountAsync() < FewEnoughToShuffle) ids = await which(db.Accounts).Select(row => row.Id).ToListAsync();
        else
        {
            // Ids are random, so a stretch from anywhere among them is as good as a draw.
            string anywhere = Guid.NewGuid().ToString();
            // For 10 accounts 40 neighbouring ids are fetched and 10 of them drawn, so that nearby
            // starting points still give different picks.
            int stretch = 4 * count;
            ids = await which(db.AccountsById).Where(row => row.Id.IsFrom(anywhere)).OrderBy(row => row.Id).Select(row => row.Id).Take(stretch).ToListAsync();
            // Past the last id it goes on from the first: with 25 of 40 found, 15 more come from
            // below the starting point. The negated condition rules out repeats.
            if (ids.Count < stretch) ids.AddRange(await which(db.AccountsById).Where(row => !row.Id.IsFrom(anywhere)).OrderBy(row => row.Id).Select(row => row.Id).Take(stretch - ids.Count).ToListAsync());
        }

        Helper.Shuffle(ids);
        var picked = ids.Take(count).ToList();
        var accounts = await db.Accounts.Where(row => picked.Contains(row.Id)).ToListAsync();
        // The query returns rows in the database's order, not that of the shuffled ids, hence a
        // second shuffle.
        Helper.Shuffle(accounts);
        return accounts;
    }
}
