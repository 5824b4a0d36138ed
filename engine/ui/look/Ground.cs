using SkiaSharp;

namespace Turf;

/// <summary>The ground that a screen is painted on, in two given colours: dark enough for white lines and white text.</summary>
public sealed class Ground
{
    const float PaleFrom = 0.78f; // white, yellow and pale colours can't carry white text
    const float LeastContrast = 4.6f;

    /// <summary>Grass, before there is a club.</summary>
    public static readonly Ground Grass = new(Color.Parse("#1E7D3E"), Color.White);

    readonly Dictionary<string, Surface> _surfaces = [];

    public Ground(Color first, Color second)
    {
        (First, Second) = (first, second);
        var (main, other) = (first.ToSkia(), second.ToSkia());
        var (light, strength, hue) = Oklch.From(main);
        if (light > PaleFrom)
        {
            (main, other) = (other, main);
            (light, strength, hue) = Oklch.From(main);
        }

        light = Math.Clamp(light, 0.28f, 0.46f);
        Base = Oklch.ToColor(light, strength, hue);
        Band = Oklch.ToColor(light - 0.018f, strength, hue);
        Deep = Oklch.ToColor(light - 0.09f, strength * 0.9f, hue);
        Wall = Oklch.ToColor(light + 0.035f, strength, hue);
        float share = 0.22f;
        do Soft = Tone.Mix(SKColors.White, Base, share);
        while (Oklch.Contrast(Soft, Wall) < LeastContrast && (share -= 0.02f) > 0);
        Accent = Oklch.Contrast(other, Base) >= 2.2f ? other : SKColors.White;
    }

    public Color First { get; }
    public Color Second { get; }

    internal SKColor Base { get; }

    /// <summary>Every other mown band.</summary>
    internal SKColor Band { get; }

    /// <summary>Wells and hard shadows.</summary>
    internal SKColor Deep { get; }

    /// <summary>Behind figures.</summary>
    internal SKColor Wall { get; }

    /// <summary>Words that matter less.</summary>
    internal SKColor Soft { get; }

    /// <summary>The other colour, for large shapes.</summary>
    internal SKColor Accent { get; }

    /// <summary>A surface lying on this ground: "sheet", "board" or "ground" itself.</summary>
    internal Surface Surface(string name) =>
        _surfaces.TryGetValue(name, out var known) ? known : _surfaces[name] = UiLook.MakeSurface(name, this);
}
