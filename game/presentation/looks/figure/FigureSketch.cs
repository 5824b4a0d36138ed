/*
 * Collects the corners and triangles of a figure and turns them into a mesh. Grid and Hem add
 * surfaces at the end of the lists, and Join then moves the newest tube onto the surface it shares
 * with others, cutting away what lies beyond its border. FindNormals fills in the normals that
 * Join hasn't set, and ToMesh packs the corners still in use. Parts are told apart only by where
 * they start in the lists, so a step that runs from a mark to the end must come before the next
 * part is added.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>What a place of the figure is made of. The footballer's shader knows these numbers.</summary>
enum Stuff : byte { Skin, Shirt, Shorts, Socks, Boots, Hair, Gloves, Face }

/// <summary>One corner of a figure while it is built.</summary>
struct FigureCorner
{
    public Vector3 Place, Normal;
    public Vector2 Sheet; // 0, 0 is the top left of the kit's sheet or the face's picture
    public Stuff Stuff;
    public float Open; // share of the sky that it sees
    public float Cover; // how densely hair covers the skin
    public BoneShares Bones;

    /// <summary>
    /// Stuff can't be mixed and is taken from a. The normals must already be set, since the blend
    /// of two empty ones has no direction.
    /// </summary>
    public static FigureCorner Blend(in FigureCorner a, in FigureCorner b, float t) => new()
    {
        Place = Vector3.Lerp(a.Place, b.Place, t),
        Normal = Vector3.Normalize(Vector3.Lerp(a.Normal, b.Normal, t)),
        Sheet = Vector2.Lerp(a.Sheet, b.Sheet, t),
        Stuff = a.Stuff,
        Open = float.Lerp(a.Open, b.Open, t),
        Cover = float.Lerp(a.Cover, b.Cover, t),
        Bones = BoneShares.Blend(a.Bones, b.Bones, t)
    };
}

/// <summary>A figure's surfaces while they are built, and the steps that every part needs.</summary>
sealed class FigureSketch
{
    public readonly List<FigureCorner> Corners = [];
    public readonly List<int> Triangles = [];

    /// <summary>Normals worked out from a joined surface, which the triangles' own mustn't replace.</summary>
    readonly HashSet<int> _hasNormal = [];

    /// <summary>
    /// Read this before adding a part, to pass its start to Join or FindNormals later.
    /// </summary>
    public int Mark => Corners.Count;
    public int TriangleMark => Triangles.Count;

    /// <summary>Rows of rings, closed at the ends if asked.</summary>
    public void Grid(int rows, int columns, Func<int, int, Vector3> at, Func<int, int, Vector2> sheet, Stuff stuff, Func<Vector3, int, BoneShares> bones,
        bool closeFirst = false, bool closeLast = false, float open = 1, Func<int, int, float>? cover = null)
    {
        // Each row holds one corner more than it has columns. The last stands on the first but has
        // its own sheet place, so that a picture can run to its right edge instead of jumping
        // back.
        int first = Corners.Count, start = Triangles.Count, wide = columns + 1;
        for (int row = 0; row < rows; row++)
            for (int column = 0; column <= columns; column++)
            {
                // Places and cover get the wrapped column, the sheet the unwrapped one. A caller
                // whose sheet mustn't run on has to wrap it itself.
                var place = at(row, column % columns);
                Corners.Add(new() { Place = place, Sheet = sheet(row, column), Stuff = stuff, Open = open, Cover = cover?.Invoke(row, column % columns) ?? 1, Bones = bones(place, row) });
            }
        for (int row = 0; row + 1 < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                int a = first + row * wide + column;
                // Two triangles for each square, six numbers in all; LooksInward counts on this
                // order.
                Triangles.AddRange([a, a + 1, a + wide, a + 1, a + wide + 1, a + wide]);
            }
        if (closeFirst) Close(0, turned: true);
        if (closeLast) Close(rows - 1, turned: false);
        // Callers may run their rows up or down and their angles either way: the part is turned as
        // a whole, caps included, if it comes out inside out.
        if (LooksInward(first, start, rows, columns)) Turn(start);

        void Close(int row, bool turned)
        {
            var middle = Vector3.Zero;
            // The doubled last corner is left out, as it would pull the middle towards the seam.
            for (int column = 0; column < columns; column++) middle += Corners[first + row * wide + column].Place;
            middle /= columns;
            int centre = Corners.Count;
            Corners.Add(new() { Place = middle, Sheet = sheet(row, columns / 2), Stuff = stuff, Open = open, Cover = cover?.Invoke(row, 0) ?? 1, Bones = bones(middle, row) });
            for (int column = 0; column < columns; column++)
            {
                int a = first + row * wide + column;
                // A cap has to run along the shared edge against the neighbouring side triangle,
                // so the first and the last row need opposite orders.
                Triangles.AddRange(turned ? [a, centre, a + 1] : [a, a + 1, centre]);
            }
        }
    }

    bool LooksInward(int first, int start, int rows, int columns)
    {
        // Adds up how far the triangles face away from the middle of their band. Larger ones count
        // more, and a few hollows such as the eyes can't tip the sum.
        float sum = 0;
        for (int row = 0; row + 1 < rows; row++)
        {
            var middle = Vector3.Zero;
            for (int column = 0; column < columns; column++) middle += Corners[first + row * (columns + 1) + column].Place + Corners[first + (row + 1) * (columns + 1) + column].Place;
            middle /= 2 * columns;
            for (int column = 0; column < columns; column++)
            {
                // Side triangles start at the part's first index, before any cap, so the first
                // triangle of each square can be found by counting.
                int k = start + (row * columns + column) * 6;
                Vector3 a = Corners[Triangles[k]].Place, b = Corners[Triangles[k + 1]].Place, c = Corners[Triangles[k + 2]].Place;
                sum += Vector3.Dot(Vector3.Cross(c - a, b - a), (a + b + c) / 3 - middle);
            }
        }
        return sum < 0;
    }

    void Turn(int start)
    {
        // Swapping two corners reverses a triangle. This runs to the end of the list, so the part
        // must still be the last one.
        for (int k = start; k < Triangles.Count; k += 3) (Triangles[k + 1], Triangles[k + 2]) = (Triangles[k + 2], Triangles[k + 1]);
    }

    /// <summary>A strip turned inward at a tube's open end, so that nobody looks into it.</summary>
    public void Hem(Tube tube, float station, float depth, int columns, Stuff stuff, Vector2 sheet, Func<Vector3, BoneShares> bones)
    {
        int start = Triangles.Count, first = Corners.Count, wide = columns + 1;
        var inside = tube.Centre(station + depth);
        for (int row = 0; row < 2; row++)
            for (int column = 0; column <= columns; column++)
            {
                float angle = column % columns * MathF.Tau / columns;
                // The inner row lies deeper in the tube and is drawn 16% towards its centre, which
                // makes the strip a narrowing lip.
                var place = row == 0 ? tube.Point(station, angle) : Vector3.Lerp(tube.Point(station + depth, angle), inside, 0.16f);
                Corners.Add(new() { Place = place, Sheet = sheet, Stuff = stuff, Open = row == 0 ? 0.8f : 0.3f, Cover = 1, Bones = bones(place) });
            }
        float sum = 0;
        for (int column = 0; column < columns; column++)
        {
            int a = first + column;
            Triangles.AddRange([a, a + 1, a + wide, a + 1, a + wide + 1, a + wide]);
            Vector3 p = Corners[a].Place, q = Corners[a + 1].Place, r = Corners[a + wide].Place;
            // Here the wanted direction is towards the inside, the opposite of Grid's test, so a
            // negative sum means that the strip faces out.
            sum += Vector3.Dot(Vector3.Cross(r - p, q - p), inside - p);
        }
        if (sum < 0) Turn(start);
    }

    /// <summary>
    /// Moves a tube's corners onto the surface into which it melts with others. Where <paramref name="isOwn"/> falls below 0 another tube is seen:
    /// there this one ends, or goes on below as a lining of some metres, so that no movement opens a gap.
    /// </summary>
    public void Join(int fromCorner, int fromTriangle, Tube[] all, float rounding, Func<Vector3, float> isOwn, Func<Vector3, BoneShares> bones, float lining = 0)
    {
        for (int i = fromCorner; i < Corners.Count; i++)
        {
            var corner = Corners[i];
            // Only corners more than half a millimetre below the joined surface are moved. Each
            // step covers 90% of the distance left: were the distance exact, 5 mm would become 0.5
            // mm and then 0.05 mm. Several steps are taken because the direction changes on the
            // way.
            if (Joined(corner.Place) < -0.0005f)
                for (int step = 0; step < 4; step++) corner.Place -= Gradient(corner.Place) * Joined(corner.Place) * 0.9f;
            corner.Normal = Gradient(corner.Place);
            // The lining sinks gradually: not at all where isOwn is 0.012, by 3.6 mm at 0, and by
            // the full 5 mm from about -0.005 down. That keeps it under the tube which is seen
            // there.
            if (lining > 0) corner.Place -= corner.Normal * Math.Clamp((0.012f - isOwn(corner.Place)) * 0.3f, 0, 0.005f);
            Corners[i] = corner;
            _hasNormal.Add(i);
        }
        // Without a lining the tube still runs on to where isOwn is -0.007, so that neighbours
        // overlap at the seam.
        Cut(fromTriangle, place => isOwn(place) + (lining > 0 ? lining : 0.007f));
        // Comes after the cut, so that the corners made on the border get shares for their final
        // place too.
        for (int i = fromCorner; i < Corners.Count; i++) Corners[i] = Corners[i] with { Bones = bones(Corners[i].Place) }; // both sides of a seam move alike

        float Joined(Vector3 p)
        {
            // Needs at least one tube. The soft minimum isn't associative, so tubes that meet
            // should be given in the same order each time.
            float distance = all[0].Distance(p);
            for (int i = 1; i < all.Length; i++) distance = SoftLeast(distance, all[i].Distance(p), rounding);
            return distance;
        }

        Vector3 Gradient(Vector3 p)
        {
            const float e = 0.004f;
            // Differences across 8 mm in each direction; only their direction matters, so they
            // aren't divided by the distance. It points outwards, where the distance grows.
            return Vector3.Normalize(new(
                Joined(p + new Vector3(e, 0, 0)) - Joined(p - new Vector3(e, 0, 0)),
                Joined(p + new Vector3(0, e, 0)) - Joined(p - new Vector3(0, e, 0)),
                Joined(p + new Vector3(0, 0, e)) - Joined(p - new Vector3(0, 0, e))));
        }
    }

    static float SoftLeast(float a, float b, float rounding)
    {
        // Where both distances are equal, the result drops by a quarter of the rounding, which
        // fills the crease: two zeros with 0.04 give -0.01. Once they differ by the rounding or
        // more it is the plain minimum. The rounding must be above 0.
        float near = MathF.Max(rounding - MathF.Abs(a - b), 0) / rounding;
        return MathF.Min(a, b) - near * near * rounding / 4;
    }

    /// <summary>Keeps what has a positive value and splits the triangles on the border, so that the seam is a smooth line.</summary>
    void Cut(int fromTriangle, Func<Vector3, float> value)
    {
        // The part's triangles are taken out and put back clipped; earlier ones stay untouched.
        var old = Triangles.GetRange(fromTriangle, Triangles.Count - fromTriangle);
        Triangles.RemoveRange(fromTriangle, old.Count);
        var split = new Dictionary<(int, int), int>();
        var ring = new List<int>(4);
        for (int k = 0; k < old.Count; k += 3)
        {
            ring.Clear();
            for (int i = 0; i < 3; i++)
            {
                int a = old[k + i], b = old[k + (i + 1) % 3];
                float va = value(Corners[a].Place), vb = value(Corners[b].Place);
                if (va >= 0) ring.Add(a);
                // The border lies where the value would reach 0 on a straight line: 0.003 and
                // -0.001 give t = 0.75. The signs differ here, so the divisor can't be 0.
                if (va >= 0 != vb >= 0) ring.Add(Between(a, b, va / (va - vb)));
            }
            // The ring holds 0, 3 or 4 corners, which makes no, one or two triangles in the old
            // turning order.
            for (int i = 2; i < ring.Count; i++) Triangles.AddRange([ring[0], ring[i - 1], ring[i]]);
        }

        int Between(int a, int b, float t)
        {
            // Neighbouring triangles walk a shared edge in opposite directions. Sorting the pair
            // lets both find the same new corner, so the seam has no crack.
            var key = a < b ? (a, b) : (b, a);
            if (split.TryGetValue(key, out int known)) return known;
            Corners.Add(FigureCorner.Blend(Corners[a], Corners[b], t));
            // Its blended normal comes from the joined surface and is protected like those of its
            // two ends.
            _hasNormal.Add(Corners.Count - 1);
            return split[key] = Corners.Count - 1;
        }
    }

    /// <summary>Corners at one place and of one stuff share a normal.</summary>
    public void FindNormals(int from = 0)
    {
        // Sums run over the whole sketch even when only later corners are written, so a new part
        // can share normals with older corners of its stuff.
        var sums = new Dictionary<(int, int, int, Stuff), Vector3>();
        for (int k = 0; k < Triangles.Count; k += 3)
        {
            Vector3 a = Corners[Triangles[k]].Place, b = Corners[Triangles[k + 1]].Place, c = Corners[Triangles[k + 2]].Place;
            // Left unnormalised, so that larger triangles weigh more.
            var normal = Vector3.Cross(c - a, b - a);
            for (int i = 0; i < 3; i++)
            {
                var key = Key(Triangles[k + i]);
                sums[key] = sums.GetValueOrDefault(key) + normal;
            }
        }
        for (int i = from; i < Corners.Count; i++)
        {
            if (_hasNormal.Contains(i)) continue;
            var corner = Corners[i];
            var sum = sums.GetValueOrDefault(Key(i));
            // Corners without a triangle, or with only flat ones, point up instead of dividing by
            // zero.
            corner.Normal = sum.LengthSquared() > 0 ? Vector3.Normalize(sum) : Vector3.UnitY;
            Corners[i] = corner;
        }

        (int, int, int, Stuff) Key(int i)
        {
            // Places are rounded to 0.05 mm, which joins the doubled corners at a grid's seam. The
            // stuff in the key keeps the edge between two materials sharp.
            var p = Corners[i].Place * 20000;
            return ((int)MathF.Round(p.X), (int)MathF.Round(p.Y), (int)MathF.Round(p.Z), Corners[i].Stuff);
        }
    }

    public FigureSketch Copy()
    {
        // Corners are structs in a list of their own, so replacing one in the copy leaves this
        // sketch as it was.
        var copy = new FigureSketch();
        copy.Corners.AddRange(Corners);
        copy.Triangles.AddRange(Triangles);
        copy._hasNormal.UnionWith(_hasNormal);
        return copy;
    }

    public Mesh ToMesh(string name)
    {
        // Cutting leaves corners that no triangle uses.
        var used = new int[Corners.Count];
        Array.Fill(used, -1);
        var kept = new List<FigureCorner>();
        var triangles = new int[Triangles.Count];
        for (int i = 0; i < triangles.Length; i++)
        {
            // Corners are numbered in the order in which triangles first use them; -1 marks one
            // not met yet.
            ref int index = ref used[Triangles[i]];
            if (index < 0)
            {
                index = kept.Count;
                kept.Add(Corners[Triangles[i]]);
            }
            triangles[i] = index;
        }
        // The sheet's top left origin is flipped to a bottom left one. The colour carries data:
        // red the stuff's number out of 255, so Hair is 5 / 255, green the cover and alpha the
        // open share. Reordering Stuff changes what the shader reads.
        return new()
        {
            Name = name,
            Places = [.. kept.Select(c => c.Place)],
            Normals = [.. kept.Select(c => c.Normal)],
            TexturePlaces = [.. kept.Select(c => new Vector2(c.Sheet.X, 1 - c.Sheet.Y))],
            Colors = [.. kept.Select(c => new Color((byte)c.Stuff / 255f, c.Cover, 0, c.Open))],
            Bones = [.. kept.Select(c => c.Bones.Bones)],
            Weights = [.. kept.Select(c => c.Bones.Weights)],
            Triangles = triangles,
            BoneNames = Enum.GetNames<BodyPart>(),
            InverseBind = [.. Human.InverseBind]
        };
    }
}
