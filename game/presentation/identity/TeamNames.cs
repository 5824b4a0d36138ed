namespace Touchline;

public static class TeamNames
{
    /// <summary>Three letters, as on a scoreboard: the club's own code, else the start of its name.</summary>
    public static string ShortName(this TeamEntry team)
    {
        if (team.clubData?.AssetID is { Length: > 0 and <= 3 } code) return code;
        string letters = string.Concat(team.TeamName.Where(char.IsLetterOrDigit));
        return letters[..Math.Min(3, letters.Length)].ToUpperInvariant();
    }
}
