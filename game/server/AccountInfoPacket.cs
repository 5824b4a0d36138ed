/*
 * Carries one account over a connection and into JSON. The constructor fills it from an account
 * record, ToBinaryWriter and FromBinaryReader are the two ends of the binary form, and ToJson and
 * ToString give a named, readable one. The binary form holds neither field names nor a version, so
 * a new field must go into writer and reader at the same place, and both sides of a connection
 * must share that layout. Password is left out of every form built here.
 */
using System.Text.Json.Serialization;

namespace Touchline;

/// <summary>The account as the master server sends it to its user.</summary>
public partial class AccountInfoPacket : SerializablePacket
{
    public string? Id { get; set; }
    public string? Username { get; set; }
    public string? Password { get; set; } // never filled
    public string? Email { get; set; }
    public string? LastLogin { get; set; }
    public string? Created { get; set; }
    public string? Updated { get; set; }
    public string? Token { get; set; }
    public bool IsAdmin { get; set; }
    public bool IsGuest { get; set; }
    public bool IsEmailConfirmed { get; set; }
    public bool IsBanned { get; set; }
    public double Gold { get; set; }
    public double Gem { get; set; }
    public int Avatar { get; set; }
    public string AvatarURL { get; set; } = "";
    public int Exp { get; set; }
    public int Lvl { get; set; }
    public int Division { get; set; }
    public int Energy { get; set; }
    public int PvpScore { get; set; }
    public string country { get; set; } = "";
    /// <summary>
    /// The attribute only keeps System.Text.Json away from it; ToJson writes the content itself
    /// under "extraProperties".
    /// </summary>
    [JsonIgnore] public VexProperties? ExtraProperties { get; set; }
    public Dictionary<string, string> EventProperties { get; set; } = []; // how many letters of each kind wait in the inbox

    public AccountInfoPacket() { }

    /// <summary>
    /// Missing texts become empty, except the three times, which may stay null here and become
    /// empty only when they are written.
    /// </summary>
    public AccountInfoPacket(IAccountInfoData account)
    {
        (Id, Username, Email, Token) = (account.Id ?? "", account.Username ?? "", account.Email ?? "", account.Token ?? "");
        (LastLogin, Created, Updated) = (account.LastLogin, account.Created, account.Updated);
        (IsAdmin, IsGuest, IsEmailConfirmed, IsBanned) = (account.IsAdmin, account.IsGuest, account.IsEmailConfirmed, account.IsBanned);
        (Gold, Gem, Avatar, AvatarURL) = (account.Gold, account.Gem, account.Avatar, account.AvatarURL ?? "");
        (Exp, Lvl, Division, Energy, PvpScore, country) = (account.Exp, account.Lvl, account.Division, account.Energy, account.PvpScore, account.country ?? "");
        SetExtraProperties(account.ExtraProperties);
        // This takes over the dictionary that the account hands out and makes no copy of its own.
        EventProperties = account.EventProperties;
    }

    public void SetExtraProperties(Dictionary<string, string>? properties) => ExtraProperties = new(properties);

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        // Null is written as an empty text, so after the journey the receiver cannot tell the two
        // apart. The seven texts have to stay in this order, with Token last.
        foreach (string? text in (string?[])[Id, Username, Email, LastLogin, Created, Updated, Token]) writer.Write(text ?? "");
        foreach (bool flag in (bool[])[IsAdmin, IsGuest, IsEmailConfirmed, IsBanned]) writer.Write(flag);
        writer.Write(Gold);
        writer.Write(Gem);
        writer.Write(Avatar);
        writer.Write(AvatarURL);
        // Division is not among these numbers; it follows after country, and the reader expects it
        // there.
        foreach (int number in (int[])[Exp, Lvl, Energy, PvpScore]) writer.Write(number);
        writer.Write(country);
        writer.Write(Division);
        writer.WriteDictionary(ExtraProperties?.ToDictionary());
        writer.WriteDictionary(EventProperties);
    }

    /// <summary>
    /// Reads what ToBinaryWriter wrote, value by value. C# evaluates the parts of a tuple from left
    /// to right, so the order inside each line is the order on the wire, and swapping two names of
    /// the same type would mix up values without any error. Password keeps whatever it had.
    /// </summary>
    public override void FromBinaryReader(EndianBinaryReader reader)
    {
        (Id, Username, Email) = (reader.ReadString(), reader.ReadString(), reader.ReadString());
        (LastLogin, Created, Updated, Token) = (reader.ReadString(), reader.ReadString(), reader.ReadString(), reader.ReadString());
        (IsAdmin, IsGuest, IsEmailConfirmed, IsBanned) = (reader.ReadBoolean(), reader.ReadBoolean(), reader.ReadBoolean(), reader.ReadBoolean());
        (Gold, Gem, Avatar, AvatarURL) = (reader.ReadDouble(), reader.ReadDouble(), reader.ReadInt32(), reader.ReadString());
        (Exp, Lvl, Energy, PvpScore) = (reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
        (country, Division) = (reader.ReadString(), reader.ReadInt32());
        // Replaces the earlier properties as a whole; nothing is merged.
        SetExtraProperties(reader.ReadDictionary());
        EventProperties = reader.ReadDictionary();
    }

    /// <summary>
    /// Fields are found by name here, so their order is free but their spelling is not: the texts
    /// and flags begin with a small letter, while the numbers and AvatarURL begin with a capital.
    /// </summary>
    public override VexJson ToJson()
    {
        var json = VexJson.EmptyObject;
        foreach (var (name, text) in ((string, string?)[])[("id", Id), ("username", Username), ("email", Email), ("lastLogin", LastLogin), ("created", Created), ("updated", Updated), ("token", Token)])
            json.AddField(name, text ?? "");
        foreach (var (name, flag) in ((string, bool)[])[("isAdmin", IsAdmin), ("isGuest", IsGuest), ("isEmailConfirmed", IsEmailConfirmed), ("isBanned", IsBanned)]) json.AddField(name, flag);
        json.AddField("Gold", Gold);
        json.AddField("Gem", Gem);
        json.AddField("Avatar", Avatar);
        json.AddField("AvatarURL", AvatarURL);
        foreach (var (name, number) in ((string, int)[])[("Exp", Exp), ("Lvl", Lvl), ("Energy", Energy), ("PvpScore", PvpScore)]) json.AddField(name, number);
        json.AddField("country", country);
        json.AddField("Division", Division);
        // Properties that were never set appear as an empty collection, so a reader finds the
        // field in either case.
        json.AddField("extraProperties", VexJson.Create(ExtraProperties?.ToDictionary() ?? []));
        json.AddField("eventProperties", VexJson.Create(EventProperties ?? []));
        return json;
    }

    public override string ToString() => ToJson().ToString(pretty: true);
}
