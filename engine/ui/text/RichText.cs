/*
 * Turns a string with inline tags into runs of one look each, then sets those runs on lines no
 * wider than a given width. TextBlock's constructor drives the work: it calls RichText.Read only
 * for text that is not literal and holds a "<", then feeds the runs in order to AddWords, which
 * fills Lines. The position x travels by reference through these calls, so a run goes on where the
 * last one stopped.
 */
using System.Globalization;

namespace Turf;

/// <summary>A piece of text with one look; a line break ends it.</summary>
readonly record struct TextRun(string Text, bool IsBold, Color? Color, string? Link);

/// <summary>A run at its place in a line.</summary>
readonly record struct PlacedRun(TextRun Run, TypeStyle Type, float X, float Width);

/// <summary>
/// Reads b, color and link tags, nested, with spaces inside them if you like. What is no known tag is shown as written.
/// </summary>
static class RichText
{
    public static List<TextRun> Read(string text)
    {
        var runs = new List<TextRun>();
        int bold = 0;
        var colors = new Stack<Color>();
        var links = new Stack<string>();
        int from = 0;

        for (int at = 0; at < text.Length; at++)
        {
            // After an unknown tag the search moves on by one character only, so a real tag
            // further in is still found: in "2 < 3 <b>x" the first try reads "3 <b" and fails, the
            // second reads "b".
            if (text[at] != '<' || text.IndexOf('>', at) is not (> 0 and var end) || ReadTag(text[(at + 1)..end].Trim()) is not { } apply) continue;
            // The text before the tag is stored first, since Add reads the state that apply is
            // about to change.
            Add(at);
            apply();
            at = end;
            from = end + 1;
        }
        Add(text.Length);
        return runs;

        void Add(int until)
        {
            // Tags that touch have no text between them and leave no empty run.
            if (until > from) runs.Add(new(text[from..until], bold > 0, colors.TryPeek(out var color) ? color : null, links.TryPeek(out string? link) ? link : null));
        }

        Action? ReadTag(string tag) => tag switch
        {
            "b" => () => bold++,
            "/b" => () => bold = Math.Max(0, bold - 1),
            "/color" => () => colors.TryPop(out _),
            "/link" => () => links.TryPop(out _),
            _ when Value(tag, "color") is { } name && Color.TryParse(name, out var color) => () => colors.Push(color),
            _ when Value(tag, "link") is { } link => () => links.Push(link),
            _ => null
        };
    }

    /// <summary>Without its tags.</summary>
    public static string Plain(string text) => string.Concat(Read(text).Select(run => run.Text));

    static string? Value(string tag, string name)
    {
        if (!tag.StartsWith(name, StringComparison.Ordinal)) return null;
        // For "color", the tag color = "red" gives red, while colorful=1 gives null, because what
        // follows the name is "ful=1" and not "=".
        string rest = tag[name.Length..].TrimStart();
        return rest.StartsWith('=') ? rest[1..].Trim().Trim('"') : null;
    }
}

/// <summary>Rich or literal text broken into lines.</summary>
sealed class TextBlock
{
    /// <summary>
    /// Starts with one empty line, so Lines[^1] exists before the first word is set.
    /// </summary>
    public readonly List<List<PlacedRun>> Lines = [[]];
    public float Width { get; private set; }

    /// <summary>Breaks between words where a width is given, and always at "\n".</summary>
    public TextBlock(string text, bool isLiteral, TypeStyle type, float width = float.PositiveInfinity, bool isUpper = false)
    {
        float x = 0;
        foreach (var run in isLiteral || !text.Contains('<') ? [new TextRun(text, false, null, null)] : RichText.Read(text))
        {
            var style = run.IsBold ? type.Bolder : type;
            string[] paragraphs = (isUpper ? run.Text.ToUpperInvariant() : run.Text).Split('\n');
            for (int i = 0; i < paragraphs.Length; i++)
            {
                if (i > 0) NextLine(ref x);
                AddWords(run, paragraphs[i], style, width, ref x);
            }
        }
        foreach (var line in Lines)
            if (line.Count > 0) Width = MathF.Max(Width, WidthOf(line));
    }

    public static float WidthOf(List<PlacedRun> line) => line.Count == 0 ? 0 : line[^1].X + line[^1].Width;

    void AddWords(TextRun run, string text, TypeStyle style, float width, ref float x)
    {
        while (text.Length > 0)
        {
            int fits = x + Lettering.Width(text, style) <= width ? text.Length : Fitting(text, style, width - x);
            // Nothing fits behind earlier text, so the word is tried again on a fresh line. On an
            // empty line this would go round forever, which is why that case goes to
            // FittingLetters.
            if (fits == 0 && Lines[^1].Count > 0)
            {
                NextLine(ref x);
                text = text.TrimStart(' ');
                continue;
            }
            if (fits == 0) fits = FittingLetters(text, style, width); // one word wider than the box

            string part = text[..fits];
            float partWidth = Lettering.Width(part, style);
            Lines[^1].Add(new(run with { Text = part }, style, x, partWidth));
            x += partWidth;
            text = text[fits..];
            if (text.Length == 0) return;
            NextLine(ref x);
            text = text.TrimStart(' ');
        }
    }

    void NextLine(ref float x)
    {
        Lines.Add([]);
        x = 0;
    }

    /// <summary>At least one. A box without room yet breaks no words.</summary>
    static int FittingLetters(string text, TypeStyle style, float width)
    {
        int fits = 0, word = text.IndexOf(' ') is > 0 and var space ? space : text.Length;
        if (width < style.Size) return word;
        while (fits < word)
        {
            // Steps by text elements, so a surrogate pair or a letter with its combining marks
            // stays whole.
            int next = fits + StringInfo.GetNextTextElementLength(text, fits);
            if (fits > 0 && Lettering.Width(text[..next], style) > width) break;
            fits = next;
        }
        return fits;
    }

    /// <summary>How many characters, up to a space, stay within a width.</summary>
    static int Fitting(string text, TypeStyle style, float width)
    {
        // Stays 0 when even the first word is too wide. With room for "one two" but not for "one
        // two three", the spaces at 3 and 7 both pass and 7 is returned.
        int fits = 0;
        for (int at = text.IndexOf(' ', 1 <= text.Length ? 1 : 0); at > 0; at = at + 1 < text.Length ? text.IndexOf(' ', at + 1) : -1)
        {
            if (Lettering.Width(text[..at], style) > width) break;
            fits = at;
        }
        return fits;
    }
}
