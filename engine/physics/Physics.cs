using System.Numerics;

namespace Turf;

/// <summary>The world of a match: fast balls, upright men, fixed boxes and capsules, and zones. A step has the same result every time and makes no garbage.</summary>
public static class Physics
{
    const float Endless = 10_000; // m

    static readonly Vector3 Earth = new(0, -9.81f, 0);
    static double _lastFrame;

    public static Vector3 Gravity { get; set; } = Earth;

    /// <summary>Off while a match manager steps the world itself.</summary>
    public static bool StepsItself { get; set; } = true;

    /// <summary>How far game time is into the next step, for smooth display.</summary>
    internal static float ShareOfStep { get; set; }

    /// <summary>Moves the world on. Contacts are told at the end, when velocities are those after the contact.</summary>
    public static void Step(float seconds)
    {
        if (seconds <= 0) return;
        Solids.Sort();
        Solids.MeasureFixed();
        float moving = (float)(Clock.FrameStart - _lastFrame); // game code moved the men during the frames before this one
        _lastFrame = Clock.FrameStart;
        var bodies = Solids.Bodies;
        foreach (var body in bodies) body.BeginStep(moving > 0 ? moving : seconds);

        StandingBodies.Move(bodies, seconds);
        foreach (var body in bodies)
            if (!body.Stands) RollingBody.Move(body, seconds);
        foreach (var body in bodies) body.EndStep();
        Zones.Look();
        Touches.Tell();
        Zones.Tell();
    }

    /// <summary>The first collider on a ray. One that the ray starts in doesn't count.</summary>
    public static bool Ray(Vector3 from, Vector3 direction, out Hit hit, float length = float.PositiveInfinity, LayerMask? layers = null, bool triggers = false) =>
        Cast(from, 0, direction, length, layers ?? LayerMask.All, triggers, out hit);

    public static bool SphereCast(Vector3 from, float radius, Vector3 direction, float length, LayerMask layers, out Hit hit) =>
        Cast(from, radius, direction, length, layers, triggers: false, out hit);

    static bool Cast(Vector3 from, float radius, Vector3 direction, float length, LayerMask layers, bool triggers, out Hit hit)
    {
        hit = default;
        direction = Geometry.Direction(direction);
        float nearest = MathF.Min(length, Endless);
        if (direction == Vector3.Zero) return false;

        Solids.Find(from, direction * nearest, radius, layers, triggers);
        foreach (var collider in Solids.Near)
        {
            ref readonly var shape = ref collider.Shape;
            if (shape.Gap(from, out _) < radius || !shape.Meets(from, direction, radius, nearest, out float distance, out var normal)) continue;
            nearest = distance;
            hit = new(from + direction * distance - normal * radius, normal, distance, collider);
        }
        return hit.Collider != null;
    }

    /// <summary>Solid colliders in a box along the world's axes, as many as the array takes.</summary>
    public static int OverlapBox(Vector3 centre, Vector3 halfSize, Collider[] found, LayerMask? layers = null)
    {
        var box = new Shape { Centre = centre, Half = halfSize, X = Vector3.UnitX, Y = Vector3.UnitY, Z = Vector3.UnitZ };
        int count = 0;
        Solids.Find(centre, Vector3.Zero, halfSize.Length(), layers ?? LayerMask.All, zones: false);
        foreach (var collider in Solids.Near)
            if (count < found.Length && collider.Shape.GapTo(box, out _) <= 0) found[count++] = collider;
        return count;
    }

    /// <summary>Single pairs, such as the ball and the man who holds it.</summary>
    public static void Ignore(Collider a, Collider b, bool ignore) => Solids.Ignore(a, b, ignore);

    public static void IgnoreLayers(int a, int b, bool ignore) => Solids.IgnoreLayers(a, b, ignore);

    internal static void Reset()
    {
        Gravity = Earth;
        StepsItself = true;
        _lastFrame = 0;
        Solids.Reset();
        Touches.Reset();
        Zones.Reset();
    }
}
