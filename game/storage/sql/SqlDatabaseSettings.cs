using LinqToDB.Configuration;

namespace Touchline;

/// <summary>The one database that this process uses, as linq2db reads it.</summary>
public sealed class SqlDatabaseSettings(params IConnectionStringSettings[] connections) : ILinqToDBSettings
{
    public IEnumerable<IDataProviderSettings> DataProviders => [];
    public string DefaultConfiguration => "SqlServer"; // never used: connections are opened by name
    public string DefaultDataProvider => "SqlServer";
    public IEnumerable<IConnectionStringSettings> ConnectionStrings => connections;

    public sealed record Connection(string Name, string ConnectionString, string ProviderName) : IConnectionStringSettings
    {
        public bool IsGlobal => false;
    }
}
