using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Shows a football at its object: white panels, twelve patches, and a ring around each.</summary>
public sealed class BallLook : Component
{
    const float Radius = 0.115f; // m; a hair more than its collider, so that it reads from afar
    const int Around = 24, Down = 16;

    static readonly Lazy<Mesh> Fine = new(() => Sphere(Around, Down)), Coarse = new(() => Sphere(10, 6));

    public Color Panels = Color.White, Patches = Color.FromBytes(20, 20, 24), Rings = Color.White;
    public float PatchSize = 0.945f; // cosine of its half angle

    protected override void Created()
    {
        if (!Screen.HasWindow) return;
        var material = new Material("ball") { MainColor = Panels };
        material.Set("_PatchColor", Patches);
        material.Set("_RingColor", Rings);
        material.Set("_PatchSize", PatchSize);
        (Fine.Value.Coarser, Fine.Value.CoarserBelow) = (Coarse.Value, 90);
        Object.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = Fine.Value;
            renderer.SetMaterials(material);
        });
    }

    static Mesh Sphere(int around, int down)
    {
        var sphere = new MeshSketch();
        sphere.Sheet(around, down, (u, v) =>
        {
            float angle = -u * MathF.Tau, height = (v - 0.5f) * MathF.PI;
            return new Vector3(MathF.Cos(angle) * MathF.Cos(height), MathF.Sin(height), MathF.Sin(angle) * MathF.Cos(height)) * Radius;
        }, (u, v) => new(u, v), Vector3.UnitY, (_, _) => Color.White);
        return sphere.ToMesh("Ball");
    }
}
