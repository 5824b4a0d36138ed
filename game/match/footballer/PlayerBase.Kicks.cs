/*
 * Turns a decision to kick into a clip and a note for its contact frame; the ball itself isn't
 * struck here. Shoot, Pass and Cross first ask PlayBallHitAnimation for the clip and write the
 * kick's state when it is accepted, so a refused order leaves an earlier one intact. PassToTarget
 * and PassBySwipe build the two kick-offs on top of Pass and Shoot, then suspend the kicker so
 * that his behaviours don't break into the clip.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Kick orders: each starts the clip and notes what its contact frame has to do.
public abstract partial class PlayerBase
{
    const float KickOffPassSpeed = 0.55f, SwipeLooksAhead = 1.5f;

    public void Shoot(Vector3 targetVelocity, Vector3 targetPos, bool isPass)
    {
        if (!IsHoldingBall || !PlayBallHitAnimation(targetVelocity, PlayerAnimatorVariable.Shoot_R, targetPos, disableVolley: false)) return;

        isDribble = false;
        var match = MatchManager.Current;
        if (match.isPenaltyMode)
        {
            match.FirstShootPenaltyMode = true;
            match.PenaltyProcesing = false;
        }
        ballHitAnimationEvent = BallHitAnimationEvent.Shoot;
        // A velocity here, whereas Pass and Cross store a point on the field;
        // ballHitAnimationEvent tells the two apart.
        targetBallHitVector = targetVelocity;
        RealBallHitEvent = isPass ? BallHitAnimationEvent.Pass : BallHitAnimationEvent.Shoot;
    }

    public void Pass(Vector3 targetPoint, float speedMod)
    {
        // The clip gets the direction from him to the target, while the point itself is kept for
        // the contact.
        if (!IsHoldingBall || !PlayBallHitAnimation(targetPoint - Position, PlayerAnimatorVariable.Pass_R, Vector3.Zero, disableVolley: true)) return;

        isDribble = false;
        MatchManager.Current.EndFoulActionSoon();
        targetBallHitVector = targetPoint;
        targetBallHitSpeed = speedMod;
        ballHitAnimationEvent = BallHitAnimationEvent.Pass;
    }

    /// <param name="playanim">Clear when the caller has started a clip that strikes the ball.</param>
    public void Cross(Vector3 targetPoint, bool playanim)
    {
        // Without playanim there is no test for the ball either, so the caller has to make sure
        // that he holds it.
        if (playanim)
        {
            var clip = IsGK && IsGKUntouchable ? PlayerAnimatorVariable.GKDegage_R : PlayerAnimatorVariable.LongBall_R;
            if (!IsHoldingBall || !PlayBallHitAnimation(targetPoint - Position, clip, Vector3.Zero, disableVolley: true)) return;
            if (PlayerController.Animator.IsBlockingBehaviours) return;
        }

        isDribble = false;
        MatchManager.Current.EndFoulActionSoon();
        targetBallHitVector = targetPoint;
        ballHitAnimationEvent = BallHitAnimationEvent.LongBall;
    }

    /// <summary>The computer's kick-off.</summary>
    public bool PassToTarget(float deltaTime, Vector3 targetPosition)
    {
        PlayerController.Animator.ExtraTimeDelayCheck = -1;
        Pass(targetPosition, KickOffPassSpeed);
        // The three suspensions run on timers and end in steps: behaviours after 0.25 s, the pause
        // of his logic after 2 and his untouchable body after 4.
        RunLogicInNextLoopTime(0.25f, checkByAnimDone: false);
        DisablePlayerLogicForAWhile(2, checkByAnimDone: false);
        DisablePlayerForAWhile(4, checkByAnimDone: false);
        EndKickOffSoon();
        return true;
    }

    /// <summary>The user's swipe at a kick-off: the ball takes its force, the nearest team-mate its landing point.</summary>
    public bool PassBySwipe()
    {
        var match = MatchManager.Current;
        var velocity = Vector3.Zero;
        if (Neighbours.SwipePass is { } swipe)
        {
            // Read and then zeroed, so one swipe can't be played twice. Without a swipe object the
            // velocity stays zero.
            velocity = swipe.Force;
            swipe.Force = Vector3.Zero;
            swipe.PassSwipe = false;
        }
        match.MoveToClick = match.MoveToTeam1 = match.MoveToTeam2 = Vector3.Zero;
        if (Neighbours.DragShootPoint is { } drag) drag.PowerPass = 0;

        var ball = Ball.Current;
        // Looks 1.5 s along the flight of the ball. The same point picks the receiver, becomes the
        // ball's target and aims the clip, so the three agree.
        var landing = Helper.PredictBallPositioTime(ball.Place.Position, velocity, SwipeLooksAhead);
        PassingTarget = Helper.FindNearestPlayerToTarget(GameTeam.GamePlayers, landing, this);
        ball.TargetPass = landing;
        PlayerController.Animator.ExtraTimeDelayCheck = 0.25f;
        Shoot(velocity, landing, isPass: true);
        // Unlike the computer's kick-off, logic and body come back here when the clip ends, and
        // the 2.5 and 3 start no timer.
        DisablePlayerLogicForAWhile(2.5f, checkByAnimDone: true);
        DisablePlayerForAWhile(3, checkByAnimDone: true);
        RunLogicInNextLoopTime(0.25f, checkByAnimDone: false);
        EndKickOffSoon();
        return true;
    }

    /// <summary>
    /// Both kick-offs keep him marked as the kick-off taker for another second after the order.
    /// </summary>
    void EndKickOffSoon() => MatchManager.Current.WaitForMoment(1, () => IsKickOffHolder = false);
}
