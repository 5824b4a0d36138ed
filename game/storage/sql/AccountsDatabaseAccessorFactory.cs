namespace Touchline.Sql;

/// <summary>Opens the accounts store in the SQL database.</summary>
public sealed class AccountsDatabaseAccessorFactory : SqlDatabaseAccessorFactory
{
    AccountsDatabaseAccessor? accessor;

    public override void CreateAccessors()
    {
        try
        {
            accessor = new(configuration) { Logger = logger };
            accessor.CreateTable(configuration);
            Vex.Server.DbAccessors.AddAccessor(accessor);
        }
        catch (Exception failure)
        {
            logger.Error("Failed to setup " + GetType().Name);
            logger.Error(failure);
        }
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        accessor?.Dispose();
    }
}
