using System.Reflection;
using SkiaSharp;

namespace Turf;

/// <summary>A line of text, measured and ready to paint at its baseline.</summary>
public sealed record TextLine(SKTextBlob? Blob, float Width, float Outline)
{
    /// <summary>Emoji stand between the letters as signs, by the middle of their place.</summary>
    public IReadOnlyList<(string Icon, float X)> Signs { get; init; } = [];
}

/// <summary>Sets Inter with its kerning. Skia alone would space letters without it. Set lines are kept, because they cost the most.</summary>
public static class Lettering
{
    const float HeavyOutline = 0.034f; // ems added around bold letters
    const float EmojiWidth = 1.2f; // of the size
    const int MostKept = 6000;

    static readonly Lazy<Dictionary<Weight, (SKTypeface Face, FontTables Tables)>> Faces = new(Load);
    static readonly Dictionary<(string, TypeStyle), TextLine> Lines = [];

    public static TextLine Set(string text, TypeStyle style)
    {
        lock (Lines) // pictures may be painted on other threads
        {
            if (Lines.TryGetValue((text, style), out var line)) return line;
            if (Lines.Count >= MostKept) Lines.Clear(); // the blobs go with their last user
            return Lines[(text, style)] = Build(text, style);
        }
    }

    public static float Width(string text, TypeStyle style) => Set(text, style).Width;

    /// <summary>Shortens a name until it fits: whole words first, then letters. What is left must still be a name.</summary>
    public static string Fit(string text, TypeStyle style, float width)
    {
        while (Set(text, style).Width > width && text.Contains(' '))
        {
            string start = text[..text.LastIndexOf(' ')];
            text = start.Length > 4 ? start : text[(text.IndexOf(' ') + 1)..];
        }

        if (Set(text, style).Width <= width) return text;
        while (text.Length > 1 && Set(text + "…", style).Width > width) text = text[..^(char.IsLowSurrogate(text[^1]) ? 2 : 1)];
        return text + "…";
    }

    static TextLine Build(string text, TypeStyle style)
    {
        var (face, tables) = Faces.Value[style.Weight];
        using var font = new SKFont(face, style.Size) { Subpixel = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
        ushort[] glyphs = font.GetGlyphs(text);
        if (style.Scoreboard)
            for (int i = 0; i < glyphs.Length; i++) glyphs[i] = tables.Scoreboard(glyphs[i]);

        float spacing = style.Tracking + (style.Weight == Weight.Heavy ? HeavyOutline : 0);
        float[] widths = font.GetGlyphWidths(glyphs);
        var places = new SKPoint[glyphs.Length];
        var signs = Array.IndexOf(glyphs, (ushort)0) < 0 ? null : TakeOutEmoji(text, font, glyphs, widths);
        float x = 0;
        for (int i = 0; i < glyphs.Length; i++)
        {
            if (i > 0) x += (tables.Kerning(glyphs[i - 1], glyphs[i]) + spacing) * style.Size;
            places[i] = new(x, 0);
            x += widths[i];
        }

        using var builder = new SKTextBlobBuilder();
        if (glyphs.Length > 0) builder.AddPositionedRun(glyphs, font, places);
        return new(builder.Build(), x, style.Weight == Weight.Heavy ? HeavyOutline * style.Size : 0)
        {
            Signs = signs == null ? [] : [.. signs.Select(sign => (sign.Icon, places[sign.Glyph].X + style.Size * EmojiWidth / 2))]
        };
    }

    /// <summary>The typeface has none, so their places stay free for painted signs. Marks that only change an emoji take no room.</summary>
    static List<(string Icon, int Glyph)> TakeOutEmoji(string text, SKFont font, ushort[] glyphs, float[] widths)
    {
        var signs = new List<(string, int)>();
        int i = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            int glyph = i++;
            if (glyph >= glyphs.Length || glyphs[glyph] != 0) continue;
            bool isMark = rune.Value is 0x200D or (>= 0xFE00 and <= 0xFE0F) or (>= 0x1F3FB and <= 0x1F3FF);
            string? icon = UiLook.Emoji(rune.ToString());
            if (icon == null && !isMark) continue;
            if (icon != null) signs.Add((icon, glyph));
            glyphs[glyph] = font.GetGlyph(' ');
            widths[glyph] = icon == null ? 0 : font.Size * EmojiWidth;
        }
        return signs;
    }

    // The package keeps its files in one resource: the length of an index, then (version, count, [path, offset, size]), then the files.
    static Dictionary<Weight, (SKTypeface, FontTables)> Load()
    {
        var package = Assembly.LoadFile(Path.Combine(AppContext.BaseDirectory, "fonts", "Inter.dll"));
        using var stream = package.GetManifestResourceStream("!AvaloniaResources") ?? throw new InvalidDataException("The font package holds no fonts.");
        using var reader = new BinaryReader(stream);
        int indexLength = reader.ReadInt32();
        reader.ReadInt32(); // version
        var files = Enumerable.Range(0, reader.ReadInt32())
            .Select(_ => (Path: reader.ReadString(), Offset: reader.ReadInt32(), Size: reader.ReadInt32()))
            .ToArray();

        (SKTypeface, FontTables) Read(string name)
        {
            var file = files.First(f => f.Path.EndsWith($"/Inter-{name}.ttf"));
            stream.Position = 4 + indexLength + file.Offset;
            var face = SKTypeface.FromData(SKData.CreateCopy(reader.ReadBytes(file.Size)));
            return (face, new FontTables(face));
        }

        var bold = Read("Bold");
        return new()
        {
            [Weight.Regular] = Read("Regular"),
            [Weight.Medium] = Read("Medium"),
            [Weight.SemiBold] = Read("SemiBold"),
            [Weight.Bold] = bold,
            [Weight.Heavy] = bold
        };
    }
}
