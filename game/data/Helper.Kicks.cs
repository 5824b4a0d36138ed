/*
 * Computes where a ball will be and the velocity with which it reaches a target.
 * CalculateKickVelocity and CalculateDirectKickVelocity need gravity as a positive number; the
 * HitTarget methods take it as a vector, by which Split takes a way apart into distance and
 * height. Launch turns a direction, an angle and a speed into a velocity. Only PushBall changes a
 * body; the others return values for the caller to apply.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Where balls fly, and with what velocity they must leave the foot.
public static partial class Helper
{
    /// <summary>
    /// At rest at height 10, with a gravity of -9.81, the ball is at 10 - 4.905 = 5.095 after 1 s.
    /// </summary>
    public static Vector3 PredictBallPositioTime(Vector3 ballPos, Vector3 ballVelocity, float futureTime) =>
        ballPos + ballVelocity * futureTime + Physics.Gravity * (0.5f * futureTime * futureTime);

    public static Vector3 GetPosAfterTime(Vector3 velocity, float time, Vector3 pos) => PredictBallPositioTime(pos, velocity, time);

    /// <summary>Straight on, without gravity.</summary>
    public static Vector3 PredictionPos(RigidBody _TargetRb, float _predictiontime) => _TargetRb.Position + _TargetRb.Velocity * _predictiontime;

    public static Vector3 FuturePosition(RigidBody BallRigidbody, float time) => PredictionPos(BallRigidbody, time);

    public static Vector3 PredictLandingPoint(RigidBody ballRb)
    {
        Vector3 position = ballRb.Position, velocity = ballRb.Velocity, gravity = Physics.Gravity;
        // The division below needs a downward pull, so -9.81 is taken when gravity has none.
        float fall = gravity.Y < 0 ? gravity.Y : -9.81f;
        // Leads to the later moment at height 0: kicked up from the ground at 9.81, the root is
        // 9.81 and the time (-9.81 - 9.81) / -9.81 = 2 s. Max keeps the root real for a ball below
        // 0 that can't rise to it.
        float root = MathF.Sqrt(MathF.Max(0, velocity.Y * velocity.Y - 2 * fall * position.Y));
        return PredictBallPositioTime(position, velocity, (-velocity.Y - root) / fall) with { Y = 0 };
    }

    /// <summary>Power and arc from 0 to 5. The length of the direction counts as the distance.</summary>
    public static Vector3 CalculateKickDirVelocity(Vector3 start, Vector3 direction, float power, float arc, float gravity)
    {
        var flat = direction.Flat();
        float speed = 5 + 25 * Math.Clamp(power / 5, 0, 1);
        float lift = 0.5f + 29.5f * Math.Clamp(arc / 5, 0, 1);
        // Distance and arc steepen the angle, speed flattens it, and Atan keeps it below 90
        // degrees. Distance 20, gravity 9.81, lift 0.5 and speed 30 give 98.1 / 900 = 0.109, about
        // 6 degrees.
        return Launch(Geometry.Direction(flat), MathF.Atan(flat.Length() * MathF.Abs(gravity) * lift / (speed * speed)), speed);
    }

    /// <summary>The lower of the two ways to the target; out of reach, as far as the power carries.</summary>
    public static Vector3 CalculateKickVelocity(Vector3 start, Vector3 target, float kickPower, float gravity)
    {
        var way = (target - start).Flat();
        float distance = way.Length(), height = target.Y - start.Y, power2 = kickPower * kickPower;
        // A negative value means out of reach, and Max makes it 0. Speed 20, gravity 10 and 20 m
        // on the level give a root of about 346.
        float root = MathF.Sqrt(MathF.Max(0, power2 * power2 - gravity * (gravity * distance * distance + 2 * height * power2)));
        // Minus the root picks the lower angle: (400 - 346) / 200 is about 0.27, or 15 degrees.
        // Here kickPower is the speed itself, not a scale from 0 to 5.
        return Launch(Geometry.Direction(way), MathF.Atan2(power2 - root, gravity * distance), kickPower);
    }

    /// <summary>
    /// The direction must be level and of length 1, the angle in radians.
    /// </summary>
    static Vector3 Launch(Vector3 direction, float angle, float speed) =>
        new(direction.X * MathF.Cos(angle) * speed, MathF.Sin(angle) * speed, direction.Z * MathF.Cos(angle) * speed);

    public static Vector3 CalculateShootVelocity(Vector3 startpoint, Vector3 target, float timeToTarget, float maxHeight) => new(
        (target.X - startpoint.X) / timeToTarget,
        (Physics.Gravity.Y * 0.5f * timeToTarget * timeToTarget + maxHeight) / timeToTarget,
        (target.Z - startpoint.Z) / timeToTarget);

    /// <summary>The force is the speed along the ground.</summary>
    public static Vector3 CalculateDirectKickVelocity(Vector3 origin, Vector3 destination, float initialForce, float gravity)
    {
        var way = (destination - origin).Flat();
        float distance = way.Length();
        // So short a way would bring the time close to 0, and the upward speed is divided by it.
        if (distance < 0.1f)
        {
            Log.Warn("The horizontal distance of a kick is too small");
            return Vector3.Zero;
        }
        float time = distance / initialForce;
        // The upward speed makes up for the height and for the fall on the way: 20 m at 10 take 2
        // s, and on the level with gravity 9.81 that is 19.62 / 2 = 9.81.
        return (Geometry.Direction(way) * initialForce) with { Y = (destination.Y - origin.Y + gravity * 0.5f * time * time) / time };
    }

    public static Vector3 HitTargetAtTime(Vector3 startPosition, Vector3 targetPosition, Vector3 gravityBase, float timeToTarget)
    {
        var (along, distance, height) = Split(targetPosition - startPosition, gravityBase);
        // Up is whatever lies opposite to gravityBase, and its length is the strength of the pull.
        // timeToTarget must be above 0.
        float rise = (0.5f * gravityBase.Length() * timeToTarget * timeToTarget + height) / timeToTarget;
        return along * (distance / timeToTarget) - Geometry.Direction(gravityBase) * rise;
    }

    /// <summary>Zero when the target lies above the line of the angle.</summary>
    public static Vector3 HitTargetByAngle(Vector3 startPosition, Vector3 targetPosition, Vector3 gravityBase, float limitAngle)
    {
        if (limitAngle is >= 90 or <= -90) return Vector3.Zero;

        var (along, distance, height) = Split(targetPosition - startPosition, gravityBase);
        // How far the target lies under the straight line of the launch, which is what gravity
        // must pull the ball down on the way. 20 m at 45 degrees on the level give 20, and with
        // gravity 9.81 a speed of about 14.
        float angle = float.DegreesToRadians(limitAngle), below = distance * MathF.Tan(angle) - height;
        if (below <= 0) return Vector3.Zero;

        float speed = MathF.Sqrt(0.5f * gravityBase.Length() * distance * distance / below) / MathF.Cos(angle);
        return (along * MathF.Cos(angle) - Geometry.Direction(gravityBase) * MathF.Sin(angle)) * speed;
    }

    /// <summary>The flat way and the lob; out of reach, 45 degrees twice.</summary>
    public static Vector3[] HitTargetBySpeed(Vector3 startPosition, Vector3 targetPosition, Vector3 gravityBase, float launchSpeed)
    {
        var (along, distance, height) = Split(targetPosition - startPosition, gravityBase);
        var up = -Geometry.Direction(gravityBase);
        float pull = gravityBase.Length(), speed2 = launchSpeed * launchSpeed;
        // Below 0 the speed isn't enough for the distance and height. Two entries come back either
        // way, so a caller can index both.
        float reach = speed2 * speed2 - pull * (pull * distance * distance + 2 * speed2 * height);
        if (reach < 0) return [At(MathF.PI / 4), At(MathF.PI / 4)];

        float root = MathF.Sqrt(reach);
        // Speed 20, pull 10 and 20 m on the level give 15 and 75 degrees.
        return [At(MathF.Atan2(speed2 - root, pull * distance)), At(MathF.Atan2(speed2 + root, pull * distance))];

        Vector3 At(float angle) => (along * MathF.Cos(angle) + up * MathF.Sin(angle)) * launchSpeed;
    }

    /// <summary>The part of a way that gravity doesn't touch.</summary>
    public static Vector3 GetHorizontalVector(Vector3 AtoB, Vector3 gravityBase) =>
        Projected(AtoB, Vector3.Cross(gravityBase, Vector3.Cross(AtoB, gravityBase)));

    public static Vector3 GetVerticalVector(Vector3 AtoB, Vector3 gravityBase) => Projected(AtoB, gravityBase);

    static Vector3 Projected(Vector3 v, Vector3 onto)
    {
        float length2 = onto.LengthSquared();
        // float.Epsilon is the smallest positive float, so this catches a length of exactly 0,
        // where the division would give NaN.
        return length2 < float.Epsilon ? Vector3.Zero : onto * (Vector3.Dot(v, onto) / length2);
    }

    static (Vector3 Along, float Distance, float Height) Split(Vector3 way, Vector3 gravity)
    {
        Vector3 flat = GetHorizontalVector(way, gravity), steep = GetVerticalVector(way, gravity);
        // Height is positive when the target lies against gravity and negative when it lies with
        // it.
        return (Geometry.Direction(flat), flat.Length(), Vector3.Dot(steep, gravity) < 0 ? steep.Length() : -steep.Length());
    }

    /// <summary>How hard a running footballer pushes the ball ahead: farther at speed, shorter in a turn.</summary>
    public static Vector3 UpdateDribbleBallTime(
        RigidBody ballRb, Vector3 playerPos, Vector3 playerForward, Vector3 targetPosition, Vector3 playerVelocity,
        out Vector3 velocity, float _timeToReach = 0.5f, float _desiredDistance = 2)
    {
        var way = Geometry.Direction(targetPosition - playerPos);
        float turn = Math.Clamp(Geometry.Angle(playerForward, way) / 90, 0, 1);
        float running = playerVelocity.Length();
        // 0 up to a speed of 1 and 1 from 8 on; running at 4.5 gives 0.5.
        float fast = running < 1 ? 0 : Math.Clamp((MathF.Min(running, 8) - 1) / 7, 0, 1);
        float smoothTurn = turn * turn * (3 - 2 * turn);

        // A distance over its time plus a share of the running speed: 2 / 0.55 = 3.6 when
        // standing, 2.6 / 0.38 + 5.6 = 12.4 at a speed of 8.
        float distance = float.Lerp(2, 2.6f, fast) / float.Lerp(0.55f, 0.38f, fast) + running * float.Lerp(0.4f, 0.7f, fast);
        // The two turn factors together make 0.85 straight on and 0.92 * 1.15 = 1.058 from 90
        // degrees.
        velocity = way * (distance * float.Lerp(1, 0.92f, smoothTurn) * float.Lerp(0.85f, 1.15f, turn));
        // The caller gets two values: the velocity itself through the out parameter, and three
        // times that as the result.
        return velocity * 3;
    }

    public static void PushBall(Vector3 direction, float pushForce, RigidBody getRigidbody)
    {
        // Without this stop the push would add to the ball's old movement.
        getRigidbody.Velocity = Vector3.Zero;
        getRigidbody.Push(Geometry.Direction(direction) * pushForce);
    }
}
