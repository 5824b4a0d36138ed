/*
 * Holds the ball at the kicker's feet, turns him to a receiver and then passes, by the user's
 * swipe if there is one, else to the receiver. Behave returns true while he waits or turns, and
 * false once PassToTarget has succeeded. His collider goes off as soon as a receiver is found, and
 * after a pass to the receiver it comes on again a second later.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Plays the kick-off back to one of the men farthest away, but never all the way to his own goal.</summary>
public sealed class KickOffBehaviour : BaseBehaviour
{
    PlayerBase? teammateToPass;

    public override bool Behave(bool isAlreadyActive)
    {
        if ((matchStatus & MatchStatus.WaitingForKickOff) == 0 || Player.IsFreeKickHolder || !Player.IsHoldingBall) return false;
        var body = Player.PlayerController;
        if (!Player.IsCornerHolder && !Player.IsThrowHolder)
            ball.HolderBehaveForced(body.Animator.BallPosition(PlayerBallPoint.Situation.Normal), body.Animator.BallRotation(PlayerBallPoint.Situation.Normal), deltaTime, 0.4f);

        if (Farthest() is not { } receiver) return true;
        teammateToPass = receiver; // a new choice each frame, until he faces one of them
        MatchManager.Current.kickOffDone = true;
        body.SetBoxColliderEnabled(false);
        if (!Player.LookTo(deltaTime, receiver.Position - Player.Position, Vector3.Zero)) return true;

        if (Player.GameTeam == MatchManager.Current.UserTeam && Neighbours.SwipePass is { } swipe)
        {
            if (swipe.PassSwipe)
            {
                // Clearing PassSwipe keeps later frames from analysing the same swipe again; Force
                // alone decides below.
                swipe.AnalyzeSwipe();
                swipe.PassSwipe = false;
            }
            if (swipe.Force != Vector3.Zero)
            {
                Player.PassBySwipe();
                return true;
            }
        }
        if (!Player.PassToTarget(deltaTime, teammateToPass.Position)) return true;
        Player.PassingTarget = teammateToPass;
        TouchableSoon(body);
        return false;
    }

    static void TouchableSoon(IPlayerController body) => Later.Call(1, () => body.SetBoxColliderEnabled(true));

    PlayerBase? Farthest()
    {
        // With fewer than three team-mates Take gives what there is, and an empty list becomes
        // null, on which Behave waits.
        var farthest = teammates.Where(mate => mate != Player && !mate.IsGK).OrderByDescending(mate => Vector3.Distance(mate.Position, Player.Position)).Take(3).ToList();
        return farthest.Count == 0 ? null : Chance.Pick(farthest);
    }
}
