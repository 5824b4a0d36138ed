namespace Touchline.Sql;

/// <summary>Opens the accounts store in the SQL database.</summary>
public sealed class AccountsDatabaseAccessorFactory : SqlDatabaseAccessorFactory
{
    public override void CreateAccessors() => Register(GetType().Name, () =>
    {
        var accessor = new AccountsDatabaseAccessor(configuration) { Logger = logger };
        accessor.CreateTable(configuration);
        return accessor;
    });
}
