using SkiaSharp;
using Touchline;
using Turf;

namespace FootballWorld;

public enum Outline { Heater, Banner, Round, Spanish, Swiss, Arrow, Eared, Roundel }

public enum Field { Plain, Halves, Quarters, Slant, Stripes, Hoops, Sash, Cross, Chief, Sea, Rays, Chevron }

/// <summary>A club's crest: an outline, how its field is divided, what stands on it, and the club's letters. A roundel has the name around it.</summary>
public sealed record Crest(Outline Outline, Field Field, string Charge, SKColor First, SKColor Second, SKColor Trim, string Letters, string Name)
{
    public static Crest Of(Look look, string name) =>
        Parse([look.First, look.Second, look.Trim], [look.Outline, look.Field, look.Charge]) with { Letters = look.Letters, Name = name };

    public static Crest Parse(string[] colours, string[] parts) => new(Enum.Parse<Outline>(parts[0]), Enum.Parse<Field>(parts[1]),
        Charges.Names.Contains(parts[2]) ? parts[2] : throw new InvalidDataException($"looks.txt: there is no charge {parts[2]}"), SKColor.Parse(colours[0]), SKColor.Parse(colours[1]), SKColor.Parse(colours[2]), "", "");

    /// <summary>The colour of what stands on the first one.</summary>
    public SKColor Figure => Reads(Second, First) ? Second : Trim;

    public SKColor OnSecond => Reads(First, Second) ? First : Trim;

    static bool Reads(SKColor a, SKColor b) => Oklch.Contrast(a, b) >= 2.4f;
}
