namespace Touchline.Sql;

/// <summary>Opens the profiles store in the SQL database. It is the one that the accounts factory has configured.</summary>
public sealed class ProfilesDatabaseAccessorFactory : SqlDatabaseAccessorFactory
{
    public override void CreateAccessors() => Register(GetType().Name, () =>
    {
        configuration = Vex.Args.AsString(VexArgNames.DatabaseConfiguration, configuration);
        return new ProfilesDatabaseAccessor(configuration) { Logger = logger };
    });
}
