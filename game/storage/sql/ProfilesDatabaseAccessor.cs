using LinqToDB;
using LinqToDB.Async;

namespace Touchline.Sql;

/// <summary>Profiles in the SQL database: a row for each property of a user.</summary>
public sealed class ProfilesDatabaseAccessor : IProfilesDatabaseAccessor
{
    readonly string _configuration;
    readonly Database connection; // only kept open: every operation has its own

    public ProfilesDatabaseAccessor(string configuration)
    {
        (_configuration, connection) = (configuration, new(configuration));
        Schema.MakeProfiles(connection);
    }

    public VexProperties CustomProperties { get; } = new();
    public Logger Logger { get; set; } = null!;

    public async Task RestoreProfileAsync(ObservableServerProfile profile)
    {
        await using var db = new Database(_configuration);
        foreach (var row in await db.GetTable<ProfilePropertyData>().Where(row => row.AccountId == profile.UserId).ToListAsync())
        {
            if (!profile.TryGet<IObservableProperty>(row.PropertyKey, out var property) || row.PropertyValue == null) continue;
            try
            {
                if (StoredJson.Read(row.PropertyValue) is { } value) property!.FromJson(value);
                else property!.FromJson(row.PropertyValue); // a plain text that somebody else wrote
            }
            catch (Exception failure)
            {
                Logger.Error($"Property {row.PropertyKey} of user {profile.UserId} can't be read and keeps its value: {failure.Message}");
            }
        }
    }

    public Task UpdateProfileAsync(ObservableServerProfile profile)
    {
        // The values of this moment; the caller need not wait for the database to go on changing them.
        var rows = profile.Select(property => new ProfilePropertyData { AccountId = profile.UserId, PropertyKey = property.Key.FromHash(), PropertyValue = StoredJson.Write(property.ToJson()) }).ToList();
        return Task.Run(() => Database.ChangeAsync(_configuration, async db =>
        {
            foreach (var row in rows) await db.InsertOrReplaceAsync(row);
            return true;
        }));
    }

    public void Dispose() => connection.Dispose();
}
