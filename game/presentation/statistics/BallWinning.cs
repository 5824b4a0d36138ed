/*
 * Two trackers of the same build, one for balls won and one for balls lost. Each subscribes to its
 * event in the constructor and counts for the team and for the player until Dispose, which must be
 * called to end the subscription.
 */
namespace Touchline;

/// <summary>Balls won in duels and tackles.</summary>
public sealed class BallWinning : AbstractPlayerStatistics, IDisposable
{
    /// <summary>
    /// Indexed by TeamId, which therefore has to be 0 or 1.
    /// </summary>
    public readonly int[] Winnings = new int[2];
    public readonly Dictionary<int, int> PlayerBallWinning;

    public BallWinning(int[] players)
    {
        PlayerBallWinning = InitList<int>(players);
        EventManager.Subscribe<PlayerWinTheBallEvent>(WinTheBall);
    }

    public void Dispose() => EventManager.UnSubscribe<PlayerWinTheBallEvent>(WinTheBall);

    void WinTheBall(PlayerWinTheBallEvent won)
    {
        Winnings[won.Player.GameTeam.TeamId]++;
        // Somebody missing from the constructor's list still counts for his team, so the team's
        // number can exceed the sum of the players'.
        CountOne(PlayerBallWinning, IdOf(won.Player));
    }
}

/// <summary>Balls lost in duels and tackles.</summary>
public sealed class BallLosing : AbstractPlayerStatistics, IDisposable
{
    public readonly int[] Losing = new int[2];
    public readonly Dictionary<int, int> PlayerBallLosing;

    public BallLosing(int[] players)
    {
        PlayerBallLosing = InitList<int>(players);
        EventManager.Subscribe<PlayerLossTheBallEvent>(LossTheBall);
    }

    public void Dispose() => EventManager.UnSubscribe<PlayerLossTheBallEvent>(LossTheBall);

    void LossTheBall(PlayerLossTheBallEvent lost)
    {
        Losing[lost.Player.GameTeam.TeamId]++;
        CountOne(PlayerBallLosing, IdOf(lost.Player));
    }
}
