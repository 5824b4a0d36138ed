using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Makes kit materials: a mask whose red takes the first colour, green the second, and blue the white trim.</summary>
public abstract class KitMaterial<T> : SerializedSingletonScriptable<T> where T : class
{
    public const string MASK_TEXTURE = "_MaskTexture";
    public const string KIT_FIRST_COLOR = "_FirstColor";
    public const string KIT_SECOND_COLOR = "_SecondColor";
    public const string CREST_TEXTURE = "_CrestTexture"; // printed on the chest

    public Material Material = new("kit");
    public Material MaterialMask = new("kit"); // for images that lie in a mask

    /// <summary>A new one each time; it belongs to the caller.</summary>
    public Material GetMaterial(Texture? maskTexture, Color firstColor, Color secondColor) => Filled(Material, maskTexture, firstColor, secondColor);

    public Material GetMaterialMask(Texture? maskTexture, Color firstColor, Color secondColor) => Filled(MaterialMask, maskTexture, firstColor, secondColor);

    static Material Filled(Material template, Texture? mask, Color first, Color second)
    {
        var material = template.Copy();
        material.Set(MASK_TEXTURE, mask);
        material.Set(KIT_FIRST_COLOR, first);
        material.Set(KIT_SECOND_COLOR, second);
        return material;
    }
}

/// <summary>Kits of footballers on the pitch.</summary>
public sealed class InGameKitMaterial : KitMaterial<InGameKitMaterial>
{
    public KitEntry[] RefereeKits = []; // the first is the usual one

    Material? _referee;

    /// <summary>The same for all referees.</summary>
    public Task<Material> GetRefereeMaterial()
    {
        if (_referee == null) DressReferees();
        return Task.FromResult(_referee!);
    }

    /// <summary>Gives the referees the first kit that nobody mistakes for one of the sides' shirts.</summary>
    public void DressReferees(params Color[] shirts)
    {
        const float clear = 0.45f;
        var kit = Array.Find(RefereeKits, kit => Array.TrueForAll(shirts, shirt => Distance(kit.Color1, shirt) > clear)) ?? RefereeKits[0];
        _referee ??= Material.Copy();
        _referee.Set(MASK_TEXTURE, kit.KitMaterial);
        _referee.Set(KIT_FIRST_COLOR, kit.Color2); // outfield kits have their second colour first
        _referee.Set(KIT_SECOND_COLOR, kit.Color1);
    }

    static float Distance(Color a, Color b) => Vector3.Distance(new(a.R, a.G, a.B), new(b.R, b.G, b.B));
}

/// <summary>Kits in menus.</summary>
public sealed class UILargeKitMaterial : KitMaterial<UILargeKitMaterial>;
