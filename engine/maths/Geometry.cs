using System.Numerics;

namespace Turf;

/// <summary>Vector and rotation rules of the world: metres, y up, facing +z has +x on the right.</summary>
public static class Geometry
{
    const float Shortest = 1e-5f;
    const float SameSquared = 9.9999994e-11f;

    /// <summary>The vector at length 1, or zero when it is too short to have a direction.</summary>
    public static Vector3 Direction(Vector3 v)
    {
        float length = v.Length();
        return length > Shortest ? v / length : Vector3.Zero;
    }

    public static Vector2 Direction(Vector2 v)
    {
        float length = v.Length();
        return length > Shortest ? v / length : Vector2.Zero;
    }

    public static bool Same(Vector3 a, Vector3 b) => (a - b).LengthSquared() < SameSquared;

    /// <summary>Between two directions, 0..180 degrees.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        float size = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        if (size < 1e-15f) return 0;
        return float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / size, -1, 1)));
    }

    public static float Angle(Quaternion a, Quaternion b)
    {
        float alike = MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1);
        return alike > 1 - 1e-6f ? 0 : float.RadiansToDegrees(MathF.Acos(alike) * 2);
    }

    /// <summary>About up, positive turns to the right.</summary>
    public static float SignedAngle(Vector3 from, Vector3 to, Vector3 about)
    {
        float angle = Angle(from, to);
        return Vector3.Dot(about, Vector3.Cross(from, to)) < 0 ? -angle : angle;
    }

    /// <summary>Roll (z), then pitch (x, positive looks down), then yaw (y, positive turns right), in degrees.</summary>
    public static Quaternion FromEuler(Vector3 degrees) => Quaternion.CreateFromYawPitchRoll(
        float.DegreesToRadians(degrees.Y), float.DegreesToRadians(degrees.X), float.DegreesToRadians(degrees.Z));

    public static Quaternion FromEuler(float x, float y, float z) => FromEuler(new Vector3(x, y, z));

    /// <summary>Each angle reads 0 &lt;= a &lt; 360.</summary>
    public static Vector3 ToEuler(Quaternion rotation)
    {
        var q = Quaternion.Normalize(rotation);
        var forward = Vector3.Transform(Vector3.UnitZ, q);
        var right = Vector3.Transform(Vector3.UnitX, q);
        float pitch = MathF.Asin(Math.Clamp(-forward.Y, -1, 1));
        float yaw, roll;
        if (MathF.Abs(forward.Y) > 0.99999f)
        {
            yaw = MathF.Atan2(-right.Z, right.X);
            roll = 0;
        }
        else
        {
            yaw = MathF.Atan2(forward.X, forward.Z);
            roll = MathF.Atan2(right.Y, Vector3.Transform(Vector3.UnitY, q).Y);
        }
        return new(Around(pitch), Around(yaw), Around(roll));

        static float Around(float radians)
        {
            float degrees = float.RadiansToDegrees(radians);
            if (MathF.Abs(degrees) < 1e-5f) return 0;
            if (degrees < 0) degrees += 360;
            return degrees >= 360 ? 0 : degrees;
        }
    }

    /// <summary>The rotation that looks along a direction; none when the direction is too short.</summary>
    public static Quaternion Facing(Vector3 forward, Vector3? up = null)
    {
        var ahead = Direction(forward);
        if (ahead == Vector3.Zero) return Quaternion.Identity;

        var right = Direction(Vector3.Cross(up ?? Vector3.UnitY, ahead));
        if (right == Vector3.Zero) right = Direction(Vector3.Cross(MathF.Abs(ahead.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitZ * -ahead.Y, ahead));
        var above = Vector3.Cross(ahead, right);
        return Quaternion.CreateFromRotationMatrix(new(
            right.X, right.Y, right.Z, 0,
            above.X, above.Y, above.Z, 0,
            ahead.X, ahead.Y, ahead.Z, 0,
            0, 0, 0, 1));
    }

    public static Quaternion TurnTowards(Quaternion from, Quaternion to, float maxDegrees)
    {
        float angle = Angle(from, to);
        return angle == 0 ? to : Quaternion.Slerp(from, to, Math.Min(1, maxDegrees / angle));
    }

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float maxDistance)
    {
        var way = to - from;
        float length = way.Length();
        return length <= maxDistance || length == 0 ? to : from + way / length * maxDistance;
    }

    public static float MoveTowards(float from, float to, float maxChange) =>
        MathF.Abs(to - from) <= maxChange ? to : from + MathF.Sign(to - from) * maxChange;

    /// <summary>Straight blend; the share is limited to 0..1.</summary>
    public static float Blend(float a, float b, float t) => a + (b - a) * Share(t);

    public static Vector2 Blend(Vector2 a, Vector2 b, float t) => a + (b - a) * Share(t);

    public static Vector3 Blend(Vector3 a, Vector3 b, float t) => a + (b - a) * Share(t);

    public static Quaternion Blend(Quaternion a, Quaternion b, float t) => Quaternion.Slerp(a, b, Share(t));

    /// <summary>Where a value lies between two others, limited to 0..1.</summary>
    public static float ShareOf(float from, float to, float value) => from == to ? 0 : Share((value - from) / (to - from));

    /// <summary>The direction goes along the arc, the length is blended.</summary>
    public static Vector3 BlendOnArc(Vector3 a, Vector3 b, float t)
    {
        t = Share(t);
        Vector3 from = Direction(a), to = Direction(b);
        float length = float.Lerp(a.Length(), b.Length(), t);
        if (from == Vector3.Zero || to == Vector3.Zero) return Blend(a, b, t);

        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(from, to), -1, 1));
        if (angle < 1e-4f) return Blend(a, b, t);

        var axis = Direction(Vector3.Cross(from, to));
        if (axis == Vector3.Zero) axis = Direction(Vector3.Cross(from, MathF.Abs(from.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        return Vector3.Transform(from, Quaternion.CreateFromAxisAngle(axis, angle * t)) * length;
    }

    /// <summary>A critically damped spring that never overshoots.</summary>
    public static Vector3 DampTowards(Vector3 now, Vector3 goal, ref Vector3 velocity, float smoothTime, float maxSpeed, float step)
    {
        if (step <= 0) return now;
        if (float.IsInfinity(step)) { velocity = Vector3.Zero; return goal; }

        smoothTime = MathF.Max(0.0001f, smoothTime);
        float omega = 2 / smoothTime, x = omega * step;
        float fade = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var apart = now - goal;
        float most = maxSpeed * smoothTime, length = apart.Length();
        if (length > most) apart *= most / length;
        var nearGoal = now - apart;
        var change = (velocity + omega * apart) * step;
        velocity = (velocity - omega * change) * fade;
        var result = nearGoal + (apart + change) * fade;
        if (Vector3.Dot(goal - now, result - goal) <= 0) return result;

        velocity = Vector3.Zero;
        return goal;
    }

    public static float DampTowards(float now, float goal, ref float velocity, float smoothTime, float maxSpeed, float step)
    {
        var speed = new Vector3(velocity, 0, 0);
        float result = DampTowards(new Vector3(now, 0, 0), new Vector3(goal, 0, 0), ref speed, smoothTime, maxSpeed, step).X;
        velocity = speed.X;
        return result;
    }

    /// <summary>The same direction on the ground.</summary>
    public static Vector3 Flat(this Vector3 v) => v with { Y = 0 };

    /// <summary>The shortest way from one angle to another, -180..180 degrees.</summary>
    public static float TurnBetween(float from, float to)
    {
        float turn = (to - from) % 360;
        return turn > 180 ? turn - 360 : turn < -180 ? turn + 360 : turn;
    }

    // An endless time step is legal in easing code: NaN and infinity become the end of the way.
    static float Share(float t) => t >= 1 || float.IsNaN(t) ? 1 : t <= 0 ? 0 : t;
}
