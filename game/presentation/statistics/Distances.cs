/*
 * Measures ways by adding up the straight steps between one Update and the next. The base class
 * finds the players and keeps their last positions; the subclasses decide in Add which metres
 * count and for whom.
 */
using System.Numerics;

namespace Touchline;

/// <summary>Follows every footballer's way.</summary>
public abstract class DistanceStatistics(int[] players) : AbstractPlayerStatistics
{
    /// <summary>
    /// Runs parallel to players and starts at the origin, so ResetPositions has to come before the
    /// first Update, or the way from there is counted too.
    /// </summary>
    readonly Vector3[] lastPositions = new Vector3[players.Length];

    public void Update()
    {
        for (int i = 0; i < players.Length; i++)
        {
            // An absent player keeps his old position.
            if (GetPlayer(players[i]) is not { } player) continue;
            var at = player.Position;
            Add(player, players[i], Vector3.Distance(lastPositions[i], at));
            lastPositions[i] = at;
        }
    }

    /// <summary>
    /// Moves the starting points without counting, for instance after players have been put
    /// somewhere else.
    /// </summary>
    public void ResetPositions()
    {
        for (int i = 0; i < players.Length; i++)
            if (GetPlayer(players[i]) is { } player) lastPositions[i] = player.Position;
    }

    protected abstract void Add(PlayerBase player, int id, float distance);
}

public sealed class RunningDistance(int[] players) : DistanceStatistics(players)
{
    public readonly float[] TeamDistances = new float[2];
    public readonly Dictionary<int, float> PlayerDistances = InitList<float>(players);

    protected override void Add(PlayerBase player, int id, float distance)
    {
        TeamDistances[player.GameTeam.TeamId] += distance;
        PlayerDistances[id] += distance;
    }
}

/// <summary>Metres with the ball at his feet.</summary>
public sealed class Dribbling(int[] players) : DistanceStatistics(players)
{
    public readonly Dictionary<int, float> PlayerDribbling = InitList<float>(players);

    protected override void Add(PlayerBase player, int id, float distance)
    {
        // A keeper who is untouchable with the ball isn't dribbling.
        if (player.IsHoldingBall && !(player.IsGK && player.IsGKUntouchable)) PlayerDribbling[id] += distance;
    }
}
