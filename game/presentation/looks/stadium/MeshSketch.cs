/*
 * Gathers corners and triangles piece by piece until ToMesh makes a mesh of them. Quad, Pipe and
 * Sheet add corners through Add and then triangles that point at them; Block and BothSides are
 * built from quads. The four corner lists run in step, so one index fits all of them. Triangles
 * must wind the way Quad does it, because that decides which side is the front.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Collects coloured, textured quads and pipes into a mesh that never bends. A colour's alpha says how much light reaches it.</summary>
sealed class MeshSketch
{
    readonly List<Vector3> _places = [], _normals = [];
    readonly List<Vector2> _pictures = [];
    readonly List<Color> _colors = [];
    readonly List<int> _triangles = [];

    /// <summary>Corners a (bottom left), b, c, d as seen from the front.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color color, Vector2 pictureLow = default, Vector2? pictureHigh = null)
    {
        var (low, high) = (pictureLow, pictureHigh ?? Vector2.One);
        // Points towards the viewer for whom a, b, c, d run as described. Each quad has its own
        // four corners, so edges between quads stay sharp.
        var normal = Geometry.Direction(Vector3.Cross(c - a, b - a));
        int first = _places.Count;
        Add(a, normal, low, color);
        Add(b, normal, new(high.X, low.Y), color);
        Add(c, normal, high, color);
        Add(d, normal, new(low.X, high.Y), color);
        _triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }

    public void BothSides(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color color)
    {
        Quad(a, b, c, d, color);
        // Left and right change places, which turns both winding and normal round.
        Quad(b, a, d, c, color);
    }

    /// <summary>Standing on the world's axes.</summary>
    public void Block(Vector3 low, Vector3 high, Color color)
    {
        // Five faces, without the underside. low must be the smaller on every axis, or faces turn
        // inward.
        Vector3 P(int x, int y, int z) => new(x == 0 ? low.X : high.X, y == 0 ? low.Y : high.Y, z == 0 ? low.Z : high.Z);
        Quad(P(0, 0, 0), P(1, 0, 0), P(1, 1, 0), P(0, 1, 0), color);
        Quad(P(1, 0, 1), P(0, 0, 1), P(0, 1, 1), P(1, 1, 1), color);
        Quad(P(0, 0, 1), P(0, 0, 0), P(0, 1, 0), P(0, 1, 1), color);
        Quad(P(1, 0, 0), P(1, 0, 1), P(1, 1, 1), P(1, 1, 0), color);
        Quad(P(0, 1, 0), P(1, 1, 0), P(1, 1, 1), P(0, 1, 1), color);
    }

    public void Pipe(Vector3 from, Vector3 to, float radius, Color color, int sides = 8)
    {
        var along = Geometry.Direction(to - from);
        // The helper axis mustn't run along the pipe, or the cross product would vanish; a steep
        // pipe therefore takes X instead of Y. from and to must differ.
        var x = Geometry.Direction(Vector3.Cross(along, MathF.Abs(along.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY));
        var y = Vector3.Cross(along, x);
        int first = _places.Count;
        // The last pair of corners lies on the first and closes the ring. The ends stay open.
        for (int i = 0; i <= sides; i++)
        {
            float angle = i * MathF.Tau / sides;
            var outward = x * MathF.Cos(angle) + y * MathF.Sin(angle);
            Add(from + outward * radius, outward, new(0.5f), color);
            Add(to + outward * radius, outward, new(0.5f), color);
        }
        for (int i = 0; i < sides; i++)
        {
            int a = first + 2 * i;
            _triangles.AddRange([a, a + 1, a + 2, a + 2, a + 1, a + 3]);
        }
        Vector3 p = _places[first], q = _places[first + 1], r = _places[first + 2];
        // Checks the first triangle against its outward normal. If it faces inward, so do the
        // others, and the sides * 6 indices just added are turned.
        if (Vector3.Dot(Vector3.Cross(r - p, q - p), _normals[first]) < 0) TurnFrom(_triangles.Count - sides * 6);
    }

    /// <summary>A bent sheet of rows and columns; its normals come from the caller.</summary>
    public void Sheet(int columns, int rows, Func<float, float, Vector3> at, Func<float, float, Vector2> picture, Vector3 normal, Func<float, float, Color> color)
    {
        // 20 columns and 8 rows make 21 × 9 = 189 shared corners and 320 triangles. Winding
        // follows from how at runs with u and v; normal has no say in it.
        int first = _places.Count;
        for (int row = 0; row <= rows; row++)
            for (int column = 0; column <= columns; column++)
            {
                float u = (float)column / columns, v = (float)row / rows;
                Add(at(u, v), normal, picture(u, v), color(u, v));
            }
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                int a = first + row * (columns + 1) + column, b = a + columns + 1;
                _triangles.AddRange([a, a + 1, b + 1, a, b + 1, b]);
            }
    }

    void Add(Vector3 place, Vector3 normal, Vector2 picture, Color color)
    {
        _places.Add(place);
        _normals.Add(normal);
        _pictures.Add(picture);
        _colors.Add(color);
    }

    void TurnFrom(int start)
    {
        // Swapping two corners flips a triangle. start must be the first index of a triangle, and
        // everything after it turns too.
        for (int k = start; k < _triangles.Count; k += 3) (_triangles[k + 1], _triangles[k + 2]) = (_triangles[k + 2], _triangles[k + 1]);
    }

    /// <summary>
    /// Copies the lists, so corners added later don't reach a mesh already made.
    /// </summary>
    public Mesh ToMesh(string name) => new()
    {
        Name = name,
        Places = [.. _places],
        Normals = [.. _normals],
        TexturePlaces = [.. _pictures],
        Colors = [.. _colors],
        Triangles = [.. _triangles]
    };
}
