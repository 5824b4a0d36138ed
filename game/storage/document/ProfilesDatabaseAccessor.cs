/*
 * Stores each profile as one document, holding the user's id and the profile's bytes. Restoring
 * and updating both start from FindOrCreateData, so either one creates the document of a user who
 * has none yet.
 */
using MongoDB.Driver;
using Turf;

namespace Touchline.DocumentDb;

/// <summary>Profiles on a MongoDB server, each as its bytes.</summary>
public sealed class ProfilesDatabaseAccessor : IProfilesDatabaseAccessor
{
    readonly IMongoCollection<ProfileInfoDataDocumentDb> _profiles;

    public ProfilesDatabaseAccessor(string connectionString, string databaseName) : this(new MongoClient(connectionString), databaseName) { }

    public ProfilesDatabaseAccessor(IMongoClient client, string databaseName)
    {
        _profiles = client.GetDatabase(databaseName).GetCollection<ProfileInfoDataDocumentDb>("profiles");
        // One document per user: a second insert for the same id fails instead of making a
        // duplicate.
        AccountsDatabaseAccessor.MakeUnique(_profiles, profile => profile.UserId);
    }

    public VexProperties CustomProperties { get; } = new();
    public Logger Logger { get; set; } = null!;

    /// <summary>A user's first document holds what the profile holds now.</summary>
    public async Task<ProfileInfoDataDocumentDb> FindOrCreateData(ObservableServerProfile profile)
    {
        if (await _profiles.Find(stored => stored.UserId == profile.UserId).Limit(1).FirstOrDefaultAsync() is { } found) return found;
        var made = new ProfileInfoDataDocumentDb { UserId = profile.UserId, Data = profile.ToBytes() };
        await _profiles.InsertOneAsync(made);
        return made;
    }

    public async Task RestoreProfileAsync(ObservableServerProfile profile)
    {
        try
        {
            // For a new user these are the profile's own bytes, just written by FindOrCreateData.
            profile.FromBytes((await FindOrCreateData(profile)).Data);
        }
        catch (Exception failure)
        {
            // The failure ends here: the caller's task completes normally, and only the log tells.
            // UpdateProfileAsync, in contrast, passes failures on.
            Log.Error($"The profile of user {profile.UserId} was not restored", failure);
        }
    }

    public async Task UpdateProfileAsync(ObservableServerProfile profile)
    {
        // Makes sure there is a document, since ReplaceOneAsync without upsert would store nothing
        // for a new user.
        var record = await FindOrCreateData(profile);
        record.Data = profile.ToBytes();
        await _profiles.ReplaceOneAsync(stored => stored.UserId == profile.UserId, record);
    }

    /// <summary>The client belongs to its factory.</summary>
    public void Dispose() { }
}
