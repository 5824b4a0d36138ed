using System.Numerics;

namespace Turf;

/// <summary>Triangles with their normals and texture places, and bones where the mesh is skinned.</summary>
public sealed class Mesh
{
    public string Name = "";
    public Vector3[] Places = [], Normals = [];
    public Vector2[] TexturePlaces = [];
    public Color[] Colors = [];
    public int[] Triangles = [];

    public string[] BoneNames = [];
    public Matrix4x4[] InverseBind = [];
    public (byte A, byte B, byte C, byte D)[] Bones = [];
    public Vector4[] Weights = [];

    public List<Shape> Shapes = [];

    /// <summary>Offsets that change a face or a body.</summary>
    public sealed record Shape(string Name, Vector3[] Places, Vector3[]? Normals = null);

    public int Version { get; private set; }

    public void MarkChanged() => Version++;
}

/// <summary>A middle and half its size.</summary>
public readonly record struct Box(Vector3 Centre, Vector3 Half);
