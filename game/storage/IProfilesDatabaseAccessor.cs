namespace Touchline;

/// <summary>The store of the users' profiles.</summary>
public interface IProfilesDatabaseAccessor : IDatabaseAccessor
{
    /// <summary>Properties without a stored value keep theirs.</summary>
    Task RestoreProfileAsync(ObservableServerProfile profile);

    Task UpdateProfileAsync(ObservableServerProfile profile);
}
