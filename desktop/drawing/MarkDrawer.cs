using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>Draws what is made of quads that change every frame: decals, lines, texts and particles.</summary>
sealed unsafe class MarkDrawer(ShaderStore shaders)
{
    const int MostQuads = 2048;

    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Corner(Vector3 Place, Vector2 TexturePlace, uint Colour);

    static readonly Vector4[] NoBone = [new(1, 0, 0, 0), new(0, 1, 0, 0), new(0, 0, 1, 0)];

    readonly Corner[] _corners = new Corner[MostQuads * 6];
    int _count;
    uint _array, _buffer;

    public delegate void Ready(ShaderProgram shader, Material material);

    public void DrawDecals(LayerMask seen, in View view, Ready ready)
    {
        if (Shown<Decal>.All.Count == 0) return;
        Rlgl.DisableDepthMask();
        Gl.Switch(Gl.PolygonOffsetFill, true);
        Gl.PolygonOffset(-1, -8); // they lie on the grass, not in it
        Material? material = null;
        foreach (var decal in Shown<Decal>.All)
        {
            var place = decal.Place;
            if (!seen.Has(decal.Object.Layer) || !view.Sees(place.Position, decal.Size.Length())) continue;
            if (material != null && material != decal.Material) Flush(material, ready);
            material = decal.Material;
            var (right, ahead) = (place.Right * decal.Size.X / 2, place.Forward * decal.Size.Y / 2);
            var at = place.Position;
            Quad(at - right - ahead, at + right - ahead, at + right + ahead, at - right + ahead, uint.MaxValue, uint.MaxValue);
        }
        if (material != null) Flush(material, ready);
        Gl.Switch(Gl.PolygonOffsetFill, false);
        Rlgl.EnableDepthMask();
    }

    public void DrawLines(LayerMask seen, in View view, Ready ready)
    {
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        foreach (var line in Shown<LineRenderer>.All)
        {
            if (!seen.Has(line.Object.Layer) || line.Points.Count < 2) continue;
            Ribbon(line, view.Eye);
            Flush(line.Material, ready);
        }
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthMask();
    }

    void Ribbon(LineRenderer line, Vector3 eye)
    {
        int count = line.Points.Count, steps = line.IsClosed ? count : count - 1;
        Vector3 At(int i) => line.InWorld ? line.Points[i % count] : line.Place.ToWorld(line.Points[i % count]);
        Vector3 Side(int i)
        {
            var before = At(line.IsClosed ? (i + count - 1) % count : Math.Max(i - 1, 0));
            var after = At(line.IsClosed ? i + 1 : Math.Min(i + 1, count - 1));
            float width = float.Lerp(line.StartWidth, line.EndWidth, (float)i / steps);
            return Geometry.Direction(Vector3.Cross(after - before, eye - At(i))) * width / 2;
        }
        for (int i = 0; i < steps; i++)
        {
            float from = (float)i / steps, to = (float)(i + 1) / steps;
            uint start = Pack(Color.Blend(line.StartColor, line.EndColor, from)), end = Pack(Color.Blend(line.StartColor, line.EndColor, to));
            Vector3 a = At(i), b = At(i + 1), sideA = Side(i), sideB = Side(i + 1);
            Quad(a - sideA, a + sideA, b + sideB, b - sideB, start, end, from, to);
        }
    }

    /// <summary>a and b at the near end, c and d at the far one.</summary>
    void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, uint near, uint far, float v0 = 0, float v1 = 1)
    {
        if (_count + 6 > _corners.Length) return;
        Corner p = new(a, new(0, v0), near), q = new(b, new(1, v0), near), r = new(c, new(1, v1), far), s = new(d, new(0, v1), far);
        (_corners[_count], _corners[_count + 1], _corners[_count + 2]) = (p, q, r);
        (_corners[_count + 3], _corners[_count + 4], _corners[_count + 5]) = (p, r, s);
        _count += 6;
    }

    void Flush(Material material, Ready ready)
    {
        if (_count == 0) return;
        var shader = shaders.For(material, skinned: false);
        ready(shader, material);
        shader.Set("bones", NoBone);
        if (_array == 0) Make();
        fixed (Corner* corners = _corners) Rlgl.UpdateVertexBuffer(_buffer, corners, _count * sizeof(Corner), 0);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, _count);
        _count = 0;
    }

    void Make()
    {
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        _buffer = Rlgl.LoadVertexBuffer(null, _corners.Length * sizeof(Corner), true);
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, sizeof(Corner), 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.SetVertexAttribute(2, 2, Rlgl.FLOAT, false, sizeof(Corner), 12);
        Rlgl.EnableVertexAttribute(2);
        Rlgl.SetVertexAttribute(3, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(Corner), 20);
        Rlgl.EnableVertexAttribute(3);
    }

    static uint Pack(Color c)
    {
        static uint Byte(float share) => (uint)MathF.Round(Math.Clamp(share, 0, 1) * 255);
        return Byte(c.R) | Byte(c.G) << 8 | Byte(c.B) << 16 | Byte(c.A) << 24;
    }
}
