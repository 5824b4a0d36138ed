using System.Numerics;

namespace Turf;

/// <summary>Triangles with their normals and texture places, and bones where the mesh is skinned. The outward side of a triangle a, b, c is Cross(c - a, b - a).</summary>
public sealed class Mesh
{
    public string Name = "";
    public Vector3[] Places = [], Normals = [];
    public Vector2[] TexturePlaces = [];
    public Color[] Colors = []; // what they mean is the shader's matter
    public int[] Triangles = [];

    /// <summary>Where in the triangles each material's share begins and how long it is; empty means all for the first material.</summary>
    public (int First, int Count)[] Parts = [];

    public string[] BoneNames = [];
    public Matrix4x4[] InverseBind = [];
    public (byte A, byte B, byte C, byte D)[] Bones = [];
    public Vector4[] Weights = [];

    public List<Shape> Shapes = [];

    /// <summary>Stands in where the mesh is small on the screen: below so many pixels a metre.</summary>
    public Mesh? Coarser;
    public float CoarserBelow;

    /// <summary>Offsets that change a face or a body, a part of the mesh at a time.</summary>
    public sealed record Shape(string Name, int First, Vector3[] Offsets);

    public int Version { get; private set; }

    public void MarkChanged() => Version++;

    /// <summary>The smallest box around all places.</summary>
    public Box Bounds
    {
        get
        {
            if (Places.Length == 0) return default;
            if (_boundsVersion == Version && _boundsCount == Places.Length) return _bounds;
            var (low, high) = (Places[0], Places[0]);
            foreach (var place in Places) (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
            (_boundsVersion, _boundsCount) = (Version, Places.Length);
            return _bounds = new((low + high) / 2, (high - low) / 2);
        }
    }

    Box _bounds;
    int _boundsVersion = -1, _boundsCount;
}

/// <summary>A middle and half its size.</summary>
public readonly record struct Box(Vector3 Centre, Vector3 Half);
