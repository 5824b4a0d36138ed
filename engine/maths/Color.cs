/*
 * Holds a colour as four float shares and converts it to and from bytes, hex text, names, hue
 * values and a Vector4. Text goes through TryParse, which looks up a name or widens the hex digits
 * to eight before FromBytes scales them. Shares may leave 0..1, and ToHex limits them on the way
 * out.
 */
using System.Globalization;
using System.Numerics;

namespace Turf;

/// <summary>A colour of four shares, not limited to 0..1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0), Red = new(1, 0, 0),
        Green = new(0, 1, 0), Blue = new(0, 0, 1), Yellow = new(1, 0.92156863f, 0.01568628f), Grey = new(0.5f, 0.5f, 0.5f);

    public static Color FromBytes(byte r, byte g, byte b, byte a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color Blend(Color a, Color b, float t)
    {
        // NaN fails both tests and becomes 0, so the blend then gives a.
        t = t >= 1 ? 1 : t > 0 ? t : 0;
        return new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }

    public static implicit operator Vector4(Color c) => new(c.R, c.G, c.B, c.A);

    /// <summary>#RGB, #RGBA, #RRGGBB, #RRGGBBAA or a plain colour name.</summary>
    public static bool TryParse(string? text, out Color color)
    {
        color = White;
        if (string.IsNullOrEmpty(text)) return false;
        // An unknown name leaves color all zero, whereas the other failures leave it White.
        if (text[0] != '#') return Named.TryGetValue(text, out color);

        string digits = text[1..];
        // Short forms double each digit, and a missing alpha becomes FF: F80 grows to FF8800, then
        // FF8800FF.
        if (digits.Length is 3 or 4) digits = string.Concat(digits.Select(d => $"{d}{d}"));
        if (digits.Length == 6) digits += "FF";
        if (digits.Length != 8 || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint n)) return false;

        color = FromBytes((byte)(n >> 24), (byte)(n >> 16), (byte)(n >> 8), (byte)n);
        return true;
    }

    /// <summary>As <see cref="TryParse"/>; the # may be left out.</summary>
    public static Color Parse(string text) => TryParse(text, out var color) || TryParse("#" + text, out color) ? color : throw new FormatException($"\"{text}\" is no colour");

    /// <summary>RRGGBB, or RRGGBBAA with alpha.</summary>
    public string ToHex(bool withAlpha = false) =>
        $"{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{(withAlpha ? Byte(A).ToString("X2") : "")}";

    /// <summary>Hue, saturation and value, each 0..1.</summary>
    public (float Hue, float Saturation, float Value) ToHsv()
    {
        float max = MathF.Max(R, MathF.Max(G, B)), min = MathF.Min(R, MathF.Min(G, B)), range = max - min;
        // Equal shares have no hue, and dividing by range below would be 0/0.
        if (range == 0) return (0, 0, max);
        float hue = max == R ? (G - B) / range : max == G ? 2 + (B - R) / range : 4 + (R - G) / range;
        // The hue is negative when red is largest and blue exceeds green, so a full turn is added
        // before the remainder: magenta gives -1, then -1/6 + 1 = 0.833.
        return ((hue / 6 + 1) % 1, range / max, max);
    }

    public static Color FromHsv(float hue, float saturation, float value)
    {
        return new(Part(5), Part(3), Part(1));

        // One formula serves all three channels, shifted by n. At hue 0 with full saturation and
        // value, n = 5 keeps 1, while 3 and 1 drop to 0.
        float Part(int n)
        {
            float k = (n + hue * 6) % 6;
            return value - value * saturation * MathF.Max(0, MathF.Min(MathF.Min(k, 4 - k), 1));
        }
    }

    static byte Byte(float share) => (byte)MathF.Round(Math.Clamp(share, 0, 1) * 255);

    /// <summary>
    /// Must stay below the colour fields: static fields are set in textual order, and this table
    /// copies their values.
    /// </summary>
    static readonly Dictionary<string, Color> Named = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = White, ["black"] = Black, ["clear"] = Clear, ["red"] = Red, ["green"] = Green, ["blue"] = Blue, ["yellow"] = Yellow,
        ["grey"] = Grey, ["gray"] = Grey, ["orange"] = FromBytes(255, 128, 0), ["purple"] = FromBytes(128, 0, 128),
        ["cyan"] = new(0, 1, 1), ["magenta"] = new(1, 0, 1), ["lime"] = new(0, 1, 0), ["teal"] = FromBytes(0, 128, 128),
        ["brown"] = FromBytes(165, 42, 42), ["silver"] = FromBytes(192, 192, 192), ["navy"] = FromBytes(0, 0, 128),
        ["maroon"] = FromBytes(128, 0, 0), ["olive"] = FromBytes(128, 128, 0), ["lightblue"] = FromBytes(173, 216, 230)
    };
}
