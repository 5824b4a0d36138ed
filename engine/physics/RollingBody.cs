using System.Numerics;

namespace Turf;

/// <summary>Moves a ball: from touch to touch within the step, so that it never passes through anything, however fast it is.</summary>
static class RollingBody
{
    const int MostTouches = 8; // in one step
    const float RestingSpeed = 0.4f; // m/s; a slower touch doesn't bounce
    const float Close = 0.01f; // m; as near as this, a touch goes on
    const float Inertia = 0.4f; // of a full ball, in mass times radius squared

    struct Obstacle
    {
        public Collider Collider;
        public Shape Shape;
        public Vector3 Moved, Velocity;
        public bool Yields; // may overlap the ball when there is no room
    }

    static Obstacle[] _obstacles = new Obstacle[64];
    static int _count;

    public static void Move(RigidBody body, float seconds)
    {
        if (Solid(body) is not { } own)
        {
            if (!body.IsKinematic) Fly(body, seconds);
            return;
        }
        if (body.IsKinematic)
        {
            TouchStanding(body, own);
            return;
        }

        body.Accelerate(seconds, body.UsesGravity ? Physics.Gravity : Vector3.Zero);
        ref readonly var shape = ref own.Shape;
        float radius = shape.Radius > 0 ? shape.Radius : MathF.Min(shape.Half.X, MathF.Min(shape.Half.Y, shape.Half.Z));
        Vector3 centre = shape.Centre, start = centre;
        FindObstacles(body, own, centre, body.Velocity * seconds, radius);

        float left = 1;
        for (int touch = 0; touch < MostTouches && left > 0; touch++)
        {
            var way = body.Velocity * seconds;
            int next = FirstTouch(centre, way, radius, left, out float share, out var normal);
            if (next < 0) break;

            centre += way * share;
            left -= share;
            Bounce(body, own, ref _obstacles[next], normal, centre, radius, seconds);
            if (touch == MostTouches - 1) left = 0; // wedged
        }
        centre += body.Velocity * seconds * left;
        centre = SqueezeOut(own, centre, radius);

        if (centre != start) body.Position += centre - start;
        if (body.Spin != Vector3.Zero) body.Rotation = Turned(body.Rotation, body.Spin * seconds);
    }

    static Collider? Solid(RigidBody body)
    {
        foreach (var collider in body.Colliders)
            if (!collider.IsZone) return collider;
        return null;
    }

    static void Fly(RigidBody body, float seconds)
    {
        body.Accelerate(seconds, body.UsesGravity ? Physics.Gravity : Vector3.Zero);
        if (body.Velocity != Vector3.Zero) body.Position += body.Velocity * seconds;
        if (body.Spin != Vector3.Zero) body.Rotation = Turned(body.Rotation, body.Spin * seconds);
    }

    static void FindObstacles(RigidBody body, Collider own, Vector3 centre, Vector3 way, float radius)
    {
        _count = 0;
        Solids.Find(centre, way, radius + 0.5f, LayerMask.All, zones: false, except: body);
        foreach (var collider in Solids.Near)
        {
            if (!Solids.MayMeet(own, collider)) continue;
            if (_count == _obstacles.Length) Array.Resize(ref _obstacles, _count * 2);
            var other = collider.Body is { IsActive: true } moving ? moving : null;
            _obstacles[_count++] = new()
            {
                Collider = collider,
                Shape = collider.Shape,
                Moved = other?.Moved ?? default,
                Velocity = other?.MovedAt ?? default,
                Yields = other != null
            };
        }
    }

    /// <summary>Seen from an obstacle that moves during the step, the ball comes the other way.</summary>
    static int FirstTouch(Vector3 centre, Vector3 way, float radius, float left, out float first, out Vector3 normal)
    {
        int next = -1;
        first = left;
        normal = default;
        for (int i = 0; i < _count; i++)
        {
            ref readonly var obstacle = ref _obstacles[i];
            if (!obstacle.Shape.Meets(centre + obstacle.Moved * left, way - obstacle.Moved, radius, first, out float share, out var side)) continue;
            (next, first, normal) = (i, share, side);
        }
        return next;
    }

    static void Bounce(RigidBody body, Collider own, ref Obstacle obstacle, Vector3 normal, Vector3 centre, float radius, float seconds)
    {
        var (bounce, friction, drag) = PhysicsMaterial.Between(own, obstacle.Collider);
        var before = body.Velocity;
        var against = before - obstacle.Velocity;
        float closing = -Vector3.Dot(against, normal);
        if (closing > 0)
        {
            float change = closing > RestingSpeed ? closing * (1 + bounce) : closing;
            body.Velocity += normal * change;
            Rub(body, against + normal * closing, normal, radius, friction * change);
            if (drag > 0 && closing <= RestingSpeed) Roll(body, drag * seconds);
        }
        // The obstacle's path was straight, its speed is a mean: never leave the ball behind it.
        else if (obstacle.Yields) body.Velocity += normal * 0.01f;
        Touches.Add(own, obstacle.Collider, (body.Velocity - before) * body.Mass, normal, centre - normal * radius);
    }

    /// <summary>Friction slows the slip where the ball touches and turns it into spin, until the ball rolls.</summary>
    static void Rub(RigidBody body, Vector3 sliding, Vector3 normal, float radius, float most)
    {
        var arm = normal * -radius;
        var slip = sliding + Vector3.Cross(body.Spin, arm);
        float speed = slip.Length();
        if (speed < 1e-5f) return;

        var change = -slip / speed * MathF.Min(most, speed * Inertia / (1 + Inertia));
        body.Velocity += change;
        body.Spin += Vector3.Cross(arm, change) / (Inertia * radius * radius);
    }

    /// <summary>Grass takes some speed off a rolling ball, and its spin with it.</summary>
    static void Roll(RigidBody body, float slower)
    {
        float speed = body.Velocity.Length();
        float kept = speed > slower ? 1 - slower / speed : 0;
        body.Velocity *= kept;
        body.Spin *= kept;
    }

    /// <summary>Out of what the ball still overlaps; last out of what can't yield.</summary>
    static Vector3 SqueezeOut(Collider own, Vector3 centre, float radius)
    {
        for (int round = 0; round < 2; round++)
            for (int i = 0; i < _count; i++)
            {
                ref readonly var obstacle = ref _obstacles[i];
                if (obstacle.Yields != (round == 0)) continue;
                float gap = obstacle.Shape.Gap(centre, out var normal) - radius;
                if (gap > Close) continue;
                if (gap < -1e-3f)
                {
                    centre -= normal * gap;
                    Touches.Add(own, obstacle.Collider, Vector3.Zero, normal, centre - normal * radius);
                }
                else Touches.Keep(own, obstacle.Collider);
            }
        return centre;
    }

    /// <summary>A ball that game code carries still touches the men it meets.</summary>
    static void TouchStanding(RigidBody body, Collider own)
    {
        ref readonly var shape = ref own.Shape;
        Solids.Find(shape.Centre, Vector3.Zero, shape.Reach.Length(), LayerMask.All, zones: false, except: body);
        foreach (var other in Solids.Near)
            if (other.Body is { IsActive: true, IsKinematic: false } && Solids.MayMeet(own, other) && own.Shape.GapTo(other.Shape, out var normal) is var gap && gap <= 0)
                Touches.Add(own, other, Vector3.Zero, normal, own.Shape.Centre);
    }

    static Quaternion Turned(Quaternion rotation, Vector3 turn) =>
        Quaternion.Normalize(rotation + new Quaternion(turn / 2, 0) * rotation);
}
