/*
 * Creates the MongoDB client in Created and offers it, with the database name, to the factories of
 * both stores, which must not ask for it earlier.
 */
using MongoDB.Driver;
using Turf;

namespace Touchline;

/// <summary>The one client of the MongoDB server that accounts and profiles share.</summary>
public sealed class DocumentDbClientFactory : Component
{
    const string Local = "mongodb://127.0.0.1:27017", DefaultDatabase = "relayMere";

    public string defaultConnectionString = Local;
    public string databaseName = DefaultDatabase;

    public string ConnectionString { get; private set; } = "";
    public IMongoClient Client { get; private set; } = null!; // from its creation on
    public string Database => databaseName;

    protected override void Wired()
    {
        // Fields left empty fall back to the local server and the default name.
        if (defaultConnectionString == "") defaultConnectionString = Local;
        if (databaseName == "") databaseName = DefaultDatabase;
    }

    protected override void Created()
    {
        // The field is only the default for the start argument.
        ConnectionString = Vex.Args.AsString(VexArgNames.DatabaseConfiguration, defaultConnectionString);
        Client = new MongoClient(ConnectionString);
    }
}
