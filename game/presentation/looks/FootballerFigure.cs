using Turf;

namespace Touchline;

/// <summary>Gives the figure of an animator a body to look at: mesh, bones and material for the renderer beside it. Servers keep the bare bones.</summary>
public sealed class FootballerFigure : Component, IFaceCustom
{
    /// <summary>Moves the body.</summary>
    public Animator Animator = null!;
    public SkinnedRenderer Renderer = null!;

    Texture? _face, _name, _number, _crest;

    /// <summary>The body material: kit, skin, boots, gloves and shirt prints are set on it.</summary>
    public Material Material => Renderer.Materials[0];

    protected override void Wired()
    {
        if (Renderer.SharedMaterials.Length == 0) Renderer.SetMaterials(new Material("footballer") { Name = "Footballer" });
    }

    protected override void Created()
    {
        if (Renderer.Mesh == null) Wear(new());
    }

    /// <summary>Puts on a head: hair, beard, colours and shapes.</summary>
    public void Wear(FaceLook look)
    {
        if (!Screen.HasWindow) return;
        Renderer.Mesh = FigureMeshes.For(look.Hair);
        Renderer.Root = Animator.Object;
        Material.MainTexture = Noise.Clouds.Value;
        Material.Set("_HairColor", look.HairColor);
        for (int i = 0; i < FaceShapes.Names.Length; i++) Renderer.SetWeight(i, look.Shapes.GetValueOrDefault(FaceShapes.Names[i]));
        _face = FacePicture.Paint(look);
        Print();
    }

    public bool LoadFromJSON(string nameChar, bool showUI, string? dataload)
    {
        Wear((string.IsNullOrEmpty(dataload) ? null : Faces.Read(dataload)) ?? Faces.Named(nameChar));
        return true;
    }

    public void SetSkin(Color tone) => Material.Set("_Skin_Tint", tone);

    protected override void LateInFrame()
    {
        if (Screen.HasWindow && (_name != Name || _number != Number || _crest != Crest)) Print();
    }

    /// <summary>Match code may remember a man after his match; his pictures, 3 MB and as much on the graphics card, go at once.</summary>
    protected override void Destroyed()
    {
        _face = _name = _number = _crest = null;
        Renderer.SetMaterials(new Material("footballer"));
    }

    Texture? Name => Material.Texture("_PlayerNameRenderTexture");
    Texture? Crest => Material.Texture(InGameKitMaterial.CREST_TEXTURE);
    Texture? Number => Material.Texture("_PlayerNumberRenderTexture");

    void Print()
    {
        (_name, _number, _crest) = (Name, Number, Crest);
        Material.Set("_Prints", FigurePrints.Join(_face, _name, _number, _crest));
    }
}
