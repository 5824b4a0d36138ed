using System.Numerics;

namespace Turf;

/// <summary>Shows a mesh at its object's place.</summary>
public class MeshRenderer : Component
{
    Material[]? _own;
    Material[] _shared = [];

    public Mesh? Mesh;
    public bool CastsShadow = true;

    /// <summary>New ones also replace the own copies.</summary>
    [Authored] public Material[] SharedMaterials { get => _shared; set => (_shared, _own) = (value, null); }

    /// <summary>This renderer's own copies, made on first use, so that one figure never recolours another.</summary>
    public IReadOnlyList<Material> Materials => _own ??= [.. SharedMaterials.Select(material => material.Copy())];

    internal Material[] ShownMaterials => _own ?? SharedMaterials;

    public void SetMaterials(params Material[] materials) => SharedMaterials = materials;

    protected override void Enabled() => Shown<MeshRenderer>.Add(this);
    protected override void Disabled() => Shown<MeshRenderer>.Drop(this);
}

/// <summary>Shows a mesh bent by bones and changed by shapes.</summary>
public sealed class SkinnedRenderer : MeshRenderer
{
    readonly Dictionary<int, float> _weights = [];

    /// <summary>In the order of the mesh's bone names; entries may be missing. Empty: those of the human figure that the root's animator moves.</summary>
    public SceneObject?[] Bones = [];
    public SceneObject? Root;
    public Box Bounds = new(new(0, 0.95f, 0), new(1.2f, 1.2f, 1.2f));

    public IReadOnlyList<string> Shapes => Mesh == null ? [] : [.. Mesh.Shapes.Select(shape => shape.Name)];
    public int ShapeVersion { get; private set; }

    /// <summary>Not limited: -100..250 occur.</summary>
    public float Weight(int shape) => _weights.GetValueOrDefault(shape);

    public void SetWeight(int shape, float value)
    {
        if (Weight(shape) == value) return;
        _weights[shape] = value;
        ShapeVersion++;
    }

    /// <summary>Finds the mesh's bones by name below an object.</summary>
    public void BindTo(SceneObject skeleton)
    {
        if (Mesh == null) return;
        Root = skeleton;
        Bones = new SceneObject?[Mesh.BoneNames.Length];
        for (int i = 0; i < Bones.Length; i++)
            Bones[i] = skeleton.Name == Mesh.BoneNames[i] ? skeleton : skeleton.Find(Mesh.BoneNames[i]);
    }

    /// <summary>The mesh's places with the weighted shapes added.</summary>
    internal void Shape(Mesh mesh, Span<Vector3> places)
    {
        mesh.Places.CopyTo(places);
        for (int i = 0; i < mesh.Shapes.Count; i++)
        {
            float weight = Weight(i);
            if (weight == 0) continue;
            var (_, first, offsets) = mesh.Shapes[i];
            for (int k = 0; k < offsets.Length; k++) places[first + k] += offsets[k] * weight;
        }
    }

    /// <summary>From the bind pose to where each bone stands now. A missing bone follows the renderer itself.</summary>
    internal void BonesNow(Span<Matrix4x4> matrices)
    {
        var inverse = Mesh!.InverseBind;
        if (Bones.Length == 0 && inverse.Length == Human.Bones && Root?.Get<Animator>() is { } animator && animator.ReadPose(matrices))
        {
            for (int i = 0; i < inverse.Length; i++) matrices[i] = inverse[i] * matrices[i];
            return;
        }
        for (int i = 0; i < inverse.Length; i++)
            matrices[i] = i < Bones.Length && Bones[i] is { } bone ? inverse[i] * bone.Place.ToWorldMatrix() : Place.ToWorldMatrix();
    }

    /// <summary>The present pose as a plain mesh in this object's space.</summary>
    public void Bake(Mesh into)
    {
        if (Mesh is not { } mesh) return;
        Span<Matrix4x4> bones = stackalloc Matrix4x4[mesh.InverseBind.Length];
        BonesNow(bones);
        Matrix4x4.Invert(Place.ToWorldMatrix(), out var toOwn);

        if (into.Places.Length != mesh.Places.Length)
        {
            into.Places = new Vector3[mesh.Places.Length];
            into.Normals = new Vector3[mesh.Places.Length];
        }
        (into.TexturePlaces, into.Colors, into.Triangles, into.Parts) = (mesh.TexturePlaces, mesh.Colors, mesh.Triangles, mesh.Parts);
        for (int i = 0; i < into.Places.Length; i++)
        {
            var (a, b, c, d) = mesh.Bones[i];
            var weights = mesh.Weights[i];
            var skin = (bones[a] * weights.X + bones[b] * weights.Y + bones[c] * weights.Z + bones[d] * weights.W) * toOwn;
            into.Places[i] = Vector3.Transform(mesh.Places[i], skin);
            into.Normals[i] = Geometry.Direction(Vector3.TransformNormal(mesh.Normals[i], skin));
        }
        into.MarkChanged();
    }
}

/// <summary>Chooses finer or coarser meshes for everything below it; -1 chooses by size on the screen.</summary>
public sealed class LodGroup : Component
{
    public int ForcedLevel = -1;
    public float Size = 1; // larger keeps the finer meshes farther away

    public void ForceLevel(int level) => ForcedLevel = level;

    /// <summary>Bounds are worked out while drawing, so there is nothing to do.</summary>
    public void RecomputeBounds() { }
}
