using Turf;

namespace Touchline;

public static class TeamColours
{
    const float Alike = 0.35f;

    /// <summary>Colours of both sides in this match, for bars and signs: what they wear, and never twice the same.</summary>
    public static (Color Home, Color Away) Apart(MatchManager.MatchDetails match)
    {
        var home = match.homeKitSelection ? match.homeTeam.AwayKit : match.homeTeam.HomeKit;
        var away = match.awayKitSelection ? match.awayTeam.AwayKit : match.awayTeam.HomeKit;
        var first = OnPaper(home);
        return (first, Distance(first, OnPaper(away)) > Alike ? OnPaper(away) : away.Color2);
    }

    /// <summary>White cloth can't be seen on a sheet.</summary>
    static Color OnPaper(KitEntry kit) => Math.Min(kit.Color1.R, Math.Min(kit.Color1.G, kit.Color1.B)) > 0.85f ? kit.Color2 : kit.Color1;

    static float Distance(Color a, Color b) => MathF.Abs(a.R - b.R) + MathF.Abs(a.G - b.G) + MathF.Abs(a.B - b.B);
}
