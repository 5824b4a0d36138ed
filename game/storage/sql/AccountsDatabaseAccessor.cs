using LinqToDB;
using LinqToDB.Async;

namespace Touchline.Sql;

/// <summary>Accounts and all records of the game in an SQL database. Every operation opens a connection of its own.</summary>
public sealed partial class AccountsDatabaseAccessor(string configuration) : IAccountsDatabaseAccessor
{
    Database? connection; // kept open from the making of the tables on, so that the database stays in use
    string connectionString = configuration; // the configuration's name

    public VexProperties CustomProperties { get; } = new();
    public Logger Logger { get; set; } = null!;
    public AuthModule? authModule { get; set; }

    public void CreateTable(string configuration)
    {
        Logger.Info("DataConnection and CreateTable " + configuration);
        connectionString = configuration;
        connection = new(configuration);
        Schema.MakeMissing(connection);
    }

    public IAccountInfoData CreateAccountInstance() => new AccountInfoData();

    public void Dispose() => Interlocked.Exchange(ref connection, null)?.Dispose();

    Database Connect() => new(connectionString);

    Task<T> ChangeAsync<T>(Func<Database, Task<T>> change) => Database.ChangeAsync(connectionString, change);

    static void FillExtras(IEnumerable<AccountInfoData> accounts, IEnumerable<ExtraPropertyData> extras)
    {
        var byAccount = extras.ToLookup(extra => extra.AccountId);
        foreach (var account in accounts) account.ExtraProperties = Map(byAccount[account.Id]);
    }

    static Dictionary<string, string> Map(IEnumerable<ExtraPropertyData> extras) => extras.ToDictionary(extra => extra.PropertyKey, extra => extra.PropertyValue ?? "");

    static async Task FillExtrasAsync(Database db, List<AccountInfoData> accounts)
    {
        if (accounts.Count == 0) return;
        var ids = accounts.ConvertAll(account => account.Id);
        FillExtras(accounts, await db.Extras.Where(extra => ids.Contains(extra.AccountId)).ToListAsync());
    }
}
