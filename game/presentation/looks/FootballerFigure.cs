using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Gives a footballer's skeleton a body to look at: its own object's <see cref="SkinnedRenderer"/> gets mesh, bones and material. Servers keep the bare bones.</summary>
public sealed class FootballerFigure : Component
{
    /// <summary>Holds the bones somewhere below it.</summary>
    public SceneObject Skeleton = null!;

    public SkinnedRenderer Renderer { get; private set; } = null!;

    /// <summary>The body material: kit, skin, boots, gloves and shirt prints are set on it.</summary>
    public Material Material => Renderer.Materials[0];

    protected override void Created()
    {
        Renderer = Get<SkinnedRenderer>() ?? Object.Add<SkinnedRenderer>();
        if (Renderer.SharedMaterials.Length == 0) Renderer.SetMaterials(new Material("footballer") { Name = "Footballer" });
        if (Screen.HasWindow) Wear(new());
    }

    /// <summary>Puts on a head: hair, beard, colours and shapes.</summary>
    public void Wear(FaceLook look)
    {
        if (!Screen.HasWindow) return;
        Renderer.Mesh = FigureMeshes.For(look.Hair);
        Renderer.BindTo(Skeleton);
        Material.MainTexture = Noise.Grain.Value;
        Material.Set("_HairColor", look.HairColor);
        Material.Set("_FaceTexture", FacePicture.Paint(look));
        for (int i = 0; i < FaceShapes.Names.Length; i++) Renderer.SetWeight(i, look.Shapes.GetValueOrDefault(FaceShapes.Names[i]));
    }
}
