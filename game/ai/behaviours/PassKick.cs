using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Strikes a pass that has been decided. The ball leaves at the kick's contact frame.</summary>
static class PassKick
{
    /// <param name="settle">Seconds he rests after the clip.</param>
    public static void Strike(PlayerBase man, Ball ball, SmartPassSystem.PassResult pass, float settle = 0.25f)
    {
        man.PassingTarget = (PlayerBase)pass.Receiver;
        man.PlayerController.Animator.passRS = pass;
        if (!TryKick(man, pass.AppliedForce, pass.TargetPosition, isPass: true, settle)) return;

        ball.TargetPass = pass.TargetPosition;
        ShowTarget(pass.TargetPosition);
        ball.ShowIndicator(pass.TargetPosition);
    }

    /// <summary>An opponent's feet are so close in the ball's way that it would bounce off them.</summary>
    public static bool IsSmothered(PlayerBase man, PlayerBase[] opponents, Vector3 velocity)
    {
        var from = Ball.Current.Place.Position;
        foreach (var opponent in opponents)
            if (SmartPassSystem.IsBlocking(from, from + Geometry.Direction(velocity.Flat()) * SmotheredReach, opponent.Position.Flat() + Vector3.UnitY * from.Y, SmotheredWidth)) return true;
        return false;
    }

    const float SmotheredReach = 2.2f, SmotheredWidth = 0.7f;

    /// <summary>Orders the kick and suspends him until its clip has ended. A kick that can't start must not suspend anybody.</summary>
    public static bool TryKick(PlayerBase man, Vector3 velocity, Vector3 target, bool isPass, float settle)
    {
        man.PlayerController.Animator.ExtraTimeDelayCheck = settle;
        man.Shoot(velocity, target, isPass);
        if (man.ballHitAnimationEvent == BallHitAnimationEvent.None) return false;

        man.RunLogicInNextLoopTime(1.5f, true);
        man.DisablePlayerLogicForAWhile(1.5f, true);
        man.DisablePlayerForAWhile(3, true);
        return true;
    }

    public static void ShowTarget(Vector3 target)
    {
        if (StadiumManager.Instance?.BallTarget is { } marker) marker.Place.Position = target;
    }

    /// <summary>The match's pass system, with the score and clock that late tactics depend on.</summary>
    public static SmartPassSystem Brain(PlayerBase passer)
    {
        var match = MatchManager.Current;
        var brain = match.AISmart;
        bool isHome = passer.GameTeam == match.GameTeam1;
        brain.matchTime = match.minutes;
        (brain.teamScore, brain.opponentScore) = isHome ? (match.homeTeamScore, match.awayTeamScore) : (match.awayTeamScore, match.homeTeamScore);
        return brain;
    }
}
