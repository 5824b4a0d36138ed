/*
 * Adds the frame of one goal to posts and its net to nets, so the two can have different
 * materials. The local function At turns metres behind the line, height and distance from the
 * goal's middle into a place, and side mirrors the whole goal. Four sheets form the net: back,
 * roof and two ends. The alpha of their colours holds how loose the net is at each corner.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Builds a goal of 7.32 × 2.44 m and a net that can bulge.</summary>
static class GoalBuilder
{
    /// <summary>
    /// Posts and bar are measured at their centre lines, so their radius of 0.06 is added and the
    /// opening stays 7.32 × 2.44.
    /// </summary>
    const float Half = 3.66f + 0.06f, Height = 2.44f + 0.06f, Post = 0.06f, Mesh = 0.12f; // m
    /// <summary>
    /// Middle is half the Width in StadiumLook and must change with it.
    /// </summary>
    const float TopDepth = 0.9f, FloorDepth = 2.1f, Middle = 38;

    /// <param name="line">x of the goal line.</param>
    /// <param name="side">-1 or 1: where the net hangs.</param>
    public static void Build(MeshSketch posts, MeshSketch nets, float line, int side)
    {
        var white = Color.FromBytes(248, 248, 248);
        var grey = Color.FromBytes(190, 194, 200);
        Vector3 At(float back, float height, float z) => new(line + side * back, height, Middle + z);

        posts.Pipe(At(0, 0, -Half), At(0, Height, -Half), Post, white, 10);
        posts.Pipe(At(0, 0, Half), At(0, Height, Half), Post, white, 10);
        // Reaches one radius past the posts, so the bar covers their tops.
        posts.Pipe(At(0, Height, -Half - Post), At(0, Height, Half + Post), Post, white, 10);
        foreach (float z in new[] { -Half, Half })
        {
            posts.Pipe(At(0, 0.03f, z), At(FloorDepth, 0.03f, z), 0.03f, grey, 5);
            posts.Pipe(At(0, Height, z), At(TopDepth, Height - 0.05f, z), 0.02f, grey, 5);
            posts.Pipe(At(FloorDepth + 1.2f, 0, z), At(TopDepth, Height - 0.05f, z), 0.025f, grey, 5); // holds the net
        }
        posts.Pipe(At(FloorDepth, 0.03f, -Half), At(FloorDepth, 0.03f, Half), 0.03f, grey, 5);

        Vector3 outward = new(side, 0, 0);
        // Zero at both sides and on the ground, where the net is tied. At u = 0.1, v = 0.5 it is
        // 0.4; at the top the factor for v is still 0.36.
        float Loose(float u, float v) => 4 * MathF.Min(u, 1 - u) * MathF.Min(1, 3 * MathF.Min(v, 1 - v + 0.12f));
        Color Slack(float u, float v) => Color.White.WithAlpha(Math.Clamp(Loose(u, v), 0, 1));

        // One picture holds 16 meshes, or 1.92 m, so the full width takes 7.44 / 1.92 = 3.875 of
        // them. The same scale on all sheets keeps the meshes equal.
        nets.Sheet(20, 8, (u, v) => Back(u, v), (u, v) => new(u * 2 * Half / Mesh / 16, v * 2.75f / Mesh / 16), outward, Slack);
        nets.Sheet(12, 3, (u, v) => At(TopDepth * v, Height - 0.05f * v - 0.05f * MathF.Sin(v * MathF.PI), float.Lerp(-Half, Half, u)),
            (u, v) => new(u * 2 * Half / Mesh / 16, v * TopDepth / Mesh / 16), Vector3.UnitY, (u, v) => Color.White.WithAlpha(0.3f * Loose(u, 0.5f)));
        foreach (int end in new[] { -1, 1 })
            nets.Sheet(5, 5, (u, v) => At(u * float.Lerp(FloorDepth, TopDepth, v), v * (Height - 0.05f * u), end * Half),
                (u, v) => new(u * 1.5f / Mesh / 16, v * Height / Mesh / 16), new(0, 0, end), (u, v) => Color.White.WithAlpha(0.6f * Loose(u, v)));

        Vector3 Back(float u, float v)
        {
            // Draws the net up to 10 cm towards the goal: halfway up in the middle it hangs 1.51 m
            // back, not 1.61. At the edges the sag is zero, so the back meets the roof.
            float sag = 0.10f * MathF.Sin(v * MathF.PI) * MathF.Sin(u * MathF.PI);
            return At(float.Lerp(FloorDepth, TopDepth, MathF.Pow(v, 1.3f)) - sag, v * (Height - 0.05f), float.Lerp(-Half, Half, u));
        }
    }
}
