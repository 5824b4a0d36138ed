/*
 * Builds the stands as four mesh sketches, all filled by the constructor. Nearly all surfaces come
 * from Band, which spans two StandOutline lines, each given by metres behind the front wall and a
 * height. Tier adds one slope of seats and an upright strip of people for each row, Stairs lays
 * strips over that slope, and Balcony and Roof fit round the two tiers by fixed measures. Moving
 * or resizing a tier therefore means changing the numbers of its neighbours too.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Builds two tiers of stands under a roof, with a person on nearly every seat.</summary>
sealed class StandBuilder
{
    const float RowDepth = 0.82f, PersonHeight = 1.24f, PictureLength = 17.6f; // m
    const int RowKinds = 4; // rows of different people in the crowd's picture
    public const float RoofHeight = 30, RoofEdge = 9;

    static readonly Color Concrete = Color.FromBytes(150, 154, 160), Wall = Color.FromBytes(52, 56, 66), Steel = Color.FromBytes(206, 210, 216), Seats = Color.FromBytes(66, 70, 82);

    /// <summary>
    /// The fixed seed gives the same crowd at each build. A row draws twice, first its kind and
    /// then its shift, so another draw in between changes all rows after it.
    /// </summary>
    readonly Random _random = new(1);
    public readonly MeshSketch Solid = new(), Crowd = new(), Boards = new(), Lamps = new();

    public StandBuilder()
    {
        Band(Solid, 0, 0, 0, 1.15f, Wall);
        Band(Solid, 0, 1.15f, 0.25f, 1.15f, Steel);
        Tier(back: 0.5f, height: 1.0f, rows: 17, rise: 0.40f);
        Balcony();
        Tier(back: 14.2f, height: 11.2f, rows: 18, rise: 0.56f);
        // The upper tier ends 14.2 + 18 * 0.82 = 28.96 m back and 21.28 m up; this wall starts
        // just below and behind that and ends inside the roof.
        Band(Solid, 29.2f, 21, 29.2f, 27.5f, Shaded(Wall, 0.5f));
        Roof();
        // These numbers must repeat those of the two Tier calls, or the stairs leave the slope of
        // the seats.
        Stairs(0.5f, 1.0f, 17, 0.40f);
        Stairs(14.2f, 11.2f, 18, 0.56f);
    }

    /// <summary>
    /// The light travels in alpha; red, green and blue stay as they are.
    /// </summary>
    static Color Shaded(Color color, float light) => color.WithAlpha(light);

    /// <summary>Joins two lines round the pitch; its front looks inward or up.</summary>
    static void Band(MeshSketch into, float back0, float height0, float back1, float height1, Color color,
        float pictureMetres = 0, float shift = 0, Vector2 pictureRows = default, bool inward = true, bool skipsNear = false)
    {
        // Each outline has 25 points in the same order, whatever its distance, so equal indices
        // face each other.
        var (low, high) = (new StandOutline(back0, height0), new StandOutline(back1, height1));
        // Stretches the picture until a whole number fits round the line, so that it closes
        // without a seam: 439.5 m / 17.6 m gives 25 pictures for the first row.
        float perMetre = pictureMetres == 0 ? 0 : MathF.Max(1, MathF.Round(low.Length / pictureMetres)) / low.Length;
        for (int i = 0; i + 1 < low.Points.Length; i++)
        {
            // Only the lower line is tested. At the roof's edge this drops the near side and three
            // of the five steps of each corner beside it.
            if (skipsNear && IsNear(low.Points[i], low.Points[i + 1])) continue;
            Vector3 a = low.Points[i + 1], b = low.Points[i], c = high.Points[i], d = high.Points[i + 1];
            // The line runs leftwards as seen from the pitch, so the picture's share falls as the
            // metres grow.
            Vector2 from = new(shift - low.Run[i + 1] * perMetre, pictureRows.X), to = new(shift - low.Run[i] * perMetre, pictureRows.Y);
            if (inward) into.Quad(a, b, c, d, color, from, to);
            else into.Quad(b, a, d, c, color, from, to);
        }
    }

    /// <summary>On the cameras' side, where a roof would hide the pitch.</summary>
    static bool IsNear(Vector3 a, Vector3 b) => a.Z < -8 && b.Z < -8;

    void Tier(float back, float height, int rows, float rise)
    {
        float light = height > 5 ? 0.62f : 0.78f; // the roof takes its share
        Band(Solid, back, height, back + rows * RowDepth, height + rows * rise, Shaded(Seats, light * 0.75f));
        for (int row = 0; row < rows; row++)
        {
            // Kind 2 takes 2.03 / 4 / 8 = 0.063 to 2.97 / 4 / 8 = 0.093 of the picture's height.
            float at = back + row * RowDepth, floor = height + row * rise, kind = _random.Next(RowKinds);
            // A little seam keeps neighbours out of the smaller versions of the picture.
            var pictureRows = new Vector2((kind + 0.03f) / RowKinds, (kind + 0.97f) / RowKinds) / 8;
            Band(Crowd, at, floor, at + 0.12f, floor + PersonHeight, Color.White.WithAlpha(light * (0.9f + 0.1f * row / rows)), PictureLength, _random.NextSingle(), pictureRows);
        }
    }

    void Stairs(float back, float height, int rows, float rise)
    {
        const float width = 1.3f;
        var (low, high) = (new StandOutline(back - 0.1f, height + 0.55f), new StandOutline(back + rows * RowDepth, height + rows * rise + 0.75f));
        for (int i = 0; i + 1 < low.Points.Length; i++)
        {
            float length = Vector3.Distance(low.Points[i], low.Points[i + 1]);
            // Corner pieces are shorter than 15 m and get no stairs; a side of 115 m gets 7, one
            // of 75 m gets 5.
            int count = (int)(length / 15);
            for (int k = 0; k < count; k++)
            {
                float t = (k + 0.5f) / count;
                var along = Geometry.Direction(low.Points[i + 1] - low.Points[i]) * width / 2;
                Vector3 a = Vector3.Lerp(low.Points[i], low.Points[i + 1], t), b = Vector3.Lerp(high.Points[i], high.Points[i + 1], t);
                Solid.Quad(a + along, a - along, b - along, b + along, Shaded(Concrete, height > 5 ? 0.5f : 0.62f));
            }
        }
    }

    void Balcony()
    {
        Band(Solid, 14.4f, 7.8f, 14.4f, 10.6f, Shaded(Color.FromBytes(34, 37, 46), 0.5f)); // boxes with lit windows
        Band(Lamps, 14.3f, 8.6f, 14.3f, 9.7f, Color.FromBytes(255, 212, 140).WithAlpha(0.32f), 4, 0, new(0, 1));
        Band(Solid, 12.9f, 9.9f, 14.4f, 10.6f, Shaded(Wall, 0.4f), inward: false);
        Band(Boards, 12.9f, 9.9f, 12.9f, 11.0f, Color.White, 58, 0.2f, new(0, 1));
        Band(Solid, 12.9f, 11.0f, 14.2f, 11.2f, Steel);
    }

    void Roof()
    {
        const float rear = 30;
        // Starting at the rear and rising inwards turns the front of this band downwards.
        Band(Solid, rear, 26.5f, RoofEdge, RoofHeight, Shaded(Color.FromBytes(176, 172, 186), 0.55f)); // seen from below, lit by the grass
        Band(Solid, RoofEdge, RoofHeight, RoofEdge, RoofHeight + 0.9f, Steel);
        Band(Solid, RoofEdge, RoofHeight + 0.9f, rear + 1, 27.4f, Color.FromBytes(196, 201, 208), skipsNear: true); // from above
        Band(Solid, rear + 1, 0, rear + 1, 27.4f, Wall, inward: false, skipsNear: true);
        Band(Lamps, RoofEdge + 0.3f, RoofHeight - 0.75f, RoofEdge + 0.1f, RoofHeight - 0.1f, Color.White, 6, 0, new(0, 1));
        var (front, back) = (new StandOutline(RoofEdge, RoofHeight - 0.2f), new StandOutline(rear, 25));
        for (int i = 0; i + 1 < front.Points.Length; i++)
        {
            if (IsNear(front.Points[i], front.Points[i + 1])) continue;
            // Corner pieces are shorter than 13 m, and the minimum of one still gives each a beam.
            int count = Math.Max(1, (int)(Vector3.Distance(front.Points[i], front.Points[i + 1]) / 13));
            for (int k = 0; k < count; k++)
            {
                // Stops short of 1, because the next piece puts a beam on the shared point.
                float t = (float)k / count;
                Vector3 a = Vector3.Lerp(front.Points[i], front.Points[i + 1], t), b = Vector3.Lerp(back.Points[i], back.Points[i + 1], t);
                Solid.Pipe(a, b, 0.16f, Shaded(Steel, 0.7f), 5);
                Solid.Pipe(b with { Y = 20 }, b, 0.24f, Shaded(Steel, 0.6f), 5);
            }
        }
    }
}
