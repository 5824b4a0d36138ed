namespace Touchline.userLeague;

/// <summary>A league among users, named by their user names.</summary>
public sealed class LeagueData
{
    public string? LeagueId;
    public string? Name;
    public List<string> Teams = [];
    public List<LeagueMatch> Matches = [];
    public bool IsFinished;
}

public sealed class LeagueMatch
{
    public int MatchId;
    public int Round; // from 1
    public string? HomeTeam;
    public string? AwayTeam;
    public int HomeScore;
    public int AwayScore;
    public bool IsPlayed;
}
