namespace Touchline.DocumentDb;

/// <summary>Opens the accounts store on a MongoDB server.</summary>
public sealed class AccountsDatabaseAccessorFactory : DatabaseAccessorFactory
{
    public DocumentDbClientFactory documentDbClientFactory = null!;

    public override void CreateAccessors()
    {
        try
        {
            Vex.Server.DbAccessors.AddAccessor(new AccountsDatabaseAccessor(documentDbClientFactory.Client, documentDbClientFactory.Database) { Logger = logger });
        }
        catch (Exception failure)
        {
            logger.Error("Failed to setup MongoDB");
            logger.Error(failure);
        }
    }
}

/// <summary>Opens the profiles store on a MongoDB server.</summary>
public sealed class ProfilesDatabaseAccessorFactory : DatabaseAccessorFactory
{
    public DocumentDbClientFactory documentDbClientFactory = null!;

    public override void CreateAccessors()
    {
        try
        {
            Vex.Server.DbAccessors.AddAccessor(new ProfilesDatabaseAccessor(documentDbClientFactory.Client, documentDbClientFactory.Database));
        }
        catch (Exception failure)
        {
            logger.Error("Failed to setup MongoDB");
            logger.Error(failure);
        }
    }
}
