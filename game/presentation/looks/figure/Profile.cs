/*
 * Describes a limb or trunk by a few rows of numbers and answers where its surface is. Profile
 * blends each column smoothly between the rows, and Tube asks it for the size and shift of the
 * cross-section at a station. Point goes from station and angle to a place, and Distance goes from
 * a place back to the surface. Neither class changes after construction.
 */
using System.Numerics;

namespace Touchline;

/// <summary>A smooth curve through rows of numbers, read by their first column.</summary>
sealed class Profile(params float[][] rows)
{
    public float First => rows[0][0];
    public float Last => rows[^1][0];

    public float At(float station, int column)
    {
        // Outside the rows the end values hold. There must be two rows or more, with stations that
        // rise from row to row.
        station = Math.Clamp(station, First, Last);
        int i = 0;
        while (i < rows.Length - 2 && station > rows[i + 1][0]) i++;

        float from = rows[i][0], wide = rows[i + 1][0] - from, t = (station - from) / wide, t2 = t * t, t3 = t2 * t;
        // A cubic that meets both rows with their slopes. With rows (0, 0), (1, 2), (3, 2),
        // station 0.5 gives 0.25 + 1 - 0.083 = 1.167. Between rows the curve can pass beyond both
        // values.
        return (2 * t3 - 3 * t2 + 1) * rows[i][column] + (t3 - 2 * t2 + t) * wide * Slope(i, column)
            + (3 * t2 - 2 * t3) * rows[i + 1][column] + (t3 - t2) * wide * Slope(i + 1, column);
    }

    float Slope(int i, int column)
    {
        // The slope between the two neighbours; an end row uses itself in place of the missing
        // one.
        int before = Math.Max(i - 1, 0), after = Math.Min(i + 1, rows.Length - 1);
        return (rows[after][column] - rows[before][column]) / (rows[after][0] - rows[before][0]);
    }
}

/// <summary>A limb or a trunk: rounded cross-sections along a straight axis. A profile row says station, half width, depth in front, depth behind, shift forward.</summary>
sealed class Tube(Vector3 origin, Vector3 along, Vector3 side, Vector3 front, Profile profile, float squareness = 2.2f)
{
    public Vector3 Centre(float station) => origin + along * station + front * profile.At(station, 4);

    public Vector3 Point(float station, float angle)
    {
        // A squareness of 2 gives an ellipse, and more makes the section boxier. Sign puts back
        // what Abs took away, since a fractional power of a negative number is NaN.
        float c = MathF.Cos(angle), s = MathF.Sin(angle), power = 2 / squareness;
        float x = MathF.Sign(c) * MathF.Pow(MathF.Abs(c), power) * profile.At(station, 1);
        float z = MathF.Sign(s) * MathF.Pow(MathF.Abs(s), power) * profile.At(station, s >= 0 ? 2 : 3);
        return Centre(station) + side * x + front * z;
    }

    /// <summary>Roughly the distance to the surface, negative inside.</summary>
    public float Distance(Vector3 point)
    {
        float station = Vector3.Dot(point - origin, along), inside = Math.Clamp(station, profile.First, profile.Last);
        var way = point - Centre(inside);
        float x = Vector3.Dot(way, side), z = Vector3.Dot(way, front);
        float halfWidth = profile.At(inside, 1), depth = profile.At(inside, z >= 0 ? 2 : 3);
        // reach is 1 on the outline, whatever the angle. With half width and depth 0.1, a point
        // 0.15 to the side has reach 1.5 and so lies 0.05 outside. Width and depth must be above
        // zero.
        float reach = MathF.Pow(MathF.Pow(MathF.Abs(x / halfWidth), squareness) + MathF.Pow(MathF.Abs(z / depth), squareness), 1 / squareness);
        float aside = (reach - 1) * MathF.Min(halfWidth, depth), beyond = MathF.Abs(station - inside);
        return beyond <= 0 ? aside : aside <= 0 ? beyond : MathF.Sqrt(aside * aside + beyond * beyond);
    }
}
