using System.Numerics;

namespace Turf;

/// <summary>A box with a round skin, where it stands now. Without a size it is a ball, with only a length a capsule.</summary>
struct Shape
{
    const float Touching = 1e-4f; // m; nearer counts as a touch

    public Vector3 Centre, Half;
    public Vector3 X, Y, Z; // the box's axes in the world
    public float Radius;
    public Vector3 Reach; // half the size of the smallest box along the world's axes

    readonly Vector3 Inside(Vector3 direction) => new(Vector3.Dot(direction, X), Vector3.Dot(direction, Y), Vector3.Dot(direction, Z));

    readonly Vector3 Outside(Vector3 v) => X * v.X + Y * v.Y + Z * v.Z;

    /// <summary>From a point to the surface, negative inside; the normal points out of the shape.</summary>
    public readonly float Gap(Vector3 point, out Vector3 normal)
    {
        var place = Inside(point - Centre);
        var apart = place - Vector3.Clamp(place, -Half, Half);
        float length = apart.Length();
        if (length > 1e-7f)
        {
            normal = Outside(apart / length);
            return length - Radius;
        }

        // Within the box: the nearest side is the way out.
        var depth = Half - Vector3.Abs(place);
        if (depth.Y <= depth.X && depth.Y <= depth.Z && Half.Y > 0) normal = place.Y < 0 ? -Y : Y;
        else if (depth.X <= depth.Z) normal = place.X < 0 ? -X : X;
        else normal = place.Z < 0 ? -Z : Z;
        return -MathF.Min(depth.X, MathF.Min(depth.Y, depth.Z)) - Radius;
    }

    /// <summary>
    /// When a moving ball first touches, as a share of its way. The gap to such a shape is convex along a line,
    /// so steps down its slope come ever nearer to the first touch and never pass it.
    /// </summary>
    public readonly bool Meets(Vector3 from, Vector3 way, float radius, float latest, out float share, out Vector3 normal)
    {
        share = 0;
        float gap = 1;
        normal = default;
        for (int i = 0; i < 30; i++)
        {
            gap = Gap(from + way * share, out normal) - radius;
            float closing = -Vector3.Dot(way, normal);
            if (closing <= 1e-6f) return false;
            if (gap < Touching) return true;
            share += gap / closing;
            if (share > latest) return false;
        }
        return gap < 10 * Touching;
    }

    /// <summary>The gap between two shapes; the normal points from the other to this one.</summary>
    public readonly float GapTo(in Shape other, out Vector3 normal)
    {
        if (IsLine) return AlongLine(other, out normal);
        if (!other.IsLine) return BetweenBoxes(other, out normal);

        float gap = other.AlongLine(this, out normal);
        normal = -normal;
        return gap;
    }

    readonly bool IsLine => (Half.X > 0 ? 1 : 0) + (Half.Y > 0 ? 1 : 0) + (Half.Z > 0 ? 1 : 0) < 2;

    /// <summary>The gap is convex along this shape's middle line, so thirds of it close in on the smallest.</summary>
    readonly float AlongLine(in Shape other, out Vector3 normal)
    {
        var half = Outside(Half);
        if (half == Vector3.Zero) return other.Gap(Centre, out normal) - Radius;

        float low = -1, high = 1;
        for (int i = 0; i < 16; i++)
        {
            float a = low + (high - low) / 3, b = high - (high - low) / 3;
            if (other.Gap(Centre + half * a, out _) <= other.Gap(Centre + half * b, out _)) high = b;
            else low = a;
        }
        return other.Gap(Centre + half * ((low + high) / 2), out normal) - Radius;
    }

    /// <summary>The widest gap along the axes that can part two boxes.</summary>
    readonly float BetweenBoxes(in Shape other, out Vector3 normal)
    {
        float widest = float.NegativeInfinity;
        normal = Vector3.UnitY;
        ReadOnlySpan<Vector3> own = [X, Y, Z], others = [other.X, other.Y, other.Z];
        for (int i = 0; i < 3; i++)
        {
            Part(other, own[i], ref widest, ref normal);
            Part(other, others[i], ref widest, ref normal);
            for (int k = 0; k < 3; k++)
                if (Vector3.Cross(own[i], others[k]) is var edge && edge.LengthSquared() > 1e-6f) Part(other, Vector3.Normalize(edge), ref widest, ref normal);
        }
        return widest;
    }

    readonly void Part(in Shape other, Vector3 axis, ref float widest, ref Vector3 normal)
    {
        float apart = Vector3.Dot(Centre - other.Centre, axis);
        float gap = MathF.Abs(apart) - Along(axis) - other.Along(axis);
        if (gap <= widest) return;
        widest = gap;
        normal = apart < 0 ? -axis : axis;
    }

    readonly float Along(Vector3 axis)
    {
        var share = Vector3.Abs(Inside(axis)) * Half;
        return share.X + share.Y + share.Z + Radius;
    }
}
