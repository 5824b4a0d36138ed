/*
 * Turns the bot list and the club data into accounts with clubs, without any random choice. All
 * sorts bots by level and clubs by strength and pairs them by position, Create derives scores,
 * looks and a copied club from that position, and PackedSave compresses the result into a profile
 * text. A change to Bots.xml can shift positions and with them clubs, kits and scores.
 */
using System.Security.Cryptography;
using System.Text;
using Turf;

namespace Touchline;

/// <summary>A bot with an account and a saved club of its own, so that rankings, leagues and searches are alive on the first day. Every server makes the same ones.</summary>
public sealed record SeedUser(string Name, int Level, int Division, int RankingScore, int BossPoints, int Goals, string Country, ClubData Club)
{
    /// <summary>
    /// Kits and badges are picked by remainder. Place 13 gets home kit 13, away kit (13 + 10) % 20
    /// = 3 and badge 13 % 11 = 2, so home and away kits always differ.
    /// </summary>
    const int UserClub = 9999, Starters = 11, Kits = 20, Badges = 11;

    static readonly string[] Countries = ["VN", "BR", "NG", "DE", "JP", "IT", "FR", "GH", "PT", "NO", "ES", "GB"];

    /// <summary>Higher levels get better squads. Needs the main thread.</summary>
    public static List<SeedUser> All()
    {
        // A file in the data folder wins over the built-in resource.
        var bots = Xml.Read<BotList>(DataFolder.Text("Bots.xml") ?? Content.Resource<string>("server/master/Bots") ?? throw new FileNotFoundException("There is no Bots.xml")).Bots;
        // Weakest first, by the summed statsPercent of the first eleven. Clubs with fewer players
        // are left out, since Create numbers eleven.
        var clubs = (DataManager.Instance ?? DataManager.Open()).ListClubData
            .Where(club => club is { CountryID: not 0, Players.Count: >= Starters }).OrderBy(club => club.Players.Take(Starters).Sum(player => player.statsPercent)).ToList();
        // The sort is stable, so bots of equal level keep their order from the file.
        var byLevel = bots.OrderBy(bot => bot.Level).ToList();
        return bots.ConvertAll(bot =>
        {
            int place = byLevel.IndexOf(bot);
            // Spreads the bots evenly over the clubs: of 50 bots and 200 clubs, place 10 gets club
            // 40 and place 49 gets club 196. With fewer clubs than bots, neighbours share a model.
            return Create(bot, place, clubs[place * clubs.Count / byLevel.Count]);
        });
    }

    static SeedUser Create(Bot bot, int place, ClubData model)
    {
        // The copy takes the new values, and its player lists are replaced below, so the club in
        // DataManager stays as it was.
        var club = model.Shallowcopy();
        (club.ID, club.username, club.CountryID) = (UserClub, bot.Name, model.CountryID);
        (club.TeamLogo, club.IndexHomeKit, club.IndexAwayKit) = (place % Badges, place % Kits, (place + Kits / 2) % Kits);
        club.Players = Own(model.Players.Take(Starters), bot.Name);
        for (int i = 0; i < Starters; i++) club.Players[i].IndexTeam = i + 1;
        club.SubPlayers = Own(model.SubPlayers, bot.Name);

        // Every second place has boss points. Level 20 at an even place gives division 2, ranking
        // score 350 and 25 boss points.
        bool playsBosses = place % 2 == 0;
        return new(bot.Name, bot.Level, Division: Math.Min(3, bot.Level / 10), RankingScore: 150 + 10 * bot.Level, BossPoints: playsBosses ? 5 + bot.Level : 0,
            Goals: 1 + place % 7, Countries[place % Countries.Length], club);
    }

    static List<PlayerData> Own(IEnumerable<PlayerData> players, string owner) => [.. players.Select(player =>
    {
        var copy = player.Shallowcopy();
        copy.clubID = UserClub;
        // An MD5 hash has the 16 bytes that a Guid takes. The owner's name is part of the text so
        // that two bots with the same model player get different ids.
        copy.GuidID = new Guid(MD5.HashData(Encoding.UTF8.GetBytes($"{owner}/{player.playerID}"))).ToString(); // the same on every server
        return copy;
    })];

    /// <summary>The profile as his client would have saved it.</summary>
    public string PackedSave() => Helper.CompressString(Json.Record(new SaveLoadData
    {
        Club = Club, CountryID = Club.CountryID, LeagueChampion = [.. Enumerable.Repeat(Club.CountryID, Division)], avatar3d = new(), items = [], PlayerSkills = [],
        SkillSlot1 = new(), SkillSlot2 = new(), SkillSlot3 = new(), myLimitSouls = 10, myFitnessRecover = 10, LvlStadium = 1 + Level / 10, TutorialStep = 99
    }));
}
