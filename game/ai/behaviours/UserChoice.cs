using Turf;

namespace Touchline;

/// <summary>Whether a user, here or on a client, decides what a footballer does with the ball.</summary>
static class UserChoice
{
    const int AskUser = 1; // control type of matches that stop for the user's choice
    const float LowBall = 0.5f;

    public static bool IsNetworkDriven => DataManager.Instance is { AutoPlay: true };
    public static bool IsServer => DataManager.Instance is { isServer: true };

    /// <summary>The side of the user at this machine, while it plays the match itself.</summary>
    public static bool IsLocal(GameTeam side) => side == MatchManager.Current.UserTeam && !IsNetworkDriven;

    /// <summary>A kick that a user has ordered goes first.</summary>
    public static void ApplyOrderedKick()
    {
        if (IsServer) MatchManager.Current.InputShooPassCHeck();
        else MatchManager.Current.CheckShootDrag();
    }

    /// <summary>Stops play so that the user can choose; true when the footballer must leave the decision to him.</summary>
    public static bool IsAsked(PlayerBase man, Ball ball)
    {
        if (IsLocal(man.GameTeam))
        {
            if (man.listPath.Count > 0) return true;
            if (Neighbours.InputMobile is { IsShootControlShown: true } controls && ball.Place.Position.Y < LowBall)
            {
                controls.TimeStop();
                return true;
            }
        }
        if (Clock.Scale == 0) return true;
        return IsServer && DataManager.Instance.CurrentMatch?.ControlType == AskUser && AskClient(man);
    }

    static bool AskClient(PlayerBase man)
    {
        if (Neighbours.InputMobile is not { } controls) return false;
        controls.TimeStop();
        if (man.GameTeam.Team.Team.clubData is { isAI: true }) Later.Call(Chance.Int(3, 5), controls.ActionPass);
        return true;
    }
}
