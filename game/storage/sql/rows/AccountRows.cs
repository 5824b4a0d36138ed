using LinqToDB;
using LinqToDB.Mapping;

namespace Touchline.Sql;

/// <summary>The code that was mailed to confirm an address.</summary>
[Table("email_confirmation_codes")]
public sealed class EmailConfirmationData
{
    [Column("email", DataType = DataType.VarChar, Length = 45), PrimaryKey, NotNull] public string Email { get; set; } = null!;
    [Column("code", DataType = DataType.VarChar, Length = 10), NotNull] public string Code { get; set; } = null!;
}

/// <summary>The code that was mailed to reset a password.</summary>
[Table("password_reset_codes")]
public sealed class PasswordResetData
{
    [Column("email", DataType = DataType.VarChar, Length = 45), PrimaryKey, NotNull] public string Email { get; set; } = null!;
    [Column("code", DataType = DataType.VarChar, Length = 10), NotNull] public string Code { get; set; } = null!;
}

[Table("extra_properties")]
public sealed class ExtraPropertyData
{
    [Column("account_id", DataType = DataType.VarChar, Length = 38), PrimaryKey(0), NotNull] public string AccountId { get; set; } = null!;
    [Column("property_key", DataType = DataType.VarChar, Length = 45), PrimaryKey(1), NotNull] public string PropertyKey { get; set; } = null!;
    [Column("property_value", DataType = DataType.VarChar, Length = 128)] public string? PropertyValue { get; set; }
}
