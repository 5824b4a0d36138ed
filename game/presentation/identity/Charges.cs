using SkiaSharp;

namespace Touchline;

/// <summary>The animals and things that stand on crests, each one flat shape in a 100 × 100 box.</summary>
static class Charges
{
    static readonly Dictionary<string, SKPath> Drawn = [];

    public static IEnumerable<string> Names => Recipes.Keys;

    public static SKPath Shape(string name)
    {
        if (!Drawn.TryGetValue(name, out var path)) Drawn[name] = path = Recipes[name]();
        return path;
    }

    static readonly Dictionary<string, Func<SKPath>> Recipes = new()
    {
        ["ball"] = () => Cut(Disc(50, 50, 44),
            Path("M50 30 69 44 62 66H38L31 44Z"),
            Stroke("M50 4V30M93 36 69 44M77 88 62 66M23 88 38 66M7 36 31 44", 6)),
        ["star"] = () => Star(50, 52, 48, 20, 5),
        ["compass"] = () => Join(Star(50, 50, 50, 13, 4), Turn(Star(50, 50, 32, 12, 4), 45)),
        ["sun"] = () => Join(Cut(Star(50, 50, 50, 30, 12), Disc(50, 50, 27)), Disc(50, 50, 21)),
        ["tree"] = () => Join(Disc(50, 26, 22), Disc(27, 42, 20), Disc(73, 42, 20), Disc(40, 54, 17), Disc(60, 54, 17), Path("M43 60H57L60 86 74 96H26L40 86Z")),
        ["pine"] = () => Path("M50 2 72 30H62L80 56H68L88 82H57V98H43V82H12L32 56H20L38 30H28Z"),
        ["leaf"] = () => Cut(Path("M50 2C84 22 92 58 54 84V98H46V84C8 58 16 22 50 2Z"), Stroke("M50 18V84M50 44 30 30M50 44 70 30M50 64 28 48M50 64 72 48", 5)),
        ["acorn"] = () => Join(Path("M46 4H54V18H46Z"), Path("M16 42C16 10 84 10 84 42Z"), Path("M24 48H76C76 74 62 86 50 98 38 86 24 74 24 48Z")),
        ["rose"] = () => Join(Cut(Join([.. Enumerable.Range(0, 5).Select(i => Turn(Disc(50, 24, 22), i * 72))]), Disc(50, 50, 18), Join([.. Enumerable.Range(0, 5).Select(i => Turn(Path("M48 66H52V84H48Z"), i * 72))])), Disc(50, 50, 12)),
        ["wheat"] = () => Join(Stroke("M50 20V98", 6), Both(Join(Grain(38, 82, -38), Grain(36, 62, -38), Grain(36, 42, -38), Grain(39, 23, -32))), Grain(50, 10, 0)),

        ["anchor"] = () => Cut(Join(Disc(50, 15, 13), Path("M45 24H55V88H45ZM26 33H74V43H26Z"), Stroke("M14 60C16 78 30 90 50 90S84 78 86 60", 10), Both(Path("M2 68 12 46 28 64Z"))), Disc(50, 15, 6)),
        ["ship"] = () => Join(Path("M4 70H96L84 92H16Z"), Path("M46 8V62H10C28 48 38 30 46 8Z"), Path("M54 2V62H90C86 38 74 18 54 2Z")),
        ["waves"] = () => Join([.. new[] { 24, 50, 76 }.Select(y => Stroke(FormattableString.Invariant($"M2 {y}C14 {y - 18} 22 {y - 18} 34 {y}S54 {y + 18} 66 {y} 86 {y - 18} 98 {y}"), 12))]),
        ["lighthouse"] = () => Cut(Join(Path("M38 34H62L70 96H30Z"), Path("M36 18 50 4 64 18V34H36Z"), Both(Path("M30 24 0 8V42Z"))), Path("M35 50H65V60H35ZM32 72H68V82H32ZM45 18H55V28H45Z")),
        ["fish"] = () => Cut(Path("M2 50C20 20 58 18 76 42L98 24 92 50 98 76 76 58C58 82 20 80 2 50Z"), Disc(22, 46, 5), Stroke("M38 30C46 42 46 58 38 70M54 34C58 44 58 56 54 66", 5)),
        ["swallow"] = () => Join(Both(Path("M50 24C40 30 20 24 0 4 4 32 22 50 40 56L30 98 50 74Z")), Disc(50, 22, 10), Path("M43 16 50 2 57 16Z")),

        ["tower"] = () => Cut(Path("M14 14H30V26H42V14H58V26H70V14H86V42H78V94H22V42H14Z"), Path("M41 94V72A9 9 0 0 1 59 72V94ZM47 46H53V60H47Z")),
        ["bridge"] = () => Cut(Join(Path("M0 44H100V84H0ZM20 12H34V60H20ZM66 12H80V60H66Z"), Stroke("M0 40C14 34 24 24 27 14 36 38 64 38 73 14 76 24 86 34 100 40", 6)), Path("M4 84V74A10 10 0 0 1 22 74V84ZM32 84V74A18 16 0 0 1 68 74V84ZM78 84V74A10 10 0 0 1 96 74V84Z")),
        ["mountain"] = () => Cut(Path("M0 90 36 18 56 54 68 36 100 90Z"), Path("M36 34 46 54 38 50 32 58 26 54Z")),
        ["crown"] = () => Join(Path("M8 74 2 26 28 48 50 12 72 48 98 26 92 74ZM10 80H90V92H10Z"), Disc(50, 10, 8), Disc(5, 24, 6), Disc(95, 24, 6)),
        ["key"] = () => Cut(Join(Disc(50, 22, 21), Path("M44 40H56V98H44ZM56 66H76V76H68V84H76V94H56Z")), Disc(50, 22, 10)),
        ["wheel"] = () => Cut(Join(Disc(50, 50, 36), Stroke("M50 0V100M0 50H100M15 15 85 85M85 15 15 85", 8)), Cut(Disc(50, 50, 26), Join(Disc(50, 50, 10), Stroke("M50 0V100M0 50H100M15 15 85 85M85 15 15 85", 6)))),
        ["hammers"] = () => Join(Turn(Path("M45 20H55V104H45ZM28 2H72V26H28Z"), 42), Turn(Path("M45 20H55V104H45ZM28 2H72V26H28Z"), -42)),
        ["horseshoe"] = () => Cut(Stroke("M22 90C2 44 18 14 50 14S98 44 78 90", 22), Disc(18, 58, 4), Disc(82, 58, 4), Disc(24, 34, 4), Disc(76, 34, 4), Disc(50, 17, 4)),
        ["bell"] = () => Join(Cut(Path("M50 4C24 8 28 38 24 56L10 76H90L76 56C72 38 76 8 50 4Z"), Path("M14 64H86V68H14Z")), Disc(50, 86, 10)),
        ["bolt"] = () => Path("M62 0 16 56H46L36 100 86 38H54Z"),

        ["fox"] = () => Cut(Both(Path("M50 34 36 28 8 0 10 42 2 58 28 74 50 98Z")), Both(Path("M22 48 40 56 26 58ZM14 12 30 30 15 38Z")), Path("M50 98 43 88H57Z")),
        ["wolf"] = () => Cut(Both(Path("M50 26 38 24 22 0 14 34 2 52 14 56 6 70 26 74 36 94 50 100Z")), Both(Path("M22 46 41 57 27 57ZM24 14 32 28 22 34Z")), Both(Path("M50 68 42 72 46 84 50 82Z"))),
        ["bull"] = () => Cut(Both(Join(Path("M38 42C14 44 -2 28 4 2 14 20 28 22 44 24Z"), Path("M50 20 34 26 28 38 8 42 26 54 34 78 38 96 50 100Z"))), Both(Join(Path("M30 50 42 56 34 60Z"), Disc(44, 86, 4)))),
        ["stag"] = () => Cut(Both(Join(Stroke("M44 48C28 40 18 24 22 0M21 20 4 8M25 32 4 30M22 14 38 2", 7), Path("M50 42 38 46 20 42 34 58 40 80 43 96 50 100Z"))), Both(Path("M36 58 45 63 39 65Z")), Path("M45 92H55L50 97Z")),
        ["ram"] = () => Cut(Both(Join(Stroke("M44 26C26 6 0 20 4 46 7 66 32 66 32 50 32 40 20 38 18 47", 11), Path("M50 18 40 20 38 44 36 60 42 92 50 98Z"))), Both(Path("M39 52 47 56 41 59Z")), Both(Path("M45 84 49 88H46Z"))),
        ["bear"] = () => Cut(Join(Disc(20, 22, 16), Disc(80, 22, 16), Path("M50 12C22 12 6 34 6 56 6 80 26 96 50 96S94 80 94 56C94 34 78 12 50 12Z")), Disc(32, 46, 5.5f), Disc(68, 46, 5.5f), Disc(20, 22, 6), Disc(80, 22, 6), Cut(Oval(50, 70, 24, 18), Join(Oval(50, 62, 10, 7), Stroke("M50 66V78M40 80C44 84 56 84 60 80", 4)))),
        ["lion"] = () => Cut(Star(50, 50, 50, 38, 14), Cut(Path("M50 20C32 20 26 30 26 44 26 64 38 82 50 82S74 64 74 44C74 30 68 20 50 20Z"), Join(Both(Path("M32 42 46 48 36 51Z")), Path("M40 56H60L52 66V74H48V66Z")))),
        ["owl"] = () => Join(Cut(Both(Path("M50 16 34 14 12 0C4 24 6 44 10 62 14 84 32 98 50 98Z")), Disc(32, 38, 15), Disc(68, 38, 15), Path("M43 50H57L50 64ZM26 70 34 78 42 70 34 88ZM58 70 66 78 74 70 66 88Z")), Disc(32, 38, 8), Disc(68, 38, 8)),
        ["eagle"] = () => Join(Both(Path("M50 34C40 32 24 18 0 8L4 28 -2 30 8 44 2 48 14 58 10 64 26 68 40 64 44 72 34 98H50Z")), Path("M40 38C38 20 46 6 62 10L78 22 62 24 60 40Z")),
        ["horse"] = () => Cut(Path("M66 0 56 14C36 20 24 38 8 56L6 68 16 76 30 66 44 64C42 76 28 82 24 100H86C96 62 92 26 66 0Z"), Disc(44, 36, 4.5f), Stroke("M72 22C82 42 84 66 78 96", 4)),
        ["bee"] = () => Join(Both(Turn(Oval(22, 38, 24, 13), 24, 22, 38)), Cut(Oval(50, 62, 17, 36), Path("M30 50H70V57H30ZM30 66H70V73H30Z")), Disc(50, 20, 11), Stroke("M46 12 36 0M54 12 64 0", 4)),
    };

    static SKPath Path(string data) => SKPath.ParseSvgPathData(data);

    static SKPath Disc(float x, float y, float radius) => Oval(x, y, radius, radius);

    static SKPath Oval(float x, float y, float width, float height)
    {
        using var builder = new SKPathBuilder();
        builder.AddOval(new SKRect(x - width, y - height, x + width, y + height));
        return builder.Detach();
    }

    static SKPath Grain(float x, float y, float degrees) => Turn(Path(FormattableString.Invariant($"M{x} {y - 14}C{x + 10} {y - 4} {x + 9} {y + 8} {x} {y + 14}C{x - 9} {y + 8} {x - 10} {y - 4} {x} {y - 14}Z")), degrees, x, y);

    public static SKPath Star(float x, float y, float outer, float inner, int points)
    {
        using var builder = new SKPathBuilder();
        for (int i = 0; i < points * 2; i++)
        {
            float angle = i * MathF.PI / points, radius = i % 2 == 0 ? outer : inner;
            var corner = new SKPoint(x + radius * MathF.Sin(angle), y - radius * MathF.Cos(angle));
            if (i == 0) builder.MoveTo(corner);
            else builder.LineTo(corner);
        }

        builder.Close();
        return builder.Detach();
    }

    static SKPath Stroke(string data, float width)
    {
        using var paint = new SKPaint { IsStroke = true, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round };
        return paint.GetFillPath(Path(data)) ?? new SKPath();
    }

    static SKPath Turn(SKPath path, float degrees, float x = 50, float y = 50) => Moved(path, SKMatrix.CreateRotationDegrees(degrees, x, y));

    static SKPath Both(SKPath half) => Join(half, Moved(half, new SKMatrix(-1, 0, 100, 0, 1, 0, 0, 0, 1)));

    public static SKPath Moved(SKPath path, SKMatrix matrix)
    {
        using var builder = new SKPathBuilder { FillType = path.FillType };
        builder.AddPath(path, matrix);
        return builder.Detach();
    }

    static SKPath Join(params SKPath[] parts) => parts.Aggregate((a, b) => a.Op(b, SKPathOp.Union) ?? a);

    static SKPath Cut(SKPath whole, params SKPath[] holes) => holes.Aggregate(whole, (a, b) => a.Op(b, SKPathOp.Difference) ?? a);
}
