using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>The ball to look at: twelve coloured patches on a plain ground.</summary>
public sealed class BallLook : Component
{
    const float Radius = 0.11f;
    const int Rings = 14, Sectors = 24, Wide = 256, High = 128;
    const float PatchEdge = 0.30f, SeamEdge = 0.265f; // how much nearer, as cosine, one patch is than the next

    static Mesh? _mesh;

    public Color Ground = Color.White, Patches = Color.FromBytes(0x18, 0x1A, 0x20);

    protected override void Created()
    {
        if (!Screen.HasWindow) return;
        var renderer = Object.Add<MeshRenderer>();
        renderer.Mesh = _mesh ??= Sphere();
        renderer.SetMaterials(new Material("lit") { Name = "Ball", MainTexture = Paint() });
        renderer.CastsShadow = true;
    }

    static Vector3 Direction(float around, float up)
    {
        var (side, ahead) = MathF.SinCos(around * MathF.Tau);
        var (height, reach) = MathF.SinCos((up - 0.5f) * MathF.PI);
        return new(side * reach, height, ahead * reach);
    }

    static Mesh Sphere()
    {
        List<Vector3> normals = [];
        List<Vector2> picture = [];
        List<int> triangles = [];
        for (int ring = 0; ring <= Rings; ring++)
            for (int sector = 0; sector <= Sectors; sector++)
            {
                Vector2 at = new(sector / (float)Sectors, ring / (float)Rings);
                normals.Add(Direction(at.X, at.Y));
                picture.Add(at);
                if (ring == Rings || sector == Sectors) continue;
                int a = ring * (Sectors + 1) + sector, above = a + Sectors + 1;
                triangles.AddRange([a, above, a + 1, a + 1, above, above + 1]);
            }
        return new()
        {
            Name = "Ball", Places = [.. normals.Select(n => n * Radius)], Normals = [.. normals], TexturePlaces = [.. picture],
            Colors = [.. normals.Select(_ => Color.White)], Triangles = [.. triangles]
        };
    }

    Texture Paint()
    {
        var middles = PatchMiddles();
        byte[] pixels = new byte[Wide * High * 4];
        for (int y = 0; y < High; y++)
            for (int x = 0; x < Wide; x++)
            {
                var way = Direction((x + 0.5f) / Wide, (y + 0.5f) / High);
                float near = -1, next = -1;
                foreach (var middle in middles)
                {
                    float to = Vector3.Dot(middle, way);
                    if (to > near) (near, next) = (to, near);
                    else next = MathF.Max(next, to);
                }
                var color = near - next > PatchEdge ? Patches : near - next > SeamEdge ? Color.Blend(Ground, Patches, 0.2f) : Ground;
                int i = (y * Wide + x) * 4;
                (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) = ((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255), 255);
            }
        return new(Wide, High, pixels) { Name = "ball", Repeats = true };
    }

    /// <summary>The corners of an icosahedron.</summary>
    static Vector3[] PatchMiddles()
    {
        float golden = (1 + MathF.Sqrt(5)) / 2;
        var corners = new List<Vector3>();
        foreach (float one in (float[])[-1, 1])
            foreach (float far in (float[])[-golden, golden])
                corners.AddRange([new(0, one, far), new(one, far, 0), new(far, 0, one)]);
        return [.. corners.Select(Vector3.Normalize)];
    }
}
