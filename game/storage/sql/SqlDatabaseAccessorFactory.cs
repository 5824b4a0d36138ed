/*
 * Turns server configuration into the one linq2db connection of the process. Configure reads host,
 * name, user and password from each server element and hands over to InitConfig, which lets
 * arguments replace the configuration name and the provider and then builds the connection text.
 * The first InitConfig also registers the settings with linq2db and may switch on tracing. Later
 * calls renew this object's fields, but not the registered connection, so everything must be right
 * before the first call.
 */
using System.Diagnostics;
using System.Xml;
using LinqToDB.Data;
using Turf;

namespace Touchline;

/// <summary>Which SQL database the server uses: a file of its own (SQLite) or a server (MySql).</summary>
public abstract class SqlDatabaseAccessorFactory : DatabaseAccessorFactory
{
    /// <summary>The first settings of a process stay in force.</summary>
    internal static SqlDatabaseSettings? databaseSettings;

    public string configuration = "relay_mere";
    public string connectionString = "";
    public string? DatabaseHost;
    public string? DatabaseName;
    public string? DatabaseUser;
    public string? DatabasePassword;
    public string dataProvider = "MySql";

    /// <summary>Takes the database from each server of a "MasterConfig.xml".</summary>
    public void Configure(string configurationFile)
    {
        foreach (XmlElement server in Xml.Parse(configurationFile).SelectNodes("/GameDataConfig/MediaServer")!) Configure(server);
    }

    /// <summary>
    /// All four values are read before the first is assigned, so a missing element throws and
    /// leaves the old ones in place. An element that is there but empty passes.
    /// </summary>
    internal void Configure(XmlElement server)
    {
        (DatabaseHost, DatabaseName, DatabaseUser, DatabasePassword) = (Value("dbHost"), Value("dbName"), Value("dbUser"), Value("dbpass"));
        InitConfig();

        string Value(string name) => server[name]?.InnerText ?? throw new InvalidDataException($"A MediaServer has no {name}");
    }

    public void InitConfig()
    {
        configuration = Vex.Args.AsString(VexArgNames.DatabaseConfiguration, configuration);
        dataProvider = Vex.Args.AsString(VexArgNames.DatabaseProvider, dataProvider);
        // A file provider needs only the name. Quoted leaves plain values alone, but wraps those
        // with a sign of their own or outer blanks and doubles their quotes: a;b"c becomes
        // "a;b""c".
        connectionString = IsFile(dataProvider)
            ? $"Data Source={Quoted(FileOf(DatabaseName))};"
            : $"server={Quoted(DatabaseHost)}; database={Quoted(DatabaseName)};user={Quoted(DatabaseUser)}; password={Quoted(DatabasePassword)};";
        if (databaseSettings != null) return;

        databaseSettings = new(new SqlDatabaseSettings.Connection(configuration, connectionString, dataProvider));
        DataConnection.DefaultSettings = databaseSettings;
        if (logLevel <= LogLevel.Debug) TraceStatements();
    }

    /// <summary>In the server's folder, unless the name leads elsewhere.</summary>
    static string FileOf(string? name)
    {
        // The name eu/main gives eu/main.sqlite, and the folder eu is made first, because SQLite
        // creates a missing file but not a missing folder.
        string file = (string.IsNullOrEmpty(name) ? "accounts" : name) + ".sqlite";
        if (Path.GetDirectoryName(file) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        return file;
    }

    internal static bool IsFile(string provider) => provider.StartsWith("SQLite", StringComparison.OrdinalIgnoreCase);

    /// <summary>A value with signs of the connection text's own stays one value.</summary>
    static string? Quoted(string? value) =>
        value == null || value.AsSpan().IndexOfAny(";'\"=") < 0 && value.Trim() == value ? value : $"\"{value.Replace("\"", "\"\"")}\"";

    /// <summary>Statements without the values bound to them.</summary>
    void TraceStatements()
    {
        DataConnection.TurnTraceSwitchOn(TraceLevel.Verbose);
        DataConnection.WriteTraceLine = (message, category, level) =>
        {
            string line = message + ", " + category;
            // Parameters are declared in front of a statement and get their values in lines that
            // begin with SET, which WithoutValues drops. Text without a declaration is logged
            // whole.
            if (line.Contains("DECLARE @", StringComparison.Ordinal)) line = WithoutValues(line);
            if (level == TraceLevel.Error) logger.Error(line);
            else if (level == TraceLevel.Warning) logger.Warn(line);
            else logger.Info(line);
        };
    }

    static string WithoutValues(string statement) =>
        string.Join('\n', statement.Split('\n').Where(line => !line.StartsWith("SET ", StringComparison.Ordinal)));
}
