/*
 * Gives storage tests a fresh store for each kind in one table of cases, and a clock they can set
 * by hand. A test loops over the kind names and hands each one to an open method, which picks the
 * accessor for it. SQL kinds first pass through a step that sets the connection as the library's
 * process-wide default. The clock likewise replaces a shared source, which disposing it puts back.
 */
namespace Touchline.Tests;

/// <summary>Fresh stores of every kind, for the same table of cases.</summary>
static class Stores
{
    /// <summary>Address, port and user of a MariaDB or MySQL server, such as "127.0.0.1;3306;root".</summary>
    static readonly string? Server = Environment.GetEnvironmentVariable("TOUCHLINE_MYSQL");

    /// <summary>
    /// Shared by the whole process and raised only through Interlocked, so tests running side by
    /// side never draw the same number.
    /// </summary>
    static int _made;

    /// <summary>
    /// MySql joins the cases only when the environment variable is set; without it, SQL cases run
    /// on SQLite alone.
    /// </summary>
    public static IEnumerable<string> Sql => Server == null ? ["SQLite"] : ["SQLite", "MySql"];
    public static IEnumerable<string> All => [.. Sql, "file", "documents"];

    /// <summary>
    /// Passing a name already used opens that store's data again; leaving it out gives a new name,
    /// such as test_412_1 for the first one in process 412.
    /// </summary>
    public static IAccountsDatabaseAccessor Open(string kind, string? name = null) => kind switch
    {
        "file" => new EmbeddedDb.AccountsDatabaseAccessor(Path.Combine(Folder, name ?? NewName())),
        "documents" => new DocumentDb.AccountsDatabaseAccessor(DocumentServer.Client, name ?? NewName()),
        _ => OpenSql(kind, name ?? NewName())
    };

    /// <summary>
    /// The file kind adds "_profiles" so that its path differs from that of an accounts store with
    /// the same name.
    /// </summary>
    public static IProfilesDatabaseAccessor OpenProfiles(string kind, string? name = null) => kind switch
    {
        "file" => new EmbeddedDb.ProfilesDatabaseAccessor(Path.Combine(Folder, (name ?? NewName()) + "_profiles")),
        "documents" => new DocumentDb.ProfilesDatabaseAccessor(DocumentServer.Client, name ?? NewName()),
        _ => new Sql.ProfilesDatabaseAccessor(Configure(kind, name ?? NewName())) { Logger = new Logger("test") }
    };

    public static string NewName() => $"test_{Environment.ProcessId}_{Interlocked.Increment(ref _made)}";

    public static Sql.AccountsDatabaseAccessor OpenSql(string kind, string name)
    {
        var store = new Sql.AccountsDatabaseAccessor(Configure(kind, name)) { Logger = new Logger("test") };
        // The accessor needs its table before the first query, so it is made here under the same
        // name as the database.
        store.CreateTable(name);
        return store;
    }

    /// <summary>Makes the name known as a database of its own.</summary>
    static string Configure(string kind, string name)
    {
        string connection = $"Data Source={Path.Combine(Folder, name)}.sqlite";
        if (kind == "MySql")
        {
            string[] server = Server!.Split(';');
            string there = $"server={server[0]};port={server[1]};user={server[2]};";
            // This connection names no database, because the one wanted may not exist until the
            // command below has run.
            using (var db = new MySqlConnector.MySqlConnection(there))
            {
                db.Open();
                using var create = new MySqlConnector.MySqlCommand($"CREATE DATABASE IF NOT EXISTS {name}", db);
                create.ExecuteNonQuery();
            }
            connection = there + $"database={name};";
        }
        // DefaultSettings is static, so each call replaces the settings of the call before.
        LinqToDB.Data.DataConnection.DefaultSettings = new SqlDatabaseSettings(new SqlDatabaseSettings.Connection(name, connection, kind));
        return name;
    }

    public static string Folder
    {
        get
        {
            // CreateDirectory does nothing when the folder exists, so each read may call it.
            Directory.CreateDirectory(AppData.Folder);
            return AppData.Folder;
        }
    }
}

/// <summary>A date that moves only when a test says so.</summary>
sealed class TestDate(DateTime now) : TimeSource, IDisposable
{
    /// <summary>
    /// Read while the object is being built, before Set replaces the source, so it holds the
    /// earlier clock. Nested dates must be disposed in reverse order.
    /// </summary>
    readonly TimeSource _before = Clock.Source;

    public DateTime Now = now;
    public override double Seconds => (Now - DateTime.UnixEpoch).TotalSeconds;
    public override DateTime UtcNow => Now;

    public static TestDate Set(string utc)
    {
        // Text without an offset parses to an unspecified kind, which is then marked as UTC
        // without shifting the hours.
        var date = new TestDate(DateTime.SpecifyKind(DateTime.Parse(utc, System.Globalization.CultureInfo.InvariantCulture), DateTimeKind.Utc));
        Clock.Source = date;
        return date;
    }

    public void Dispose() => Clock.Source = _before;
}
