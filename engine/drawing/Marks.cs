using System.Numerics;

namespace Turf;

/// <summary>A flat quad that lies on the ground, its own x and z as wide as its size.</summary>
public sealed class Decal : Component
{
    public Material Material = new("decal");
    public Vector2 Size = Vector2.One;

    protected override void Enabled() => Shown<Decal>.Add(this);
    protected override void Disabled() => Shown<Decal>.Drop(this);
}

/// <summary>A ribbon through points that always faces the camera, with a width at both ends.</summary>
public sealed class LineRenderer : Component
{
    public readonly List<Vector3> Points = [];
    public float StartWidth = 0.1f, EndWidth = 0.1f;
    public bool InWorld = true, IsClosed;
    public Color StartColor = Color.White, EndColor = Color.White;
    public Material Material = new("line");

    protected override void Enabled() => Shown<LineRenderer>.Add(this);
    protected override void Disabled() => Shown<LineRenderer>.Drop(this);
}

/// <summary>Text standing in the world, such as a name above a head.</summary>
public sealed class WorldText : Component
{
    public string Text = "";
    public float Size = 0.3f; // height of a capital, m
    public Color Color = Color.White;
    public bool FacesCamera = true;

    protected override void Enabled() => Shown<WorldText>.Add(this);
    protected override void Disabled() => Shown<WorldText>.Drop(this);
}
