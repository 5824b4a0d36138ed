/*
 * Plain data without logic: a user's state in memory, and the form in which it is saved or loaded.
 * UserInfo begins usable, with empty lists and filled slots. The lists and objects of SaveLoadData
 * begin as null, so what a text lacks can be told from what is empty. Most fields have the same
 * name in both types.
 */
namespace Touchline;

/// <summary>A user with his club and progress: the one who is signed in, or another whose profile was loaded.</summary>
public sealed class UserInfo
{
    public List<int> LeagueChampion = []; // a CountryID for each title
    public int Stamina;
    public int RecoverHeal;
    public List<SoulData> mySouls = [];
    /// <summary>
    /// The counterpart in SaveLoadData begins at 0, not 10, and so does the one of
    /// myFitnessRecover.
    /// </summary>
    public int myLimitSouls = 10;
    public int myFitnessRecover = 10;
    public ClubData? Club;
    public int CountryID;
    public Cup? cupLeague;
    /// <summary>
    /// The type is found in the namespace of the same name; the field doesn't hide it, as only
    /// namespaces and types count in that place.
    /// </summary>
    public userLeague.LeagueData? userLeague;
    public List<SkillTranning> drills = [];
    public List<SkillData> Skills = [];
    /// <summary>
    /// A new slot has idSkill None and no charges, so an empty slot is not null.
    /// </summary>
    public SkillData SkillSlot1 = new();
    public SkillData SkillSlot2 = new();
    public SkillData SkillSlot3 = new();
    public int DebugTimeKey;
    public string? LastRewardTimeKey;
    public int LastRewardKey;
    public AccountInfoPacket accountInfoPacket = new();
    public List<OpponentChallenge> opponentChallenges = [];
    public List<ItemData> items = [];
    public Avatar3dData avatar3d = new();
    public string? username;
    public bool unlockFormation;
    public bool unlockTactic;
    public int LvlStadium = 1;
    public int LvlTrainning = 1;
    public int LvlHealCare = 1;
    public int ScoutVipCount;
    public int ScoutNormalCount;
    public int TourCardCount;
    public int RewardDay7LoginCount;
    public int TutorialStep;
}

/// <summary>The text of a save, progress or profile: each fills its own fields.</summary>
public sealed class SaveLoadData
{
    public SkillData? SkillSlot1;
    public SkillData? SkillSlot2;
    public SkillData? SkillSlot3;
    public List<int>? LeagueChampion;
    public int Stamina;
    public int RecoverHeal;
    public List<SoulData>? mySouls;
    public int myLimitSouls;
    public int myFitnessRecover;
    public ClubData? Club;
    public int CountryID;
    public userLeague.LeagueData? userLeague;
    public Cup? cupLeague;
    public List<SkillTranning>? drills;
    public List<ClubData>? ClubsLeague;
    /// <summary>
    /// Has the element type of UserInfo.Skills, under another name.
    /// </summary>
    public List<SkillData>? PlayerSkills;
    public List<OpponentChallenge>? opponentChallenges;
    public List<ItemData>? items;
    public Avatar3dData? avatar3d;
    public int DebugTimeKey;
    public string? LastRewardTimeKey;
    public int LastRewardKey;
    public bool unlockFormation;
    public bool unlockTactic;
    /// <summary>
    /// The three levels begin at 1 as in UserInfo, so a text without them doesn't yield level 0.
    /// </summary>
    public int LvlStadium = 1;
    public int LvlTrainning = 1;
    public int LvlHealCare = 1;
    public int ScoutVipCount;
    public int ScoutNormalCount;
    public int RewardDay7LoginCount;
    public int TutorialStep;
    public int TourCardCount;
}

/// <summary>
/// Both types above hold a list of these.
/// </summary>
public sealed class OpponentChallenge
{
    public string? userID;
    public string? userName;
    public int Avatar;
    public string? AvatarURL;
    public int level;
    public List<int> listDrill = [];
    public bool isDefeated;
}
