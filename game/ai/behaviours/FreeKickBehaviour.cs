/*
 * Runs a free kick or penalty from the wait to the strike. Behave decides whose turn it is to act:
 * a user's kick waits for FreeKickActionStart, a computer's for timeDelay, and
 * AutoFreeKickActionStart skips both. Kick then gets a velocity from ShotAtGoal or Pass, lets a
 * user's swipe replace it, and hands it to Finish, which stores it for the hit animation and
 * resets the state. While the taker turns or has no velocity yet, Behave returns true and the next
 * call tries again.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Takes free kicks and penalties: a shot over the wall, a shot from the spot, or a pass.</summary>
public sealed class FreeKickBehaviour : BaseBehaviour
{
    const float WallHeight = 1.8f, WallDistance = 9.15f, ShotPeak = 2.5f, ShotForce = 1.1f;
    const float Attackers = 0.8f;

    /// <summary>The user has chosen; his kick comes next.</summary>
    public bool FreeKickActionStart;

    /// <summary>The user's time is up; the computer kicks for him.</summary>
    public bool AutoFreeKickActionStart;

    /// <summary>Seconds that a computer's taker still waits.</summary>
    public float timeDelay;

    /// <summary>
    /// _isDelayDrawn makes the wait be drawn once per kick and not on each tick; ActionDone blocks
    /// a second strike for 3 s after the first.
    /// </summary>
    bool _isDelayDrawn, ActionDone;
    /// <summary>
    /// Kept while the taker turns, since a fresh random aim on each tick would move the direction
    /// he turns to. Finish empties it for the next kick.
    /// </summary>
    Vector3? shootingTarget;

    public override bool Behave(bool isAlreadyActive)
    {
        if (!Player.IsFreeKickHolder) return ActionDone = _isDelayDrawn = false;
        if (Player.LogicDisable || !Player.IsHoldingBall) return false;

        if (!_isDelayDrawn)
        {
            _isDelayDrawn = true;
            timeDelay = Chance.Float(0, 2);
            if (!Player.PlayerController.IsPhysicsEnabled) Player.PlayerController.IsPhysicsEnabled = true;
        }
        timeDelay = MathF.Max(timeDelay - deltaTime, 0);

        if (!AutoFreeKickActionStart)
        {
            if (FreeKickActionStart) return Kick(isUsers: true);
            // The user's side waits here without limit; only one of the two start flags gets it
            // past this line.
            if (Player.GameTeam == MatchManager.Current.UserTeam || timeDelay > 0) return true;
        }
        // A waiting input holds back the automatic kick too. Without an InputMobile the kick goes
        // ahead.
        return Neighbours.InputMobile is { isWaitAction: true } || Kick(isUsers: false);
    }

    bool Kick(bool isUsers)
    {
        if (ActionDone) return true;
        var match = MatchManager.Current;
        match.SetKinematicPlayers(false);
        Player.CurrentAct = Acts.FreeKick;

        Vector3? velocity = Player.isDirectFreeKick ? ShotAtGoal(isUsers, out bool isTurning) : Pass(isUsers, out isTurning);
        if (isTurning) return true;
        // A swipe overrides even a computed shot at goal. Its force is set to zero once read, so
        // that it can't strike twice.
        if (isUsers && Neighbours.SwipePass is { } swipe && swipe.Force != Vector3.Zero)
        {
            velocity = swipe.Force;
            swipe.Force = Vector3.Zero;
        }
        // A user's pass without a swipe and a computer's pass without a receiver both end here and
        // are tried again on the next call.
        if (velocity is not { } hit) return true; // nothing to strike yet

        Player.PlayerController.Animator.SetTrigger(Footed(hit), false, true);
        Finish(match, hit);
        return false;
    }

    void Finish(MatchManager match, Vector3 hit)
    {
        var taker = Player;
        // The ball isn't struck here: the vector and the event are left on the taker for his hit
        // animation.
        taker.targetBallHitVector = hit;
        taker.ballHitAnimationEvent = BallHitAnimationEvent.ShootFreeKick;
        // Sets the event once more after 0.25 s, but only if the ball is still with him.
        match.WaitForMoment(0.25f, () => { if (taker.IsHoldingBall) taker.ballHitAnimationEvent = BallHitAnimationEvent.ShootFreeKick; });
        taker.RunLogicInNextLoopTime(3, true);
        taker.DisablePlayerLogicForAWhile(3, true);
        taker.DisablePlayerForAWhile(4, true);

        shootingTarget = null;
        ActionDone = true;
        // ActionDone comes down after the same 3 s for which the taker's logic is off.
        Later.Call(3, () => ActionDone = false);
        match.FoulAction = match.isDirectFreeKick = false;
        ForceBehaviour = FreeKickActionStart = AutoFreeKickActionStart = _isDelayDrawn = false;
    }

    PlayerAnimatorVariable Footed(Vector3 way) => Player.PlayerController.Animator.FootedAnim(PlayerAnimatorVariable.freekick_R, way);

    Vector3? ShotAtGoal(bool isUsers, out bool isTurning)
    {
        var aim = shootingTarget ??= AimPoint(isUsers);
        Player.GameTeam.KeepPlayerBehavioursForAShortTime();
        Player.CurrentAct = Acts.Shoot;
        Player.Stop(deltaTime);
        isTurning = !Player.LookTo(deltaTime, aim - Player.Position, Vector3.Zero);
        if (isTurning)
        {
            // Runs on each tick of the turn, so forward team-mates are already moving when the
            // ball is struck.
            foreach (var mate in Player.GameTeam.GamePlayers)
                if (mate != Player && mate.PlayerFieldProgress > Attackers) mate.ActivateBehaviour(nameof(BallChasingWithoutCondition));
            return null;
        }
        return MatchManager.Current.isPenalty ? Penalty(aim) : OverWall(aim);
    }

    Vector3 AimPoint(bool isUsers)
    {
        // The better his crossing, the rarer a draw above it and so a deliberate miss.
        bool misses = Player.MatchPlayer.GetCrossing < Chance.Int(0, EngineSettings.Current.MaxCrossing);
        var (point, _) = isUsers && Neighbours.InputMobile is { } input
            ? targetGoalNet.GetShootingVectorTarget(Player, opponents, misses, input.indexTargetShooting)
            : targetGoalNet.GetShootingVector(Player, opponents, misses);
        // Without a chosen point he aims at the goal's own position.
        return point?.Place.Position ?? targetGoalNet.Position;
    }

    Vector3 Penalty(Vector3 aim)
    {
        MatchManager.Current.JustShoot = true;
        var man = Player.MatchPlayer;
        var settings = EngineSettings.Current;
        // A shooting power of 80% of the maximum gives 16; 75% or less gives 15.
        float power = Math.Clamp(man.ActualShootPower / settings.MaxPowerShooting * 20, 15, 20); // only the very best reach 20
        var target = Helper.GetRandomDeviationTarget(aim, 0.1f, 0.5f, man.ActualBallControl / settings.MaxBallControl);
        return CalculateDirectKickVelocity(ball.Place.Position, target, power, MathF.Abs(Physics.Gravity.Y));
    }

    Vector3 OverWall(Vector3 aim)
    {
        // The distance of the first man in the wall replaces this default; it stays when no
        // opponent is a waller.
        float fence = WallDistance;
        foreach (var opponent in opponents)
        {
            if (!opponent.IsWaller) continue;
            fence = Helper.DistanceXZ(Player.Position, opponent.Position);
            break;
        }
        var target = Helper.GetRandomDeviationTarget(aim, 0.1f, 1, Player.MatchPlayer.ActualBallControl / EngineSettings.Current.MaxBallControl);
        return CalculateVelocity(ball.Place.Position, target, fence, WallHeight, ShotPeak, ShotForce);
    }

    /// <summary>The user passes with a swipe; without one there is nothing to strike.</summary>
    Vector3? Pass(bool isUsers, out bool isTurning)
    {
        isTurning = false;
        // Null lets Kick use the swipe, which it reads after this returns.
        if (isUsers) return null;
        var brain = PassKick.Brain(Player);
        brain.myGoal = goalNet.Position;
        if (brain.GetBestPassFreeKick(Player, Player.GameTeam.GamePlayers, opponents, targetGoalNet.Position, 3) is not { } pass) return null;
        Player.PassingTarget = (PlayerBase)pass.Receiver;
        ball.TargetPass = pass.TargetPosition;
        Player.PlayerController.Animator.passRS = pass;
        return pass.AppliedForce;
    }

    /// <summary>Up over the wall and down to the target.</summary>
    public static Vector3 CalculateVelocity(Vector3 origin, Vector3 target, float fenceDistance, float fenceHeight, float arcHeight, float forceMultiplier)
    {
        float gravity = MathF.Abs(Physics.Gravity.Y), rise = target.Y - origin.Y;
        // The peak is measured from the ball and lies at least 0.1 m above the target, so there is
        // always a way down. With gravity 9.81, a level target and a peak of 2.5, the ball rises
        // for 0.71 s at 7 m/s.
        float peak = MathF.Max(rise + 0.1f, arcHeight), timeUp = MathF.Sqrt(2 * peak / gravity), up = gravity * timeUp;
        float timeDown = MathF.Sqrt(2 * MathF.Max(peak - rise, 0.01f) / gravity);
        // Ground speed is distance over total flight time: 20 m in 1.43 s is 14 m/s. The lower
        // bounds keep the divisions here and at the fence away from zero.
        float along = MathF.Max(Helper.DistanceXZ(origin, target) / MathF.Max(timeUp + timeDown, 0.01f), 0.01f);

        float atFence = fenceDistance / along;
        // In that example the ball reaches a fence at 9.15 m after 0.65 s, about 2.5 m up, and
        // clears 1.8 m. A ball that is too low gets 10% more upward speed.
        if (up * atFence - 0.5f * gravity * atFence * atFence < fenceHeight) up *= 1.1f;

        var result = (Geometry.Direction((target - origin).Flat()) * along + Vector3.UnitY * up) * forceMultiplier;
        // Zero gravity, for one, makes the upward speed not a number; the ball then gets a plain
        // upward kick.
        return float.IsNaN(result.Length()) ? new(0, 5, 0) : result;
    }

    /// <summary>Straight at the target with this speed along the ground.</summary>
    public static Vector3 CalculateDirectKickVelocity(Vector3 origin, Vector3 destination, float initialForce, float gravity) =>
        Helper.CalculateDirectKickVelocity(origin, destination, initialForce, gravity);

    /// <summary>The flattest kick that passes over a wall and comes down at the target; none up to 35 degrees.</summary>
    public static Vector3 CalculateVelocity1(Vector3 origin, Vector3 target, float wallHeight, float wallDistance, float adjustmentFactor)
    {
        float gravity = MathF.Abs(Physics.Gravity.Y), distance = Helper.DistanceXZ(origin, target), rise = target.Y - origin.Y;
        // Goes from flat to steep and takes the first angle that clears. For a level target at 20
        // m and a 2 m wall at 9.15 m, 20 degrees passes at 1.81 m, 21 at 1.91 and 22 at 2.01, so
        // 22 wins.
        for (int degrees = 20; degrees <= 35; degrees++)
        {
            var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(degrees));
            float slope = sine / cosine, drop = distance * slope - rise;
            // The straight line at this angle doesn't rise above the target, so no speed reaches
            // it and the root below would have no real value.
            if (drop <= 0) continue;
            float speed = distance / cosine * MathF.Sqrt(gravity / (2 * drop)), atWall = wallDistance / (speed * cosine);
            if (wallDistance * slope - 0.5f * gravity * atWall * atWall <= wallHeight) continue;
            return (Geometry.Direction((target - origin).Flat()) * cosine + Vector3.UnitY * sine) * speed * adjustmentFactor;
        }
        // A zero vector means that no angle worked; callers must test for it.
        return Vector3.Zero;
    }

    /// <summary>Half up, half along.</summary>
    public static Vector3 CalculateKickAutoAdjustVelocity(Vector3 origin, Vector3 destination, float initialForce, float gravity) =>
        (Geometry.Direction((destination - origin).Flat()) + Vector3.UnitY) * initialForce * 0.70710677f;
}
