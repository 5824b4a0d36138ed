/*
 * Adds footballers to myClub, one at a time or as a whole drawn squad for a bot. CreateBotClub
 * first has DrawBotStarters replace the starters, then draws badge, kits and standing and hands
 * the club to userData. AddPlayer puts the same copy into the club and into ListPlayerData, so
 * that list grows with each call. myClub and the tables must be there beforehand.
 */
using Turf;

namespace Touchline;

// Footballers who join the user's club, and clubs for bots.
public sealed partial class DataManager
{
    /// <summary>
    /// Other indexes go straight to the indexer of club.Players, so they must name a place that is
    /// already filled.
    /// </summary>
    const int Substitute = -1;

    /// <summary>A new copy joins the club: as a substitute (-1), or in the place of the starter at 0 to 10.</summary>
    public void AddPlayer(PlayerData player, int index)
    {
        var club = myClub!;
        var copy = player.Shallowcopy();
        copy.GuidID = Guid.NewGuid().ToString();
        copy.clubID = club.ID;
        ListPlayerData.Add(copy);
        // The highest number in the club plus 1, with the starter about to be replaced still
        // counted: 1 to 18 gives 19, and an empty club gives 0 + 1 = 1.
        copy.playerID = club.Players.Concat(club.SubPlayers).Select(member => member.playerID).DefaultIfEmpty().Max() + 1;

        if (index == Substitute) club.SubPlayers.Add(copy);
        else club.Players[index] = copy;
        // IndexTeam counts from 1, so the starter at 0 gets 1; a substitute keeps the value he was
        // copied with.
        for (int i = 0; i < club.Players.Count; i++) club.Players[i].IndexTeam = i + 1;
    }

    /// <summary>Gives the signed-in account a random club and standing for good.</summary>
    public void CreateBotClub()
    {
        DrawBotStarters();
        var club = myClub!;
        club.Formation = Chance.Int(0, (int)Formations.ParametersCount);
        club.TeamLogo = Chance.Int(0, 11);
        club.IndexTeamLogoColor = Chance.Int(0, 16);
        club.IndexHomeKit = Chance.Int(0, 20);
        club.IndexHomeKitColor1 = Chance.Int(0, 16);
        club.IndexHomeKitColor2 = Chance.Int(0, 16);
        club.IndexAwayKit = Chance.Int(0, 20);
        club.IndexAwayKitColor1 = Chance.Int(0, 16);
        club.IndexAwayKitColor2 = Chance.Int(0, 16);

        // The limit is drawn anew at each check; as it is 2 or more, there are at least two
        // entries.
        userData.LeagueChampion = [];
        while (userData.LeagueChampion.Count < Chance.Int(2, 5)) userData.LeagueChampion.Add(2);
        userData.Club = club;

        var account = userData.accountInfoPacket;
        account.Avatar = Chance.Int(0, 9);
        // Draws of 2 and 7, for example, give 200 + 200 + 70 = 470.
        account.PvpScore = 200 + 100 * Chance.Int(0, 3) + 10 * Chance.Int(0, 9);
        account.Lvl = 20 + Chance.Int(0, 20);
        account.Gem = 999999;
    }

    /// <summary>Positions stay; the tables' own footballers are left as they are.</summary>
    void DrawBotStarters()
    {
        var drawn = new List<PlayerData>();
        // The choices are made before AddPlayer writes into the list that this loop walks. A
        // position without a candidate keeps its starter.
        foreach (var starter in myClub!.Players) drawn.Add(Helper.RandomPlayer(drawn, ListPlayerData, starter.FavoritePosition) ?? starter);
        for (int i = 0; i < drawn.Count; i++)
        {
            var model = drawn[i];
            var equals = ListPlayerData.FindAll(other => other.FavoritePosition == model.FavoritePosition && other.positioning == model.positioning);
            // Skills and training are written to a copy, since equals holds the shared list's own
            // objects.
            var player = (equals.Count > 0 ? Chance.Pick(equals) : model).Shallowcopy();
            DrawMoveSkills(player);
            DrawTraining(player);
            AddPlayer(player, i);
        }
    }

    void DrawTraining(PlayerData player)
    {
        player.tranning_strength = Points();
        player.tranning_acceleration = Points();
        player.tranning_topSpeed = Points();
        player.tranning_dribbleSpeed = Points();
        player.tranning_jump = Points();
        player.tranning_tackling = Points();
        player.tranning_ballKeeping = Points();
        player.tranning_passing = Points();
        player.tranning_longBall = Points();
        player.tranning_agility = Points();
        player.tranning_shooting = Points();
        player.tranning_shootPower = Points();
        player.tranning_positioning = Points();
        player.tranning_reaction = Points();
        player.tranning_ballControl = Points();
        player.tranning_Fitness = Points();
        player.tranning_Making = Points();
        player.tranning_Crossing = Points();

        int Points() => testMaxStats ? 99 : Chance.Int(0, 100);
    }
}
