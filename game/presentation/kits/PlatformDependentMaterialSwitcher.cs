using Turf;

namespace Touchline;

/// <summary>Gives its object's mesh the material for the system that the game runs on.</summary>
public sealed class PlatformDependentMaterialSwitcher : Component
{
    public sealed class MaterialEntry
    {
        public string platform = ""; // "linux", "windows" or "macos"
        public Material material = null!;
    }

    public Material defaultMaterial = null!;
    public List<MaterialEntry> overrides = [];

    protected override void Created()
    {
        if (Get<MeshRenderer>() is not { } renderer) return;
        renderer.SetMaterials(overrides.Find(entry => OperatingSystem.IsOSPlatform(entry.platform))?.material ?? defaultMaterial);
    }
}
