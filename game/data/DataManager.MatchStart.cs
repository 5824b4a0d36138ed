/*
 * Turns stored clubs into teams and starts matches between them. CreateSimulation builds a team
 * from the club alone, while TeamOf begins with the loaded team asset; both use FillStarters and
 * TakeOrders. Play and PlayGamePlayServer first set CurrentMatch and then call Start, which fills
 * it with both teams and hands them to the match engine. Each PlayerEntry keeps its PlayerData,
 * from which CreateTeamData gets the footballers back.
 */
using System.Text.Json;
using Turf;

namespace Touchline;

// From stored clubs to teams that can play, and matches between two users' clubs.
public sealed partial class DataManager
{
    /// <summary>
    /// Skill moves are numbered from 1 up to this.
    /// </summary>
    const int MoveSkillCount = 16;

    /// <summary>What he has trained counts in a match.</summary>
    public static PlayerEntry CreatePlayerEntry(PlayerData playerData) => new()
    {
        Name = playerData.Name ?? "", IndexTeam = playerData.IndexTeam, playerID = playerData.playerID, playerData = playerData,
        SkinColor = (SkinColor)playerData.SkinColor, BootColor = (BootColor)playerData.BootColor,
        SockAccessoryColor = (SockAccessoryColor)playerData.SockAccessoryColor, FavoritePosition = playerData.FavoritePosition,
        height = playerData.height, weight = playerData.weight,
        strength = playerData.strength + playerData.tranning_strength,
        acceleration = playerData.acceleration + playerData.tranning_acceleration,
        topSpeed = playerData.topSpeed + playerData.tranning_topSpeed,
        dribbleSpeed = playerData.dribbleSpeed + playerData.tranning_dribbleSpeed,
        jump = playerData.jump + playerData.tranning_jump,
        tackling = playerData.tackling + playerData.tranning_tackling,
        ballKeeping = playerData.ballKeeping + playerData.tranning_ballKeeping,
        passing = playerData.passing + playerData.tranning_passing,
        longBall = playerData.longBall + playerData.tranning_longBall,
        agility = playerData.agility + playerData.tranning_agility,
        shooting = playerData.shooting + playerData.tranning_shooting,
        shootPower = playerData.shootPower + playerData.tranning_shootPower,
        positioning = playerData.positioning + playerData.tranning_positioning,
        reaction = playerData.reaction + playerData.tranning_reaction,
        ballControl = playerData.ballControl + playerData.tranning_ballControl,
        Fitness = playerData.Fitness + playerData.tranning_Fitness,
        Making = playerData.Making + playerData.tranning_Making,
        Crossing = playerData.Crossing + playerData.tranning_Crossing,
        Spirit = playerData.Spirit, CurFitness = playerData.CurFitness, TeamID = playerData.clubID
    };

    /// <summary>A team without kits and badge, good enough to compare and to simulate.</summary>
    public static TeamEntry CreateSimulation(ClubData club, UserInfo? user)
    {
        var team = new TeamEntry { TeamName = club.Name ?? "", userData = user, clubData = club, Formation = (Formations)club.Formation };
        FillStarters(team, club);
        team.SubPlayers = [.. club.SubPlayers.Select(player => EntryFor(team, player))];
        TakeOrders(team, club);
        return team;
    }

    /// <summary>Only the footballers come back.</summary>
    public static ClubData CreateTeamData(TeamEntry teamEntry) => new()
    {
        Players = [.. teamEntry.Players.Select(player => player.playerData!)],
        SubPlayers = [.. (teamEntry.SubPlayers ?? []).Select(player => player.playerData!)]
    };

    static void FillStarters(TeamEntry team, ClubData club)
    {
        // There are eleven places whatever the club has: with nine footballers the last two stay
        // null, and those after the eleventh are left out. The club's Players must not be null.
        team.Players = new PlayerEntry[11];
        for (int i = 0; i < team.Players.Length && i < club.Players.Count; i++) team.Players[i] = EntryFor(team, club.Players[i]);
    }

    static PlayerEntry EntryFor(TeamEntry team, PlayerData player)
    {
        // The entry refers to the club's own PlayerData, not to a copy, which is why TeamOf copies
        // the shared ones first.
        var entry = CreatePlayerEntry(player);
        entry.team = team;
        return entry;
    }

    /// <summary>Set-piece takers, skills and tactics.</summary>
    static void TakeOrders(TeamEntry team, ClubData club)
    {
        team.skills = club.skills;
        team.ConnerIndexTeam = club.ConnerIndexTeam;
        team.FreeKickIndexTeam = club.FreeKickIndexTeam;
        team.PenaltyIndexTeam = club.PenaltyIndexTeam;
        team.CaptainIndexTeam = club.CaptainIndexTeam;
        team.userID = club.userID;
        team.AttackType = club.AttackType;
        team.TacticPresetTypes = club.TacticPresetTypes;
    }

    /// <summary>A team from another machine; its starters come in line-up order.</summary>
    public static playerMuitlplayer ParsePlayerMultiplayer(string json)
    {
        var team = Json.Read<playerMuitlplayer>(json) ?? throw new JsonException("No team in the text");
        // FillStarters goes by place in the list, not by IndexTeam, so the list has to be sorted
        // before a team is made of it.
        team.club.Players = [.. team.club.Players.OrderBy(player => player.IndexTeam)];
        return team;
    }

    /// <summary>Between two signed-in users, announced to the room's clients.</summary>
    public void Play(UserInfo userdata1, UserInfo userdata2)
    {
        userData = new();
        CurrentMatch = new() { CupType = eCupType.PvpRealtime, MatchType = ematchType.extraTime };
        // The task can be dropped because Start catches and logs its own errors. Start runs up to
        // its first real wait before returning, so both teams are already built by then.
        _ = Start(userdata1, userdata2);
    }

    /// <summary>For gameplay servers and those who watch them. A level score always leads to extra time.</summary>
    public void PlayGamePlayServer(playerMuitlplayer userdata1, playerMuitlplayer userdata2, ematchType matchType, eCupType cupType, bool newUserData, bool isRecord)
    {
        if (newUserData) userData = new();
        // Overrides the tactics in the clubs themselves, and must come before Start, where
        // TakeOrders reads them.
        userdata1.club.TacticPresetTypes = userdata2.club.TacticPresetTypes = TacticPresetTypes.Balanced;
        CurrentMatch = new() { isRecord = isRecord, CupType = cupType, MatchType = ematchType.extraTime };
        _ = Start(OwnerOf(userdata1.club), OwnerOf(userdata2.club));
    }

    static UserInfo OwnerOf(ClubData club)
    {
        var owner = new UserInfo { username = club.username, Club = club };
        // Picks one of three default faces, as the upper bound isn't drawn.
        owner.avatar3d.facename = $"maledefault{Chance.Int(1, 4)}";
        return owner;
    }

    async Task Start(UserInfo homeUser, UserInfo awayUser)
    {
        // The whole preparation lies inside the try, since nobody awaits this task and an error in
        // loading a team would otherwise go unnoticed.
        try
        {
            // CurrentMatch must be set by now. The local keeps both teams in the same match.
            var match = CurrentMatch!;
            match.team1 = TeamOf(homeUser);
            match.team2 = TeamOf(awayUser);
            match.Team1 = homeUser.Club!.ID;
            match.Team2 = awayUser.Club!.ID;
            await MatchEngineLoader.CreateMatch(new(match.team1, match.team2, clone: true));
        }
        catch (Exception e)
        {
            Log.Error($"The match of {homeUser.Club?.Name} and {awayUser.Club?.Name} can't start", e);
        }
    }

    static TeamEntry TeamOf(UserInfo user)
    {
        var club = user.Club!;
        var team = DatabaseService.LoadTeam(club);
        team.userData = user;
        // A club of the tables plays with copies and keeps the formation of its team asset; a
        // user's club brings its own footballers and formation. The copies must be in place before
        // FillStarters links entries to them.
        if (club.userID == "") club.Players = [.. club.Players.Select(AsBot)];
        else team.Formation = (Formations)club.Formation;
        FillStarters(team, club);
        TakeOrders(team, club);
        return team;
    }

    /// <summary>A copy with skill moves of his own, so that a match leaves the shared record alone.</summary>
    static PlayerData AsBot(PlayerData player)
    {
        var bot = player.Shallowcopy();
        bot.GuidID = Guid.NewGuid().ToString();
        // This gives the copy new skill lists instead of editing the old ones, which the original
        // still uses.
        DrawMoveSkills(bot);
        return bot;
    }

    /// <summary>3 to 16 skill moves, of which some are selected; none when he knows only three.</summary>
    public static void DrawMoveSkills(PlayerData player)
    {
        // Taking from a shuffled 1 to 16 gives different moves without a check for duplicates.
        player.MoveSkills = [.. Chance.Shuffled(Enumerable.Range(1, MoveSkillCount)).Take(Chance.Int(3, MoveSkillCount + 1))];
        // left is how many stay unselected, at least three. Of 10 moves 3 to 9 stay, so 1 to 7 are
        // selected; of 3 moves all stay. Clamp would throw for a count below 3, which the draw
        // above rules out.
        int count = player.MoveSkills.Count, left = Math.Clamp(Chance.Int(3, count), 3, count);
        // Places are drawn, not moves, and sorted, so the selection keeps the order of MoveSkills:
        // from 7, 2, 11, 5 the places 2 and 0 would give 7, 11.
        var selected = Chance.Shuffled(Enumerable.Range(0, count)).Take(count - left).Order();
        player.SelMoveSkills = [.. selected.Select(i => player.MoveSkills[i])];
    }
}
