/*
 * Maps the small tables around an account: mailed codes and extra properties. The two kinds of
 * code share the columns of MailedCode and differ only in their table.
 */
using LinqToDB;
using LinqToDB.Mapping;

namespace Touchline.Sql;

/// <summary>A code that was mailed to an address.</summary>
public abstract class MailedCode
{
    /// <summary>
    /// The address is the whole key, so a table holds one code for each address and a new code has
    /// to replace the old.
    /// </summary>
    [Column("email", DataType = DataType.VarChar, Length = 45), PrimaryKey, NotNull] public string Email { get; set; } = null!;
    [Column("code", DataType = DataType.VarChar, Length = 10), NotNull] public string Code { get; set; } = null!;
}

/// <summary>Confirms the address.</summary>
[Table("email_confirmation_codes")]
public sealed class EmailConfirmationData : MailedCode;

/// <summary>Resets the password.</summary>
[Table("password_reset_codes")]
public sealed class PasswordResetData : MailedCode;

/// <summary>
/// One row for each property of an account, keyed by both together. An account with three
/// properties has three rows.
/// </summary>
[Table("extra_properties")]
public sealed class ExtraPropertyData
{
    [Column("account_id", DataType = DataType.VarChar, Length = 38), PrimaryKey(0), NotNull] public string AccountId { get; set; } = null!;
    [Column("property_key", DataType = DataType.VarChar, Length = 45), PrimaryKey(1), NotNull] public string PropertyKey { get; set; } = null!;
    [Column("property_value", DataType = DataType.VarChar, Length = 128)] public string? PropertyValue { get; set; }
}
