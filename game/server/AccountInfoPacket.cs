namespace Touchline;

/// <summary>The account as the master server sends it to its user.</summary>
public partial class AccountInfoPacket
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
    public Dictionary<string, string> EventProperties { get; set; } = [];
}
