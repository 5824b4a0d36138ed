/*
 * Runs a man in two stages that share Direction, TargetMoveSpeed and MoveSpeed. MoveTo and Stop
 * set the first two, a heading and a share of top speed; ProcessMovement or ProcessMovementWalk
 * then eases MoveSpeed towards that share and shifts the body. LookTo turns the body itself, apart
 * from the heading, so he can run sideways or backwards, and the angle between the two picks the
 * running clip through the animator's Horizontal and Vertical.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Orders turn the wanted direction and speed; the movement step at the start of the next frame carries them out.
public sealed partial class CodeBasedController
{
    const float SlowestAgility = 0.01f, QuickestAgility = 5; // turns per second
    const float SharpTurn = 60, NearBall = 3; // degrees, m
    const float TurningBack = 100, NearFollowedBall = 5;
    const float Braking = 3, Standing = 0.5f; // per s, m/s
    const float WalkSpeed = 10;
    const float FitnessLoss = 0.05f; // per second at full speed
    const float AnimatorEase = 4;

    static readonly Vector3 Up3 = Vector3.UnitY;

    Vector3 targetAnimatorDirection; // x ahead, y to the side
    MovementType movementType;

    public Vector3 Direction { get; private set; }
    public float MoveSpeed { get; set; }
    public float TargetMoveSpeed { get; set; }

    /// <summary>How fast he turns his run to a direction, and how far it is off, in degrees.</summary>
    (float Rate, float Angle) AgileToDirection(Vector3 targetDirection)
    {
        // For unit vectors this means less than about 2 degrees apart, which counts as no turn at
        // all, so RunAlong takes nothing off the speed.
        if ((Direction - targetDirection).LengthSquared() < 0.001f) return (1, 0);
        var settings = EngineSettings.Current;
        float angle = Geometry.Angle(Direction, targetDirection);
        float hardness = settings.AgileToDirectionMoveSpeedHardness.At(MoveSpeed) * settings.AgileToDirectionAngleDifferencyHardness.At(angle);
        // Hardness divides agility: agility 3 stays 3 at hardness 0 and falls to 1 at hardness 2.
        // The lower limit keeps even the stiffest man turning.
        return (Math.Clamp(BasePlayer.MatchPlayer.GetAgility / (hardness + 1), SlowestAgility, QuickestAgility), angle);
    }

    public bool MoveTo(float dT, Vector3 to, bool faceTowards, MovementType movementType)
    {
        // A tackle refuses the order and leaves heading and target speed as they were.
        if (playerAnimator.IsAnim(PlayerAnimatorVariable.Tackling)) return false;
        this.movementType = movementType;

        var way = (to - Position).Flat();
        // Height is ignored, and being within his own radius of 0.4 m is enough; he need not hit
        // the point exactly.
        bool hasArrived = way.LengthSquared() <= CapsuleRadius * CapsuleRadius;
        if (hasArrived) Stop(dT);
        else RunAlong(dT, Geometry.Direction(way));
        if (faceTowards) LookTo(dT, way, Vector3.Zero);
        return hasArrived;
    }

    void RunAlong(float dT, Vector3 way)
    {
        if (way == Vector3.Zero) way = Forward;
        var (rate, off) = AgileToDirection(way);
        var ball = (Ball.Current.Place.Position - Position).Flat();
        float ballDistance = ball.Length();
        // A standing man has no heading to turn from and takes the new one at once. A sharp turn
        // near the ball gets 5 added to its rate: at rate 1 and 0.02 s the share is 0.12 instead
        // of 0.02.
        if (Direction == Vector3.Zero) Direction = way;
        else if (off > SharpTurn && ballDistance < NearBall) Direction = Geometry.BlendOnArc(Direction, way, (rate + 5) * dT);
        else Direction = TurnedTowards(Direction, way, rate * dT);

        // While following, a heading that leads away from a near ball is bent back to it. The
        // lower bound also keeps the division by ballDistance away from zero.
        if (BasePlayer.isFollowing && ballDistance is > 0.03f and < NearFollowedBall && Geometry.Angle(Direction, ball) > TurningBack)
            Direction = Geometry.BlendOnArc(Direction, ball / ballDistance, dT * 10);

        // The further he must turn, the slower he runs: 90 degrees off at Normal gives 0.5 * 0.75
        // = 0.375. A boost below 1 counts as 1, and one above it can lift the target over full
        // speed.
        float speed = (1 - off / 180) * (movementType switch { MovementType.Relax => 0.25f, MovementType.Normal => 0.75f, _ => 1 });
        TargetMoveSpeed = MathF.Min(speed, 1) * MathF.Max(1, BasePlayer.speedMoveBoost);
    }

    static Vector3 TurnedTowards(Vector3 from, Vector3 to, float share)
    {
        float turn = Geometry.SignedAngle(from, to, Up3) * Math.Clamp(share, 0, 1);
        return Geometry.Direction(Vector3.Transform(from, Quaternion.CreateFromAxisAngle(Up3, float.DegreesToRadians(turn))));
    }

    public bool LookTo(float dT, Vector3 to, Vector3 target)
    {
        to = to.Flat();
        // With nowhere to look, or in a tackle, he counts as facing it, so a caller waiting for
        // true isn't held up.
        if (to.LengthSquared() < 1e-8f || Geometry.Same(Forward, to) || playerAnimator.IsAnim(PlayerAnimatorVariable.Tackling)) return true;

        float rate = AgileToDirection(to).Rate;
        if (BasePlayer.IsHoldingBall) rate *= EngineSettings.Current.AgileToDirectionWhenHoldingBallModifier;
        Place.Rotation = Geometry.Blend(Rotation, Geometry.Facing(to), dT * rate);
        return Geometry.Angle(Forward, to) <= (BasePlayer.IsThrowHolder ? 10 : 30);
    }

    public void Stop(float dT)
    {
        // Takes a tenth off the target in 0.02 s. Only the order fades here; the movement step
        // brings the real speed down after it.
        float share = Math.Clamp(dT * 5, 0, 1);
        TargetMoveSpeed -= TargetMoveSpeed * share;
        Direction = Geometry.Blend(Direction, Forward, share);
    }

    public void InstantStop()
    {
        targetAnimatorDirection = Direction = Vector3.Zero;
        playerAnimator.SetFloat(PlayerAnimatorVariable.Horizontal, 0);
        playerAnimator.SetFloat(PlayerAnimatorVariable.Vertical, 0);
        MoveSpeed = TargetMoveSpeed = 0;
    }

    public void ProcessMovement(float time, float dT)
    {
        var man = BasePlayer.MatchPlayer;
        bool holdsBall = BasePlayer.IsHoldingBall;
        float want = TargetMoveSpeed * man.GetTopSpeed, old = MoveSpeed;
        if (holdsBall) want *= man.GetDribbleSpeedModifier;
        // Closes a share of the gap: from 8 to 0 at 0.02 s, braking takes 6 percent and leaves
        // 7.52. Since the share is at most 1, a long frame can't overshoot.
        MoveSpeed = old + (want - old) * Math.Clamp((want < old ? Braking : man.GetAcceleration) * dT, 0, 1);

        bool isFrozen = !IsEnabled || (MatchManager.Current.MatchFlags & (MatchStatus.Playing | MatchStatus.Special | MatchStatus.NotPlaying)) == 0;
        CalculateAnimatorDirection(isFrozen);
        if (!BasePlayer.LogicDisable && !playerAnimator.isAnimBlockMove()) ShowMovement(dT, holdsBall);
        Tire();
        if (!isFrozen) Advance(dT, want, old);
    }

    /// <summary>
    /// Unlike ProcessMovement, this neither freezes with the match state nor tires him, and it uses
    /// one speed and one rate for everybody.
    /// </summary>
    public void ProcessMovementWalk(float time, float dT)
    {
        bool holdsBall = BasePlayer.IsHoldingBall;
        float want = TargetMoveSpeed * WalkSpeed, old = MoveSpeed;
        if (holdsBall) want *= BasePlayer.MatchPlayer.GetDribbleSpeedModifier;
        MoveSpeed = old + (want - old) * Math.Clamp(Braking * dT, 0, 1);
        CalculateAnimatorDirection(isFrozen: false);
        ShowMovement(dT, holdsBall);
        Advance(dT, want, old);
    }

    void Advance(float dT, float want, float old)
    {
        // A man slowing down stands still from 0.5 m/s on, but one speeding up from rest must get
        // through, or he would never start.
        if (want <= old && MoveSpeed <= Standing) return;
        // In braking the lower value is the wanted speed, so the ground covered drops at once
        // while MoveSpeed, which the clips show, still eases down.
        SetPosition(Position + Geometry.Direction(Direction) * (MathF.Min(want, MoveSpeed) * dT));
    }

    void CalculateAnimatorDirection(bool isFrozen)
    {
        float turn = float.DegreesToRadians(Geometry.SignedAngle(Forward.Flat(), Direction, Up3));
        var (side, ahead) = MathF.SinCos(turn);
        // Running at a right angle to his facing with target 0.75 gives 0 ahead and 0.75 to one
        // side. Clean removes the tiny rest that the cosine of 90 degrees leaves.
        targetAnimatorDirection = isFrozen ? Vector3.Zero : new Vector3(Clean(ahead), Clean(side), 0) * TargetMoveSpeed;

        static float Clean(float share) => MathF.Abs(share) < 0.001f ? 0 : share;
    }

    void ShowMovement(float dT, bool holdsBall)
    {
        float share = Math.Clamp(AnimatorEase * dT, 0, 1);
        float side = playerAnimator.GetFloat(PlayerAnimatorVariable.Horizontal), ahead = playerAnimator.GetFloat(PlayerAnimatorVariable.Vertical);
        playerAnimator.SetFloat(PlayerAnimatorVariable.MoveSpeed, MathF.Max(MoveSpeed, Standing));
        playerAnimator.SetFloat(PlayerAnimatorVariable.Horizontal, side + share * (targetAnimatorDirection.Y - side));
        playerAnimator.SetFloat(PlayerAnimatorVariable.Vertical, ahead + share * (targetAnimatorDirection.X - ahead));
        playerAnimator.SetBool(PlayerAnimatorVariable.IsHoldingBall, holdsBall);
    }

    /// <summary>Running tires all but the fittest.</summary>
    void Tire()
    {
        if (BasePlayer.MatchPlayer.Player.playerData is { Fitness: < 100 } record) record.CurFitness = MathF.Max(0, record.CurFitness - Clock.FrameTime * TargetMoveSpeed * FitnessLoss);
    }
}
