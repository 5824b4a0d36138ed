using System.Globalization;
using System.Text.Json.Serialization;
using LinqToDB;
using LinqToDB.Mapping;
using Turf;

namespace Touchline.Sql;

/// <summary>An account's row. It also goes to clients as JSON, without what is nobody else's business.</summary>
[Table("accounts")]
public sealed class AccountInfoData : IAccountInfoData
{
    // The table's key is the id with the user name. Rows are found by the id alone, so that a user can change his name.
    [Column("id", DataType = DataType.VarChar, Length = 38), PrimaryKey] public string Id { get; set; } = Guid.NewGuid().ToString();
    [Column("username", DataType = DataType.VarChar, Length = 45)] public string Username { get; set; } = "";
    [Column("password", DataType = DataType.VarChar, Length = 128)] public string Password { get; set; } = "";
    [Column("email", DataType = DataType.VarChar, Length = 45)] public string Email { get; set; } = "";
    [Column("token", DataType = DataType.VarChar, Length = 256)] public string Token { get; set; } = "";
    /// <summary>
    /// The three times are texts in the form that Now writes. They have no Length, so Widths
    /// doesn't check them.
    /// </summary>
    [Column("last_login", DataType = DataType.VarChar)] public string LastLogin { get; set; }
    [Column("created", DataType = DataType.VarChar)] public string Created { get; set; }
    [Column("updated", DataType = DataType.VarChar)] public string Updated { get; set; }
    [Column("is_admin")] public bool IsAdmin { get; set; }
    [Column("is_guest")] public bool IsGuest { get; set; } = true;
    [Column("is_email_confirmed")] public bool IsEmailConfirmed { get; set; }
    [Column("is_banned")] public bool IsBanned { get; set; }
    [Column("device_id", DataType = DataType.VarChar, Length = 45)] public string? DeviceId { get; set; } = "";
    [Column("device_name", DataType = DataType.VarChar, Length = 45)] public string? DeviceName { get; set; } = "";
    [Column("gold")] public double Gold { get; set; }
    [Column("gem")] public double Gem { get; set; }
    [Column("avatar")] public int Avatar { get; set; }
    [Column("avatarURL", DataType = DataType.VarChar, Length = 45)] public string? AvatarURL { get; set; } = "";
    [Column("exp")] public int Exp { get; set; }
    [Column("lvl")] public int Lvl { get; set; }
    [Column("Division")] public int Division { get; set; }
    [Column("energy")] public int Energy { get; set; }
    [Column("pvpscore")] public int PvpScore { get; set; }
    [Column("ip", DataType = DataType.VarChar, Length = 45)] public string? IP { get; set; } = "";
    [Column("country", DataType = DataType.VarChar, Length = 45)] public string? country { get; set; } = "";

    /// <summary>
    /// Each object gets a dictionary of its own, because Unread builds a new one at each call.
    /// </summary>
    [NotColumn] public Dictionary<string, string> ExtraProperties { get; set; } = Unread;
    [NotColumn] public Dictionary<string, string> EventProperties { get; set; } = [];

    public event Action<IAccountInfoData>? OnChangedEvent;

    /// <summary>
    /// One reading of the clock serves all three, so a new account has equal times.
    /// </summary>
    public AccountInfoData() => LastLogin = Created = Updated = Now;

    /// <summary>
    /// UTC with fixed widths and the largest unit first, so that sorting the texts sorts the times.
    /// Parts of a second are dropped, and the invariant culture keeps the calendar and the signs
    /// the same on every machine.
    /// </summary>
    internal static string Now => Clock.UtcNow.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    static Dictionary<string, string> Unread => new() { ["phone_number"] = "", ["facebook_id"] = "", ["IP"] = "", ["Country"] = "" };

    /// <summary>Rows of the table come without their extra properties. Empty texts that only stand in for them must never be stored.</summary>
    [NotColumn, JsonIgnore] internal bool HasOnlyStandIns => ExtraProperties.Count == 4 && Unread.Keys.All(key => ExtraProperties.GetValueOrDefault(key) == "");

    public void MarkAsDirty() => OnChangedEvent?.Invoke(this);

    /// <summary>
    /// A shallow copy: columns can be changed apart, but both objects share the dictionaries, and
    /// the listeners subscribed so far hear the copy as well.
    /// </summary>
    internal AccountInfoData Copy() => (AccountInfoData)MemberwiseClone();
}
