using System.Collections;
using System.Numerics;
using Turf;

namespace Touchline;

// Balls that come through the air: which clip takes them, and when it must begin to meet them.
public sealed partial class PlayerAnimator
{
    const float Reach = 0.4f, SideStep = 3, MostTooHigh = 0.45f; // m, m/s: how far from the ball's way a clip still meets it
    const float StepBack = 0.02f; // s

    /// <summary>A ball in the air will be where a clip can meet it.</summary>
    /// <param name="Seconds">Until then.</param>
    /// <param name="Off">How far he has to step aside for it.</param>
    readonly record struct Meeting(float Seconds, float ContactTime, Vector3 Off);

    /// <summary>Takes a ball that comes through the air: volley, chest or head. 0 when he lets it come.</summary>
    public float playTakeBall(float ballHoldTime)
    {
        var me = playerController.BasePlayer;
        var ball = Ball.Current.Place.Position;
        float height = ball.Y - 0.25f, reach = triggerDistance + 1;
        if (me.IsGK || height <= 0.3f) return 0;

        if (height < volleyHeight && IsNear(footPoint, ball, reach)) return Volley(me);
        if (height > chestHeight && height < headingHeight && IsNear(chestPoint, ball, reach))
        {
            if (MeetingAt(PlayerAnimatorVariable.TakeBallChest) is not { } meeting) return 0;
            me.DisablePlayerLogicForAWhile(0.25f, checkByAnimDone: false);
            Meet(PlayerAnimatorVariable.TakeBallChest, meeting, untilDone: false);
            return 0.5f;
        }
        if (height <= headingHeight || !IsNear(headPoint, ball, reach)) return 0;
        return Head(me, isJump: height > headingHeight + 0.2f);
    }

    static bool IsNear(SceneObject point, Vector3 ball, float reach) => Vector3.DistanceSquared(point.Place.Position, ball) < reach * reach;

    float Volley(PlayerBase me)
    {
        if (MeetingAt(PlayerAnimatorVariable.Volley_R) is not { } meeting) return 0;
        if (ShotOf(me, out var velocity) is not { } target || Helper.AngleWithTarget(target, playerController.Place) >= ShotInFront) return 0;
        me.targetBallHitVector = velocity;
        me.DisablePlayerLogicForAWhile(1, checkByAnimDone: true);
        me.RunLogicInNextLoopTime(0.25f, checkByAnimDone: true);
        Meet(PlayerAnimatorVariable.Volley_R, meeting);
        me.ballHitAnimationEvent = BallHitAnimationEvent.VolleyShoot;
        return 1.02f;
    }

    float Head(PlayerBase me, bool isJump)
    {
        if (MeetingAt(isJump ? PlayerAnimatorVariable.JumpHeadRight : PlayerAnimatorVariable.StandHeadRight) is not { } meeting) return 0;
        Vector3 target;
        if (ShotOf(me, out var velocity) is { } shot)
        {
            target = shot;
            me.targetBallHitVector = velocity;
            me.ballHitAnimationEvent = BallHitAnimationEvent.HeadShoot;
        }
        else if (PassOf(me) is { } pass)
        {
            target = me.targetBallHitVector = pass;
            me.ballHitAnimationEvent = BallHitAnimationEvent.HeadPass;
        }
        else return 0;

        bool isPass = me.ballHitAnimationEvent == BallHitAnimationEvent.HeadPass;
        me.Stop(0.5f);
        me.DisablePlayerLogicForAWhile(isJump && isPass ? 1.5f : 1, checkByAnimDone: true);
        me.RunLogicInNextLoopTime(0.25f, checkByAnimDone: true);
        bool isLeft = Helper.IsLeftOrRIght(target, playerController.Place) == "Left";
        Meet(isJump
            ? isLeft ? PlayerAnimatorVariable.JumpHeadLeft : PlayerAnimatorVariable.JumpHeadRight
            : isLeft ? PlayerAnimatorVariable.StandHeadLeft : PlayerAnimatorVariable.StandHeadRight, meeting);
        return isJump ? 1.01f : 1;
    }

    static Vector3? ShotOf(PlayerBase me, out Vector3 velocity)
    {
        velocity = Vector3.Zero;
        if (me.GetBehaviour(nameof(ShootingBehaviour)) is not ShootingBehaviour shooting) return null;
        shooting.CanShoot(out var target, out velocity);
        return target == Vector3.Zero ? null : target;
    }

    Vector3? PassOf(PlayerBase me)
    {
        if (me.GetBehaviour(nameof(PassingBehaviour)) is not PassingBehaviour passing) return null;
        passing.CanPass(out var target, out PowerPass);
        return target == Vector3.Zero ? null : target;
    }

    /// <summary>Null when the ball won't come by, or comes later than the clip needs.</summary>
    Meeting? MeetingAt(PlayerAnimatorVariable clip)
    {
        if (Moves.Find(Names[(int)clip])?.FirstContact is not { } contact) return null;
        var me = playerController.Place;
        var wanted = me.Position + me.DirectionToWorld(contact.Ball with { X = 0 });
        var ball = Ball.Current;
        float least = float.MaxValue;
        Meeting? best = null;
        for (float time = 0; time <= contact.Seconds + StepBack; time += StepBack)
        {
            var off = ball.Place.Position + ball.Velocity * time + Physics.Gravity * (time * time / 2) - wanted;
            float aside = off.Flat().Length(), above = MathF.Abs(off.Y);
            float effort = aside + 3 * above; // he can step aside, but not grow
            if (effort >= least) continue;
            least = effort;
            best = aside < Reach + SideStep * time && above < MostTooHigh ? new(time, contact.Seconds, off.Flat()) : null;
        }
        return best is { } meeting && meeting.Seconds <= contact.Seconds ? best : null;
    }

    /// <summary>Begins a clip so that its contact comes with the ball, and steps under it.</summary>
    void Meet(PlayerAnimatorVariable clip, Meeting meeting, bool untilDone = true)
    {
        animator.GiveHeadStart(HashOf(clip), meeting.ContactTime - meeting.Seconds);
        SetTrigger(clip, false, untilDone);
        Run(StepUnder(meeting));
    }

    IEnumerator StepUnder(Meeting meeting)
    {
        var from = playerController.Position;
        for (float time = 0; time < meeting.Seconds;)
        {
            yield return null;
            time += Clock.FrameTime;
            playerController.SetInstantPosition(from + meeting.Off * Math.Clamp(time / MathF.Max(meeting.Seconds, 0.01f), 0, 1));
        }
    }
}
