/*
 * Owns the counters of one match and combines them into a rating for a player. Passing, shooting
 * and saves fill themselves from events, while running distance, possession and dribbling are
 * advanced by Update. ResetPositions must follow each repositioning of footballers, and Dispose
 * must come before the next manager is built, as HasInstance is shared by the whole program.
 */
using Turf;

namespace Touchline;

/// <summary>Counts what happens in one match, for each side and each footballer. Footballers are known by the id of their entry.</summary>
public sealed class StatisticsManager : IDisposable
{
    public static bool HasInstance { get; private set; }

    public readonly RunningDistance runningDistance;
    public readonly Possesioning possesioning;
    public readonly Passing passing;
    public readonly Shooting shooting;
    public readonly Dribbling dribbling;
    public readonly Corners corners;
    public readonly BallWinning ballWinning;
    public readonly BallLosing ballLosing;
    public readonly Saves saves;

    public StatisticsManager(int[] players, Ball ball)
    {
        // This is only logged; the new manager is built all the same.
        if (HasInstance) Log.Error("The last one is not disposed.");
        runningDistance = new(players);
        possesioning = new(ball);
        passing = new(players);
        shooting = new(players);
        dribbling = new(players);
        corners = new();
        ballWinning = new(players);
        ballLosing = new(players);
        saves = new(players);
        HasInstance = true;
    }

    /// <summary>While the ball is in play.</summary>
    public void Update()
    {
        dribbling.Update();
        runningDistance.Update();
        possesioning.Update();
    }

    /// <summary>After footballers have been put somewhere: the jump is no run.</summary>
    public void ResetPositions()
    {
        runningDistance.ResetPositions();
        dribbling.ResetPositions();
    }

    /// <summary>His mark for the match, without bounds.</summary>
    public float PlayerRating(int playerId)
    {
        // An id that is missing from one of the dictionaries makes its lookup throw
        // KeyNotFoundException.
        float passes = passing.PlayerPassing[playerId], goodPasses = passing.PlayerSuccesfulPasses[playerId];
        float shots = shooting.PlayerAttempt[playerId], onTarget = shooting.PlayerAttemptOnTarget[playerId];
        // Ten passes of which eight arrive add 0.5 + 1.2 + (0.4 + 10) = 12.1; two shots with one
        // on target add 0.2 + 0.2 + (0.05 + 2) = 2.45.
        float sum = runningDistance.PlayerDistances[playerId] * 0.01f
            + passes * 0.05f + goodPasses * 0.15f + (goodPasses * 0.05f + passes)
            + shots * 0.1f + onTarget * 0.2f + (onTarget * 0.05f + shots)
            + shooting.PlayerGoal[playerId] * 2f
            + dribbling.PlayerDribbling[playerId] * 0.05f
            + ballWinning.PlayerBallWinning[playerId] * 0.5f
            - ballLosing.PlayerBallLosing[playerId] * 0.1f
            + saves.PlayerBallSave[playerId] * 2f;
        return (float)Math.Round((double)sum, 1);
    }

    public void Dispose()
    {
        passing.Dispose();
        shooting.Dispose();
        corners.Dispose();
        ballWinning.Dispose();
        ballLosing.Dispose();
        saves.Dispose();
        HasInstance = false;
    }
}
