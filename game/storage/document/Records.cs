/*
 * Shapes the documents that a MongoDB store keeps for accounts, mailed codes and profiles. They
 * share a base that stores the key as an ObjectId and shows it to the rest of the program as text.
 * Accounts also tell subscribers when they have been changed, but saving is left to whoever
 * listens.
 */
using System.Globalization;
using MongoDB.Bson;
using MongoDB.Bson.Serialization.Attributes;
using Turf;

namespace Touchline.DocumentDb;

/// <summary>Base of everything kept on a MongoDB server.</summary>
[BsonIgnoreExtraElements]
public abstract class DocumentRecord
{
    [BsonId] public ObjectId _id;

    /// <summary>24 hexadecimal digits.</summary>
    [BsonIgnore]
    public string Id
    {
        get => _id.ToString();
        // Parse throws on text that is not a valid ObjectId, so a GUID from another store can't be
        // assigned here.
        set => _id = ObjectId.Parse(value);
    }
}

public sealed class AccountInfoDocumentDb : DocumentRecord, IAccountInfoData
{
    /// <summary>
    /// The id exists before the insert, so callers can refer to a new account at once. On loading,
    /// the stored key replaces it.
    /// </summary>
    public AccountInfoDocumentDb() => _id = ObjectId.GenerateNewId();

    public string Username { get; set; } = "";
    public string Password { get; set; } = "";
    public string Email { get; set; } = "";
    public string? PhoneNumber { get; set; }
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
    public int Division { get; set; }
    public double Gem { get; set; }
    public int Avatar { get; set; }
    public string? AvatarURL { get; set; }
    public int Exp { get; set; }
    public int Lvl { get; set; }
    public int Energy { get; set; }
    public int PvpScore { get; set; }
    public string? IP { get; set; }
    public string? country { get; set; }
    public Dictionary<string, string> ExtraProperties { get; set; } = new() { ["phone_number"] = "", ["facebook_id"] = "", ["google_play_id"] = "", ["yandex_games_id"] = "" };
    /// <summary>
    /// Null until something assigns it, unlike ExtraProperties.
    /// </summary>
    public Dictionary<string, string> EventProperties { get; set; } = null!;

    public event Action<IAccountInfoData>? OnChangedEvent;

    /// <summary>
    /// Saves nothing itself; without a subscriber the call has no effect.
    /// </summary>
    public void MarkAsDirty() => OnChangedEvent?.Invoke(this);

    /// <summary>
    /// Fixed width with the year first, so sorting the text sorts by time: "09:05:00" comes before
    /// "10:00:00".
    /// </summary>
    static string Now => Clock.UtcNow.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
}

/// <summary>A mailed code.</summary>
public abstract class CodeRecord : DocumentRecord
{
    public string Email { get; set; } = null!;
    public string Code { get; set; } = null!;
}

public sealed class PasswordResetDataDocumentDb : CodeRecord;

public sealed class EmailConfirmationDataDocumentDb : CodeRecord;

public sealed class ProfileInfoDataDocumentDb : DocumentRecord
{
    /// <summary>
    /// An ordinary element and not the key, which is the inherited _id.
    /// </summary>
    public string UserId { get; set; } = null!;
    public byte[] Data { get; set; } = [];
}
