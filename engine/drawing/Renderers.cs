using System.Numerics;

namespace Turf;

/// <summary>Shows a mesh at its object's place.</summary>
public class MeshRenderer : Component
{
    Material[]? _own;

    public Mesh? Mesh;
    public Material[] SharedMaterials = [];
    public bool CastsShadow = true;

    /// <summary>This renderer's own copies, made on first use, so that one figure never recolours another.</summary>
    public IReadOnlyList<Material> Materials => _own ??= [.. SharedMaterials.Select(material => material.Copy())];

    internal Material[] ShownMaterials => _own ?? SharedMaterials;

    public void SetMaterials(params Material[] materials)
    {
        SharedMaterials = materials;
        _own = null;
    }
}

/// <summary>Shows a mesh bent by bones and changed by shapes.</summary>
public sealed class SkinnedRenderer : MeshRenderer
{
    readonly Dictionary<int, float> _weights = [];

    /// <summary>In the order of the mesh's bone names; entries may be missing.</summary>
    public SceneObject?[] Bones = [];
    public SceneObject? Root;
    public Box Bounds = new(new(0, 0.95f, 0), new(1.2f, 1.2f, 1.2f));

    public IReadOnlyList<string> Shapes => Mesh == null ? [] : [.. Mesh.Shapes.Select(shape => shape.Name)];
    public int ShapeVersion { get; private set; }

    /// <summary>Not limited: -100..250 occur.</summary>
    public float Weight(int shape) => _weights.GetValueOrDefault(shape);

    public void SetWeight(int shape, float value)
    {
        _weights[shape] = value;
        ShapeVersion++;
    }

    /// <summary>The present pose as a plain mesh.</summary>
    public void Bake(Mesh into) { }
}

/// <summary>Chooses finer or coarser meshes; -1 chooses by distance.</summary>
public sealed class LodGroup : Component
{
    public int ForcedLevel = -1;
    public float Size = 1;

    public void ForceLevel(int level) => ForcedLevel = level;
    public void RecomputeBounds() { }
}

/// <summary>A flat quad that lies on the pitch.</summary>
public sealed class Decal : Component
{
    public Material Material = new("decal");
    public Vector2 Size = Vector2.One;
}

/// <summary>A line through points, with a width at both ends.</summary>
public sealed class LineRenderer : Component
{
    public readonly List<Vector3> Points = [];
    public float StartWidth = 0.1f, EndWidth = 0.1f;
    public bool InWorld = true, IsClosed;
    public Color StartColor = Color.White, EndColor = Color.White;
    public Material Material = new("line");
}

/// <summary>Particles from content; it starts again whenever its object is switched on.</summary>
public sealed class ParticleEffect : Component
{
    public string Effect = "";
    public float StartedAt { get; private set; }

    protected override void Enabled() => StartedAt = Clock.GameTime;

    public void Play() => StartedAt = Clock.GameTime;
}

/// <summary>Text standing in the world, such as a name above a head.</summary>
public sealed class WorldText : Component
{
    public string Text = "";
    public float Size = 0.3f; // height of a capital, m
    public Color Color = Color.White;
    public bool FacesCamera = true;
}
