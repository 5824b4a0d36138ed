namespace Touchline;

public enum AILevel { Amateur, SemiPro, Professional, WorldClass, Legendary }

public enum DayTimes { Morning, Afternoon, Night }

/// <summary>What the match loader needs to know about a match that somebody wants to play.</summary>
public struct MatchCreateRequest
{
    public enum UserTeam { None, Home, Away }

    public TeamEntry homeTeam, awayTeam;
    public AILevel aiLevel;
    public UserTeam userTeam;
    public DayTimes dayTime;

    /// <summary>Keeps clones, whatever <paramref name="clone"/> says, so that the match can change its teams.</summary>
    public MatchCreateRequest(TeamEntry homeTeam, TeamEntry awayTeam, bool clone)
    {
        this.homeTeam = homeTeam.Clone();
        this.awayTeam = awayTeam.Clone();
        int id = 0;
        foreach (var player in this.homeTeam.Players) player.id = id++;
        foreach (var player in this.awayTeam.Players) player.id = id++;
        dayTime = DayTimes.Night;
        aiLevel = AILevel.Legendary;
    }

    public readonly TeamEntry GetTeam(bool homeOrAway) => homeOrAway ? awayTeam : homeTeam;
}
