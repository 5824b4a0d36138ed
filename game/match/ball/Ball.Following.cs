/*
 * Draws a held ball toward a point of its holder's animator, or toward a target set by a clip.
 * FollowHolder asks in a fixed order: throw-in, keeper's hands, feet, clip target; several of them
 * may place the ball in one call, and the later placement stands. HolderBehave and
 * HolderBehaveForced share one easing, from holdedPosition by a progress that Hold sets back to
 * zero, so a change of point midway doesn't start the easing anew. On a server Publish notes which
 * point is in use.
 */
using System.Numerics;
using Touchline.Roles;
using Turf;
using static Touchline.PlayerBallPoint;

namespace Touchline;

// Where a held ball is: at the feet, in the hands, or wherever the holder's clip has it.
public sealed partial class Ball
{
    const float PutHeight = 0.15f;
    const float PointMoved = 0.15f; // m; a nearer point is the old one

    public bool IsMoveToTarget; // a clip carries it to posTarget
    public Vector3 posTarget;
    public bool followBallAnim, followHItCollision, isUpdateVirtualBall, isUpdateAnimBall;
    public float timefollow; // s it still follows the cached point

    Vector3 holdedPosition; // where it was taken; the way to the holder's foot begins here
    float followSpeedProgress, followSpeed;
    /// <summary>
    /// The Normal point as last noted. While dribbling it is renewed only after a move of more than
    /// PointMoved, so small steps of the animation don't shake the ball.
    /// </summary>
    Vector3 posNormal;
    Quaternion holdingNormalRotation = Quaternion.Identity;
    /// <summary>
    /// Set once the holder's blocking clip has been seen running. MoveToTarget takes the clip as
    /// over only after that, so a target given before the clip starts isn't dropped at once.
    /// </summary>
    bool startCheckAnim;

    /// <summary>Eases it from where it was taken to a point of its holder; true when it is there.</summary>
    public bool HolderBehave(Vector3 position, Quaternion rotation, float deltaTime, float speedMod)
    {
        if (HolderPlayer == null || MatchManager.Current.MatchFlags == MatchStatus.WaitingForFreeKick) return false;
        Progress(deltaTime * speedMod);
        var at = Geometry.Blend(holdedPosition, position, followSpeed);
        Place.Rotation = rotation;
        SetPosAnim(at);
        return followSpeed >= 1;
    }

    /// <summary>The same on an arc, also while a free kick is waited for.</summary>
    public bool HolderBehaveForced(Vector3 position, Quaternion rotation, float deltaTime, float speedMod)
    {
        if (HolderPlayer == null) return false;
        Progress(deltaTime * speedMod);
        Place.Set(Geometry.BlendOnArc(holdedPosition, position, followSpeed), rotation);
        return followSpeed >= 1;
    }

    /// <summary>
    /// Calls add to one shared progress, so two followers in the same frame bring the ball on
    /// twice. With a holdedBallFollowSpeed of 5, a step of 0.02 s at a speedMod of 0.4 adds 0.04,
    /// and 25 such calls fill it.
    /// </summary>
    void Progress(float share)
    {
        followSpeedProgress = MathF.Min(1, followSpeedProgress + share * holdedBallFollowSpeed);
        followSpeed = followSpeedCurve.At(followSpeedProgress);
        getRigidbody.Velocity = Vector3.Zero;
    }

    public void SetPosAnim(Vector3 target)
    {
        StopMoving();
        Place.Position = target;
    }

    /// <summary>A clip carries it to a point of its own.</summary>
    public void SetBallPosition(Vector3 target, int index)
    {
        if (index != 0) return;
        StopMoving();
        posTarget = target;
        IsMoveToTarget = true;
        IsPhysicsEnabled = false;
    }

    void FollowHolder(float frameTime)
    {
        var holder = HolderPlayer;
        if (holder is { IsThrowHolder: true })
        {
            FollowPoint(holder, Situation.ThrowIn, frameTime, 1);
            return;
        }
        FollowHands(holder, frameTime);
        // A keeper with the ball in his hands ends it here, and a goal kick skips the feet
        // altogether; otherwise a clip target may still move the ball after the feet did.
        if (holder is { IsGoalKickHolder: false } && FollowFeet(holder, frameTime)) return;

        if (IsMoveToTarget) MoveToTarget(frameTime);
        else startCheckAnim = false;
    }

    bool FollowPoint(PlayerBase holder, Situation situation, float frameTime, float speedMod)
    {
        var animator = holder.PlayerController.Animator;
        return HolderBehave(animator.BallPosition(situation), animator.BallRotation(situation), frameTime, speedMod);
    }

    static void Publish(Situation point)
    {
        if (Neighbours.GameplayServer != null && Neighbours.BallShow is { } copy) copy.NetworkIndexPointBallChange = (int)point;
    }

    void FollowHands(PlayerBase? holder, float frameTime)
    {
        switch (GoalKickHolderBall)
        {
            case _BallPlayerState.HoldLeftHand when holder != null:
                StopMoving();
                Publish(Situation.GK_LeftHand);
                FollowPoint(holder, Situation.GK_LeftHand, frameTime, 1);
                break;
            case _BallPlayerState.HoldRightHand when holder != null:
                StopMoving();
                Publish(Situation.ThrowIn);
                FollowPoint(holder, Situation.ThrowIn, frameTime, 1);
                break;
            // The forced variant keeps the ball in the hands while a free kick is waited for, when
            // HolderBehave would do nothing.
            case _BallPlayerState.Hold when holder != null:
                Publish(Situation.GK);
                var animator = holder.PlayerController.Animator;
                HolderBehaveForced(animator.BallPosition(Situation.GK), animator.BallRotation(Situation.GK), frameTime, 1);
                break;
            case _BallPlayerState.Put:
                var match = MatchManager.Current;
                Place.Position = match.isPenalty ? match.BallPutPosition : Place.Position with { Y = PutHeight };
                GoalKickHolderBall = _BallPlayerState.None;
                // Only the height is set, on the position the ball has by then, so a move in
                // between is kept; after a penalty placement this is what brings it to PutHeight.
                Later.Call(0.2f, () => Place.Position = Place.Position with { Y = PutHeight }, this);
                break;
        }
    }

    /// <summary>At the feet, or wherever the holder's clip has it. True when nothing else may move it.</summary>
    bool FollowFeet(PlayerBase holder, float frameTime)
    {
        var match = MatchManager.Current;
        var animator = holder.PlayerController.Animator;
        var normal = animator.BallPosition(Situation.Normal);

        // No return here: the later steps still run and may place the ball again in the same call.
        if ((match.MatchFlags & MatchStatus.WaitingForKickOff) != 0 && !holder.IsCornerHolder && !match.FoulAction)
        {
            Publish(Situation.Normal);
            FollowPoint(holder, Situation.Normal, frameTime, 0.4f);
        }
        if (holder.IsAnim(PlayerAnimatorVariable.Struggle))
        {
            Publish(Situation.Normal);
            if (Vector3.Distance(Place.Position, normal) > 0.1f || Helper.AngleWithTarget(Place.Position, holder.PlayerController.EngineObject.Place) > 10)
                FollowPoint(holder, Situation.Normal, frameTime, 0.4f);
        }
        if (holder is GK keeper && HasInHands(keeper))
        {
            Publish(Situation.GK);
            var turn = StadiumManager.Instance?.BallOffset is { } offset ? offset.Place.Rotation : Quaternion.Identity;
            HolderBehave(animator.BallPosition(Situation.GK), turn, frameTime, 20);
            return true;
        }

        FollowDribble(holder, animator, normal, frameTime);
        if (isUpdateAnimBall) HolderBehave(animator.BallAnimClip.Place.Position, animator.BallAnimClip.Place.Rotation, frameTime, 0.4f);

        if (!holder.isBallFollowVirualBallAnim()) isUpdateVirtualBall = false;
        else if (isUpdateVirtualBall && StadiumManager.Instance?.BallOffset is { } offset) HolderBehave(offset.Place.Position, offset.Place.Rotation, frameTime, 10);

        if (holder.isBallFollowMoveAnim())
        {
            var carrier = animator.BallMoveByClip.Place;
            // Renews the noted point while the clip has the ball, so that the dribble doesn't go
            // back to an old one when the clip ends.
            if (Vector3.Distance(carrier.Position, posNormal) > PointMoved) NoteNormalPoint(animator, normal);
            HolderBehave(carrier.Position, carrier.Rotation, frameTime, 2);
        }
        return false;
    }

    /// <summary>
    /// The last line is one condition, as &amp;&amp; binds before ||: a catching keeper has the
    /// ball until his GKDegage behaviour says hitter. With no such behaviour he still has it.
    /// </summary>
    static bool HasInHands(GK keeper) =>
        keeper.IsGKUntouchable || keeper.Shield.IsOnJump || keeper.IsAnim(PlayerAnimatorVariable.GKBallSave_Low) ||
        keeper.isCatchingGK() && keeper.GetBehaviour(nameof(GKDegage)) is not GKDegage { hitter: true };

    void FollowDribble(PlayerBase holder, PlayerAnimator animator, Vector3 normal, float frameTime)
    {
        if (timefollow > 0) timefollow -= frameTime;
        // Outside the dribble animation, and once timefollow has run out, the ball isn't moved
        // here; the point is just kept fresh for the next time.
        if (!holder.isBallFollowNormalBallAnim() && timefollow <= 0)
        {
            NoteNormalPoint(animator, normal);
            return;
        }

        if (Vector3.Distance(normal, posNormal) > PointMoved)
        {
            NoteNormalPoint(animator, normal);
            Publish(Situation.Normal);
        }
        if (holder.IsAnim(PlayerAnimatorVariable.TackleSkill)) FollowPoint(holder, Situation.Normal, frameTime, 0.4f);
        else HolderBehave(posNormal, holdingNormalRotation, frameTime, 0.5f);
    }

    void NoteNormalPoint(PlayerAnimator animator, Vector3 normal)
    {
        posNormal = normal;
        holdingNormalRotation = animator.BallRotation(Situation.Normal);
    }

    void MoveToTarget(float frameTime)
    {
        if (HolderPlayer is { } holder)
        {
            bool isCarried = holder.isAnimBlockMove();
            if (isCarried) startCheckAnim = true;
            else if (startCheckAnim)
            {
                IsMoveToTarget = startCheckAnim = false;
                DisbaleToDribble();
                return;
            }
            if (followBallAnim)
            {
                // Takes a share of the remaining way, 0.08 at a step of 0.02 s, and returns before
                // the arrival test, so the ball isn't released while it follows the clip.
                SetPosAnim(Geometry.Blend(Place.Position, holder.PlayerController.Animator.BallAnim.Place.Position, frameTime * 4));
                return;
            }
        }

        SetPosAnim(Geometry.Blend(Place.Position, posTarget, frameTime * 3.5f));
        if (Vector3.Distance(Place.Position, posTarget) >= 0.3f) return;
        // Arrived, but at the holder's own foot: he keeps it, and the target stays set.
        if (HolderPlayer is { } man && Vector3.Distance(Place.Position, man.PlayerController.Animator.BallPosition(Situation.Normal)) <= 0.2f) return;
        IsMoveToTarget = false;
        DisbaleToDribble();
        // Release comes after DisbaleToDribble because it undoes the kinematic body and the
        // disabled collider; the ball ends free, with gravity, at rest.
        Release(0);
        StopMoving();
    }
}
