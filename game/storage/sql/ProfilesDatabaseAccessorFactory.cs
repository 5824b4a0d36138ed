namespace Touchline.Sql;

/// <summary>Opens the profiles store in the SQL database. It is the one that the accounts factory has configured.</summary>
public sealed class ProfilesDatabaseAccessorFactory : SqlDatabaseAccessorFactory
{
    ProfilesDatabaseAccessor? accessor;

    public override void CreateAccessors()
    {
        try
        {
            configuration = Vex.Args.AsString(VexArgNames.DatabaseConfiguration, configuration);
            accessor = new(configuration) { Logger = logger };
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
