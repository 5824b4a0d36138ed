/*
 * Decides what a contact of the ball leads to. Touched reports hits on the goal frame, drops
 * contacts that don't count at this stage of the match, and passes the rest to Meet. Meet goes by
 * the footballer's pending ball animation: it leaves the ball to the clip, plays it at once, holds
 * it later, or lets TakeLoose or CheckPlayerTouch decide. LastTouchedPlayer and nextCollision
 * carry over from one contact to the next. IgnoreCollisionTemporary switches contacts with one
 * footballer off and on again.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// What happens when the ball meets a footballer, a net or a post.
public sealed partial class Ball
{
    const float BALL_COLLIDE_DELAY = 0.25f; // s of game time; one touch arrives through several colliders
    /// <summary>
    /// HighBall is a height above the ground plane, BehindHim an angle in degrees.
    /// </summary>
    const float HighBall = 1.2f, BehindHim = 140;
    const float MostControlled = 14; // m/s that a field footballer can take on

    public float nextCollision; // game time
    public float LastPower; // m/s just before the last touch

    protected override void Touched(Contact contact)
    {
        bool isFootballer = contact.OtherRoot.Layer == PlayerLayer;
        // Comes before the checks of the match's state, so the frame is reported even when play is
        // stopped.
        if (!isFootballer) ReportGoalFrame(contact.Other.Object.Tag, Velocity.Length());

        var match = MatchManager.Current;
        var flags = match.MatchFlags;
        // Playing must be set, and neither Special nor WaitingForKickOff.
        if (!isFootballer || (flags & MatchStatus.Playing) == 0 || (flags & (MatchStatus.Special | MatchStatus.WaitingForKickOff)) != 0 || match.WaitEndHalf == 1) return;
        if (contact.OtherRoot.Get<IPlayerController>() is not { BasePlayer: { } player }) return;

        // Noted before the delay is checked, so a touch that is otherwise ignored still changes
        // who touched the ball last.
        LastTouchedPlayer = player;
        // Reads as (penalty and no keeper) or too early: in penalty mode only a keeper's touch
        // goes on.
        if (match.isPenaltyMode && !player.IsGK || Clock.GameTime < nextCollision) return;
        nextCollision = Clock.GameTime + BALL_COLLIDE_DELAY;
        StopCurling();
        // During a wall jump the touch has started the delay and ended the curl, but the ball is
        // neither held nor played.
        if (!player.IsAnim(PlayerAnimatorVariable.WallJump)) Meet(player, contact, match);
    }

    static readonly int PlayerLayer = Layers.Number(Tags.PLAYER_LAYER);

    static void ReportGoalFrame(string tag, float speed)
    {
        if (tag == Tags.GOALOUT_TAG) EventManager.Trigger(new BallOutByNetEvent(speed));
        // Net and woodwork share the event and the sound below; woodwork adds an event of its own.
        // A ball on the GOALOUT_TAG ends here.
        if (tag is not (Tags.GOALNET_TAG or Tags.WOODWORK_TAG)) return;
        EventManager.Trigger(new BallHitNetEvent(speed));
        Neighbours.Sounds?.Play("AudienceMissGoal", 0.2f);
        if (tag == Tags.WOODWORK_TAG) EventManager.Trigger(new BallHitTheWoodWorkEvent(speed));
    }

    void Meet(PlayerBase player, in Contact contact, MatchManager match)
    {
        switch (player.ballHitAnimationEvent)
        {
            case BallHitAnimationEvent.Pass or BallHitAnimationEvent.LongBall or BallHitAnimationEvent.Shoot:
                return; // his clip plays it at the contact frame
            case BallHitAnimationEvent.HeadPass or BallHitAnimationEvent.VolleyShoot or BallHitAnimationEvent.HeadShoot:
                player.BallHitEvent(false);
                return;
            case BallHitAnimationEvent.TakeBallChest or BallHitAnimationEvent.TakeBallVolley:
                // The field is read when the moment comes, not now, so the ball goes to whoever
                // touched it last by then.
                match.WaitForMoment(1, () => { if (LastTouchedPlayer != null) Hold(LastTouchedPlayer); });
                timefollow = 1.5f;
                return;
        }
        // A high ball that meets a field footballer without a pending animation skips the speed
        // limit and the other tests of CheckPlayerTouch.
        if (!player.IsGK && player.ballHitAnimationEvent == BallHitAnimationEvent.None && Place.Position.Y > HighBall) TakeLoose(player);
        else CheckPlayerTouch(player, contact);
    }

    /// <summary>True when he has it under control.</summary>
    bool CheckPlayerTouch(PlayerBase player, in Contact contact)
    {
        var body = player.PlayerController;
        if (!body.IsPhysicsEnabled) return false;

        var at = Place.Position;
        // Must be read before StopMoving, as it stands for the speed of arrival. Keepers are
        // exempt from the limit that follows.
        LastPower = Velocity.Length();
        if (!player.IsGK && LastPower > MostControlled) return false; // it springs off him
        StopMoving();
        PushOff(player, at);
        if (player._caughtInOffside || player.IsAnim(PlayerAnimatorVariable.Volley180)) return false;
        if (player.IsAnim(PlayerAnimatorVariable.TackleSkill))
        {
            // The former holder is released before the tackler takes the ball. This branch skips
            // OnBallTouch and the control event.
            if (HolderPlayer != null) Release(0);
            Hold(player);
            return false;
        }

        // The angle is tested first, so OnBallTouch isn't asked about a ball more than 140 degrees
        // off his front.
        if (Helper.AngleWithTarget(at, body.EngineObject.Place) > BehindHim || !player.OnBallTouch(at.Y, Velocity.Flat().Length(), this))
        {
            if (player.IsGK) EventManager.Trigger(new KeeperHitTheBallButCouldNotControlEvent(player, Velocity.Length()));
            return false;
        }

        float impulse = contact.Impulse.Length();
        if (player.IsGK)
        {
            Hold(player);
            EventManager.Trigger(new KeeperSavesTheBallEvent(player, impulse));
            return true;
        }
        // When one of these conditions fails, for instance because somebody holds the ball, the
        // touch is still reported as control below.
        if (!player.LogicDisable && player.ballHitAnimationEvent == BallHitAnimationEvent.None && HolderPlayer == null && at.Y < HighBall) Hold(player);
        if (player.ballHitAnimationEvent is BallHitAnimationEvent.HeadPass or BallHitAnimationEvent.VolleyShoot or BallHitAnimationEvent.HeadShoot) player.BallHitEvent(false);
        ReportControl(player, impulse);
        return true;
    }

    /// <summary>A field footballer takes a ball that nobody holds.</summary>
    public void TakeLoose(PlayerBase player)
    {
        // There is no contact to read an impulse from, so it is mass times speed: 10 m/s at a mass
        // of 0.5 gives 5. Taken before Hold, which may change the speed.
        float impulse = Velocity.Length() * getRigidbody.Mass;
        Hold(player);
        ReportControl(player, impulse);
    }

    static void ReportControl(PlayerBase player, float impulse)
    {
        // A listener that throws is logged here, so the touch still runs to its end for the
        // caller.
        try { EventManager.Trigger(new PlayerControlBallEvent(player, impulse)); }
        catch (Exception e) { Log.Error("A listener of a controlled ball failed", e); }
    }

    /// <summary>A small push away from him; off the chest it drops to his feet.</summary>
    void PushOff(PlayerBase player, Vector3 at)
    {
        // Off the chest the push goes 2 along his front and 0.4 down. Otherwise it points from him
        // to the ball, level with the ground; the added 1 keeps it above zero for a resting ball.
        // A keeper gives no such push.
        if (player.IsAnim(PlayerAnimatorVariable.TakeBallChest))
        {
            var ahead = player.PlayerController.EngineCollider.Place.Forward;
            getRigidbody.Push(new(2 * ahead.X, -0.4f, 2 * ahead.Z));
        }
        else if (!player.IsGK) getRigidbody.Push((at - player.Position).Flat() * (Velocity.Length() + 1));
    }

    /// <summary>Who has just let it go can't touch it for a while.</summary>
    public void IgnoreCollisionTemporary(PlayerBase playerBase, float delayCollisionPlayer)
    {
        var body = playerBase.PlayerController;
        Ignore(body, true);
        if (!playerBase.IsGK) body.EnablePhysicStillLogicGame(false);
        playerBase.ManualBallHitCheck = false;
        // A delay of 0 means the default time, not none. The callback undoes the steps above, and
        // it sets the physics by what IsPhysicsEnabled says at that moment.
        Later.Call(delayCollisionPlayer == 0 ? IGNORE_COLLISION_TIME_FOR_BALL_HITTER : delayCollisionPlayer, () =>
        {
            playerBase.ManualBallHitCheck = true;
            Ignore(body, false);
            if (!playerBase.IsGK) body.EnablePhysicStillLogicGame(body.IsPhysicsEnabled);
        }, (Component)body);
    }

    void Ignore(IPlayerController body, bool ignore)
    {
        // The main collider and each box of the body are paired with the ball separately; one left
        // out would still touch it.
        Physics.Ignore(Collider, body.EngineCollider, ignore);
        foreach (var box in body.bodysCollider) Physics.Ignore(Collider, box, ignore);
    }

    /// <summary>0 and 1 lie behind the goal line at x = 0, 2 and 3 behind the other; odd ones in the far half. -1: not behind a goal line.</summary>
    public static int GetCornerIndex(Vector3 position)
    {
        var field = MatchManager.Current.SizeOfField;
        // The field's Y is its width, measured along z. On a field of 100 by 60, x = -1 and z = 40
        // give 1, x = 101 and z = 10 give 2. A ball exactly on a goal line gives -1.
        int side = position.Z > field.Y / 2 ? 1 : 0;
        return position.X < 0 ? side : position.X > field.X ? 2 + side : -1;
    }
}
