/*
 * Stores each user's profile as one block of bytes in a LiteDB file. Reads, writes and closing
 * take the same lock, and work that arrives after Dispose leaves the file alone instead of
 * failing.
 */
using LiteDB;

namespace Touchline.EmbeddedDb;

public sealed class ProfileInfoData
{
    [BsonId] public string UserId { get; set; } = null!;
    public byte[] Data { get; set; } = [];
}

/// <summary>Profiles in one file, each as its bytes.</summary>
public sealed class ProfilesDatabaseAccessor(string databaseName) : IProfilesDatabaseAccessor
{
    readonly LiteDatabase _database = EmbeddedDatabaseAccessorFactory.Open(databaseName);
    readonly Lock _working = new();
    bool _isClosed;

    public VexProperties CustomProperties { get; } = new();
    public Logger Logger { get; set; } = null!;

    /// <summary>A user's first record holds what the profile holds now.</summary>
    public Task<ProfileInfoData> FindOrCreateData(ObservableServerProfile profile) => Task.Run(() =>
    {
        lock (_working)
        {
            if (!_isClosed && Profiles.FindById(profile.UserId) is { } found) return found;
            // Reached for a new user, or after closing; in the latter case the record is only
            // handed back and not stored.
            var made = new ProfileInfoData { UserId = profile.UserId, Data = profile.ToBytes() };
            if (!_isClosed) Profiles.Insert(made);
            return made;
        }
    });

    /// <summary>
    /// For a user without a record this stores the profile's present bytes and reads the same bytes
    /// back.
    /// </summary>
    public async Task RestoreProfileAsync(ObservableServerProfile profile) => profile.FromBytes((await FindOrCreateData(profile)).Data);

    public Task UpdateProfileAsync(ObservableServerProfile profile)
    {
        // Taken before the task starts, so the record shows the profile as it was at the call,
        // however long the lock is held.
        var data = new ProfileInfoData { UserId = profile.UserId, Data = profile.ToBytes() };
        return Task.Run(() =>
        {
            lock (_working)
                if (!_isClosed) Profiles.Upsert(data);
        });
    }

    public void Dispose()
    {
        lock (_working)
        {
            // Set under the lock, so running work finishes first and later work sees it.
            _isClosed = true;
            _database.Dispose();
        }
    }

    ILiteCollection<ProfileInfoData> Profiles => _database.GetCollection<ProfileInfoData>("profiles");
}
