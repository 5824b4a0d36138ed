/*
 * Creates the tables and indexes of the store, in a database file or on a server, from one
 * description of each table. MakeMissing and MakeProfiles do their work inside Alone, which keeps
 * servers that start at the same time apart. Make skips a table that exists and otherwise
 * translates the markers in its description into the words of the database in use. When the weekly
 * sums are new, MakeMissing also fills them from the events of the current week.
 */
using LinqToDB;
using LinqToDB.Data;

namespace Touchline;

/// <summary>The tables of the SQL store. Each missing one is made on its own; what exists stays as it is.</summary>
static class Schema
{
    /// <summary>Texts marked with NAME match in any letter case, all others exactly. NUMBERED is a key that the database counts up.</summary>
    sealed record Table(string Name, string Columns, params string[] Indexes);

    /// <summary>
    /// Not part of Tables, because the profiles store makes this one by itself through
    /// MakeProfiles.
    /// </summary>
    static readonly Table Profiles = new("profiles",
        "account_id VARCHAR(38) NOT NULL, property_key VARCHAR(45) NOT NULL, property_value JSON, PRIMARY KEY (account_id, property_key)");

    // What rankings of the week read, so that nobody has to add up a week's events.
    static readonly Table WeekSums = new("score_week",
        "weekStart DATETIME(6) NOT NULL, type INT NOT NULL, idUser VARCHAR(45) NOT NULL, username VARCHAR(45) NOT NULL, country VARCHAR(45) NOT NULL, score INT NOT NULL, PRIMARY KEY (weekStart, type, idUser, username, country)",
        "weekStart, type, score");

    /// <summary>
    /// Static fields are set in the order of the text, so WeekSums must stand above this array;
    /// below it, the array would hold null. A changed description reaches only databases that lack
    /// the table: an existing one needs its own ALTER TABLE.
    /// </summary>
    static readonly Table[] Tables =
    [
        new("TopScorerAllTime",
            "Id VARCHAR(38) NOT NULL PRIMARY KEY, UserId VARCHAR(255) NOT NULL, UserName VARCHAR(255) NOT NULL, GuidPlayer VARCHAR(255) NOT NULL, PlayerName VARCHAR(255) NOT NULL, Goals INT NOT NULL, JsonData LONGTEXT, Updated DATETIME(6) NOT NULL",
            "UNIQUE UserId, GuidPlayer", "Goals"),
        new("WeeklyTopScorerRank",
            "Id NUMBERED, IdUser VARCHAR(255) NOT NULL, Username VARCHAR(255) NOT NULL, GuidPlayer VARCHAR(255) NOT NULL, PlayerName VARCHAR(255) NOT NULL, Goals INT NOT NULL, WeekStart DATETIME(6) NOT NULL, RankIndex INT NOT NULL, RewardString TEXT, HasClaimed BOOLEAN NOT NULL",
            "UNIQUE WeekStart, IdUser, GuidPlayer"),
        new("TopScorerWeekly",
            "Id NUMBERED, UserId VARCHAR(255) NOT NULL, UserName VARCHAR(255) NOT NULL, GuidPlayer VARCHAR(255) NOT NULL, PlayerName VARCHAR(255) NOT NULL, Goals INT NOT NULL, JsonData LONGTEXT, WeekStart DATETIME(6) NOT NULL",
            "UNIQUE UserId, GuidPlayer, WeekStart", "WeekStart, Goals"),
        new("InboxUser",
            "Id NUMBERED, type VARCHAR(255) NOT NULL, idUser VARCHAR(255) NOT NULL, username VARCHAR(255) NOT NULL, usersend VARCHAR(255), content LONGTEXT, value LONGTEXT, hasClaimed BOOLEAN NOT NULL, Time DATETIME(6) NOT NULL",
            "idUser, hasClaimed, type"),
        new("accounts",
            """
            id VARCHAR(38) NOT NULL, username NAME(45) NOT NULL, password VARCHAR(128), email NAME(45), token VARCHAR(256), last_login VARCHAR(255), created VARCHAR(255), updated VARCHAR(255),
            is_admin BOOLEAN NOT NULL, is_guest BOOLEAN NOT NULL, is_email_confirmed BOOLEAN NOT NULL, is_banned BOOLEAN NOT NULL, device_id VARCHAR(45), device_name VARCHAR(45),
            gold DOUBLE NOT NULL, gem DOUBLE NOT NULL, avatar INT NOT NULL, avatarURL VARCHAR(45), exp INT NOT NULL, lvl INT NOT NULL, Division INT NOT NULL, energy INT NOT NULL, pvpscore INT NOT NULL,
            ip VARCHAR(45), country VARCHAR(45), PRIMARY KEY (id, username)
            """,
            "username", "email", "token", "device_id", "lvl, id, username", "Division, lvl, id, username", "pvpscore"),
        new("email_confirmation_codes", "email NAME(45) NOT NULL PRIMARY KEY, code VARCHAR(10) NOT NULL"),
        new("password_reset_codes", "email NAME(45) NOT NULL PRIMARY KEY, code VARCHAR(10) NOT NULL"),
        new("extra_properties",
            "account_id VARCHAR(38) NOT NULL, property_key VARCHAR(45) NOT NULL, property_value VARCHAR(128), PRIMARY KEY (account_id, property_key)",
            "NUMBER property_key, property_value"),
        new("friends", "id VARCHAR(38) NOT NULL PRIMARY KEY, account_id VARCHAR(45), friend_id NAME(45), status INT NOT NULL", "account_id, status", "friend_id"),
        new("iap",
            "id NUMBERED, idUser VARCHAR(45) NOT NULL, username VARCHAR(45) NOT NULL, idpack VARCHAR(45) NOT NULL, price DOUBLE NOT NULL, time VARCHAR(45) NOT NULL, status INT NOT NULL",
            "idUser, time"),
        new("score",
            "id NUMBERED, idUser VARCHAR(45) NOT NULL, username VARCHAR(45) NOT NULL, country VARCHAR(45) NOT NULL, score INT NOT NULL, type INT NOT NULL, time DATETIME(6) NOT NULL",
            "type, time"),
        WeekSums,
        new("WeeklyTopRank",
            "Id NUMBERED, rankType INT NOT NULL, idUser VARCHAR(255) NOT NULL, username VARCHAR(255) NOT NULL, country VARCHAR(255), score INT NOT NULL, rankIndex INT NOT NULL, rewardString TEXT, hasClaimed BOOLEAN NOT NULL, weekStart DATETIME(6) NOT NULL, weekEnd DATETIME(6) NOT NULL",
            "UNIQUE weekStart, rankType, idUser")
    ];

    public static void MakeMissing(Database db)
    {
        // This stands before Alone because SQLite can't change to WAL inside a transaction.
        if (db.IsFile) db.Execute("PRAGMA journal_mode = WAL"); // readers and the writer don't wait for each other
        Alone(db, () =>
        {
            // Asked before the loop, since afterwards the table exists either way. Adding up again
            // over existing sums would collide with their primary key.
            bool hasSums = Exists(db, WeekSums.Name);
            foreach (var table in Tables) Make(db, table);
            if (!hasSums) AddUpThisWeek(db);
        });
    }

    public static void MakeProfiles(Database db) => Alone(db, () => Make(db, Profiles));

    /// <summary>Servers that start together share a new database.</summary>
    static void Alone(Database db, Action make)
    {
        if (db.IsFile)
        {
            // SQLite can roll back CREATE TABLE. If make throws, the transaction is disposed
            // without a commit and nothing of it remains.
            using var all = db.BeginTransaction(); // a table without its indexes would stay so for ever
            make();
            all.Commit();
            return;
        }
        // MySQL commits at every CREATE TABLE, so a transaction would hold nothing together there.
        // A named lock makes the others wait, up to 60 seconds. It carries the name of the
        // database, so that other databases on the server aren't held up, and it belongs to the
        // session, so the same connection must release it.
        db.Execute("SELECT GET_LOCK(CONCAT(DATABASE(), '.schema'), 60)");
        try { make(); }
        finally { db.Execute("SELECT RELEASE_LOCK(CONCAT(DATABASE(), '.schema'))"); }
    }

    static void AddUpThisWeek(Database db)
    {
        // The database does this in one INSERT from a SELECT. The grouping matches the primary key
        // of score_week, so no key comes up twice: events of 30 and 20 for the same player, name,
        // country and type become one row of 50. The end, 7 days on, is exclusive, and earlier
        // weeks get no sums.
        var start = Helper.GetStartOfCurrentWeek();
        db.Scores.Where(row => row.time.IsBetween(start, start.AddDays(7)))
            .GroupBy(row => new { row.type, row.idUser, row.username, row.country })
            .Insert(db.WeekSums, user => new WeekSum { weekStart = start, type = user.Key.type, idUser = user.Key.idUser, username = user.Key.username, country = user.Key.country, score = user.Sum(row => row.score) });
    }

    static void Make(Database db, Table table)
    {
        if (Exists(db, table.Name)) return;

        if (!db.IsFile)
        {
            // Replace works on plain text and minds the letter case, so the markers must be in
            // capitals and must not occur inside a column's name. NAME gets a collation that
            // ignores case, against the exact utf8mb4_bin of the whole table.
            string columns = table.Columns
                .Replace("NUMBERED", "INT NOT NULL AUTO_INCREMENT PRIMARY KEY")
                .Replace("NAME(45)", "VARCHAR(45) COLLATE utf8mb4_general_ci");
            // Both prefixes are 7 characters long with their space, hence index[7..]: "UNIQUE
            // UserId, GuidPlayer" becomes ", UNIQUE (UserId, GuidPlayer)". NUMBER gives an
            // ordinary index on the text here.
            string indexes = string.Concat(table.Indexes.Select(index => index switch
            {
                _ when index.StartsWith("UNIQUE ") => $", UNIQUE ({index[7..]})",
                _ when index.StartsWith("NUMBER ") => $", INDEX ({index[7..]})",
                _ => $", INDEX ({index})"
            }));
            // The indexes are part of the same statement, so a table can't come into being without
            // them.
            db.Execute($"CREATE TABLE IF NOT EXISTS {table.Name} ({columns}{indexes}) ENGINE = InnoDB CHARACTER SET utf8mb4 COLLATE utf8mb4_bin");
            return;
        }

        // SQLite accepts AUTOINCREMENT only on a column declared exactly as INTEGER PRIMARY KEY.
        // NOCASE ignores case only for the letters A to Z.
        string plain = table.Columns.Replace("NUMBERED", "INTEGER PRIMARY KEY AUTOINCREMENT").Replace("NAME(45)", "VARCHAR(45) COLLATE NOCASE");
        db.Execute($"CREATE TABLE {table.Name} ({plain})");
        for (int i = 0; i < table.Indexes.Length; i++)
        {
            string index = table.Indexes[i], unique = "";
            if (index.StartsWith("UNIQUE ")) (unique, index) = ("UNIQUE", index[7..]);
            // SQLite uses an index on an expression only for queries that contain the same
            // expression, so this cast belongs together with the numeric comparison in
            // BossRanking.
            if (index.StartsWith("NUMBER ")) index = index[7..].Replace("property_value", "CAST(property_value AS INTEGER)");
            // Index names are shared by the whole SQLite database, so they are made of table and
            // position: the first index of accounts is accounts_0.
            db.Execute($"CREATE {unique} INDEX {table.Name}_{i} ON {table.Name} ({index})");
        }
    }

    /// <summary>
    /// Looks for the table's name alone, so a missing column or index in an existing table goes
    /// unnoticed. On a server, DATABASE() limits the search to the current database.
    /// </summary>
    static bool Exists(Database db, string table) => db.Execute<int>(db.IsFile
        ? "SELECT COUNT(*) FROM sqlite_master WHERE type = 'table' AND name = @table"
        : "SELECT COUNT(*) FROM information_schema.tables WHERE table_schema = DATABASE() AND table_name = @table", new DataParameter("table", table)) > 0;
}
