/*
 * Shapes the head as rings around a vertical axis and adds the ears at the two finer levels. Point
 * is the heart of it: it reads the skull's profile at a height, bends it round by an angle and, on
 * the front half, adds the relief from Features. Build passes those places through Enlarged for
 * the mesh, but takes picture places from the life-size ones. FigureHair uses the same Point,
 * Angle and Columns, so a change to them moves the hair too.
 */
using System.Numerics;
using static Touchline.FigureWeights;

namespace Touchline;

/// <summary>The head: a skull with bumps and hollows for a face, and two ears. Its picture is projected from the front.</summary>
static class FigureHead
{
    public const float Crown = 1.8205f;

    /// <summary>The face's picture spans 0.18 m across and 0.25 m down from here.</summary>
    public const float PictureTop = 1.83f, PictureWidth = 0.18f, PictureHeight = 0.25f;

    /// <summary>
    /// Enlarging keeps this place fixed and moves the rest away from it: the crown at 1.8205 m ends
    /// up at about 1.8315 m.
    /// </summary>
    static readonly Vector3 Pivot = new(0, 1.60f, -0.01f);
    const float Larger = 1.05f; // heads read better a little larger than life

    //  height, half width, front, back
    static readonly Profile Skull = new(
        [1.588f, 0.026f, 0.060f, 0.030f], [1.597f, 0.038f, 0.081f, 0.042f], [1.612f, 0.050f, 0.089f, 0.056f], [1.632f, 0.058f, 0.091f, 0.072f],
        [1.655f, 0.064f, 0.092f, 0.085f], [1.680f, 0.069f, 0.092f, 0.094f], [1.705f, 0.072f, 0.092f, 0.099f], [1.735f, 0.075f, 0.096f, 0.101f],
        [1.765f, 0.074f, 0.091f, 0.098f], [1.790f, 0.064f, 0.076f, 0.084f], [1.808f, 0.046f, 0.054f, 0.060f], [1.818f, 0.024f, 0.028f, 0.031f], [1.821f, 0.002f, 0.002f, 0.002f]);

    /// <summary>
    /// Ring heights by level, finest first. The finest set stands densest between the chin and the
    /// brow, where Features changes quickly; each set ends at Crown, where the hair shell ends too.
    /// </summary>
    static readonly float[][] Rows =
    [
        [1.588f, 1.597f, 1.610f, 1.623f, 1.634f, 1.642f, 1.651f, 1.661f, 1.671f, 1.682f, 1.694f, 1.706f, 1.719f, 1.733f, 1.755f, 1.785f, 1.810f, Crown],
        [1.588f, 1.610f, 1.634f, 1.651f, 1.671f, 1.690f, 1.706f, 1.733f, 1.770f, 1.805f, Crown],
        [1.588f, 1.64f, 1.706f, 1.77f, Crown]
    ];

    public static int Columns(int level) => level == 2 ? 8 : FigureBuilder.Around(26, level);

    /// <summary>Columns stand closer together at the face.</summary>
    public static float Angle(int column, int columns)
    {
        float even = column * MathF.Tau / columns;
        // The spacing is 62% of even at the nose and 138% at the back. The factor must stay below
        // 1, or columns would overtake each other.
        return even + 0.38f * MathF.Cos(even);
    }

    public static Vector3 Enlarged(Vector3 place) => Pivot + (place - Pivot) * Larger;
    /// <summary>
    /// The exact inverse of Enlarged, so both must keep the same pivot and factor.
    /// </summary>
    public static Vector3 LifeSize(Vector3 place) => Pivot + (place - Pivot) / Larger;

    public static void Build(FigureSketch sketch, int level)
    {
        float[] rows = Rows[level];
        int columns = Columns(level);
        // Grid asks for one column beyond the last. The remainder brings it back to column 0,
        // because a projected picture needs the same place on both sides of the seam.
        sketch.Grid(rows.Length, columns, (row, column) => Enlarged(Point(rows[row], Angle(column, columns))),
            (row, column) => OnPicture(Point(rows[row], Angle(column % columns, columns))), Stuff.Face, (place, _) => Head(place), closeFirst: true, closeLast: true);
        if (level == 2) return;
        foreach (int side in new[] { 1, -1 }) Ear(sketch, side);
    }

    /// <summary>A place on the bare head; 90 degrees is the nose.</summary>
    public static Vector3 Point(float height, float angle)
    {
        // A power below 1 makes the front fuller than an ellipse: at 45 degrees 0.707 becomes
        // 0.742. The back stays elliptical.
        float c = MathF.Cos(angle), s = MathF.Sin(angle), power = s >= 0 ? 0.86f : 1;
        var place = new Vector3(
            MathF.Sign(c) * MathF.Pow(MathF.Abs(c), power) * Skull.At(height, 1), height,
            MathF.Sign(s) * MathF.Pow(MathF.Abs(s), power) * Skull.At(height, s >= 0 ? 2 : 3) + 0.004f);
        // Relief is worked out from the smooth place and then added, so the features don't shift
        // each other.
        return s > 0 ? place + Features(place) : place;
    }

    static Vector3 Features(Vector3 p)
    {
        // Taking x without its sign makes both halves of the face alike; the sign comes back only
        // for the cheekbones, which push sideways.
        float x = MathF.Abs(p.X), y = p.Y, out_ = 0;
        // The two steps shape the nose's profile: it grows downwards from 1.718 m, is full between
        // 1.678 and 1.672 m and is cut off by 1.660 m.
        out_ += 0.024f * Bump(x, 0.011f) * Step(1.718f, 1.678f, y) * Step(1.660f, 1.672f, y) + 0.006f * Bump(x, 0.010f) * Bump(y - 1.705f, 0.02f); // nose
        out_ += 0.006f * Bump(x - 0.012f, 0.007f) * Bump(y - 1.673f, 0.008f); // nostrils
        out_ -= 0.011f * Bump(x - 0.031f, 0.014f) * Bump(y - 1.706f, 0.012f); // eyes
        out_ += 0.004f * Bump(y - 1.727f, 0.009f) * Step(0.060f, 0.03f, x); // brow
        out_ += 0.005f * Bump(x, 0.022f) * Bump(y - 1.646f, 0.007f) + 0.004f * Bump(x, 0.02f) * Bump(y - 1.634f, 0.006f); // lips
        out_ -= 0.004f * Bump(x, 0.03f) * Bump(y - 1.622f, 0.006f); // under the lip
        out_ += 0.006f * Bump(x, 0.020f) * Bump(y - 1.605f, 0.012f); // chin
        return new(MathF.Sign(p.X) * 0.003f * Bump(y - 1.685f, 0.014f) * Step(0.03f, 0.055f, x), 0, out_); // cheekbones
    }

    /// <summary>
    /// Gives 1 at the middle, 0.37 at the radius and 0.02 at twice the radius, so neighbouring
    /// features blend without an edge.
    /// </summary>
    public static float Bump(float distance, float radius) => MathF.Exp(-distance * distance / (radius * radius));

    /// <summary>
    /// Expects a life-size place: x = 0 at 1.705 m lands in the picture's centre, at 0.5, 0.5.
    /// </summary>
    static Vector2 OnPicture(Vector3 place) => place.Z > 0.01f
        ? new(0.5f + place.X / PictureWidth, (PictureTop - place.Y) / PictureHeight)
        : new(place.X > 0 ? 0.99f : 0.01f, 0.02f); // bare skin

    static void Ear(FigureSketch sketch, int side)
    {
        // The first ring lies inside the side of the skull, so it needs no cap; the others stand
        // further out and the last is closed.
        float[] grown = [0.75f, 1, 0.9f, 0.45f], outward = [-0.004f, 0.006f, 0.012f, 0.013f];
        sketch.Grid(4, 8, (row, column) =>
        {
            float angle = column * MathF.Tau / 8, s = MathF.Sin(angle), c = MathF.Cos(angle);
            // A negative side mirrors the ear and with it the order of its corners, which Grid
            // then sets right.
            return Enlarged(new(side * (0.071f + outward[row] - s * 0.003f), 1.690f + s * 0.031f * grown[row], -0.004f + c * 0.018f * grown[row] - outward[row] * 0.5f - s * 0.004f));
        }, (_, _) => new(0.01f, 0.02f), Stuff.Face, (place, _) => Head(place), closeLast: true, open: 0.85f);
    }
}
