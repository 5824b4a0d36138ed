/*
 * Darkens the corners of a figure that its own surface hides from the sky. Bake copies the
 * triangles into a form that is quick to test, and OpenShare sends the fixed set of Ways out from
 * every corner. FreeWay says how far each ray gets, and the weighted mean becomes the corner's
 * open share. The figure must have its final places, normals and triangles before Bake runs.
 */
using System.Numerics;

namespace Touchline;

/// <summary>Works out how much of the sky each corner of a figure sees, by rays against the figure itself.</summary>
static class SkyShade
{
    const int Rays = 48;
    const float Reach = 0.6f; // m; what is farther away shades nothing

    readonly record struct Triangle(Vector3 Corner, Vector3 EdgeA, Vector3 EdgeB, Vector3 Middle, float Radius);

    static readonly Vector3[] Ways = [.. Enumerable.Range(0, Rays).Select(EvenlySpread)];

    public static void Bake(FigureSketch figure)
    {
        var triangles = Triangles(figure);
        var corners = figure.Corners;
        var open = new float[corners.Count];
        // Each turn writes only its own slot and the corners are just read, so the turns can run
        // side by side. The corners change afterwards, in one thread.
        Parallel.For(0, corners.Count, i => open[i] = OpenShare(corners[i], triangles));
        // A quarter of the light always stays: an open share of 0.5 gives the factor 0.625. It
        // multiplies what is there, so a second Bake would darken again.
        for (int i = 0; i < open.Length; i++) corners[i] = corners[i] with { Open = corners[i].Open * (0.25f + 0.75f * open[i]) };
    }

    static Triangle[] Triangles(FigureSketch figure)
    {
        var triangles = new Triangle[figure.Triangles.Count / 3];
        for (int k = 0; k < triangles.Length; k++)
        {
            Vector3 a = At(3 * k), b = At(3 * k + 1), c = At(3 * k + 2), middle = (a + b + c) / 3;
            // Middle and radius make a ball around the triangle, which rules out far ones cheaply.
            float radius = MathF.Max(Vector3.Distance(a, middle), MathF.Max(Vector3.Distance(b, middle), Vector3.Distance(c, middle)));
            triangles[k] = new(a, b - a, c - a, middle, radius);
        }
        return triangles;

        Vector3 At(int i) => figure.Corners[figure.Triangles[i]].Place;
    }

    static float OpenShare(in FigureCorner corner, Triangle[] triangles)
    {
        // Starts 4 mm off the surface, so that the triangles around the corner don't block its own
        // rays.
        var from = corner.Place + corner.Normal * 0.004f;
        var normal = corner.Normal;
        var near = Array.FindAll(triangles, t => Vector3.Distance(t.Middle, from) < Reach + t.Radius && !OtherLeg(from, t.Middle));
        float open = 0, all = 0;
        foreach (var way in Ways)
        {
            float facing = Vector3.Dot(way, normal);
            if (facing <= 0.05f) continue;
            // Light from straight above counts 1 and from straight below 0.3, each times how
            // squarely it meets the surface.
            float weight = facing * (0.65f + 0.35f * way.Y);
            all += weight;
            // A ray stopped at 0.3 m still counts half, so shade fades with distance.
            open += weight * FreeWay(from, way, near) / Reach;
        }
        return all > 0 ? open / all : 1;
    }

    /// <summary>The legs part as soon as he moves, so they don't shade each other.</summary>
    static bool OtherLeg(Vector3 a, Vector3 b) => a.Y < 0.86f && b.Y < 0.86f && a.X * b.X < 0;

    static float FreeWay(Vector3 from, Vector3 way, Triangle[] near)
    {
        float free = Reach;
        foreach (var triangle in near)
        {
            var toMiddle = triangle.Middle - from;
            float along = Vector3.Dot(toMiddle, way);
            // Skips a ball that lies wholly behind the start or that the ray's line misses. This
            // needs way to have length 1.
            if (along < -triangle.Radius || toMiddle.LengthSquared() - along * along > triangle.Radius * triangle.Radius) continue;

            var p = Vector3.Cross(way, triangle.EdgeB);
            float determinant = Vector3.Dot(triangle.EdgeA, p);
            // The ray runs along the triangle's plane, or the triangle has no area. The sign is
            // ignored, so both faces block.
            if (MathF.Abs(determinant) < 1e-12f) continue;
            var s = from - triangle.Corner;
            float u = Vector3.Dot(s, p) / determinant;
            if (u is < 0 or > 1) continue;
            var q = Vector3.Cross(s, triangle.EdgeA);
            float v = Vector3.Dot(way, q) / determinant;
            if (v < 0 || u + v > 1) continue;
            float distance = Vector3.Dot(triangle.EdgeB, q) / determinant;
            if (distance > 0.002f && distance < free) free = distance;
        }
        return free;
    }

    static Vector3 EvenlySpread(int i)
    {
        // Equal steps in height cover equal areas of a ball, and the golden angle keeps neighbours
        // from lining up.
        float golden = MathF.PI * (3 - MathF.Sqrt(5)), y = 1 - 2 * (i + 0.5f) / Rays, r = MathF.Sqrt(1 - y * y);
        return new(MathF.Cos(golden * i) * r, y, MathF.Sin(golden * i) * r);
    }
}
