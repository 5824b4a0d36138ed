/*
 * Sorts its stops once by place, then finds the pair around a share and blends them; outside the
 * stops the nearest end colour holds, and without stops it is white.
 */
namespace Turf;

/// <summary>Colours over 0..1, blended between their places.</summary>
public sealed class Gradient(params (float At, Color Color)[] stops)
{
    readonly (float At, Color Color)[] _stops = [.. stops.OrderBy(stop => stop.At)];

    public Color At(float t)
    {
        if (_stops.Length == 0) return Color.White;
        if (!(t > _stops[0].At)) return _stops[0].Color;
        for (int i = 1; i < _stops.Length; i++)
        {
            var (from, to) = (_stops[i - 1], _stops[i]);
            // Here from.At <= t < to.At, so the divisor is above zero. Two stops at one place make
            // a hard edge.
            if (t < to.At) return Color.Blend(from.Color, to.Color, (t - from.At) / (to.At - from.At));
        }
        return _stops[^1].Color;
    }

    /// <summary>Reads "share:colour" stops with spaces between them.</summary>
    public static Gradient Parse(string text) => new([.. text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(word =>
        word.IndexOf(':') is > 0 and var colon
            ? (float.Parse(word[..colon], System.Globalization.CultureInfo.InvariantCulture), Color.Parse(word[(colon + 1)..]))
            : throw new FormatException($"\"{word}\" is no gradient stop; write share:colour"))]);
}
