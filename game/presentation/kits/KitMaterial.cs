using Turf;

namespace Touchline;

/// <summary>Makes materials whose shader paints a kit from a mask and two colours.</summary>
public abstract class KitMaterial<T> : SerializedSingletonScriptable<T> where T : class
{
    public const string MASK_TEXTURE = "_MaskTexture", KIT_FIRST_COLOR = "_FirstColor", KIT_SECOND_COLOR = "_SecondColor";

    public Material Material = new("kit");
    public Material MaterialMask = new("kitMasked"); // drawn through a mask of the interface

    /// <summary>A new material; it belongs to the caller.</summary>
    public Material GetMaterial(Texture? mask, Color first, Color second) => Colored(Material, mask, first, second);

    public Material GetMaterialMask(Texture? mask, Color first, Color second) => Colored(MaterialMask, mask, first, second);

    internal static Material Colored(Material template, Texture? mask, Color first, Color second)
    {
        var material = template.Copy();
        material.Set(MASK_TEXTURE, mask);
        material.Set(KIT_FIRST_COLOR, first);
        material.Set(KIT_SECOND_COLOR, second);
        return material;
    }
}

/// <summary>Kits of footballer models.</summary>
public sealed class InGameKitMaterial : KitMaterial<InGameKitMaterial>
{
    public Material RefereeMaterial = new("kit");

    public Task<Material> GetRefereeMaterial() => Task.FromResult(RefereeMaterial);
}

/// <summary>Kit previews of the interface.</summary>
public sealed class UILargeKitMaterial : KitMaterial<UILargeKitMaterial>;
