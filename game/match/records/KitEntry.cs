using Turf;

namespace Touchline;

/// <summary>A kit: masks for its pattern and the colours that fill them.</summary>
public sealed class KitEntry
{
    public Texture PreviewTexture = null!; // for menus
    public Texture KitMaterial = null!;
    public Color Color1, Color2, TextColor;
    public Texture GKKitMaterial = null!;
    public Color GKColor1, GKColor2, GKTextColor;

    /// <summary>Can be given other colours without touching the shared kit.</summary>
    public KitEntry Shallowcopy() => (KitEntry)MemberwiseClone();
}

/// <summary>A team's badge: a mask and the colours that fill it.</summary>
public sealed class LogoEntry
{
    public Texture TeamLogoMaterial = null!;
    public Color TeamLogoColor1, TeamLogoColor2;
}
