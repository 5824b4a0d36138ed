/*
 * Builds a hairstyle onto a figure sketch as a shell over the scalp, plus a hanging mane or a bun
 * where the style asks for one. AddTo lays the shell ring by ring: At finds the bare scalp between
 * Hairline and the crown and pushes it out by Thickness, while Cover gives the density of the hair
 * there. Normals and sky shares come last and touch only the corners added since the start, so the
 * body beneath keeps its own.
 */
using System.Numerics;
using Turf;
using static Touchline.FigureHead;
using static Touchline.FigureWeights;

namespace Touchline;

/// <summary>Hair as a shell over the scalp, from the hairline to the crown. Thicknesses are metres.</summary>
sealed record FigureHair(string Name, float Top, float Sides, float Back)
{
    /// <summary>More at the forehead, so that it stands up there.</summary>
    public float Quiff { get; init; }
    /// <summary>How much one side is higher than the other.</summary>
    public float Parting { get; init; }
    /// <summary>Size of the curls.</summary>
    public float Curls { get; init; }
    /// <summary>How densely the sides cover the skin.</summary>
    public float SideCover { get; init; } = 1;
    public float TopCover { get; init; } = 1;
    /// <summary>How far it falls below the nape.</summary>
    public float Falls { get; init; }
    public bool HasBun { get; init; }

    /// <summary>
    /// FigureMeshes.For looks a style up by its name and falls back to index 2 for an unknown one,
    /// so a new style put before that index changes the fallback.
    /// </summary>
    public static readonly FigureHair[] Styles =
    [
        new("Hair_None", 0, 0, 0),
        new("Hair_Buzz", 0.0035f, 0.0025f, 0.0025f) { TopCover = 0.86f, SideCover = 0.72f },
        new("Hair_Crop", 0.011f, 0.006f, 0.006f) { Quiff = 0.003f },
        new("Hair_Fade", 0.013f, 0.002f, 0.002f) { SideCover = 0.45f, Curls = 0.002f },
        new("Hair_Side", 0.015f, 0.007f, 0.007f) { Parting = 0.007f, Quiff = 0.006f },
        new("Hair_Quiff", 0.015f, 0.004f, 0.005f) { Quiff = 0.020f, SideCover = 0.85f },
        new("Hair_Waves", 0.018f, 0.012f, 0.013f) { Curls = 0.004f, Quiff = 0.004f },
        new("Hair_Curls", 0.030f, 0.022f, 0.024f) { Curls = 0.007f },
        new("Hair_Long", 0.014f, 0.012f, 0.014f) { Falls = 0.085f, Parting = 0.003f },
        new("Hair_Bun", 0.008f, 0.006f, 0.007f) { HasBun = true }
    ];

    public void AddTo(FigureSketch sketch, int level)
    {
        if (Top == 0) return;
        // The mark has to be read before the first Grid, since whatever follows it is treated as
        // hair below.
        int from = sketch.Mark, columns = Columns(level), rows = level == 0 ? 8 : level == 1 ? 5 : 4;
        // Columns and Angle are the head's own, so the shell's corners stand in the same
        // directions as the scalp's.
        sketch.Grid(rows, columns, (row, column) => Enlarged(At(row / (rows - 1f), Angle(column, columns))),
            (row, column) => new(column / (float)columns, row / (rows - 1f)), Stuff.Hair, (place, _) => Head(place), closeLast: true,
            cover: (row, column) => Cover(row / (rows - 1f), Angle(column, columns)));
        if (Falls > 0) Mane(sketch, level);
        if (HasBun && level < 2) Bun(sketch);
        sketch.FindNormals(from);
        for (int i = from; i < sketch.Mark; i++)
        {
            var corner = sketch.Corners[i];
            // The share runs from 0.62 at 1.66 m and below to 1 at 1.80 m and above, replacing
            // what Grid set.
            corner.Open = 0.62f + 0.38f * Step(1.66f, 1.80f, corner.Place.Y);
            sketch.Corners[i] = corner;
        }
    }

    Vector3 At(float up, float angle)
    {
        // The sine lets rows climb fast at the hairline and crowd together towards the crown,
        // where the scalp flattens: with 8 rows the first step covers 22% of the height and the
        // last 2.5%.
        float low = Hairline(angle), height = MathF.Min(low + (Crown - low) * MathF.Sin(up * MathF.PI / 2), Crown);
        var skin = Point(height, angle);
        var outward = Vector3.Normalize(skin - new Vector3(0, 1.715f, 0));
        // The lowest row sinks 2 mm under the skin, so that no gap shows beneath the hair's edge.
        return skin + outward * (up == 0 ? -0.002f : Thickness(up, angle, skin));
    }

    float Thickness(float up, float angle, Vector3 skin)
    {
        float front = MathF.Max(MathF.Sin(angle), 0), back = MathF.Max(-MathF.Sin(angle), 0), top = Step(1.735f, 1.785f, skin.Y);
        float thick = float.Lerp(float.Lerp(Sides, Back, back), Top, top);
        // Squaring the front weight narrows the quiff to the forehead; by height it is fullest
        // from 1.785 to 1.80 m and gone again at 1.822 m.
        thick += Quiff * front * front * Step(1.75f, 1.785f, skin.Y) * Step(1.822f, 1.80f, skin.Y);
        thick += Parting * Step(-0.03f, 0.03f, skin.X) * top;
        // Whole multiples of the angle make the curls meet again after a full turn.
        thick += Curls * MathF.Sin(angle * 7) * MathF.Sin(up * 9 + angle * 2);
        // The hair thickens over the first quarter of the way up. The floor of 1.5 mm holds the
        // shell off the skin where a curl's trough would cancel it, as with 2 mm sides and 2 mm
        // curls.
        return MathF.Max(thick * Step(0, 0.25f, up), 0.0015f);
    }

    float Cover(float up, float angle)
    {
        // Must follow the same sine as At, or the change from side to top cover would sit at
        // another height than the row.
        float height = Hairline(angle) + (Crown - Hairline(angle)) * MathF.Sin(up * MathF.PI / 2);
        float cover = float.Lerp(SideCover, TopCover, Step(1.735f, 1.775f, height));
        return up == 0 ? cover * 0.8f : cover;
    }

    /// <summary>From the temples round the ears to the nape; the forehead's line is a little uneven.</summary>
    static float Hairline(float angle)
    {
        const float ear = 1.714f, nape = 1.636f;
        float s = MathF.Sin(angle), c = MathF.Abs(MathF.Cos(angle));
        float forehead = 1.762f + 0.007f * Step(0.25f, 0.55f, c) - 0.004f * MathF.Sin(angle * 9);
        // The branches meet where they change: at s = 0.35 both give forehead - 0.014, and at s =
        // 0 both give the ear's height. Altering one alone makes the hairline jump.
        if (s > 0.35f) return forehead - 0.014f * Step(0.70f, 0.35f, s);
        if (s > 0) return ear + (forehead - 0.014f - ear) * Step(0.08f, 0.35f, s);
        return ear + (nape - ear) * Step(0, -0.55f, s);
    }

    /// <summary>Falls from behind one ear round to the other, thick at the top and close to the neck below.</summary>
    void Mane(FigureSketch sketch, int level)
    {
        int half = level == 0 ? 11 : level == 1 ? 7 : 4, columns = 2 * half;
        const int rows = 6;
        // The first half of the columns runs along the outside from 189 to 351 degrees and the
        // second half returns along the inside, which gives the sheet two faces. For its bone
        // shares a place counts as no lower than 1.63 m, so the hanging ends move like the hair at
        // that height.
        sketch.Grid(rows, columns, (row, column) =>
        {
            bool isOutside = column < half;
            float share = (isOutside ? column : columns - 1 - column) / (half - 1f), angle = MathF.PI * (1.05f + 0.90f * share), down = row / (rows - 1f);
            float middle = MathF.Sin(share * MathF.PI);
            // With Falls at 0.085 the middle of the last row hangs at 1.575 m and its ends at
            // about 1.613 m.
            float height = 1.722f - (0.062f + Falls * (0.55f + 0.45f * middle)) * down;
            float off = isOutside ? 0.018f * MathF.Pow(middle, 0.4f) * (1 - 0.55f * down * down) * Step(-0.2f, 0.2f, down) : -0.004f; // no edge at its ends
            float wide = float.Lerp(0.076f, 0.060f, down * down), deep = float.Lerp(0.099f, 0.070f, down * down);
            return Enlarged(new(MathF.Cos(angle) * (wide + off), height, MathF.Sin(angle) * (deep + off) - 0.006f * down));
        }, (row, column) => new(column / (float)columns, row / 5f), Stuff.Hair, (place, _) => Head(place with { Y = MathF.Max(place.Y, 1.63f) }), closeLast: true);
    }

    static void Bun(FigureSketch sketch) => sketch.Grid(6, 8, (row, column) =>
        {
            // The extra 1 mm keeps the end rings from shrinking to a point, where their triangles
            // would have no area.
            float angle = column * MathF.Tau / 8, down = row * MathF.PI / 5, r = 0.030f * MathF.Sin(down) + 0.001f;
            return Enlarged(new Vector3(MathF.Cos(angle) * r, 1.782f + 0.026f * MathF.Cos(down), -0.100f + MathF.Sin(angle) * r));
        }, (row, column) => new(column / 8f, row / 5f), Stuff.Hair, (place, _) => Head(place), closeFirst: true, closeLast: true);
}
