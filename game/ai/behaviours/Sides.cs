using System.Numerics;

namespace Touchline;

/// <summary>Who of a side is where, as many behaviours ask it.</summary>
static class Sides
{
    const float AtFeetHeight = 1, AtFeetReach = 3;

    public static PlayerBase? NearestTo(this PlayerBase[] men, Vector3 point) => SmartPassSystem.FindNearestPlayerToBall(men, point);

    public static PlayerBase? Keeper(this PlayerBase[] men)
    {
        foreach (var man in men)
            if (man.IsGK) return man;
        return null;
    }

    /// <summary>A low ball close to him that no team-mate is nearer to: he must not wander off.</summary>
    public static bool IsBallAtMyFeet(this BaseBehaviour behaviour)
    {
        var ball = behaviour.ball.Place.Position;
        return ball.Y < AtFeetHeight
            && Helper.DistanceXZ(ball, behaviour.Player.Position) < AtFeetReach
            && behaviour.teammates.NearestTo(ball) == behaviour.Player;
    }

    /// <summary>The point that a user's tactic gives in percent of the pitch; none when a value is missing.</summary>
    public static Vector3? CustomSpot(PlayerBase man, int isOn, int across, int along)
    {
        if (isOn == 0 || across == 0 || along == 0) return null;
        var match = MatchManager.Current;
        float x = along / 100f, z = across / 100f;
        if (man.GameTeam == match.GameTeam1) (x, z) = (1 - x, 1 - z); // team 1 sees the board from the other end
        return new(x * match.fieldEndX, 0, z * match.fieldEndY);
    }
}
