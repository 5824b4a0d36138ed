using System.Numerics;

namespace Touchline;

/// <summary>A line on the ground between two points. Heights are carried along but don't count.</summary>
public readonly struct LineSegment2f(Vector3 from, Vector3 to)
{
    public Vector3 From => from;
    public Vector3 To => to;

    public Vector3 Delta() => new(to.X - from.X, 0, to.Z - from.Z);

    /// <summary>t and u tell where on this and on the other line the two meet; NaN for parallel ones.</summary>
    public bool TryIntersect(LineSegment2f other, out Vector3 intersectionPoint, out float t, out float u)
    {
        Vector3 r = Delta(), s = other.Delta(), apart = other.From - from;
        intersectionPoint = Vector3.Zero;
        t = u = float.NaN;
        float across = Fake2DCross(r, s);
        if (across == 0) return false;

        t = Fake2DCross(apart, s) / across;
        u = Fake2DCross(apart, r) / across;
        if (t is < 0 or > 1 || u is < 0 or > 1) return false;

        intersectionPoint = from + r * t;
        return true;
    }

    public static float Fake2DCross(Vector3 a, Vector3 b) => a.X * b.Z - a.Z * b.X;
}
