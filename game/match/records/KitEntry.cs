using Turf;

namespace Touchline;

/// <summary>A kit: its cut, for which content/kits has the masks, and the colours that fill them.</summary>
public sealed class KitEntry
{
    public string Cut = ""; // shirt, then what sleeves, collar, shorts and socks are made of: "Stripes-FSSF"
    public Color Color1, Color2, TextColor;
    public Color GKColor1, GKColor2, GKTextColor;

    /// <summary>For menus: the kit laid out flat.</summary>
    public Texture? PreviewTexture => Content.Resource<Texture>("kits/flat/" + Cut);

    public Texture? KitMaterial => Content.Resource<Texture>("kits/" + Cut);
    public Texture? GKKitMaterial => Content.Resource<Texture>("kits/Keeper");

    /// <summary>Can be given other colours without touching the shared kit.</summary>
    public KitEntry Shallowcopy() => (KitEntry)MemberwiseClone();
}

/// <summary>A team's badge and its colours.</summary>
public sealed class LogoEntry
{
    public string Picture = ""; // in content/Logos
    public Color TeamLogoColor1, TeamLogoColor2;

    public Texture? TeamLogoMaterial => Content.Resource<Texture>("Logos/" + Picture);
}
