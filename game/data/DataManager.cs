using Turf;

namespace Touchline;

/// <summary>The game's tables, the signed-in user and the match of the moment. One for the whole run.</summary>
public sealed partial class DataManager : Component
{
    public static DataManager Instance = null!;

    public string ver = "";
    public bool isTest;
    public List<CountryLeague> ListCountryData { get; set; } = null!;
    public List<ClubData> ListClubData { get; set; } = null!;
    public List<PlayerData> ListPlayerData { get; set; } = null!;
    public List<SoulData> ListSoul { get; set; } = null!;
    public List<MarketPlayer> marketPlayers = [];
    public List<ItemShopConfig> shopitems = [];
    public Cup? cupLeague;
    public int TeamSel; // the club whose squad a new user's club copies
    public int CountryID = 2;
    public List<ClubData>? ClubsLeague;
    public List<SkillTranning> drills { get; set; } = null!;
    public List<SkillData> PlayerSkills { get; set; } = null!;
    public ClubData? myClub;
    public List<PlayerData>? SelPlayers;
    public Match? CurrentMatch;
    public OpponentChallenge? opponentChallenge;
    public UserInfo userData = new();
    public ClubData? clubEndless;
    public int EndlessScore;
    public int[] lvlRequired =
    [
        0, 20, 30, 40, 50, 60, 70, 80, 90, 100, 120, 140, 160, 180, 200, 220, 240, 260, 300, 320, 320, 320, 320, 340, 340, 340, 340,
        .. Enumerable.Repeat(360, 23)
    ]; // experience to leave each level
    public SceneObject? StartLoadUI;
    public SceneObject[] UILogins = [];
    public string URLSaveLoadData = ""; // base address of the game web server
    public List<SkinPlayer> skinsLoad = [];
    public List<string> userLocked = []; // whose invitations the user doesn't want
    public List<CeleConfig> listCelebration = [];
    public bool isServerGamePlay; // a match over the network
    public SceneObject? GamePlayNetControl;
    public MatchRecord? matchrecordLast;
    public bool isSocailLogin;
    public string? idUserOpponent;
    public string? usernameOpponent;
    public string? dataAvatarJson;
    public bool AutoPlay; // the match on screen follows the network
    public bool isServer; // this process is a gameplay server
    public List<ItemDB>? ItemDBList;
    public bool IsFirstPlay;
    public bool testMaxStats;
    public List<NewsItem> newsList = [];
    public event Action? LoadDone;
    public bool isDataChange; // the club must be saved
}
