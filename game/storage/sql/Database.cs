using System.Collections.Concurrent;
using System.Data;
using LinqToDB;
using LinqToDB.Data;
using LinqToDB.DataProvider.MySql;
using LinqToDB.DataProvider.SQLite;
using LinqToDB.Mapping;
using LinqToDB.SqlQuery;
using MySqlConnector;
using Touchline.Sql;

namespace Touchline;

/// <summary>One connection to the configured database, with its tables.</summary>
sealed class Database(string configuration) : DataConnection(configuration)
{
    const int Attempts = 8;

    // A database in a file takes one writer at a time. Waiting here is cheaper than being turned away there.
    static readonly ConcurrentDictionary<string, SemaphoreSlim> Writers = new();

    public ITable<AccountInfoData> Accounts => this.GetTable<AccountInfoData>();
    public ITable<ExtraPropertyData> Extras => this.GetTable<ExtraPropertyData>();
    public ITable<InboxUser> Inbox => this.GetTable<InboxUser>();
    public ITable<FriendInfoData> Friends => this.GetTable<FriendInfoData>();
    public ITable<Score> Scores => this.GetTable<Score>();
    public ITable<WeekSum> WeekSums => this.GetTable<WeekSum>();

    /// <summary>Accounts for queries in the order of their ids: the database must not sort them by itself.</summary>
    public IQueryable<AccountInfoData> AccountsById => IsFile ? Accounts.AsSQLite().IndexedByHint("sqlite_autoindex_accounts_1") : Accounts.AsMySql().ForceIndexHint("PRIMARY");

    public bool IsFile => DataProvider.Name.StartsWith("SQLite", StringComparison.Ordinal);

    /// <summary>All of the change or nothing. It may run again when somebody else was in the way.</summary>
    public static async Task<T> ChangeAsync<T>(string configuration, Func<Database, Task<T>> change)
    {
        for (int attempt = 1; ; attempt++)
        {
            await using var db = new Database(configuration);
            var writer = db.IsFile ? Writers.GetOrAdd(configuration, _ => new(1)) : null;
            if (writer != null) await writer.WaitAsync();
            try
            {
                // On a server anything stricter makes updates that find nothing block each other's inserts.
                await using var transaction = await db.BeginTransactionAsync(db.IsFile ? IsolationLevel.Serializable : IsolationLevel.ReadCommitted);
                var result = await change(db);
                await transaction.CommitAsync();
                return result;
            }
            catch (MySqlException inTheWay) when (attempt < Attempts && inTheWay.ErrorCode is MySqlErrorCode.LockDeadlock or MySqlErrorCode.LockWaitTimeout or MySqlErrorCode.DuplicateKeyEntry)
            {
                await Task.Delay(Random.Shared.Next(5 * attempt));
            }
            finally
            {
                writer?.Release();
            }
        }
    }
}

/// <summary>What the databases say in their own words.</summary>
static class SqlWords
{
    /// <summary>Plain comparisons, so that an index on the time serves.</summary>
    [LinqToDB.Sql.Expression("{0} >= {1} AND {0} < {2}", IsPredicate = true, Precedence = Precedence.LogicalConjunction, ServerSideOnly = true)]
    public static bool IsBetween(this DateTime time, DateTime start, DateTime end) => throw new InvalidOperationException("Only in queries");

    [LinqToDB.Sql.Expression("{0} = {1}", IsPredicate = true, Precedence = Precedence.Comparison, ServerSideOnly = true)]
    public static bool Is(this DateTime time, DateTime moment) => throw new InvalidOperationException("Only in queries");

    [LinqToDB.Sql.Expression("{0} >= {1}", IsPredicate = true, Precedence = Precedence.Comparison, ServerSideOnly = true)]
    public static bool IsFrom(this string text, string first) => throw new InvalidOperationException("Only in queries");
}
