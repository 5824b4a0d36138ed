/*
 * Builds the mesh of a footballer at one of three levels of detail, out of rings of corners. Build
 * adds one piece after another to a shared FigureSketch, then the head, and finds the normals
 * last. Wrap lays a ring at each station of a Tube and gives its corners a place on the kit sheet
 * and their bones; boots, hands and collar shape their own rings. Where garments meet, Join gets a
 * function that is positive on the piece's own side of the seam. Limbs are built twice, with side
 * 1 for his right and -1 for his left.
 */
using System.Numerics;
using Turf;
using static Touchline.FigureWeights;

namespace Touchline;

/// <summary>Builds a footballer 1.82 m tall: skin, kit and boots. His hair comes from <see cref="FigureHair"/>.</summary>
sealed class FigureBuilder
{
    /// <summary>
    /// Static fields are filled from top to bottom, so these and the axes below must stay above the
    /// tubes and profiles made from them, which would otherwise be built from zeros.
    /// </summary>
    static readonly float ShoulderX = Joint(BodyPart.RightUpperArm).X, ShoulderY = Joint(BodyPart.RightUpperArm).Y, HipX = Joint(BodyPart.RightThigh).X;
    public static readonly float KneeY = Joint(BodyPart.RightCalf).Y, UpperArm = ShoulderY - Joint(BodyPart.RightLowerArm).Y;

    /// <summary>Where a place on the sheet lies beside it: arms and legs, which a tracksuit covers.</summary>
    static readonly Vector4 Limbs = new(2, 2, 0, 0);

    static Vector3 Joint(BodyPart part) => Human.Place[(int)part];

    static readonly Vector3 Right = Vector3.UnitX, Up = Vector3.UnitY, Ahead = Vector3.UnitZ;

    readonly FigureSketch _sketch = new();
    readonly int _level; // 0 close, 1 the usual view, 2 far away and shadows

    FigureBuilder(int level) => _level = level;

    public static FigureSketch Build(int level)
    {
        var builder = new FigureBuilder(level);
        builder.Shirt();
        builder.Shorts();
        foreach (int side in new[] { 1, -1 })
        {
            builder.Leg(side);
            builder.Boot(side);
            builder.Arm(side);
            builder.Hand(side);
        }
        builder.Neck();
        FigureHead.Build(builder._sketch, level);
        builder._sketch.FindNormals();
        return builder._sketch;
    }

    /// <summary>Fewer columns around and fewer stations along where the figure is small.</summary>
    public static int Around(int columns, int level) =>
        level == 0 ? columns : Math.Max(level == 1 ? 7 : 4, (int)MathF.Round(columns * (level == 1 ? 0.58f : 0.30f)));

    /// <summary>
    /// Picks stations evenly by index and keeps the first and last, so a piece still ends where it
    /// did. Thirteen stations become 8 + 1 = 9 on level 1 (12 × 0.68 = 8.16) and 5 + 1 = 6 on level
    /// 2, where indices 0, 2, 5, 7, 10 and 12 remain.
    /// </summary>
    float[] Thinned(float[] stations)
    {
        if (_level == 0) return stations;
        int count = Math.Max(2, (int)MathF.Round((stations.Length - 1) * (_level == 1 ? 0.68f : 0.45f)) + 1);
        return [.. Enumerable.Range(0, count).Select(i => stations[(int)MathF.Round(i * (stations.Length - 1f) / (count - 1))])];
    }

    /// <summary>The sheet box is left, top, width, height; a negative height runs up.</summary>
    void Wrap(Tube tube, float[] stations, int columns, Stuff stuff, Vector4 box, Func<Vector3, float, BoneShares> bones, bool closeFirst = false,
        Func<float, float>? down = null)
    {
        stations = Thinned(stations);
        // 24 columns become 14 on level 1 and 7 on level 2; 10 columns meet the lower limits of 7
        // and 4.
        columns = Around(columns, _level);
        // The share of the way from first to last station. Both ends outlive the thinning, so the
        // kit keeps its place on the sheet at each level.
        down ??= station => (station - stations[0]) / (stations[^1] - stations[0]);
        _sketch.Grid(stations.Length, columns, (row, column) => tube.Point(stations[row], column * MathF.Tau / columns),
            (row, column) => new(box.X + box.Z * column / columns, box.Y + box.W * down(stations[row])),
            stuff, (place, row) => bones(place, stations[row]), closeFirst);
    }

    void Hem(Tube tube, float station, float depth, int columns, Stuff stuff, Vector2 sheet, Func<Vector3, BoneShares> bones)
    {
        // Callers pass the same columns as for the Wrap of that piece, so both thin to the same
        // ring. The sign of depth leads from the edge back into the garment: 0.02 is up from the
        // shirt's hem, -0.02 is up a sleeve, whose stations run downwards.
        if (_level < 2) _sketch.Hem(tube, station, depth, Around(columns, _level), stuff, sheet, bones);
    }

    // ---- shirt

    static readonly Tube Trunk = new(Vector3.Zero, Up, Right, Ahead, new(
        [0.865f, 0.192f, 0.144f, 0.152f, 0], [0.960f, 0.181f, 0.129f, 0.139f, 0], [1.060f, 0.162f, 0.112f, 0.111f, 0],
        [1.150f, 0.157f, 0.110f, 0.106f, 0], [1.250f, 0.170f, 0.117f, 0.116f, -0.004f], [1.340f, 0.181f, 0.120f, 0.122f, -0.010f],
        [1.410f, 0.183f, 0.108f, 0.118f, -0.014f], [1.455f, 0.181f, 0.089f, 0.102f, -0.018f], [1.486f, 0.160f, 0.074f, 0.086f, -0.021f],
        [1.511f, 0.114f, 0.067f, 0.075f, -0.021f], [1.534f, 0.070f, 0.063f, 0.067f, -0.018f]), 2.35f);

    static readonly Profile SleeveProfile = new(
        [-0.04f, 0.030f, 0.036f, 0.038f, 0], [-0.015f, 0.047f, 0.054f, 0.056f, 0], [0.025f, 0.057f, 0.064f, 0.066f, 0],
        [0.08f, 0.059f, 0.065f, 0.066f, 0], [0.15f, 0.058f, 0.063f, 0.064f, 0], [0.225f, 0.061f, 0.066f, 0.066f, 0]);

    static readonly Tube SleeveR = ArmTube(1, SleeveProfile), SleeveL = ArmTube(-1, SleeveProfile);

    static Tube ArmTube(int side, Profile profile) => new(Shoulder(side), DownArm(side), OutOfArm(side), Ahead, profile, 2);
    static Vector3 Shoulder(int side) => new(side * ShoulderX, ShoulderY, -0.02f);
    /// <summary>
    /// At an abduction of 0 this points straight down, at 90 degrees straight out to the side.
    /// OutOfArm stays at a right angle to it. side turns over x alone, so the two arms mirror each
    /// other.
    /// </summary>
    static Vector3 DownArm(int side) => new(side * MathF.Sin(Human.BindAbduction), -MathF.Cos(Human.BindAbduction), 0);
    static Vector3 OutOfArm(int side) => new(side * MathF.Cos(Human.BindAbduction), MathF.Sin(Human.BindAbduction), 0);

    void Shirt()
    {
        Tube[] all = [Trunk, SleeveR, SleeveL];
        (int corner, int triangle) = (_sketch.Mark, _sketch.TriangleMark);
        // The marks above are read before Wrap adds anything, so they tell Join where this piece
        // begins; each sleeve reads them anew.
        Wrap(Trunk, [0.865f, 0.925f, 0.99f, 1.06f, 1.14f, 1.22f, 1.30f, 1.37f, 1.42f, 1.455f, 1.485f, 1.509f, 1.522f], 24, Stuff.Shirt, new(0, 0, 1, 0.5f), Cloth, down: DownTheShirt);
        // Negated because this is the trunk's side: the value is positive only where the trunk is
        // nearer than both sleeves.
        _sketch.Join(corner, triangle, all, 0.07f, place => -MathF.Max(InSleeve(place, 1), InSleeve(place, -1)), place => Cloth(place, 0), lining: 0.06f);

        foreach (var (sleeve, side, left) in new[] { (SleeveR, 1, 0.01f), (SleeveL, -1, 0.26f) })
        {
            (corner, triangle) = (_sketch.Mark, _sketch.TriangleMark);
            Wrap(sleeve, [-0.055f, -0.035f, -0.012f, 0.02f, 0.06f, 0.11f, 0.17f, 0.225f], 14, Stuff.Shirt, new(left, 0.44f, 0.23f, 0.25f), Cloth); // begins well inside
            _sketch.Join(corner, triangle, all, 0.07f, place => InSleeve(place, side), place => Cloth(place, 0));
            Hem(sleeve, 0.225f, -0.02f, 14, Stuff.Shirt, new(left + 0.1f, 0.68f), place => Cloth(place, 0));
        }
        Hem(Trunk, 0.865f, 0.02f, 24, Stuff.Shirt, new(0, 0.48f), place => Cloth(place, 0));
        Collar();
    }

    /// <summary>Share of the shirt's sheet above a height. The collar and its trim, which would smear over the shoulders, are left to <see cref="Collar"/>.</summary>
    static float DownTheShirt(float height)
    {
        // As rows of 256, the hem at 0.865 gives 252 and a height of 1.534 gives 15, just below
        // the collar's trim, which ends at 12 on the kit sheet.
        const float hem = 0.865f, top = 1.534f, collar = 15 / 256f, end = 252 / 256f; // below it the sleeves begin
        return collar + (end - collar) * (top - height) / (top - hem);
    }

    /// <summary>Positive on the sleeve's side of the seam, which runs over the shoulder into the armpit.</summary>
    static float InSleeve(Vector3 place, int side) =>
        Trunk.Distance(place) - (side > 0 ? SleeveR : SleeveL).Distance(place);

    /// <summary>
    /// Works from the place alone, so trunk and sleeve get the same bones where they meet and move
    /// together there; station only fits what Wrap asks for. The arm's share is a product: it grows
    /// as a corner comes over to the sleeve's side and also gets further down the arm, and either
    /// factor at 0 leaves the corner to the trunk.
    /// </summary>
    static BoneShares Cloth(Vector3 place, float station)
    {
        int side = place.X > 0 ? 1 : -1;
        var sleeve = side > 0 ? SleeveR : SleeveL;
        float down = Vector3.Dot(place - Shoulder(side), DownArm(side));
        float share = Step(-0.045f, 0.05f, Trunk.Distance(place) - sleeve.Distance(place)) * Step(-0.06f, 0.06f, down);
        return FigureWeights.Trunk(place, share, 0.8f, 0.15f);
    }

    /// <summary>A ribbed band that stands a little off the neck.</summary>
    void Collar()
    {
        if (_level == 2) return;
        int columns = Around(20, _level);
        // Four rings from the outside in: the band rises from 1.519 to 1.541, then turns down to
        // 1.532 inside.
        float[] height = [1.519f, 1.533f, 1.541f, 1.532f], wide = [0.096f, 0.074f, 0.066f, 0.062f];
        // The first ring reads row 11 of the kit sheet, which is trim, and the others row 4, which
        // is the collar's cloth.
        _sketch.Grid(4, columns, (row, column) =>
        {
            float angle = column * MathF.Tau / columns, s = MathF.Sin(angle);
            float dip = 0.010f * MathF.Max(s, 0) * MathF.Max(s, 0); // lower at the throat
            return new(MathF.Cos(angle) * wide[row], height[row] - dip, s * (wide[row] - 0.002f) - 0.019f);
        }, (row, column) => new((float)column / columns, (row == 0 ? 11f : 4f) / 512), Stuff.Shirt, (place, _) => Cloth(place, 0));
    }

    // ---- shorts

    static readonly Tube Hips = new(Vector3.Zero, Up, Right, Ahead, new(
        [0.830f, 0.030f, 0.040f, 0.048f, 0], [0.86f, 0.118f, 0.084f, 0.098f, 0], [0.90f, 0.150f, 0.098f, 0.110f, 0],
        [0.95f, 0.150f, 0.096f, 0.106f, 0], [1.00f, 0.145f, 0.092f, 0.098f, 0]), 2.3f);

    static readonly Profile ShortsProfile = new(
        [0.585f, 0.088f, 0.099f, 0.099f, 0.004f], [0.64f, 0.085f, 0.097f, 0.097f, 0.004f], [0.74f, 0.082f, 0.097f, 0.098f, 0.002f],
        [0.82f, 0.078f, 0.097f, 0.106f, 0], [0.90f, 0.066f, 0.090f, 0.104f, 0]);

    /// <summary>
    /// The sideways axis points away from the other leg on both sides, which mirrors the legs. The
    /// origin has no height, so stations are heights above the ground.
    /// </summary>
    static Tube LegTube(int side, Profile profile, float apart = 0) => new(new(side * (HipX + apart), 0, 0), Up, new(side, 0, 0), Ahead, profile, 2.15f);

    void Shorts()
    {
        Tube right = LegTube(1, ShortsProfile, 0.007f), left = LegTube(-1, ShortsProfile, 0.007f);
        Tube[] all = [Hips, right, left];
        (int corner, int triangle) = (_sketch.Mark, _sketch.TriangleMark);
        // Closed at the bottom, between the legs. The negative height makes the sheet run upwards,
        // from 0.66 at the lowest station to 0.56 at the highest.
        Wrap(Hips, [0.830f, 0.846f, 0.87f, 0.91f, 0.96f], 18, Stuff.Shorts, new(0.515f, 0.66f, 0.47f, -0.10f), (place, _) => FigureWeights.Leg(place), closeFirst: true);
        _sketch.Join(corner, triangle, all, 0.075f, place => Nearer(Hips, place, right, left), FigureWeights.Leg, lining: 0.03f);

        foreach (var (leg, box) in new[] { (right, 0.51f), (left, 0.76f) })
        {
            (corner, triangle) = (_sketch.Mark, _sketch.TriangleMark);
            // The lowest station reads 0.745 × 512 = 381, which falls in the trim along the bottom
            // of the shorts.
            Wrap(leg, [0.585f, 0.64f, 0.70f, 0.76f, 0.81f, 0.855f, 0.90f], 14, Stuff.Shorts, new(box, 0.745f, 0.23f, -0.18f), (place, _) => FigureWeights.Leg(place));
            _sketch.Join(corner, triangle, all, 0.075f, place => Nearer(leg, place, Hips, leg == right ? left : right), FigureWeights.Leg);
            Hem(leg, 0.585f, 0.03f, 14, Stuff.Shorts, new(box + 0.04f, 0.745f), FigureWeights.Leg);
        }
    }

    /// <summary>
    /// Positive where own is the nearest of the three: a distance of 0.01 to own, with 0.03 and
    /// 0.05 to the others, gives 0.02. On the seam it is 0 from either piece.
    /// </summary>
    static float Nearer(Tube own, Vector3 place, Tube one, Tube other) => MathF.Min(one.Distance(place), other.Distance(place)) - own.Distance(place);

    // ---- legs

    static readonly Profile LegProfile = new(
        [0.05f, 0.033f, 0.036f, 0.042f, -0.018f], [0.10f, 0.033f, 0.036f, 0.040f, -0.016f], [0.18f, 0.037f, 0.040f, 0.044f, -0.012f],
        [0.28f, 0.048f, 0.045f, 0.060f, -0.010f], [0.36f, 0.055f, 0.047f, 0.070f, -0.008f], [0.43f, 0.053f, 0.050f, 0.062f, -0.002f],
        [0.49f, 0.052f, 0.057f, 0.054f, 0.004f], [0.54f, 0.055f, 0.060f, 0.056f, 0.006f], [0.60f, 0.063f, 0.067f, 0.066f, 0.004f], [0.70f, 0.074f, 0.079f, 0.078f, 0]);

    /// <summary>The leg with the sock's thickness and its cuff.</summary>
    static readonly Profile SockProfile = new([.. Enumerable.Range(0, 12).Select(i =>
    {
        // Twelve heights from 0.05 to 0.4515, so the top station of 0.45 in Leg lies within them.
        // The sock is 3.5 mm thicker than the leg and 7.5 mm at the cuff, as Step rises between
        // 0.40 and 0.44; the shift at index 4 is taken over unchanged.
        float height = 0.05f + i * 0.0365f, more = 0.0035f + 0.004f * Step(0.40f, 0.44f, height);
        return new[] { height, LegProfile.At(height, 1) + more, LegProfile.At(height, 2) + more, LegProfile.At(height, 3) + more, LegProfile.At(height, 4) };
    })]);

    void Leg(int side)
    {
        // Skin is made only around the part that shows: from 0.43, 2 cm below the top of the sock,
        // to 0.66, well inside the shorts, which end at 0.585. The overlaps hide both ends.
        Wrap(LegTube(side, LegProfile), [0.43f, 0.465f, 0.50f, 0.535f, 0.58f, 0.66f], 12, Stuff.Skin, Limbs, (place, _) => FigureWeights.Leg(place));
        var sock = LegTube(side, SockProfile);
        Wrap(sock, [0.07f, 0.12f, 0.19f, 0.26f, 0.32f, 0.38f, 0.425f, 0.45f], 12, Stuff.Socks, new(side > 0 ? 0.01f : 0.26f, 0.99f, 0.23f, -0.23f), (place, _) => FigureWeights.Leg(place));
        Hem(sock, 0.45f, -0.012f, 12, Stuff.Socks, new(0.1f, 0.76f), FigureWeights.Leg);
    }

    // station from heel to toe, half width, top, sole, shift outward
    static readonly Profile BootProfile = new(
        [-0.082f, 0.012f, 0.060f, 0.022f, 0], [-0.074f, 0.026f, 0.086f, 0.008f, 0], [-0.050f, 0.034f, 0.112f, 0.004f, 0], [-0.012f, 0.036f, 0.118f, 0.004f, 0],
        [0.025f, 0.036f, 0.100f, 0.006f, 0.001f], [0.070f, 0.040f, 0.074f, 0.005f, 0.003f], [0.115f, 0.045f, 0.057f, 0.003f, 0.005f],
        [0.155f, 0.042f, 0.047f, 0.004f, 0.004f], [0.185f, 0.030f, 0.038f, 0.008f, 0.001f], [0.199f, 0.012f, 0.028f, 0.014f, -0.002f]);

    void Boot(int side)
    {
        float[] stations = Thinned([-0.082f, -0.074f, -0.050f, -0.012f, 0.025f, 0.070f, 0.115f, 0.155f, 0.185f, 0.199f]);
        int columns = Around(12, _level);
        float outward = side * 0.10f; // feet point a little outward
        _sketch.Grid(stations.Length, columns, At, (row, column) => new(column / (float)columns, row / (stations.Length - 1f)), Stuff.Boots,
            (place, _) => FigureWeights.Boot(place), closeFirst: true, closeLast: true);

        Vector3 At(int row, int column)
        {
            float z = stations[row], angle = column * MathF.Tau / columns, c = MathF.Cos(angle), s = MathF.Sin(angle);
            // The boot is widest 38 % of the way up: at z 0.025, with top 0.100 and sole 0.006,
            // that is 0.006 + 0.094 × 0.38 = 0.042.
            float top = BootProfile.At(z, 2), sole = BootProfile.At(z, 3), widest = sole + (top - sole) * 0.38f;
            // Powers below 1 fill out the oval, more so under the widest line than over it; Sign
            // gives back the side that Abs takes away.
            float x = MathF.Sign(c) * MathF.Pow(MathF.Abs(c), s < 0 ? 0.6f : 0.9f) * BootProfile.At(z, 1) + BootProfile.At(z, 4);
            // Below the widest line the root drops fast and flattens the sole: at s -0.25 it is
            // already halfway down.
            float y = s >= 0 ? widest + (top - widest) * s : widest - (widest - sole) * MathF.Sqrt(-s);
            // The foot turns about z -0.02, where z + 0.02 is 0, so the boot stays under the leg
            // while its toe, at z 0.199, moves about 2 cm outwards.
            return new(side * (HipX + x) + MathF.Sin(outward) * (z + 0.02f), y, -0.02f + MathF.Cos(outward) * (z + 0.02f));
        }
    }

    // ---- arms

    static readonly Profile ArmProfile = new(
        [0.08f, 0.047f, 0.050f, 0.050f, 0], [0.15f, 0.047f, 0.051f, 0.048f, 0.002f], [0.24f, 0.040f, 0.043f, 0.043f, 0], [0.30f, 0.038f, 0.040f, 0.041f, 0],
        [0.355f, 0.041f, 0.043f, 0.041f, 0], [0.43f, 0.034f, 0.038f, 0.036f, 0], [0.51f, 0.025f, 0.029f, 0.028f, 0], [0.56f, 0.022f, 0.027f, 0.026f, 0], [0.575f, 0.020f, 0.029f, 0.028f, 0]);

    /// <summary>
    /// Begins at 0.16, inside the sleeve that ends at 0.225, and ends at 0.565, just past the first
    /// ring of the hand at 0.556.
    /// </summary>
    void Arm(int side) => Wrap(ArmTube(side, ArmProfile), [0.16f, 0.21f, 0.255f, 0.29f, 0.325f, 0.37f, 0.43f, 0.50f, 0.565f], 10, Stuff.Skin, Limbs,
        (_, station) => FigureWeights.Arm(station, side > 0));

    void Hand(int side)
    {
        // down the arm, towards the body's outside, ahead; the palm faces the thigh
        Vector3 At(float down, float outward, float ahead) => Shoulder(side) + DownArm(side) * down + OutOfArm(side) * outward + Ahead * ahead;
        float[] stations = [0.556f, 0.575f, 0.60f, 0.63f, 0.652f], half = [0.026f, 0.030f, 0.038f, 0.042f, 0.040f], thick = [0.020f, 0.018f, 0.016f, 0.014f, 0.011f];
        int columns = Around(10, _level);
        _sketch.Grid(5, columns, (row, column) =>
        {
            float angle = column * MathF.Tau / columns;
            return At(stations[row], MathF.Cos(angle) * thick[row] + 0.001f * row, MathF.Sin(angle) * half[row] + 0.002f);
        }, (_, _) => default, Stuff.Gloves, (_, row) => FigureWeights.Arm(stations[row], side > 0), closeLast: true);

        if (_level > 0)
        {
            // Away from the close view one flat piece stands for the four fingers, and no thumb is
            // made.
            FingersInOne(At, side);
            return;
        }
        var (down, outward) = (DownArm(side), OutOfArm(side));
        float[] lengths = [0.074f, 0.082f, 0.076f, 0.060f];
        for (int i = 0; i < 4; i++)
            Finger(At(0.645f, 0.002f, 0.031f - i * 0.0195f), down - outward * 0.12f, -outward, lengths[i], i == 3 ? 0.0086f : 0.0098f, side, 1);
        // The thumb starts higher up the hand and points ahead as well as down. Its ownBone of 0
        // stays 0 in each row, where the fingers pass 0.3 and then 1.
        Finger(At(0.590f, -0.006f, 0.028f), down * 0.75f + Ahead * 0.75f - outward * 0.35f, Vector3.Normalize(down - Ahead * 0.4f), 0.070f, 0.0115f, side, 0);
    }

    void FingersInOne(Func<float, float, float, Vector3> at, int side)
    {
        float[] stations = [0.65f, 0.69f, 0.725f], half = [0.040f, 0.036f, 0.020f], bent = [0.001f, -0.008f, -0.024f];
        _sketch.Grid(3, 5, (row, column) =>
        {
            float angle = column * MathF.Tau / 5;
            return at(stations[row], bent[row] + MathF.Cos(angle) * 0.011f, MathF.Sin(angle) * half[row]);
        }, (_, _) => default, Stuff.Gloves, (_, row) => FigureWeights.Arm(stations[row], side > 0, row == 0 ? 0.3f : 1), closeLast: true);
    }

    void Finger(Vector3 from, Vector3 way, Vector3 curl, float length, float radius, int side, float ownBone)
    {
        var joints = new (Vector3 Place, Vector3 Way)[4];
        way = Vector3.Normalize(way);
        for (int i = 0; i < 4; i++)
        {
            // Notes the joint before moving on, so way is also the direction of the stretch that
            // starts there. Adding curl bends it at each step: the four ways of a finger lie about
            // 7, 27, 43 and 55 degrees from the line of the arm.
            joints[i] = (from, way);
            from += way * (length / 3);
            way = Vector3.Normalize(way + curl * 0.38f);
        }
        // Helps to find two axes for each ring. It must not run along the finger, or the cross
        // product would be zero and could not be normalised.
        var across = Ahead + OutOfArm(side) * 0.3f;
        _sketch.Grid(4, 5, (row, column) =>
        {
            var (place, along) = joints[row];
            var a = Vector3.Normalize(Vector3.Cross(along, across));
            var b = Vector3.Cross(along, a);
            float angle = column * MathF.Tau / 5;
            return place + (a * MathF.Cos(angle) + b * MathF.Sin(angle)) * radius * (row == 3 ? 0.72f : 1);
        }, (_, _) => default, Stuff.Gloves, (_, row) => FigureWeights.Arm(0.7f, side > 0, ownBone * (row == 0 ? 0.3f : 1)), closeLast: true);
    }

    /// <summary>
    /// Starts about 6 cm below the outer ring of the collar, so no gap shows inside it.
    /// </summary>
    void Neck() => Wrap(new Tube(new(0, 0, -0.022f), Up, Right, Ahead, new(
            [1.46f, 0.072f, 0.050f, 0.070f, 0], [1.52f, 0.058f, 0.050f, 0.060f, 0], [1.57f, 0.054f, 0.054f, 0.056f, 0.004f], [1.64f, 0.054f, 0.060f, 0.058f, 0.008f])),
        [1.46f, 1.50f, 1.54f, 1.58f, 1.63f], 14, Stuff.Skin, default, (place, _) => FigureWeights.Trunk(place, followsLegs: 0));
}
