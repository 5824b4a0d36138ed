/*
 * Receives two kinds of clip events, a plain hit and a text command, and turns them into releases,
 * pushes, shots and effects. BallUpdateEvent drops commands from a man who does not hold the ball,
 * compares the rest with whole words, then hands what is left to ActOnWord, which looks for parts
 * of words and passes unknown ones to the body. Hand passes take two events: one arms
 * goalPassThrow, and the next BallHitEvent carries it out. EvemtForward only relays both events
 * from a model to its receiver.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Turns the events of a body's clips into actions on the ball.</summary>
public sealed class PlayerEventReceiver : Component
{
    /// <summary>
    /// Both are limits for Helper.AngleWithTarget: above 90 he turns before a volley, above 110 a
    /// free kick is shot at once.
    /// </summary>
    const float BackwardsShot = 110, VolleyTurn = 90; // degrees

    public IPlayerController? parentPlayer;
    /// <summary>
    /// Run by the "PushBall" event; when it is null that event does nothing.
    /// </summary>
    public Action? action; // once, at the next push
    /// <summary>
    /// Kept between events, so "GetRotation" can fix the direction early and a later "Kick_12_30"
    /// use it.
    /// </summary>
    public Vector3 Dir;
    public bool goalPassThrow; // the keeper's hand pass is armed
    /// <summary>
    /// True from a "GoalHandBallRelease" event until the next hit, or the next command he gets
    /// while holding the ball.
    /// </summary>
    public bool IsGoalHandBallRelease;

    protected override void Started() => parentPlayer = Object.Above<IPlayerController>(alsoHidden: true);

    /// <summary>The foot, the head or a hand meets the ball.</summary>
    public void BallHitEvent()
    {
        if (parentPlayer is not { BasePlayer: not null } body) return;
        // Read and cleared at once, so one release counts for one hit. If the ball has already
        // left the hands, an armed hand pass is not played and stays armed.
        bool hasLeftHands = IsGoalHandBallRelease;
        IsGoalHandBallRelease = false;
        if (!hasLeftHands && goalPassThrow)
        {
            // Disarmed before the pass, so a second hit event does not throw again.
            goalPassThrow = false;
            Ball.Current.GoalKickHolderBall = Ball._BallPlayerState.None;
            (Ball.Current.HolderPlayer?.ActivateBehaviour(nameof(GKDegage)) as GKDegage)?.PassAction();
        }
        body.BallHitEventCB(hasLeftHands);
    }

    /// <summary>Only the man with the ball acts on it.</summary>
    public void BallUpdateEvent(string data)
    {
        var ball = Ball.Current;
        if (parentPlayer is not { BasePlayer: { } me } body || ball.HolderPlayer != me) return;

        // Must come before the commands below: "GoalHandBallRelease" sets the flag again, and
        // clearing it afterwards would lose that.
        IsGoalHandBallRelease = false;
        // If no turn is needed, the same text goes on through the switch like any other.
        if (data.Contains("CheckVolleyDir") && TurnsForVolley(me)) return;
        // Whole words only, so "GoalHandBall" does not catch "GoalHandBallRelease", which reaches
        // ActOnWord.
        switch (data)
        {
            case "PushBall": Push(); break;
            case "GoalHandBall": ball.GoalKickHolderBall = Ball._BallPlayerState.Hold; break;
            case "BallRelease": LetBehind(me, ball); break;
            case "FarBallRelease": KnockAhead(me, ball); break;
            case "HeadPass": Hit(me, BallHitAnimationEvent.HeadPass); break;
            case "HeadShoot": Hit(me, BallHitAnimationEvent.HeadShoot); break;
            case "VolleyShoot": Hit(me, BallHitAnimationEvent.VolleyShoot); break;
            case "ActiveTrailSkill1Ball": TrailBall(); break;
            case "ActiveTrailCharacter": TrailCharacter(me, body); break;
            case "BallAnimStart": ball.isUpdateAnimBall = true; break;
            case "BallAnimEnd": ball.isUpdateAnimBall = false; break;
            case "EndFollow": ball.isUpdateVirtualBall = false; break;
            // Swallowed here, otherwise they would end up in the body's BallUpdateEventCB.
            case "Start" or "End": break;
            default: ActOnWord(data, me, body, ball); break;
        }
    }

    /// <summary>
    /// The first part that matches wins, so order counts: a text with "BeginCheckFoot" never gets
    /// as far as the test for "Kick", though it may contain both.
    /// </summary>
    void ActOnWord(string data, PlayerBase me, IPlayerController body, Ball ball)
    {
        if (data.Contains("BeginCheckFoot")) BeginCheckFoot(data, me, body.Animator);
        else if (data.Contains("EndCheckFoot")) body.Animator.gkIkController?.EndKick();
        else if (data.Contains("GoalHandPassRight")) ArmHandPass(Ball._BallPlayerState.HoldRightHand);
        else if (data.Contains("GoalHandPassLeft")) ArmHandPass(Ball._BallPlayerState.HoldLeftHand);
        else if (data.Contains("GoalHandBallRelease"))
        {
            IsGoalHandBallRelease = true;
            Free(ball, me, ignoreFor: 2, force: 10, angle: 0);
        }
        else if (data.Contains("GoalPutBall"))
        {
            ball.GoalKickHolderBall = Ball._BallPlayerState.Put;
            Later.Call(3, () => { if (Neighbours.InputMobile is { } controls) controls.isWaitAction = false; }, this);
        }
        else if (data.Contains("GetRotation") || data.Contains("Kick")) KickAtAngle(data, body, ball);
        else if (data.Contains("RightToLeftStartGetBall")) ball.pointsFollow = PlacesOf(body.playerBallPoint.RightToLeft45Points);
        else if (data.Contains("LeftToRightStartGetBall")) ball.pointsFollow = PlacesOf(body.playerBallPoint.LeftToRight45Points);
        else if (data.Contains("StartFollow")) Later.Call(0.1f, () => ball.isUpdateVirtualBall = true, this);
        else body.BallUpdateEventCB(data);
    }

    /// <summary>
    /// Takes the positions of this moment; the array does not move along with the body afterwards.
    /// </summary>
    static Vector3[] PlacesOf(SceneObject[] points) => [.. points.Select(point => point.Place.Position)];

    /// <summary>With his back to the goal he turns first.</summary>
    static bool TurnsForVolley(PlayerBase me)
    {
        // At 120 degrees he turns and the volley waits; at exactly 90 he plays on.
        if (Helper.AngleWithTarget(me.TargetGoalNet, me.PlayerController.EngineObject.Place) <= VolleyTurn) return false;
        me.PlayerController.Animator.SetTrigger(PlayerAnimatorVariable.volley180skill1, false, true);
        Suspend(me);
        return true;
    }

    /// <summary>
    /// Shared by the turn before a volley and the backwards free kick, so a changed time affects
    /// both.
    /// </summary>
    static void Suspend(PlayerBase me)
    {
        me.RunLogicInNextLoopTime(0.25f, checkByAnimDone: true);
        me.DisablePlayerLogicForAWhile(1.5f, checkByAnimDone: true);
        me.DisablePlayerForAWhile(3, checkByAnimDone: true);
    }

    /// <summary>A free kick aimed far off his run-up is played as a shot of its own.</summary>
    static void BeginCheckFoot(string data, PlayerBase me, PlayerAnimator animator)
    {
        if (animator.checkFootEventStart)
        {
            // Cleared whatever the angle turns out to be, so the check is made once each time the
            // flag is set.
            animator.checkFootEventStart = false;
            var velocity = me.targetBallHitVector;
            if (Helper.AngleWithTarget(velocity * 7, me.PlayerController.EngineObject.Place) > BackwardsShot)
            {
                animator.ExtraTimeDelayCheck = 0.25f;
                me.Shoot(velocity, velocity * 7, isPass: true);
                Suspend(me);
                // Set after Shoot and Suspend, so that it stands over any value they leave. The
                // return then skips BeginKick.
                me.ballHitAnimationEvent = BallHitAnimationEvent.ShootFreeKick;
                return;
            }
        }
        // "BeginCheckFootL" contains "CheckFootL" and means the left foot; any other ending means
        // the right.
        animator.gkIkController?.BeginKick(withLeftFoot: data.Contains("CheckFootL"));
    }

    void Push()
    {
        // Emptied before the call, so the callback may set a new action for the next push without
        // losing it.
        var push = action;
        action = null;
        push?.Invoke();
    }

    void ArmHandPass(Ball._BallPlayerState hand)
    {
        goalPassThrow = true;
        Ball.Current.GoalKickHolderBall = hand;
    }

    /// <summary>
    /// Hold and holder are given up first, then the force acts on a loose ball. Angle 0 pushes it
    /// ahead of him, 180 behind him.
    /// </summary>
    static void Free(Ball ball, PlayerBase me, float ignoreFor, float force, float angle)
    {
        ball.GoalKickHolderBall = Ball._BallPlayerState.None;
        ball.Release(ignoreFor);
        ball.AddForceAtAngle(me.PlayerController.EngineObject.Place, ball.getRigidbody, force, angle);
    }

    static void LetBehind(PlayerBase me, Ball ball)
    {
        // Both times follow the clock's scale: at 0.5 the ball ignores for 0.75 and he is disabled
        // for 0.25.
        Free(ball, me, Clock.Scale * 1.5f, force: 15, angle: 180);
        me.DisablePlayerForAWhile(Clock.Scale * 0.5f, checkByAnimDone: true);
    }

    void KnockAhead(PlayerBase me, Ball ball)
    {
        Free(ball, me, ignoreFor: 0.5f, force: 15, angle: 0);
        if (me.ActivateBehaviour(nameof(BallChasingBehaviour)) is not BallChasingBehaviour chase) return;
        // Forced for 0.5, as long as the ignoreFor given to Free above; keep the two in step.
        chase.ForceBehaviour = true;
        chase.isInitSpeed = MovementType.BestHeCanDo;
        Later.Call(0.5f, () => chase.ForceBehaviour = false, this);
    }

    static void Hit(PlayerBase me, BallHitAnimationEvent hit)
    {
        // Set before the callback, so that it can be read there. This way round BallHitEvent
        // leaves an armed hand pass untouched.
        me.ballHitAnimationEvent = hit;
        me.PlayerController.BallHitEventCB(false);
    }

    /// <summary>"GetRotationKick_12_30" pushes the ball with force 12 at 30 degrees from where he faces now.</summary>
    void KickAtAngle(string data, IPlayerController body, Ball ball)
    {
        if (data.Contains("GetRotation")) Dir = body.Forward;
        if (!data.Contains("Kick")) return;

        // "GetRotationKick_12_30" splits into three words, with force 12 and angle 30 in second
        // and third place. "GetRotation_Kick_12_30" would put "Kick" where the force belongs and
        // end in the error below.
        string[] words = data.Split('_');
        // A decimal point is read alike whatever the language of the device.
        var invariant = System.Globalization.CultureInfo.InvariantCulture;
        if (words.Length < 3 || !float.TryParse(words[1], invariant, out float force) || !float.TryParse(words[2], invariant, out float angle))
        {
            Log.Error($"{Object}: clip event \"{data}\" names no force and angle");
            return;
        }
        var rolling = ball.getRigidbody;
        // A kinematic body does not answer to forces, and old speed or spin would add to the push,
        // so all of that is reset before the force.
        rolling.IsKinematic = false;
        ball.Collider.IsEnabled = true;
        rolling.Velocity = rolling.Spin = Vector3.Zero;
        ball.AddForceAtAngle(Dir, rolling, force, angle);
    }

    static void TrailBall()
    {
        const string Effect = "trailskill1ball";
        // Without the hidden ball copy the effect is neither played nor recorded.
        if (StadiumManager.Instance?.BallHidden is not { } copy) return;
        copy.IsOn = true;
        Neighbours.Effects?.PlayEffectSkill(Effect, Vector3.Zero, copy);
        Neighbours.Recorder?.AddEvent("SpawnEffect", $$"""{"effectName":"{{Effect}}"}""", expire: Neighbours.Effects?.LifetimeOf(Effect) ?? 0);
    }

    static void TrailCharacter(PlayerBase me, IPlayerController body)
    {
        if (Neighbours.Recorder is { } recorder)
            recorder.AddEvent("SpawnEffect", $$"""{"effectName":"ActiveTrailCharacter","playerID":{{recorder.IdOf(me)}}}""", expire: 2);
        // The trail's 2 matches the expiry recorded above, so a change belongs in both. The
        // callback puts his speed boost back to 1.
        Neighbours.Effects?.SetTrail(body.EngineObject, 2, () => me.speedMoveBoost = 1);
    }
}

/// <summary>Passes the events of a model's clips on to the footballer it belongs to.</summary>
public sealed class EvemtForward : Component
{
    /// <summary>
    /// Must be set before a clip sends an event, since both methods use it without a null check.
    /// </summary>
    public PlayerEventReceiver playerEventReceiver = null!;

    public void BallHitEvent() => playerEventReceiver.BallHitEvent();
    public void BallUpdateEvent(string data) => playerEventReceiver.BallUpdateEvent(data);
}
