using SkiaSharp;
using Turf;

namespace Touchline;

public enum CrestOutline { Heater, Banner, Round, Spanish, Swiss, Arrow, Eared, Roundel }

public enum CrestField { Plain, Halves, Quarters, Slant, Stripes, Hoops, Sash, Cross, Chief, Sea, Rays, Chevron }

/// <summary>A club's crest: an outline, how its field is divided, what stands on it, the club's letters and three colours.</summary>
public sealed record Crest(CrestOutline Outline, CrestField Field, string Charge, string Letters, SKColor First, SKColor Second, SKColor Trim)
{
    /// <summary>From an address such as "Swiss-Sea-swallow-SR-7A1435-9AD0EE-FFFFFF"; null when it names no crest.</summary>
    public static Crest? Read(string text) =>
        text.Split('-') is [var outline, var field, var charge, var letters, var first, var second, var trim]
        && Enum.TryParse<CrestOutline>(outline, out var itsOutline) && Enum.TryParse<CrestField>(field, out var itsField) && Charges.Names.Contains(charge)
        && SKColor.TryParse(first, out var itsFirst) && SKColor.TryParse(second, out var itsSecond) && SKColor.TryParse(trim, out var itsTrim)
            ? new(itsOutline, itsField, charge, letters, itsFirst, itsSecond, itsTrim) : null;

    /// <summary>In pure red, green and blue it is a mask for the three colours.</summary>
    public Texture ToTexture(int width = 200) => Texture.Painted(width, width * 6 / 5, canvas => Herald.Paint(UiBrush.For(canvas), this, new(0, 0, width, width * 6 / 5)));
}
