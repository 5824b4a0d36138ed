using Turf;

namespace Touchline;

/// <summary>Shows a kit on the pictures that together make its preview.</summary>
public sealed class KitSolver : Component
{
    public Picture[] kitImages = [];
    public bool hasMask; // the pictures lie in a mask
    public Material? withMaskMat;

    public void SetKit(Texture? maskTexture, Color color1, Color color2)
    {
        var materials = UILargeKitMaterial.Current;
        var kit = hasMask ? materials.GetMaterialMask(maskTexture, color1, color2) : materials.GetMaterial(maskTexture, color1, color2);
        foreach (var image in kitImages) image.Material = kit;
    }

    public void InitKitMask()
    {
        foreach (var image in kitImages) image.Material = withMaskMat;
    }
}
