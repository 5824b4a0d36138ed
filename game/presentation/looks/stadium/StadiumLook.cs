/*
 * Builds the surroundings of a match when the object is created, with the goal line at x = 0 and
 * the touchline at z = 0. Helpers fill sketches by kind of material, and Show turns each sketch
 * into a child object with its own renderer. Created also hands clouds, roof opening and roof
 * height to the shaders. Later OpenFor changes the colours of the crowd and loads the light,
 * without building any shape again. Without a window both do nothing.
 */
using System.Numerics;
using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>What a match sees around itself: pitch, goals, boards, stands and crowd. The crowd jumps while the nets still shake from a goal.</summary>
public sealed class StadiumLook : SceneObjectSingleton<StadiumLook>
{
    const float Length = 117, Width = 76; // m

    /// <summary>
    /// Worn by the crowd until OpenFor brings the colours of a kit.
    /// </summary>
    public Color HomeColor = Color.FromBytes(0xC8, 0x1E, 0x2C), HomeSecondColor = Color.FromBytes(0xF4, 0xF4, 0xF4);

    /// <summary>
    /// Kept in a field so that Welcome can change its picture while the renderer goes on using it.
    /// </summary>
    readonly Material _crowd = new("crowd");

    protected override void Created()
    {
        if (!Screen.HasWindow) return;
        var stands = new StandBuilder();
        var (posts, nets) = (new MeshSketch(), new MeshSketch());
        Ground(stands.Solid);
        Hoardings(stands.Boards, stands.Solid);
        GoalBuilder.Build(posts, nets, 0, -1);
        GoalBuilder.Build(posts, nets, Length, 1);
        CornerFlags(posts);
        // The dugouts stand 13 m either side of the halfway line, at x = 45.5 and 71.5. They add
        // to the crowd's sketch, so this comes before Show makes its mesh.
        foreach (int side in new[] { -1, 1 }) Dugout(stands.Solid, stands.Crowd, Length / 2 + side * 13);

        _crowd.MainTexture = CrowdPicture.Paint(HomeColor, HomeSecondColor);
        Show("Pitch", Lawn(), new Material("pitch") { MainTexture = Noise.Grain.Value });
        Show("Goals", posts, new Material("plain"));
        Show("Stands", stands.Solid, new Material("plain"));
        Show("Crowd", stands.Crowd, _crowd);
        Show("Boards", stands.Boards, new Material("board") { MainTexture = BoardPicture.Paint() });
        Show("Lamps", stands.Lamps, new Material("lamp"));
        // Both screens share one texture, which the added BigScreen component repaints during the
        // match.
        Show("Screens", Screens(stands.Solid), new Material("screen") { MainTexture = Object.Add<BigScreen>().Picture });
        Show("Nets", nets, new Material("net") { MainTexture = NetPicture() });

        ShaderValues.Set("_Clouds", Noise.Clouds.Value);
        var (middle, half) = StandOutline.Opening(StandBuilder.RoofEdge);
        ShaderValues.Set("_Opening", new Vector4(middle, half.X, half.Y));
        ShaderValues.Set("_RoofHeight", StandBuilder.RoofHeight);
    }

    protected override void Destroyed() => ShaderValues.Set("_RoofHeight", 0f); // no shadow of a roof that has gone

    /// <summary>Opens the loaded stadium for a match: the light of the hour, and the home side's supporters in the stands.</summary>
    public static async Task OpenFor(KitEntry? home, DayTimes dayTime)
    {
        if (!Screen.HasWindow) return;
        // Without a kit the stands keep their colours. The shirts change before the light is
        // awaited.
        if (Current.IsPresent() && home != null) Current.Welcome(home.Color1, home.Color2);
        if (TimeOfDaySystem.Current.IsPresent()) await TimeOfDaySystem.Current.LoadTemplate(dayTime);
    }

    void Welcome(Color first, Color second)
    {
        (HomeColor, HomeSecondColor) = (first, second);
        // Only the picture is new; the people on the dugout benches use the same material and
        // change as well.
        _crowd.MainTexture = CrowdPicture.Paint(first, second);
    }

    void Show(string name, MeshSketch sketch, Material material, bool castsShadow = false)
    {
        // The part takes over the layer of the stadium's own object.
        var part = new SceneObject(name, Object) { Layer = Object.Layer };
        part.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = sketch.ToMesh(name);
            renderer.SetMaterials(material);
            renderer.CastsShadow = castsShadow;
        });
    }

    static MeshSketch Lawn()
    {
        var lawn = new MeshSketch();
        // Grass runs 7 m past the goal lines, 6 m past the touchline at z = 0 and 5 m past the
        // other.
        lawn.Quad(new(-7, 0, -6), new(Length + 7, 0, -6), new(Length + 7, 0, Width + 5), new(-7, 0, Width + 5), Color.White);
        return lawn;
    }

    static void Ground(MeshSketch solid)
    {
        var track = Color.FromBytes(88, 94, 100);
        // Four strips frame the lawn, edge to edge and without overlap, 2 cm lower. A change to
        // the lawn's borders must be made here too.
        Flat(-12, -12, Length + 12, -6);
        Flat(-12, Width + 5, Length + 12, Width + 12);
        Flat(-12, -6, -7, Width + 5);
        Flat(Length + 7, -6, Length + 12, Width + 5);

        void Flat(float x0, float z0, float x1, float z1) => solid.Quad(new(x0, -0.02f, z0), new(x1, -0.02f, z0), new(x1, -0.02f, z1), new(x0, -0.02f, z1), track);
    }

    static void Hoardings(MeshSketch boards, MeshSketch solid)
    {
        const float far = Width + 4, near = -4, side = 5.5f;
        int count = 0;
        // a is the left end and b the right as seen from the pitch, since Quad takes its front
        // from that order. The side at z = -4 gets no boards.
        Board(new(-side, 0, far), new(Length + side, 0, far));
        Board(new(Length + side, 0, far), new(Length + side, 0, near));
        Board(new(-side, 0, near), new(-side, 0, far));

        void Board(Vector3 a, Vector3 b)
        {
            Vector3 up = new(0, 0.95f, 0), back = Geometry.Direction(Vector3.Cross(b - a, up)) * -0.25f;
            // One picture with its five slogans covers 29 m, so the 128 m side shows it about 4.4
            // times. The shift of 0.31 for each run lets it begin at a different place in the
            // strip.
            float from = count++ * 0.31f, long_ = Vector3.Distance(a, b) / 29;
            boards.Quad(a, b, b + up, a + up, Color.White, new(from, 0), new(from + long_, 1));
            solid.Quad(b + back, a + back, a + up, b + up, Color.FromBytes(60, 62, 66));
        }
    }

    static void CornerFlags(MeshSketch posts)
    {
        var cloth = Color.FromBytes(240, 200, 30);
        foreach (float x in new[] { 0, Length })
            foreach (float z in new[] { 0, Width })
            {
                posts.Pipe(new(x, 0, z), new(x, 1.5f, z), 0.02f, Color.FromBytes(240, 240, 235), 6);
                // Cloth has no thickness and is seen from all round, so it needs a front for both
                // sides.
                posts.BothSides(new(x, 1.12f, z), new(x + 0.42f, 1.17f, z + 0.12f), new(x + 0.42f, 1.45f, z + 0.10f), new(x, 1.5f, z), cloth);
            }
    }

    /// <summary>One hangs behind each goal, under the edge of the roof.</summary>
    static MeshSketch Screens(MeshSketch solid)
    {
        const float low = 20.4f, high = 28.4f, half = 7.1f, behind = 13.5f, middle = Width / 2;
        var screens = new MeshSketch();
        // side is the direction along x in which the screen looks, towards the pitch.
        foreach (var (x, side) in new[] { (-behind, 1), (Length + behind, -1) })
        {
            // Swapping the ends by side keeps left on the viewer's left, so the score isn't
            // mirrored. At 14.2 × 8 m the shape nearly matches the 512 × 288 picture.
            Vector3 left = new(x, low, middle - side * half), right = new(x, low, middle + side * half), up = new(0, high - low, 0);
            screens.Quad(left, right, right + up, left + up, Color.White);
            float back = x - side * 0.2f;
            // Block needs its smaller corner first, and which x is smaller depends on side.
            solid.Block(new(MathF.Min(back, back - side * 0.4f), low - 0.35f, middle - half - 0.35f), new(MathF.Max(back, back - side * 0.4f), high + 0.35f, middle + half + 0.35f), Color.FromBytes(24, 26, 32));
        }
        return screens;
    }

    /// <summary>A shelter of steel and glass with seats for the bench.</summary>
    static void Dugout(MeshSketch solid, MeshSketch people, float middle)
    {
        const float half = 5, front = Width + 5.6f, back = Width + 7.6f, high = 2.15f;
        float left = middle - half, right = middle + half;
        Color steel = Color.FromBytes(216, 220, 226), seat = Color.FromBytes(26, 46, 96), glass = Color.FromBytes(120, 142, 160);
        solid.Block(new(left, 0, back - 0.1f), new(right, high, back), glass.WithAlpha(0.6f));
        solid.Quad(new(left, high, front), new(right, high, front), new(right, high - 0.2f, back), new(left, high - 0.2f, back), steel);
        // The roof is two sheets: this one faces down, 2 cm below the upper one, and its low alpha
        // makes it darker.
        solid.Quad(new(right, high - 0.02f, front), new(left, high - 0.02f, front), new(left, high - 0.22f, back), new(right, high - 0.22f, back), steel.WithAlpha(0.4f));
        solid.Block(new(left, high - 0.06f, front - 0.05f), new(right, high + 0.06f, front), steel);
        foreach (float x in new[] { left, right - 0.08f }) solid.Block(new(x, 0, front), new(x + 0.08f, high, back), glass.WithAlpha(0.6f));
        for (int i = 0; i < 9; i++)
        {
            float x = left + 0.55f + i * 1.0f;
            solid.Block(new(x, 0.25f, back - 0.75f), new(x + 0.62f, 0.45f, back - 0.2f), seat);
            solid.Block(new(x, 0.45f, back - 0.3f), new(x + 0.62f, 1.15f, back - 0.18f), seat);
        }
        // Nine of the crowd's people, in the shirts of their club.
        float from = middle < Length / 2 ? 3 / 32f : 18 / 32f;
        // Nine of 32 seats across, and 0.0303 of the height is 62 of 2048 pixels: just under one
        // row, the lowest of pose 0.
        people.Quad(new(left + 0.3f, 0.2f, back - 0.5f), new(right - 0.4f, 0.2f, back - 0.5f), new(right - 0.4f, 1.42f, back - 0.35f), new(left + 0.3f, 1.42f, back - 0.35f),
            Color.White.WithAlpha(0.8f), new(from, 0.001f), new(from + 9 / 32f, 0.0303f));
    }

    static Texture NetPicture() => Texture.Painted(256, 256, canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new(255, 255, 255, 235), StrokeWidth = 2.4f };
        // 16 lines each way, matching the 16 meshes GoalBuilder counts per picture. The first and
        // last lie half a gap from the edge, so the repeats join evenly.
        for (int i = 8; i < 256; i += 16)
        {
            canvas.DrawLine(i, 0, i, 256, paint);
            canvas.DrawLine(0, i, 256, i, paint);
        }
    }, repeats: true);
}
