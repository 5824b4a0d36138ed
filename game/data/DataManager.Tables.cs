/*
 * Fills the store's lists from the tables in the game's content. Created loads the skins and sets
 * Instance; LoadGamesData reads the rest, either at once through Open or after a short delay, and
 * raises LoadDone at the end. The order counts: LoadFootballers needs the skins and ListClubData,
 * and the demo match needs clubs with their squads. A missing item or skin table is only logged,
 * while a table missing for GameTable throws and so stops the load before LoadDone.
 */
using Turf;

namespace Touchline;

// The game's tables. They are read once, when the store is created, and shared by everybody afterwards.
public sealed partial class DataManager
{
    /// <summary>
    /// FirstClub is the starting value of TeamSel; EndlessClub is a position in ListClubData, not a
    /// club's ID.
    /// </summary>
    const int FirstClub = 2, EndlessClub = 10;
    const int SecondTeam = 100; // added to a club's id: its reserves, who play in no league
    const int OwnSkin = 1, SkinNumbers = 1000; // a table's SkinColor: 1 for the skin table's, else 1000 and the skin

    /// <summary>The store with its tables at once, for programs that have no start screen to wait on.</summary>
    public static DataManager Open()
    {
        var template = Content.Resource<Template>("data/GameData") ?? throw new FileNotFoundException("There is no content data/GameData");
        template.Copy().SurvivesSceneLoads = true;
        // Created sets Instance on the new copy, so the copy must be made before this line.
        // Loading here also lets the delayed call in Created find ListClubData filled and do
        // nothing.
        Instance.LoadGamesData();
        return Instance;
    }

    protected override void Created()
    {
        dataAvatarJson = Content.Resource<string>("Configs/CharacterCustomizer");
        LoadSkins();
        Instance = this;
        TeamSel = FirstClub;
        // Open or another caller may load first; the check for null keeps the tables from being
        // read twice.
        Later.Call(1, () =>
        {
            if (ListClubData == null) LoadGamesData();
        }, this);
    }

    public void LoadGamesData()
    {
        LoadItemsFromResources();
        LoadSettings();
        // Clubs come before footballers, because LoadFootballers deals the squads out to them.
        ListClubData = GameTable.Read("Configs/ClubsData", "GameDataConfig/ClubList/Club", ReadClub);
        ListCountryData = GameTable.Read("Configs/GamesData", "GameDataConfig/CountryList/Country", ReadCountry);
        LoadFootballers();
        drills = GameTable.Read("Configs/TranningSkill", "GameDataConfig/SkillList/Skill", ReadDrill);
        ListSoul = GameTable.Read("Configs/Soul", "GameDataConfig/SoulList/Soul", ReadSoul);

        if (isServerGamePlay && GamePlayNetControl != null) GamePlayNetControl.IsOn = true;
        if (AutoPlay) StartDemoMatch();
        LoadDone?.Invoke();
    }

    public void LoadItemsFromResources()
    {
        // Without the table ItemDBList keeps its former value, at first null.
        if (Content.Resource<string>("Configs/item") is { } table) ItemDBList = Helper.FromXML<ItemDBManager>(table).items;
        else Log.Error("There is no item table");
    }

    void LoadSkins()
    {
        if (Content.Resource<string>("Configs/skin") is { } table) skinsLoad = Helper.FromXML<List<SkinPlayer>>(table);
        else Log.Error("There is no skin table");
    }

    void LoadSettings()
    {
        const string table = "Configs/GamesData";
        // With several rows the last address wins; without a row the old one stays.
        foreach (string address in GameTable.Read(table, "GameDataConfig/MediaServer", row => row.Text("MediaURL"))) URLSaveLoadData = address;
        PlayerSkills = GameTable.Read(table, "GameDataConfig/SkillList/Skill", ReadSkill);
        listCelebration = GameTable.Read(table, "GameDataConfig/CeleConfig/Celebration", ReadCelebration);
    }

    void LoadFootballers()
    {
        // ToDictionary throws on a repeated key, so DistinctBy keeps just the first row for an id.
        var skins = skinsLoad.DistinctBy(skin => skin.id).ToDictionary(skin => skin.id);
        ListPlayerData = GameTable.Read("Configs/PlayersData", "GameDataConfig/PlayersList/Player", row => ReadFootballer(row, skins));

        // The squads hold the same objects as ListPlayerData, so a change to a footballer shows in
        // both.
        var squads = ListPlayerData.GroupBy(player => player.clubID).ToDictionary(squad => squad.Key, squad => squad.ToList());
        foreach (var club in ListClubData)
        {
            if (squads.TryGetValue(club.ID, out var squad)) club.Players = squad;
            // Club 3, for instance, finds its reserves under clubID 103. A club whose CountryID is
            // 0 gets none.
            if (club.CountryID != 0 && squads.TryGetValue(club.ID + SecondTeam, out var reserves)) club.SubPlayers = [.. reserves];
        }
        // Copied only now, so that the copy has its squad. Position 10 needs a table of at least
        // 11 clubs.
        clubEndless = ListClubData[EndlessClub].Shallowcopy();
    }

    /// <summary>
    /// The casts take numbers that the enums don't define without an error.
    /// </summary>
    static SkillData ReadSkill(GameTable.Row row) => new()
    {
        idSkill = (eSkillPlayer)row.Int("ID"), Active = row.Int("Active"), attrib = (eSkillPlayerAtrib)row.Int("Attrib"), Price = row.Int("Price"),
        SkillName = row.Text("SkillName"), desc = row.Text("Desc"), url = row.Text("url"), consumption = row.Int("consumption")
    };

    static CeleConfig ReadCelebration(GameTable.Row row) => new()
    {
        ID = row.Int("ID"), Active = row.Int("Active"), Name = row.Text("AnimName"), time = row.Float("Timee")
    };

    static CountryLeague ReadCountry(GameTable.Row row) => new()
    {
        CountryID = row.Int("ID"), Active = row.Int("Active"), Name = row.Text("Name"), CountryCode = row.Text("CountryCode"), Region = row.Text("Region")
    };

    static ClubData ReadClub(GameTable.Row row) => new()
    {
        ID = row.Int("ID"), Active = row.Int("Active"), Name = row.Text("Name"), AssetID = row.Text("AssetID"), iconURL = row.Text("Icon"),
        Formation = row.Int("Formation"), CountryID = row.Int("CountryID"), League = row.Text("League")
    };

    /// <summary>
    /// Listskill is cut at its hyphens, one skill to a piece. Enum.Parse throws on a piece that
    /// eAttribSkill doesn't know, which ends the load.
    /// </summary>
    static SkillTranning ReadDrill(GameTable.Row row) => new()
    {
        groupid = row.Int("groupID"), id = row.Int("ID"), Active = row.Int("Active"), DrillName = row.Text("Name"), Price = row.Int("price"),
        skills = [.. row.Text("Listskill").Split('-').Select(Enum.Parse<eAttribSkill>)], NextTime = ""
    };

    static SoulData ReadSoul(GameTable.Row row) => new()
    {
        id = row.Int("ID"), Active = row.Int("Active"), idPlayer = row.Int("idPlayer"), Required = row.Int("Required"), GemOpen = row.Int("GemOpen")
    };

    /// <summary>
    /// GuidID is new at each load, so it can't tell a footballer from one run to the next; playerID
    /// comes from the table.
    /// </summary>
    static PlayerData ReadFootballer(GameTable.Row row, Dictionary<int, SkinPlayer> skins)
    {
        var player = new PlayerData
        {
            GuidID = Guid.NewGuid().ToString(), playerID = row.Int("ID"), Active = row.Int("Active"), Name = row.Text("Name"), FaceID = row.Text("FaceID"),
            IconURL = row.Text("Icon"), Nation = row.Text("Country"), clubID = row.Int("ClubID"), SkinColor = row.Int("SkinColor"),
            BootColor = row.Int("BootColor"), SockAccessoryColor = row.Int("SockAccessoryColor"), height = row.Int("height"), weight = row.Int("weight"),
            IndexTeam = row.Int("IndexTeam"), statsPercent = row.Int("statsPercent"), InitStatsPercent = row.Int("statsPercent"),
            tranning_strength = row.Int("strength"), tranning_acceleration = row.Int("acceleration"), tranning_topSpeed = row.Int("topSpeed"),
            tranning_dribbleSpeed = row.Int("dribbleSpeed"), tranning_jump = row.Int("jump"), tranning_tackling = row.Int("tackling"),
            tranning_ballKeeping = row.Int("ballKeeping"), tranning_passing = row.Int("passing"), tranning_longBall = row.Int("longBall"),
            tranning_agility = row.Int("agility"), tranning_shooting = row.Int("shooting"), tranning_shootPower = row.Int("shootPower"),
            tranning_positioning = row.Int("positioning"), tranning_reaction = row.Int("reaction"), tranning_ballControl = row.Int("ballControl"),
            tranning_Fitness = row.Int("Fitness")
        };
        // An unknown position raises no error: TryParse then sets the enum's zero value. A missing
        // element still throws in Text.
        Enum.TryParse(row.Text("FavoritePosition"), out player.FavoritePosition);
        TakeSkin(player, skins);
        player.InitStats();
        return player;
    }

    /// <summary>A footballer shares his looks with his row of the skin table.</summary>
    static void TakeSkin(PlayerData player, Dictionary<int, SkinPlayer> skins)
    {
        // A footballer without a row passes only with SkinColor 1, and keeps the Avatar3d he has.
        if (skins.TryGetValue(player.playerID, out var skin))
        {
            if (player.SkinColor == OwnSkin) player.SkinColor = skin.SkinColor;
            player.Avatar3d = skin.avatar3d;
            // Comes after a SkinColor of 1 has been replaced: 1 with a skin row of 1004 becomes
            // 1004 and gives SkinIndex 4, while 3 stays 3.
            player.Avatar3d.SkinIndex = player.SkinColor >= SkinNumbers ? player.SkinColor - SkinNumbers : player.SkinColor;
        }
        else if (player.SkinColor != OwnSkin) throw new InvalidDataException($"{player.Name} ({player.playerID}) needs a row in the skin table");
        // Set last, because Avatar3d may just have been exchanged for the skin row's.
        player.Avatar3d.facename = player.FaceID;
    }

    /// <summary>The first two clubs play by themselves, as a server without orders does.</summary>
    void StartDemoMatch()
    {
        // These are the table's own clubs, so the user names set below stay in ListClubData after
        // the match. The table needs at least two.
        var home = new playerMuitlplayer { club = ListClubData[0], Lvl = 1, AvatarURL = "" };
        var away = new playerMuitlplayer { club = ListClubData[1], AvatarURL = "" };
        home.club.username = "aaaaaa";
        away.club.username = "bbbbbb";
        if (isTest)
        {
            userData = new();
            // The home club and the fresh account get the same id, which ties the club to the test
            // user.
            home.club.userID = userData.accountInfoPacket.Id = "aaaaaazzzzzffghh";
        }
        // With a GameplayServer present the clubs are prepared, but no match is started from here.
        if (Neighbours.GameplayServer == null) PlayGamePlayServer(home, away, ematchType.extraTime, eCupType.Friendly, newUserData: false, isRecord: false);
    }

    /// <summary>
    /// Unlocking a user who isn't listed changes nothing.
    /// </summary>
    public void LockInvite(string user, bool isLock)
    {
        if (isLock) userLocked.Add(user);
        else userLocked.Remove(user);
    }
}
