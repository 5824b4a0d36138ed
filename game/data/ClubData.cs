namespace Touchline;

/// <summary>A club of the club table, of a league season, or a user's own. Names and order of the fields are the save's.</summary>
public sealed class ClubData
{
    public int ID; // a user's club: 9999
    public int Active;
    public string? Name;
    public string? AssetID; // its team asset in content/Database
    public string? iconURL;
    public int CountryID;
    public string? League;
    public int Formation;
    public List<PlayerData> Players = null!; // the starters in line-up order; null until filled
    public List<PlayerData> SubPlayers = [];

    // IndexTeam of the man who takes them
    public int ConnerIndexTeam;
    public int FreeKickIndexTeam;
    public int PenaltyIndexTeam;
    public int CaptainIndexTeam;

    // Places in the lists of ImagesHelper; a colour of -1 keeps the kit's own
    public int IndexHomeKit;
    public int IndexAwayKit;
    public int TeamLogo;
    public int IndexTeamLogoColor;
    public int IndexHomeKitColor1 = -1;
    public int IndexHomeKitColor2 = -1;
    public int IndexAwayKitColor1 = -1;
    public int IndexAwayKitColor2 = -1;

    public string userID = ""; // empty for a club of the tables
    public string? username;
    public int[] skills = new int[3];
    public eAttackTpye AttackType;
    public TacticPresetTypes TacticPresetTypes;
    public string Tactic1Name = "Tactic1";
    public string Tactic2Name = "Tactic2";
    public string Tactic3Name = "Tactic3";
    public bool isAI;

    public ClubData Shallowcopy() => (ClubData)MemberwiseClone();
}

/// <summary>A user's team on its way to another machine.</summary>
public sealed class playerMuitlplayer
{
    public ClubData club = null!;
    public Avatar3dData? avatar3d;
    public int avatar;
    public string? AvatarURL;
    public int Lvl;
    public int ScorePvp;
}
