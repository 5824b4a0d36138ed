/*
 * Names and opens the LiteDB files, and registers the accessors that use them. Wired settles the
 * file name, CreateAccessors registers a function that builds the accessor, and that accessor
 * calls Open. Open also switches off the mapper's habit of trimming texts and turning empty ones
 * into null.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using LiteDB;
using Turf;

namespace Touchline;

/// <summary>A store in one file of its own, beside the server.</summary>
public abstract partial class EmbeddedDatabaseAccessorFactory : DatabaseAccessorFactory
{
    public string databaseName = "";

    protected override void Wired()
    {
        base.Wired();
        // A name already set wins. Otherwise AccountsEmbeddedDbAccessorFactory gives "accounts",
        // hence accounts.db, and the profiles factory profiles.db.
        if (databaseName == "") databaseName = DefaultName(GetType().Name);
    }

    /// <summary>The first word of the class's name.</summary>
    static string DefaultName(string type) => FirstWord().Match(type) is { Success: true } word
        ? word.Value.ToLowerInvariant()
        : "database_" + Clock.UtcNow.ToFileTimeUtc().ToString(CultureInfo.InvariantCulture);

    /// <summary>Texts match in any letter case, and keep their blanks.</summary>
    internal static LiteDatabase Open(string databaseName) => new(
        new ConnectionString { Filename = databaseName + ".db", Collation = new Collation(CultureInfo.InvariantCulture.LCID, CompareOptions.OrdinalIgnoreCase) },
        new BsonMapper { TrimWhitespace = false, EmptyStringToNull = false });

    /// <summary>
    /// One capital and what follows up to the next capital.
    /// </summary>
    [GeneratedRegex("[A-Z][^A-Z]*")]
    private static partial Regex FirstWord();
}

public sealed class AccountsEmbeddedDbAccessorFactory : EmbeddedDatabaseAccessorFactory
{
    /// <summary>
    /// The name is read when the function runs, so that must come after Wired.
    /// </summary>
    public override void CreateAccessors() => Register("EmbeddedDb", () => new EmbeddedDb.AccountsDatabaseAccessor(databaseName) { Logger = logger });
}

public sealed class ProfilesEmbeddedDbAccessorFactory : EmbeddedDatabaseAccessorFactory
{
    public override void CreateAccessors() => Register("ProfilesDatabaseAccessor", () => new EmbeddedDb.ProfilesDatabaseAccessor(databaseName) { Logger = logger });
}
