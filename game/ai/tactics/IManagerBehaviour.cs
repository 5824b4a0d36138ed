namespace Touchline;

/// <summary>One view of the match from the bench.</summary>
public interface IManagerBehaviour
{
    float GetOffensiveness();
}

/// <summary>The opponents' share of the ball, 0.2 at least.</summary>
public sealed class ConsiderPossessioning(AIManagerHandler handler) : IManagerBehaviour
{
    public float GetOffensiveness() =>
        Math.Max(Share(), 20) / 100f;

    int Share() => MatchManager.Statistics?.possesioning.TeamPositioning[handler.homeOrAway ? 1 : 0] ?? 0;
}

/// <summary>How much stronger we are.</summary>
public sealed class OverallCheck(AIManagerHandler handler) : IManagerBehaviour
{
    public float GetOffensiveness() => (handler.gameTeam.Team.Team.Overall - handler.opponent.Team.Team.Overall) / 100f;
}

/// <summary>Above 1 for the side in front, below 1 for the other.</summary>
public sealed class ScoreCheck(AIManagerHandler handler) : IManagerBehaviour
{
    public float GetOffensiveness()
    {
        var match = MatchManager.Current;
        int lead = match.homeTeamScore - match.awayTeamScore;
        return 1 + (handler.homeOrAway ? lead : -lead) / (float)Math.Max(Math.Abs(lead), 9);
    }
}

/// <summary>What the side is doing right now.</summary>
public sealed class BallStatusConsidering(AIManagerHandler handler) : IManagerBehaviour
{
    public float GetOffensiveness() => MatchManager.GetTeamEvent(handler.gameTeam) switch
    {
        TeamBehaviour.Defending => 0,
        TeamBehaviour.Attacking => 0.5f,
        TeamBehaviour.BallChasing => 0.2f,
        _ => 0.3f
    };
}
