namespace Touchline.Sql;

public sealed class ProfilesDatabaseAccessor : IProfilesDatabaseAccessor
{
    readonly Database connection;
    public VexProperties CustomProperties { get; } = new();
    public Logger Logger { get; set; } = null!;
    public ProfilesDatabaseAccessor(string configuration)
    {
        connection = new(configuration);
        Schema.MakeProfiles(connection);
    }
    public Task RestoreProfileAsync(ObservableServerProfile profile) => throw new NotImplementedException();
    public Task UpdateProfileAsync(ObservableServerProfile profile) => throw new NotImplementedException();
    public void Dispose() => connection.Dispose();
}
