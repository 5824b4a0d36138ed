using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>What a keeper's throws and kicks have in common.</summary>
public abstract class GKPassBehaviour : BaseBehaviour
{
    protected const float DEGAGE_SPEED_MOD = 15; // m that the ball goes beyond the receiver

    /// <summary>A team-mate, in spite of the name: one of the three deepest or of the three most advanced.</summary>
    public PlayerBase? FindAOpponentToPass(bool IsNearRest)
    {
        float way = Player.toGoalXDirection * (IsNearRest ? 1 : -1);
        var nearest = teammates.Where(mate => mate != Player).OrderBy(mate => mate.Position.X * way).Take(3).ToList();
        return nearest.Count == 0 ? null : Chance.Pick(nearest);
    }

    /// <summary>Beyond the receiver, so that he runs on to the ball; a swipe of the user goes before it.</summary>
    protected void Aim(PlayerBase receiver)
    {
        var target = receiver.Position + Geometry.Direction(receiver.Position - Player.Position) * DEGAGE_SPEED_MOD;
        var hit = BallHitAnimationEvent.LongBall;
        if (Neighbours.SwipePass is { PassSwipe: true } swipe && Player.GameTeam == MatchManager.Current.UserTeam)
        {
            swipe.AnalyzeSwipe();
            swipe.PassSwipe = false;
            if (swipe.Force != Vector3.Zero) (target, hit) = (swipe.Force, BallHitAnimationEvent.Shoot);
            swipe.Force = Vector3.Zero;
        }
        Player.targetBallHitVector = target;
        Player.ballHitAnimationEvent = hit;
        var keeper = Player;
        MatchManager.Current.WaitForMoment(0.25f, () => { if (keeper.IsHoldingBall) keeper.ballHitAnimationEvent = hit; });
    }

    /// <summary>The ball must not bounce off his own arms and legs.</summary>
    protected void LetBallPass()
    {
        var body = Player.PlayerController;
        body.SetBoxColliderEnabled(false);
        MatchManager.Current.WaitForMoment(2, () => body.SetBoxColliderEnabled(true));
    }
}
