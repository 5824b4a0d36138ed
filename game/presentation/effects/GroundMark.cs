using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A ring painted on the grass.</summary>
public sealed class GroundMark : Component
{
    public Color Color = Color.White;
    public float Diameter = 2; // m
    public float Inner = 0.8f; // where the ring begins, as a share of its radius
    public float Core; // radius of a spot in the middle, as a share
    public int Gaps;

    protected override void Created() => Object.Add<Decal>(decal =>
    {
        decal.Size = new(Diameter);
        decal.Material = new("mark") { MainColor = Color };
        decal.Material.Set("_Shape", new Vector4(Inner, Core, Gaps, 0));
    });
}
