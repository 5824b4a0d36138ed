using System.Numerics;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>The squares of the ground on which shadows may lie, each of them once.</summary>
sealed unsafe class GroundShadows
{
    const float Cell = 1.25f; // m
    const int MostCells = 1024;

    public static readonly Vector4[] NoBone = [new(1, 0, 0, 0), new(0, 1, 0, 0), new(0, 0, 1, 0)];

    readonly HashSet<(int, int)> _cells = [];
    readonly Vector3[] _corners = new Vector3[MostCells * 6];
    Vector2 _slope;
    uint _array, _buffer;

    /// <summary>A shadow falls away from the sun, by this much for each metre of height.</summary>
    public void Begin(Vector3 toSun)
    {
        _cells.Clear();
        _slope = -new Vector2(toSun.X, toSun.Z) / MathF.Max(toSun.Y, 0.1f);
    }

    public void Cast(Vector3 centre, float radius)
    {
        // The shadow of the sphere, from its lowest point to its highest, but not of what lies under the ground.
        float low = MathF.Max(centre.Y - radius, 0), high = centre.Y + radius, wide = MathF.Min(radius, 1);
        var (from, to) = (new Vector2(centre.X, centre.Z) + _slope * low, new Vector2(centre.X, centre.Z) + _slope * high);
        int steps = (int)(Vector2.Distance(from, to) / (Cell / 2)) + 1;
        for (int i = 0; i <= steps; i++)
        {
            var at = Vector2.Lerp(from, to, (float)i / steps);
            for (int x = Square(at.X - wide); x <= Square(at.X + wide); x++)
                for (int z = Square(at.Y - wide); z <= Square(at.Y + wide); z++)
                    if (_cells.Count < MostCells) _cells.Add((x, z));
        }
    }

    static int Square(float metres) => (int)MathF.Floor(metres / Cell);

    public void Draw()
    {
        if (_cells.Count == 0) return;
        int count = 0;
        foreach (var (x, z) in _cells)
        {
            Vector3 a = new(x * Cell, 0, z * Cell), b = a with { X = a.X + Cell }, c = b with { Z = a.Z + Cell }, d = a with { Z = c.Z };
            (_corners[count], _corners[count + 1], _corners[count + 2]) = (a, b, c);
            (_corners[count + 3], _corners[count + 4], _corners[count + 5]) = (a, c, d);
            count += 6;
        }
        if (_array == 0) Make();
        fixed (Vector3* corners = _corners) Rlgl.UpdateVertexBuffer(_buffer, corners, count * sizeof(Vector3), 0);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, count);
    }

    void Make()
    {
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        _buffer = Rlgl.LoadVertexBuffer(null, _corners.Length * sizeof(Vector3), true);
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, sizeof(Vector3), 0);
        Rlgl.EnableVertexAttribute(0);
    }
}
