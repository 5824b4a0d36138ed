using SkiaSharp;

namespace FootballWorld;

public enum Shirt
{
    Plain, Stripes, ThinStripes, Pinstripes, BroadStripe, TwinStripes, Hoops, ThinHoops, Band, Halves, Quarters,
    Sash, Chevron, Yoke, Sides, Cross, Slant, Check, Steps, Rays
}

/// <summary>A kit's cut, such as "Stripes-FSSF": the shirt, and whether sleeves, collar, shorts and socks take its first or second colour.</summary>
public sealed record Kit(Shirt Shirt, string Parts, SKColor First, SKColor Second)
{
    public static readonly SKColor Trim = new(0, 0, 255);

    public static Kit Parse(string cut, SKColor first, SKColor second) => new(Enum.Parse<Shirt>(cut[..^5]), cut[^4..], first, second);

    public SKColor Sleeves => Colour(0);
    public SKColor Collar => Colour(1);
    public SKColor Shorts => Colour(2);
    public SKColor Socks => Colour(3);
    public SKColor SockTops => Other(Socks);
    public SKColor ShortStripes => Other(Shorts);

    SKColor Other(SKColor colour) => colour == First ? Second : First;

    SKColor Colour(int part) => Parts[part] == 'F' ? First : Second;
}
