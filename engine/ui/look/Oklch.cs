/*
 * Converts screen colours to lightness, strength and hue and back, and compares two colours for
 * readability. Both directions pass through linear light, since the matrices and the luminance
 * weights hold for that and not for the stored bytes. Alpha is ignored on the way in, and ToColor
 * gives opaque colours.
 */
using SkiaSharp;

namespace Turf;

/// <summary>Colours as the eye sees them: lightness 0 to 1, strength 0 to about 0.3 and hue in radians, evenly spaced.</summary>
public static class Oklch
{
    public static (float Light, float Strength, float Hue) From(SKColor c)
    {
        float r = Linear(c.Red), g = Linear(c.Green), b = Linear(c.Blue);
        float l = MathF.Cbrt(0.4122214708f * r + 0.5363325363f * g + 0.0514459929f * b);
        float m = MathF.Cbrt(0.2119034982f * r + 0.6806995451f * g + 0.1073969566f * b);
        float s = MathF.Cbrt(0.0883024619f * r + 0.2817188376f * g + 0.6299787005f * b);
        float light = 0.2104542553f * l + 0.7936177850f * m - 0.0040720468f * s;
        float p = 1.9779984951f * l - 2.4285922050f * m + 0.4505937099f * s;
        float q = 0.0259040371f * l + 0.7827717662f * m - 0.8086757660f * s;
        // Strength is the distance from grey in the p, q plane and hue the angle there, so for
        // greys, where both are near 0, the hue means little.
        return (light, MathF.Sqrt(p * p + q * q), MathF.Atan2(q, p));
    }

    /// <summary>
    /// Lightness and hue are kept while strength shrinks by 4% a round until red, green and blue
    /// fit the screen's range. Below 0.002 it takes what it has and Encode clamps it, which ends
    /// the loop even for a lightness outside 0 to 1; from 0.3 that takes at most about 123 rounds.
    /// </summary>
    public static SKColor ToColor(float light, float strength, float hue)
    {
        for (; ; strength *= 0.96f) // until the screen can show it
        {
            float p = strength * MathF.Cos(hue), q = strength * MathF.Sin(hue);
            float l = Cube(light + 0.3963377774f * p + 0.2158037573f * q);
            float m = Cube(light - 0.1055613458f * p - 0.0638541728f * q);
            float s = Cube(light - 0.0894841775f * p - 1.2914855480f * q);
            float r = 4.0767416621f * l - 3.3077115913f * m + 0.2309699292f * s;
            float g = -1.2684380046f * l + 2.6097574011f * m - 0.3413193965f * s;
            float b = -0.0041960863f * l - 0.7034186147f * m + 1.7076147010f * s;
            bool isShown = r > -0.001f && g > -0.001f && b > -0.001f && r < 1.001f && g < 1.001f && b < 1.001f;
            if (isShown || strength < 0.002f) return new(Encode(r), Encode(g), Encode(b));
        }

        static float Cube(float x) => x * x * x;
        static byte Encode(float v)
        {
            v = Math.Clamp(v, 0, 1);
            v = v <= 0.0031308f ? v * 12.92f : 1.055f * MathF.Pow(v, 1 / 2.4f) - 0.055f;
            return (byte)MathF.Round(v * 255);
        }
    }

    /// <summary>How well one colour reads on the other, 1 to 21; small text needs 4.5.</summary>
    public static float Contrast(SKColor a, SKColor b)
    {
        // Sorted first, so the order of the arguments doesn't matter. White on black gives 1.05 /
        // 0.05 = 21, equal colours give 1.
        float light = Luminance(a), dark = Luminance(b);
        if (light < dark) (light, dark) = (dark, light);
        return (light + 0.05f) / (dark + 0.05f);
    }

    static float Luminance(SKColor c) => 0.2126f * Linear(c.Red) + 0.7152f * Linear(c.Green) + 0.0722f * Linear(c.Blue);

    /// <summary>
    /// Undoes the curve that Encode in ToColor applies; change both together.
    /// </summary>
    static float Linear(byte value)
    {
        float v = value / 255f;
        return v <= 0.04045f ? v / 12.92f : MathF.Pow((v + 0.055f) / 1.055f, 2.4f);
    }
}
