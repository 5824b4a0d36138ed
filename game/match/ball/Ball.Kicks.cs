/*
 * Turns a pass, a cross or a shot into a velocity and gives it to the ball. Pass and Cross turn
 * the target by an error of skill and solve a ballistic arc to it; Shoot takes a finished
 * velocity. These three first call LeaveClips, so that no clip goes on moving the ball, and then
 * BallHit, which settles offside, releases the holder, replaces the old motion and adds the curl.
 * ShootFromClip picks a point of the goal and leaves the hit to the player's BallHitEvent.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Every kick: aimed by skill, it frees the ball and sets its velocity at once.
public sealed partial class Ball
{
    const float KickOffStartsPlayAfter = 0.5f; // s
    const int CrossEventPower = 2;

    public float crossHeight; // upward speed of the last cross
    public Vector3 CrossTarget { get; private set; } // where it should come down
    public PlayerBase? playerAction; // whose clip acts on the ball

    /// <summary>Turns a direction by the error of a footballer with this skill (0..100).</summary>
    /// <param name="maxErrorAngle">Degrees at most; -1 sets no limit.</param>
    public static Vector3 ApplyDirectionError(Vector3 targetDir, float skill, float maxErrorAngle) =>
        Vector3.Transform(targetDir, GetDirectionError(targetDir.Length(), skill, maxErrorAngle));

    public static Quaternion GetDirectionError(float velocityMagnitude, float skill, float maxAngleError)
    {
        var settings = EngineSettings.Current;
        if (!settings.IsDirectionErrorEnabled) return Quaternion.Identity;

        float most = settings.DirectionErrorModByVelocityCurve.At(velocityMagnitude) * settings.DirectionErrorSkillModCurve.At(skill / 100);
        // At least a quarter of the largest error is made: with 8 degrees at most it lies between
        // 2 and 8, and a limit of 3 then cuts it to 3 or less.
        float error = Chance.Float(0.25f * most, most);
        if (maxAngleError > 0 && maxAngleError < error) error = maxAngleError;
        // Both turns have the same size and draw their signs apart, so the ball errs toward a
        // corner and not just to a side.
        float side = Chance.Int(0, 10) > 4 ? -error : error, height = Chance.Int(0, 10) > 4 ? -error : error;
        return Geometry.FromEuler(height, side, 0);
    }

    /// <summary>The target keeps its distance and turns by the error.</summary>
    public void ApplyError(ref Vector3 target, float skill)
    {
        var from = Place.Position;
        var way = target - from;
        target = from + way.Length() * ApplyDirectionError(Geometry.Direction(way), skill, -1);
    }

    /// <summary>The kick that leaves at an angle (degrees) and comes down at the target.</summary>
    public static Vector3 calcBallisticVelocityVector(Vector3 source, Vector3 target, float angle)
    {
        // Speed comes from the range of a throw, v² = reach · g / sin(2 · angle). At 45 degrees,
        // 20 m on level ground and a g of 9.81 that is the root of 196.2, about 14 m/s. The angle
        // must lie between 0 and 90, both excluded, as slope and sine divide.
        float radians = float.DegreesToRadians(angle), slope = MathF.Tan(radians);
        var way = (target - source).Flat();
        float distance = way.Length();
        var direction = Geometry.Direction(way with { Y = distance * slope });
        if (direction == Vector3.Zero) return Vector3.Zero;

        // The height of the target is met by lengthening the reach: 1 m higher at 45 degrees adds
        // 0.5 m. A target so low that the reach falls below zero gives NaN, which BallHit drops.
        float reach = distance + 0.5f * (target.Y - source.Y) / slope;
        return direction * MathF.Sqrt(reach * Physics.Gravity.Length() / MathF.Sin(2 * radians));
    }

    /// <summary>A ball that is met high leaves lower.</summary>
    public Vector3 HeightRemovalByHeight() => new(0, EngineSettings.Current.ShootHeightByBallHeightCurve.At(Place.Position.Y), 0);

    public void Pass(Vector3 target, PlayerBase hitter, float speedMod, bool ignoreOffside)
    {
        var settings = EngineSettings.Current;
        var from = Place.Position;
        // Measured before the error, so the intended distance sets skill, angle and power. Passing
        // 80 and long ball 60 with isLong at 0.25 give a skill of 75.
        float distance = Vector3.Distance(from, target), isLong = settings.LongBallSkillPercentageAtDistance(distance);
        ApplyError(ref target, float.Lerp(hitter.MatchPlayer.ActualPassing, hitter.MatchPlayer.ActualLongBall, isLong));

        var velocity = calcBallisticVelocityVector(from.Flat(), target, settings.PassHeight(distance));
        LeaveClips();
        BallHit(hitter, velocity * settings.PassPowerDistanceCurve.At(distance) * speedMod, ignoreOffside);
        MatchManager.Current.DelayBehaviourSelectionByReactionSkill();
        playerKick = hitter;
    }

    public void Cross(Vector3 target, PlayerBase playerBase, bool ignoreOffside)
    {
        var match = MatchManager.Current;
        var settings = EngineOptions_CrossBallSettings.Current;
        ApplyError(ref target, playerBase.MatchPlayer.GetCrossing);
        LeaveClips();

        var from = playerBase.Position;
        var point = settings.CrossPoint(from, target);
        float angle = EngineSettings.Current.CrossHeight(Vector3.Distance(from, point)) + Place.Position.Y - HeightRemovalByHeight().Length();
        var velocity = calcBallisticVelocityVector(Place.Position, point, angle);
        crossHeight = velocity.Y;
        playerKick = playerBase;
        // Read before BallHit, which releases the holder and may change this.
        bool isThrowIn = playerBase.IsThrowHolder;
        BallHit(playerBase, velocity, ignoreOffside);
        match.DelayBehaviourSelectionByReactionSkill();
        if (!isThrowIn) EventManager.Trigger(new PlayerCrossEvent(playerBase, CrossEventPower));

        CrossTarget = settings.TargetPointForDrag(from, point).Flat();
        // The marker stays 1 inside the field's edge: with fieldEndX at 100, a point at 103 shows
        // at 99.
        if (crossIndicator != null)
            crossIndicator.Place.Position = new(Math.Clamp(point.X, 1, match.fieldEndX - 1), 0.05f, Math.Clamp(point.Z, 1, match.fieldEndY - 1));
        IsOnCrossMode = true;
        _crossEnds = Clock.RealTime + CrossShownFor;
    }

    public void Shoot(Vector3 velocity, PlayerBase hitter)
    {
        LeaveClips();
        playerKick = hitter;
        BallHit(hitter, velocity, ignoreOffside: false);
    }

    void LeaveClips()
    {
        IsMoveToTarget = followBallAnim = followHItCollision = isUpdateVirtualBall = false;
        getRigidbody.UsesGravity = Collider.IsEnabled = true;
    }

    public void BallHit(PlayerBase hitter, Vector3 velocity, bool ignoreOffside)
    {
        // Returns before anything here changes, so a holder still has the ball.
        if (float.IsNaN(velocity.Length())) return;

        var match = MatchManager.Current;
        foreach (var keeper in match.Keepers)
            if (keeper.IsAnim(PlayerAnimatorVariable.KeeperDef)) keeper.PlayerController.Animator.SetTrigger(PlayerAnimatorVariable.empty, false, false);
        if (HolderPlayer is { } holder)
        {
            holder.listPath.Clear();
            holder.currentPointIndex = 0;
        }
        match.WaitForMoment(KickOffStartsPlayAfter, () => StartPlay(match));

        // Must precede Release: the setter frees the holder's body as well, and after the release
        // there is no holder to reach.
        IsPhysicsEnabled = true;
        velocity -= HeightRemovalByHeight();
        if (ignoreOffside) match.ResetOffsides();
        else match.AssignOffsides(hitter.GameTeam, hitter);
        // Uses up a time set for this one release; it is then cleared so that the next kick gets
        // the usual one.
        Release(timeIrnogeColl);
        timeIrnogeColl = 0;
        PlayerHitBall = hitter;
        match.PosTarget = Vector3.Zero;

        StopMoving();
        float slowest = EngineSettings.Current.Ball_MinHitVelocity;
        // With a least speed of 5, a kick of 2 leaves at 5 in its own direction.
        if (velocity.Length() < slowest) velocity = Geometry.Direction(velocity) * slowest;
        getRigidbody.AddVelocity(velocity);
        Curl(velocity);
        OnBallHit?.Invoke(hitter.GameTeam);
    }

    static void StartPlay(MatchManager match)
    {
        if (!match.isPenaltyMode && !match.FoulAction) match.isPenalty = match.isDirectFreeKick = false;
        if (match.MatchFlags == MatchStatus.WaitingForKickOff) match.MatchFlags = MatchStatus.Playing;
    }

    void Curl(Vector3 velocity)
    {
        if (Neighbours.SwipePass is not { } swipe || swipe.spinY == 0) return;
        if (_curl != null)
        {
            _curl.IsEnabled = true;
            _curl.Launch(velocity, new(0, swipe.spinY, 0));
        }
        // A swipe's spin serves one kick; it is cleared even when there is no _curl to launch.
        swipe.spinY = 0;
    }

    /// <summary>A push for one physics step, turned from a direction.</summary>
    public void AddForceAtAngle(Vector3 Dir, RigidBody rigidbody, float force, float angle) => rigidbody.Push(Dir.Turned(angle) * force);

    /// <summary>Stops the ball and pushes it on, seen from a footballer: 0 ahead of him, 180 behind.</summary>
    public void AddForceAtAngle(Placement player, RigidBody rigidbody, float force, float angle)
    {
        rigidbody.IsKinematic = false;
        rigidbody.Velocity = rigidbody.Spin = Vector3.Zero;
        rigidbody.Push(player.Forward.Turned(angle) * force);
    }

    /// <summary>What a skill clip does with the ball: follow it, or shoot.</summary>
    public void BallEventAnimation(string[] eventBall, PlayerBase player)
    {
        playerAction = player;
        // Needs two entries or more: the first names the skill, the second the act. Any other act
        // sets just playerAction.
        if (eventBall[1] == "followballanim")
        {
            IsMoveToTarget = followBallAnim = true;
            IsPhysicsEnabled = false;
        }
        if (eventBall[1] == "shoot") ShootFromClip(player, isStrong: eventBall[0] == "skill1");
    }

    void ShootFromClip(PlayerBase player, bool isStrong)
    {
        LeaveClips();
        IsPhysicsEnabled = true;
        player.CurrentAct = Acts.Shoot;
        if (player.GetBehaviour(nameof(ShootingBehaviour)) is not { } shooting) return;

        // A choice of 0 or more is the user's; -1, also when there are no controls, leaves the
        // point to the goal.
        int chosen = Neighbours.InputMobile?.indexTargetShooting ?? -1;
        var goal = shooting.targetGoalNet;
        var (point, freeAngle) = chosen >= 0
            ? goal.GetShootingVectorTarget(player, shooting.opponents, false, chosen)
            : goal.GetShootingVector(player, shooting.opponents, false);
        if (point == null) return;

        player.Stop(0);
        float power = EngineOptions_ShootingSettings.Current.shootPowerModByAngleFree.At(freeAngle);
        if (isStrong) player.ballHitAnimationEvent = BallHitAnimationEvent.ShootCanon;
        else player.multiShoot = 1;
        var velocity = goal.GetShootingVectorFromPoint(player, point.Place.Position);
        // A multiShoot of 2 doubles X and Z but leaves Y, so the shot gets flatter.
        player.targetBallHitVector = velocity * power * new Vector3(player.multiShoot, 1, player.multiShoot);
        player.BallHitEvent(false);
    }
}
