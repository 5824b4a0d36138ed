/*
 * Shapes the documents of the LiteDB store: accounts, their extra properties and the two kinds of
 * mailed codes. The key of each type decides what a second save replaces, so changing a key
 * changes which records can exist side by side.
 */
using System.Globalization;
using LiteDB;
using Turf;

namespace Touchline.EmbeddedDb;

/// <summary>An account's document. Its extra properties are documents of their own.</summary>
public sealed class AccountInfoData : IAccountInfoData
{
    [BsonId] public string Id { get; set; } = Guid.NewGuid().ToString();
    public string Username { get; set; } = "";
    public string Password { get; set; } = "";
    public string Email { get; set; } = "";
    public string Token { get; set; } = "";
    public string LastLogin { get; set; } = Now;
    public string Created { get; set; } = Now;
    public string Updated { get; set; } = Now;
    public bool IsAdmin { get; set; }
    public bool IsGuest { get; set; } = true;
    public bool IsEmailConfirmed { get; set; }
    public bool IsBanned { get; set; }
    public string? DeviceId { get; set; }
    public string? DeviceName { get; set; }
    public double Gold { get; set; }
    public double Gem { get; set; }
    public int Avatar { get; set; }
    public string? AvatarURL { get; set; }
    public int Exp { get; set; }
    public int Lvl { get; set; }
    public int Division { get; set; }
    public int Energy { get; set; }
    public int PvpScore { get; set; }
    public string? IP { get; set; }
    public string? country { get; set; }

    /// <summary>
    /// Left out of the stored account. AccountsDatabaseAccessor fills it from the ExtraPropertyData
    /// documents after a look-up and writes it back separately.
    /// </summary>
    [BsonIgnore] public Dictionary<string, string> ExtraProperties { get; set; } = [];
    /// <summary>
    /// Not stored either, and a look-up leaves it empty.
    /// </summary>
    [BsonIgnore] public Dictionary<string, string> EventProperties { get; set; } = [];

    public event Action<IAccountInfoData>? OnChangedEvent;

    public void MarkAsDirty() => OnChangedEvent?.Invoke(this);

    /// <summary>
    /// Internal because the accessor stamps LastLogin with it and must keep to the same format.
    /// </summary>
    internal static string Now => Clock.UtcNow.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
}

/// <summary>
/// One property of one account. The combined key makes a second save of the same property overwrite
/// the first.
/// </summary>
public sealed class ExtraPropertyData
{
    [BsonId] public string Id { get; set; } = null!; // the account's id, "_" and the key
    public string AccountId { get; set; } = null!;
    public string PropertyKey { get; set; } = null!;
    public string? PropertyValue { get; set; }
}

public sealed class PasswordResetData
{
    /// <summary>
    /// With the address as the key, a newer code replaces the older one.
    /// </summary>
    [BsonId] public string Email { get; set; } = null!;
    public string Code { get; set; } = null!;
}

public sealed class EmailConfirmationData
{
    [BsonId] public string Email { get; set; } = null!;
    public string Code { get; set; } = null!;
}
