namespace Touchline.DocumentDb;

/// <summary>Opens the accounts store on a MongoDB server.</summary>
public sealed class AccountsDatabaseAccessorFactory : DatabaseAccessorFactory
{
    public DocumentDbClientFactory documentDbClientFactory = null!;

    public override void CreateAccessors() => Register("MongoDB", () => new AccountsDatabaseAccessor(documentDbClientFactory.Client, documentDbClientFactory.Database) { Logger = logger });
}

/// <summary>Opens the profiles store on a MongoDB server.</summary>
public sealed class ProfilesDatabaseAccessorFactory : DatabaseAccessorFactory
{
    public DocumentDbClientFactory documentDbClientFactory = null!;

    public override void CreateAccessors() => Register("MongoDB", () => new ProfilesDatabaseAccessor(documentDbClientFactory.Client, documentDbClientFactory.Database) { Logger = logger });
}
