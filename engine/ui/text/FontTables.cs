using System.Buffers.Binary;
using SkiaSharp;

namespace Turf;

/// <summary>What Skia leaves unread in a font: kerning pairs, and digits of one width.</summary>
sealed class FontTables
{
    readonly byte[] _positions, _substitutions;
    readonly List<int> _pairTables = [];
    readonly Dictionary<(ushort, ushort), float> _known = [];
    readonly Dictionary<ushort, ushort> _scoreboard = [];
    readonly float _unitsPerEm;

    public FontTables(SKTypeface face)
    {
        _unitsPerEm = face.UnitsPerEm;
        _positions = face.GetTableData(Tag("GPOS"));
        _substitutions = face.GetTableData(Tag("GSUB"));

        foreach (var (type, at) in Subtables(_positions, "kern", extension: 9))
            if (type == 2) _pairTables.Add(at);

        foreach (string feature in new[] { "tnum", "case" })
            foreach (var (type, at) in Subtables(_substitutions, feature, extension: 7))
                if (type == 1) ReadSwaps(at);
    }

    /// <summary>How much closer two glyphs stand, in ems (mostly negative).</summary>
    public float Kerning(ushort left, ushort right)
    {
        if (_known.TryGetValue((left, right), out float kerning)) return kerning;

        kerning = _pairTables.Select(table => PairIn(table, left, right)).FirstOrDefault(found => found != null) ?? 0;
        return _known[(left, right)] = kerning;
    }

    /// <summary>The glyph for scores, clocks and columns: equally wide digits, signs at the height of capitals.</summary>
    public ushort Scoreboard(ushort glyph) => _scoreboard.GetValueOrDefault(glyph, glyph);

    static uint Tag(string name) => (uint)(name[0] << 24 | name[1] << 16 | name[2] << 8 | name[3]);

    static int U16(byte[] data, int at) => BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(at));
    static int I16(byte[] data, int at) => BinaryPrimitives.ReadInt16BigEndian(data.AsSpan(at));
    static int U32(byte[] data, int at) => (int)BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(at));

    static IEnumerable<(int Type, int At)> Subtables(byte[] data, string feature, int extension)
    {
        int features = U16(data, 6), lookups = U16(data, 8);
        var wanted = new SortedSet<int>();
        for (int i = 0; i < U16(data, features); i++)
        {
            int record = features + 2 + i * 6;
            if (U32(data, record) != Tag(feature)) continue;

            int table = features + U16(data, record + 4);
            for (int k = 0; k < U16(data, table + 2); k++) wanted.Add(U16(data, table + 4 + k * 2));
        }

        foreach (int index in wanted)
        {
            int lookup = lookups + U16(data, lookups + 2 + index * 2), type = U16(data, lookup);
            for (int k = 0; k < U16(data, lookup + 4); k++)
            {
                int at = lookup + U16(data, lookup + 6 + k * 2);
                yield return type == extension ? (U16(data, at + 2), at + U32(data, at + 4)) : (type, at);
            }
        }
    }

    static int Covered(byte[] data, int coverage, int glyph)
    {
        int count = U16(data, coverage + 2);
        bool ranges = U16(data, coverage) == 2;
        for (int i = 0; i < count; i++)
        {
            if (!ranges)
            {
                if (U16(data, coverage + 4 + i * 2) == glyph) return i;
                continue;
            }

            int range = coverage + 4 + i * 6;
            if (glyph >= U16(data, range) && glyph <= U16(data, range + 2)) return U16(data, range + 4) + glyph - U16(data, range);
        }

        return -1;
    }

    static int ClassOf(byte[] data, int classes, int glyph)
    {
        if (U16(data, classes) == 1)
        {
            int index = glyph - U16(data, classes + 2);
            return index >= 0 && index < U16(data, classes + 4) ? U16(data, classes + 6 + index * 2) : 0;
        }

        for (int i = 0; i < U16(data, classes + 2); i++)
        {
            int range = classes + 4 + i * 6;
            if (glyph >= U16(data, range) && glyph <= U16(data, range + 2)) return U16(data, range + 4);
        }

        return 0;
    }

    float? PairIn(int table, int left, int right)
    {
        var data = _positions;
        int covered = Covered(data, table + U16(data, table + 2), left);
        if (covered < 0) return null;

        int first = U16(data, table + 4), second = U16(data, table + 6);
        int size = 2 * (int.PopCount(first) + int.PopCount(second));
        int advance = 2 * int.PopCount(first & 0b11); // the advance comes after the two placements

        if (U16(data, table) == 1)
        {
            int set = table + U16(data, table + 10 + covered * 2);
            for (int i = 0; i < U16(data, set); i++)
            {
                int pair = set + 2 + i * (2 + size);
                if (U16(data, pair) == right) return I16(data, pair + 2 + advance) / _unitsPerEm;
            }

            return null;
        }

        int a = ClassOf(data, table + U16(data, table + 8), left), b = ClassOf(data, table + U16(data, table + 10), right);
        int value = table + 16 + (a * U16(data, table + 14) + b) * size;
        return I16(data, value + advance) / _unitsPerEm;
    }

    void ReadSwaps(int table)
    {
        var data = _substitutions;
        int coverage = table + U16(data, table + 2);
        for (int glyph = 0; glyph < 4096; glyph++)
        {
            int covered = Covered(data, coverage, glyph);
            if (covered < 0) continue;

            int other = U16(data, table) == 1 ? glyph + I16(data, table + 4) : U16(data, table + 6 + covered * 2);
            _scoreboard.TryAdd((ushort)glyph, (ushort)other);
        }
    }
}
