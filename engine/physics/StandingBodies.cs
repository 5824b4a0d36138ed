/*
 * Moves the standing bodies in three passes: each walks by its velocity, overlapping pairs push
 * each other apart, and then each is moved out of the fixed colliders it overlaps. The fixed ones
 * come last so that they also correct what a push did. Kinematic bodies push others but aren't
 * moved here. The last pass searches what Solids.MeasureFixed noted, so that must have run before.
 */
using System.Numerics;

namespace Turf;

/// <summary>Moves men: upright on the ground, pushing each other apart by their mass, kept out of posts and boards.</summary>
static class StandingBodies
{
    const float GivesWay = 0.6f; // share of an overlap that a step undoes; more makes a crowd tremble

    const float HighestStep = 0.1f; // m

    /// <summary>
    /// Places are noted after the walk and pushes don't update them, so a pair's direction and
    /// overlap don't depend on the pairs before it.
    /// </summary>
    static readonly List<(RigidBody Body, Collider Collider, Vector3 Place, float Radius)> Men = [];

    public static void Move(List<RigidBody> bodies, float seconds)
    {
        Men.Clear();
        foreach (var body in bodies)
        {
            if (!body.Stands) continue;
            if (!body.IsKinematic) Walk(body, seconds);
            foreach (var collider in body.Colliders)
            {
                if (collider.IsZone) continue;
                ref readonly var shape = ref collider.Shape;
                Men.Add((body, collider, shape.Centre, shape.Radius));
                break;
            }
        }
        for (int a = 0; a < Men.Count; a++)
            for (int b = a + 1; b < Men.Count; b++)
                if (MathF.Abs(Men[a].Place.X - Men[b].Place.X) < Men[a].Radius + Men[b].Radius) PushApart(Men[a], Men[b]);
        foreach (var man in Men)
            if (!man.Body.IsKinematic) KeepOut(man.Body, man.Collider);
    }

    static void Walk(RigidBody body, float seconds)
    {
        body.Accelerate(seconds, Vector3.Zero);
        if (body.Velocity == Vector3.Zero) return;
        body.Position += body.Velocity * seconds;
        // RollingBody reads Moved and MovedAt to meet the man as a moving obstacle, so the walk
        // must be entered there as well as in Position.
        body.Moved += body.Velocity * seconds;
        body.MovedAt += body.Velocity;
    }

    static void PushApart(in (RigidBody Body, Collider Collider, Vector3 Place, float Radius) a, in (RigidBody Body, Collider Collider, Vector3 Place, float Radius) b)
    {
        if (a.Body.IsKinematic && b.Body.IsKinematic) return;
        var way = (a.Place - b.Place).Flat();
        float distance = way.Length(), overlap = a.Radius + b.Radius - distance;
        if (overlap <= 0 || !Solids.MayMeet(a.Collider, b.Collider) || a.Collider.Shape.GapTo(b.Collider.Shape, out _) > 0) return;

        // Two men in the same place have no direction between them; X is taken instead of dividing
        // by almost zero.
        var normal = distance > 1e-4f ? way / distance : Vector3.UnitX;
        float massA = MathF.Max(a.Body.Mass, 1e-3f), massB = MathF.Max(b.Body.Mass, 1e-3f);
        // The lighter one gives way more: 60 kg against 90 kg takes 90 / 150 = 0.6 of the push.
        // Against a kinematic body it takes all.
        float share = a.Body.IsKinematic ? 0 : b.Body.IsKinematic ? 1 : massB / (massA + massB);
        if (share > 0) a.Body.Position += normal * (overlap * GivesWay * share);
        if (share < 1) b.Body.Position -= normal * (overlap * GivesWay * (1 - share));

        // The impulse is only reported, velocities stay as they are: two men of 80 kg closing at 2
        // m/s give 40 * 2 = 80.
        float closing = MathF.Max(0, -Vector3.Dot(a.Body.MovedAt - b.Body.MovedAt, normal));
        Touches.Add(a.Collider, b.Collider, normal * (closing * massA * massB / (massA + massB)), normal, b.Place + normal * b.Radius);
    }

    static void KeepOut(RigidBody body, Collider own)
    {
        Solids.FindFixed(own.Shape);
        foreach (var other in Solids.Near)
        {
            if (IsUnderfoot(own.Shape, other.Shape) || !Solids.MayMeet(own, other)) continue;
            float gap = own.Shape.GapTo(other.Shape, out var normal);
            if (gap >= 0 || MathF.Abs(normal.Y) > 0.7f) continue; // he stands on it
            // The gap is negative here, so subtracting it moves him along the normal, out of the
            // obstacle.
            body.Position -= Geometry.Direction(normal.Flat()) * gap;
            Touches.Add(own, other, Vector3.Zero, normal, own.Shape.Centre);
        }
    }

    static bool IsUnderfoot(in Shape man, in Shape other) => other.Centre.Y + other.Reach.Y < man.Centre.Y - man.Reach.Y + HighestStep;
}
