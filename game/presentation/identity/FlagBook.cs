using System.Globalization;
using SkiaSharp;

namespace Touchline;

/// <summary>One thing to paint, as one step in flags.txt names it.</summary>
public sealed record FlagStep(string Kind)
{
    public List<FlagInk> Inks { get; } = [];
    public List<float> Sizes { get; } = [];
    public List<SKPoint> Places { get; } = [];
    public Dictionary<string, float> Options { get; } = [];
    public string Word { get; set; } = "";
    public SKPath? Path { get; set; }

    public float Option(string name, float otherwise) => Options.GetValueOrDefault(name, otherwise);
}

/// <summary>A color, or the number of one that the user of a shape gives; stripes also have a share of the field.</summary>
public readonly record struct FlagInk(SKColor Color, int Given, float Share);

/// <summary>A flag, or a shape, which has no ratio. Ratio is width by height; Cut and Trim are the parts of the width that a narrow picture may leave out at the fly, or at both ends.</summary>
public sealed record FlagDrawing(string Name, float Ratio, float Cut, float Trim, List<FlagStep> Steps)
{
    public bool IsFlag => Ratio > 0;
}

/// <summary>Reads flags.txt.</summary>
public sealed class FlagBook
{
    readonly Dictionary<string, FlagDrawing> _drawings = [];

    /// <summary>The codes of all flags, in the order of the file.</summary>
    public IEnumerable<string> Codes => _drawings.Values.Where(drawing => drawing.IsFlag).Select(drawing => drawing.Name);

    public FlagDrawing this[string name] => _drawings.TryGetValue(name, out var drawing) ? drawing : throw new KeyNotFoundException($"There is no flag or shape \"{name}\".");

    public bool Has(string name) => _drawings.ContainsKey(name);

    public static FlagBook Read(string text)
    {
        var book = new FlagBook();
        string entry = "";
        foreach (string line in text.Split('\n').Select(static line => line.TrimEnd('\r')).Append("//"))
        {
            if (line.StartsWith(' '))
            {
                entry += line;
                continue;
            }

            if (entry != "") book.Add(entry);
            entry = line.StartsWith("//") ? "" : line;
        }

        return book;
    }

    void Add(string entry)
    {
        int start = entry.IndexOf(" = ", StringComparison.Ordinal);
        if (start < 0) throw new InvalidDataException($"\"{entry}\" has no \" = \".");

        try
        {
            var head = entry[..start].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var ratio = head.Length > 1 ? head[1].Split(':') : ["1", "0"];
            var parts = head.Skip(2).Select(word => word.Split('=')).ToDictionary(pair => pair[0], pair => Number(pair[1]) / 100);
            var steps = entry[(start + 3)..].Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(ReadStep).ToList();
            _drawings.Add(head[0], new FlagDrawing(head[0], Number(ratio[1]) / Number(ratio[0]), parts.GetValueOrDefault("cut"), parts.GetValueOrDefault("trim"), steps));
        }
        catch (Exception error) when (error is FormatException or ArgumentException or IndexOutOfRangeException)
        {
            throw new InvalidDataException($"\"{entry[..start]}\": {error.Message}", error);
        }
    }

    static FlagStep ReadStep(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var step = new FlagStep(words[0]);
        for (int i = 1; i < words.Length; i++)
        {
            string word = words[i];
            if (word[0] == 'M')
            {
                step.Path = SKPath.ParseSvgPathData(string.Join(' ', words[i..])) ?? throw new FormatException($"\"{text}\" has a broken path.");
                break;
            }

            if (word[0] == '#') step.Inks.Add(ReadInk(word));
            else if (word.Split('=') is [var name, var value]) step.Options[name] = Number(value);
            else if (word.Split(',') is [var x, var y]) step.Places.Add(new SKPoint(Number(x), Number(y)));
            else if (char.IsLetter(word[0])) step.Word = word;
            else step.Sizes.Add(Number(word));
        }

        return step;
    }

    static FlagInk ReadInk(string word)
    {
        var parts = word.Split('*');
        float share = parts.Length > 1 ? Number(parts[1]) : 1;
        return parts[0].Length == 2 ? new FlagInk(default, parts[0][1] - '0', share) : new FlagInk(SKColor.Parse(parts[0]), 0, share);
    }

    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
