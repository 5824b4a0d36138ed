/*
 * Times the accounts store by calling it directly, with no message server in between. For each
 * size RunAsync points the connection settings at a database, Fill writes accounts with their
 * extra properties and scores, and MeasureAsync runs one kind of query after another on a sample
 * of those accounts. DataConnection.DefaultSettings is shared by the whole process and has to be
 * set before the accessor and Fill open connections by name.
 */
using System.Diagnostics;
using LinqToDB;
using LinqToDB.Data;
using Touchline.Sql;

namespace Touchline.Load;

/// <summary>How long the accounts store takes for what servers ask it all day, with few accounts and with very many.</summary>
static class StoreLoad
{
    /// <summary>
    /// Used both for the sample that Fill takes and for the queries per row. A size must be above
    /// 20, because Row prints element 20 of the sorted times.
    /// </summary>
    const int Times = 40;

    /// <summary>SQLite in a temporary folder, or the server and database that TOUCHLINE_MYSQL_DATABASE connects to.</summary>
    public static async Task RunAsync(int[] sizes)
    {
        foreach (int size in sizes)
        {
            string folder = Directory.CreateTempSubdirectory("touchline-").FullName, name = $"load_{size}";
            string? mysql = Environment.GetEnvironmentVariable("TOUCHLINE_MYSQL_DATABASE");
            DataConnection.DefaultSettings = new SqlDatabaseSettings(mysql == null
                ? new SqlDatabaseSettings.Connection(name, $"Data Source={folder}/{name}.sqlite", "SQLite")
                : new SqlDatabaseSettings.Connection(name, mysql, "MySql"));
            // The store is disposed at the end of this block, before the folder goes, since some
            // systems refuse to delete a database file that is still open.
            using (var store = new AccountsDatabaseAccessor(name) { Logger = new Logger("load") })
            {
                // The tables have to exist before Fill copies rows into them.
                store.CreateTable(name);
                var watch = Stopwatch.StartNew();
                var accounts = Fill(name, size);
                Console.WriteLine($"\n{size:N0} accounts ({watch.Elapsed.TotalSeconds:N0} s to write)");
                Console.WriteLine($"{"",-28}{"median ms",12}{"99 % ms",12}");
                await MeasureAsync(store, accounts);
            }
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Every third account plays against bosses, every fifth has scored this week.</summary>
    static List<AccountInfoData> Fill(string name, int size)
    {
        var sample = new List<AccountInfoData>();
        // The fixed seed gives the same levels and scores on each run, so that runs can be
        // compared.
        var random = new Random(1);
        using var db = new DataConnection(name);
        // Working in chunks keeps a million accounts from being held in memory at once; only a few
        // of each are kept for the sample.
        foreach (var part in Enumerable.Range(0, size).Chunk(20_000))
        {
            // The list is made at once because it is gone through several times, and a lazy query
            // would build new accounts with new random values each time. Squaring the random
            // number favours low levels: 0.5 gives 1 + 40 × 0.25 = 11, and the range is 1 to 40.
            var accounts = part.Select(i => new AccountInfoData
            {
                Username = $"user{i}", Email = $"user{i}@example.org", Token = $"token{i}", DeviceId = $"device{i}", IsGuest = false, country = "VN",
                Lvl = 1 + (int)(40 * Math.Pow(random.NextDouble(), 2)), Division = random.Next(4), PvpScore = random.Next(1000)
            }).ToList();
            // One transaction for the chunk spares a commit per copy, and accounts appear together
            // with the rows that refer to them.
            using var all = db.BeginTransaction();
            db.BulkCopy(accounts);
            db.BulkCopy(accounts.SelectMany((account, i) => Extras(account, i)));
            // The index counts within the chunk. As 20,000 divides by 5, the rhythm carries on
            // across chunks, and a full one has 4,000 scorers.
            var scorers = accounts.Where((_, i) => i % 5 == 0).ToList();
            db.BulkCopy(scorers.Select(account => new Score { idUser = account.Id, username = account.Username, country = "VN", score = 10, type = 1, time = Clock.UtcNow }));
            // The week's totals are random and written directly; they aren't the sum of the Score
            // rows above.
            db.BulkCopy(scorers.Select(account => new WeekSum { weekStart = Helper.GetStartOfCurrentWeek(), type = 1, idUser = account.Id, username = account.Username, country = "VN", score = random.Next(1000) }));
            all.Commit();
            sample.AddRange(accounts.Take(Times));
        }
        // Moves SQLite's write-ahead log into the database file and empties it, so that the
        // queries timed next don't have to search a large log as well.
        if (db.DataProvider.Name.StartsWith("SQLite")) db.Execute("PRAGMA wal_checkpoint(TRUNCATE)");
        return sample;

        IEnumerable<ExtraPropertyData> Extras(AccountInfoData account, int i)
        {
            yield return new() { AccountId = account.Id, PropertyKey = "teamName", PropertyValue = "FC " + account.Username };
            // Accounts 0, 3, 6 and so on of the chunk get a boss score, stored as text like the
            // other properties.
            if (i % 3 == 0) yield return new() { AccountId = account.Id, PropertyKey = "Challenge", PropertyValue = random.Next(500).ToString() };
        }
    }

    static async Task MeasureAsync(AccountsDatabaseAccessor store, List<AccountInfoData> accounts)
    {
        await Row("by name", account => store.GetAccountByUsernameAsync(account.Username, true));
        await Row("by e-mail", account => store.GetAccountByEmailAsync(account.Email));
        await Row("by token", account => store.GetAccountByTokenAsync(account.Token));
        await Row("by device", account => store.GetAccountByDeviceIdAsync(account.DeviceId!));
        await Row("ranking by level", account => store.LoadRank(0, 100, 0, account));
        await Row("ranking mode", account => store.LoadRank(1, 100, 0, account));
        await Row("ranking mode, this week", account => store.LoadRank(1, 100, 1, account));
        await Row("boss mode", account => store.LoadRank(2, 100, 0, account));
        await Row("18 for a league", account => store.FindLeagueOpponents(account.Username, account.Division, account.Lvl, 18, 5, null));
        // The last two numbers bound the level: an account at 11 looks from 6 to 16. The next row
        // looks from 11 to 110, which is open upwards in effect, as Fill stops at 40.
        await Row("an opponent", account => store.LoadUsersPvP(account.Username, account.Lvl, 1, account.Lvl - 5, account.Lvl + 5));
        await Row("five challenges", account => store.LoadUsersPvP(account.Username, account.Lvl, 5, account.Lvl, account.Lvl + 99));
        await Row("suggested friends", account => store.LoadFriend(account.Id, 0, 10));
        // The two rows that store something come last, so that the queries above meet the data as
        // Fill left it.
        await Row("a balance is stored", account => store.InsertOrUpdateAccountData(account));
        await Row("a score is stored", account => store.SaveScoreTime(account, "", "", "", 1, 1, Clock.UtcNow));

        async Task Row(string what, Func<AccountInfoData, Task> ask)
        {
            await ask(accounts[0]); // the first query of a kind is compiled
            var times = new List<double>();
            // One query at a time, so the figures show the time of a single call and not of calls
            // competing with each other.
            foreach (var account in accounts.Take(Times))
            {
                long start = Stopwatch.GetTimestamp();
                await ask(account);
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            times.Sort();
            // Of 40 sorted times the median is element 20. The 99 % column shows the slowest,
            // because 40 × 99 / 100 gives 39, the last element.
            Console.WriteLine($"{what,-28}{times[Times / 2],12:N1}{times[^1],12:N1}");
        }
    }
}
