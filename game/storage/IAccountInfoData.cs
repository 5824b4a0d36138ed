namespace Touchline;

/// <summary>A stored account.</summary>
public interface IAccountInfoData
{
    string Id { get; set; }
    string Username { get; set; }
    string Password { get; set; } // iterations, salt and hash; empty for guests
    string Email { get; set; }
    string Token { get; set; }
    string LastLogin { get; set; } // times are UTC, "yyyy-MM-dd HH:mm:ss"
    string Created { get; set; }
    string Updated { get; set; }
    bool IsAdmin { get; set; }
    bool IsGuest { get; set; }
    bool IsEmailConfirmed { get; set; }
    bool IsBanned { get; set; }
    string? DeviceId { get; set; }
    string? DeviceName { get; set; }
    double Gold { get; set; }
    double Gem { get; set; }
    int Avatar { get; set; }
    string? AvatarURL { get; set; }
    int Exp { get; set; }
    int Lvl { get; set; }
    int Division { get; set; }
    int Energy { get; set; }
    int PvpScore { get; set; }
    string? IP { get; set; }
    string? country { get; set; }

    /// <summary>Replace the map instead of changing it: others may be reading it.</summary>
    Dictionary<string, string> ExtraProperties { get; set; }

    /// <summary>How many letters of each kind wait in the inbox. Not stored.</summary>
    Dictionary<string, string> EventProperties { get; set; }

    event Action<IAccountInfoData>? OnChangedEvent;

    void MarkAsDirty();
}
