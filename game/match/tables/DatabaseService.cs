using Turf;

namespace Touchline;

/// <summary>Makes the team of a club: the authored one, or kits and badge that its user has chosen.</summary>
public static class DatabaseService
{
    static TeamEntry[]? loadedTeams;

    /// <summary>An authored team is the same object each time. Its footballers are for the caller to fill in.</summary>
    public static TeamEntry LoadTeam(ClubData club)
    {
        var team = (club.AssetID is { Length: > 0 } asset ? Content.Resource<TeamEntry>("Database/" + asset) : null) ?? FromCatalogue(club);
        team.TeamName = club.Name ?? "";
        team.clubData = club;
        return team;
    }

    static TeamEntry FromCatalogue(ClubData club)
    {
        var images = ImagesHelper.Instance;
        return new()
        {
            AwayKit = Coloured(images.Kits[club.IndexAwayKit], club.IndexAwayKitColor1, club.IndexAwayKitColor2),
            HomeKit = Coloured(images.Kits[club.IndexHomeKit], club.IndexHomeKitColor1, club.IndexHomeKitColor2),
            TeamLogo = images.teamsLogo[club.TeamLogo]
        };

        KitEntry Coloured(KitEntry kit, int first, int second)
        {
            var own = kit.Shallowcopy();
            if (first != -1) own.Color1 = images.colors[first];
            if (second != -1) own.Color2 = images.colors[second];
            return own;
        }
    }

    public static TeamEntry[] LoadTeams() => loadedTeams ??= [.. Content.Folder<TeamEntry>("Database")];

    public static Color RandomColor() => new(Chance.Int(0, 2), Chance.Int(0, 2), Chance.Int(0, 2));
}
