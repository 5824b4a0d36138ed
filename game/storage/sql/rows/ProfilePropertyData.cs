/*
 * Maps one profile property to a row of its own, keyed by account and property name, so that one
 * can be written without the others.
 */
using LinqToDB;
using LinqToDB.Mapping;

namespace Touchline;

/// <summary>One property of a user's profile as JSON text.</summary>
[Table("profiles")]
public sealed class ProfilePropertyData
{
    [Column("account_id", DataType = DataType.VarChar, Length = 38), PrimaryKey(0), NotNull] public string AccountId { get; set; } = "";
    [Column("property_key", DataType = DataType.VarChar, Length = 45), PrimaryKey(1), NotNull] public string PropertyKey { get; set; } = "";
    /// <summary>
    /// The database may refuse text that isn't strict JSON.
    /// </summary>
    [Column("property_value", DataType = DataType.Json)] public string? PropertyValue { get; set; } = "";
}
