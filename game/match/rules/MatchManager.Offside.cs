using System.Numerics;
using Turf;

namespace Touchline;

// Offside lines and marks (no free kick is given for offside), and the penalty areas.
public sealed partial class MatchManager
{
    /// <summary>The line of one defence: ball, halfway line or second-last man, whichever is closest to its goal.</summary>
    void CalculateOffsideLine(float ballX, SceneObject offsideLine, GoalNet goalNet, PlayerBase[] players)
    {
        if (players.Length < 2) return;
        float goal = goalNet.Position.X, half = fieldEndX * 0.5f;
        float line = SecondLast(players, goal);
        float toBall = MathF.Abs(ballX - goal), toHalf = MathF.Abs(half - goal);
        if (MathF.Min(toBall, toHalf) < MathF.Abs(line - goal)) line = toBall > toHalf ? half : ballX;

        var at = offsideLine.Place.Position;
        offsideLine.Place.Position = at with { X = Math.Clamp(line, 0, fieldEndX) };
    }

    /// <summary>The x of the man second closest to the goal line.</summary>
    static float SecondLast(PlayerBase[] players, float goal)
    {
        float last = float.MaxValue, second = float.MaxValue, x = 0, lastX = 0;
        foreach (var player in players)
        {
            float at = player.Position.X, distance = MathF.Abs(at - goal);
            if (distance < last)
            {
                (second, x) = (last, lastX);
                (last, lastX) = (distance, at);
            }
            else if (distance < second) (second, x) = (distance, at);
        }
        return x;
    }

    /// <summary>At a pass, everybody of the passer's side who stands offside is caught.</summary>
    public void AssignOffsides(GameTeam gameTeam, PlayerBase except)
    {
        foreach (var player in gameTeam.GamePlayers)
        {
            if (player == except) continue;
            if (player.CaughtInOffside != player.m_isInOffside) player.CaughtInOffside = player.m_isInOffside;
            if (player.m_isInOffside) OffsidesMarked++;
        }
    }

    /// <summary>How often a footballer was caught offside in this match.</summary>
    public int OffsidesMarked { get; private set; }

    public void ResetOffsides()
    {
        foreach (var player in AllPlayers)
            if (player.CaughtInOffside) player.CaughtInOffside = false;
    }

    /// <summary>In the penalty area before team 1's goal (0) or team 2's goal (any other id).</summary>
    public bool IsInGoalSpot(Vector3 position, int teamId) =>
        (teamId == 0 ? goal1SpotCollider : goal2SpotCollider).BoundsContain(position with { Y = 0 });
}
