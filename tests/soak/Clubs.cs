/*
 * Chooses the two teams of a soak match and prepares them for the engine. Draw picks the clubs by
 * name or by chance, and TeamOf turns each into a team with kits, formation, tactics and skills.
 * The tables must have been opened before.
 */
namespace Touchline.Soak;

/// <summary>Two clubs of the game's tables: the wanted ones, or any two of one league.</summary>
sealed class Clubs(Options options)
{
    public (TeamEntry Home, TeamEntry Away) Draw()
    {
        var data = DataManager.Instance ?? throw new InvalidOperationException("there are no tables");
        // A club needs eleven men to field a team, and a league so that an opponent can be found
        // for it.
        var playable = data.ListClubData.Where(club => club.Players is { Count: >= 11 } && !string.IsNullOrEmpty(club.League)).ToList();
        var home = Find(playable, options.Home) ?? Chance.Pick(playable);
        // Only a drawn opponent is kept to the home club's league; a wanted one may come from any.
        var away = Find(playable, options.Away) ?? Chance.Pick(playable.FindAll(club => club != home && club.League == home.League));
        return (TeamOf(home, options.HomeFormation, options.HomePreset), TeamOf(away, options.AwayFormation, options.AwayPreset));
    }

    /// <summary>
    /// No name means that chance decides, while an unknown name throws, so that a typing error
    /// doesn't lead to some other match.
    /// </summary>
    static ClubData? Find(List<ClubData> clubs, string? name) =>
        name == null ? null : clubs.Find(club => club.AssetID == name || club.Name == name) ?? throw new ArgumentException($"there is no club {name}");

    TeamEntry TeamOf(ClubData club, string? formation, string? preset)
    {
        var (team, looks) = (DataManager.CreateSimulation(club, null), DatabaseService.LoadTeam(club));
        (team.HomeKit, team.AwayKit, team.TeamLogo) = (looks.HomeKit, looks.AwayKit, looks.TeamLogo);
        // Parse throws on a name that isn't in the enum, in its exact case.
        team.Formation = formation == null ? looks.Formation : Enum.Parse<Formations>(formation);
        team.TacticPresetTypes = preset == null ? TacticPresetTypes.Balanced : Enum.Parse<TacticPresetTypes>(preset);
        foreach (var player in team.Players) DataManager.DrawMoveSkills(player.playerData!);
        // Shuffling before taking three gives three different numbers from 1 to 10.
        if (options.Skills) team.skills = [.. Chance.Shuffled(Enumerable.Range(1, 10)).Take(3)];
        return team;
    }
}
