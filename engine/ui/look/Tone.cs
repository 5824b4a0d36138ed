/*
 * Parses a style's colour text once and resolves it later against a surface, so one tone can look
 * different on each. Parse splits the text into name, share, second colour and alpha; On looks the
 * names up and mixes. SkiaColors converts between the engine's colours and Skia's bytes.
 */
using System.Globalization;
using SkiaSharp;

namespace Turf;

/// <summary>
/// A colour as styles write it: a role or name ("well"), a plain colour ("#D62424"), two mixed ("chosen 18% fill"), and
/// any of them see-through ("ink @70%").
/// </summary>
public sealed class Tone
{
    readonly string _name;
    readonly SKColor? _plain;
    readonly Tone? _other;
    readonly float _share, _alpha = 1;

    Tone(string name, Tone? other, float share, float alpha)
    {
        (_name, _other, _share, _alpha) = (name, other, share, alpha);
        // A plain colour needs no surface; other names wait for On.
        if (name.StartsWith('#')) _plain = Color.Parse(name).ToSkia();
    }

    public static Tone Parse(string text)
    {
        float alpha = 1;
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Taken off first, so the alpha applies to the finished mix and not to one of its colours.
        if (words.Length > 0 && words[^1].StartsWith('@'))
        {
            alpha = Percent(words[^1][1..]);
            words = words[..^1];
        }
        return words switch
        {
            [var name] => new(name, null, 0, alpha),
            [var name, var share, var other] => new(name, new(other, null, 0, 1), Percent(share), alpha),
            _ => throw new FormatException($"\"{text}\" is no colour of a style")
        };
    }

    public SKColor On(Surface surface)
    {
        var color = _plain ?? surface[_name];
        if (_other != null) color = Mix(color, _other.On(surface), _share);
        // Multiplies the alpha the colour already has: 255 at 70% becomes 178, as the cast cuts
        // off the fraction.
        return _alpha < 1 ? color.WithAlpha((byte)(color.Alpha * _alpha)) : color;
    }

    /// <summary>
    /// The share is that of b: 0 gives a, 1 gives b. So "chosen 18% fill" is chosen moved 18% of
    /// the way to fill; 200 towards 100 becomes 182.
    /// </summary>
    public static SKColor Mix(SKColor a, SKColor b, float share) => new(
        (byte)(a.Red + (b.Red - a.Red) * share), (byte)(a.Green + (b.Green - a.Green) * share),
        (byte)(a.Blue + (b.Blue - a.Blue) * share), (byte)(a.Alpha + (b.Alpha - a.Alpha) * share));

    static float Percent(string text) => text.EndsWith('%')
        ? float.Parse(text.AsSpan(0, text.Length - 1), CultureInfo.InvariantCulture) / 100
        : throw new FormatException($"\"{text}\" is no share such as 18%");
}

static class SkiaColors
{
    public static SKColor ToSkia(this Color c) => new(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    public static Color ToColor(this SKColor c) => Color.FromBytes(c.Red, c.Green, c.Blue, c.Alpha);

    /// <summary>
    /// Clamped before scaling, because a value beyond 1 would not fit into a byte.
    /// </summary>
    static byte Byte(float share) => (byte)MathF.Round(Math.Clamp(share, 0, 1) * 255);
}
