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
    public KitEntry RefereeKit = new();

    Material? _referee;

    /// <summary>The same for all referees.</summary>
    public Task<Material> GetRefereeMaterial() =>
        Task.FromResult(_referee ??= GetMaterial(RefereeKit.KitMaterial, RefereeKit.Color2, RefereeKit.Color1));
}

/// <summary>Kits in menus.</summary>
public sealed class UILargeKitMaterial : KitMaterial<UILargeKitMaterial>;
