using Turf;

namespace Touchline;

/// <summary>A team as matches and team screens know it.</summary>
public sealed class TeamEntry
{
    public string TeamName = "New Team";
    public LogoEntry TeamLogo = null!;
    public KitEntry HomeKit = null!, AwayKit = null!;
    public PlayerEntry[] Players = new PlayerEntry[11]; // the i-th plays the formation's i-th position
    public List<PlayerEntry> SubPlayers = [];
    public Formations Formation;
    public bool IsValid;
    public UserInfo? userData;
    public ClubData? clubData;

    // IndexTeam of the man who takes them, 2 to 11
    public int ConnerIndexTeam;
    public int FreeKickIndexTeam;
    public int PenaltyIndexTeam;
    public int CaptainIndexTeam;

    public bool KitChange; // wears the away kit in this match
    public string? userID;
    public eAttackTpye AttackType;
    public TacticPresetTypes TacticPresetTypes;
    public int[] skills = new int[3]; // the team skills it has brought, 0 for none

    public int Overall
    {
        get
        {
            int sum = 0;
            foreach (var player in Players) sum += player.Overall;
            return (int)MathF.Round(sum / 11f);
        }
    }

    public void AddNewPlayer(PlayerEntry player) => (SubPlayers ??= []).Add(player);

    /// <summary>Its own footballers; kits, badge, club and skills are shared.</summary>
    public TeamEntry Clone()
    {
        Log.Debug($"{TeamName}Players {Players.Length}");
        var clone = (TeamEntry)MemberwiseClone();
        clone.Players = [.. Players.Select(player => player.Clone(clone))];
        clone.SubPlayers = [.. (SubPlayers ?? []).Select(player => player.Clone(clone))];
        clone.IsValid = false;
        clone.KitChange = false;
        Log.Debug($" clone.PenaltyIndexTeam {clone.PenaltyIndexTeam}");
        return clone;
    }
}
