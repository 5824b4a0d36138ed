using System.Numerics;

namespace Turf;

/// <summary>The football world's small solver: one fast ball, upright men, planes, boxes, capsules and zones.</summary>
public static class Physics
{
    static readonly Vector3 Earth = new(0, -9.81f, 0);

    public static Vector3 Gravity { get; set; } = Earth;

    /// <summary>Off while a match manager steps the world itself.</summary>
    public static bool StepsItself { get; set; } = true;

    /// <summary>How far game time is into the next step, for smooth display.</summary>
    internal static float ShareOfStep { get; set; }

    public static void Step(float seconds) { }

    public static bool Ray(Vector3 from, Vector3 direction, out Hit hit, float length = float.PositiveInfinity, LayerMask? layers = null, bool triggers = false)
    {
        hit = default;
        return false;
    }

    public static bool SphereCast(Vector3 from, float radius, Vector3 direction, float length, LayerMask layers, out Hit hit)
    {
        hit = default;
        return false;
    }

    public static int OverlapBox(Vector3 centre, Vector3 halfSize, Collider[] found, LayerMask? layers = null) => 0;

    /// <summary>Single pairs, such as the ball and the man who holds it.</summary>
    public static void Ignore(Collider a, Collider b, bool ignore) { }

    public static void IgnoreLayers(int a, int b, bool ignore) { }

    internal static void Reset()
    {
        Gravity = Earth;
        StepsItself = true;
    }
}
