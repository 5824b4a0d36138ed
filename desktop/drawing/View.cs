using System.Numerics;

namespace Turf.Desktop;

/// <summary>What a camera sees in one frame.</summary>
readonly struct View
{
    public readonly Vector3 Eye, Right, Up, Ahead;
    public readonly Matrix4x4 ViewProjection;
    public readonly Vector2 Size; // pixels
    readonly Vector2 _slope; // half the picture's width and height at a metre's distance
    readonly Vector2 _slant; // lengthens a sphere's radius to where it meets the picture's edge
    readonly float _near, _far;

    public View(Camera camera, Vector2 size)
    {
        var place = camera.Place;
        (Eye, Right, Up, Ahead) = (place.Position, place.Right, place.Up, place.Forward);
        Size = size;
        (_near, _far) = (camera.Near, camera.Far);
        float tall = MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
        _slope = new(tall * size.X / size.Y, tall);
        _slant = new(MathF.Sqrt(1 + _slope.X * _slope.X), MathF.Sqrt(1 + _slope.Y * _slope.Y));
        ViewProjection = Matrix4x4.CreateLookToLeftHanded(Eye, Ahead, Up) * Perspective(_slope, _near, _far);
    }

    /// <summary>A unit step right and up at the picture's edge, for the sky.</summary>
    public Vector2 Slope => _slope;

    public float Depth(Vector3 point) => Vector3.Dot(point - Eye, Ahead);

    public bool Sees(Vector3 centre, float radius)
    {
        var way = centre - Eye;
        float depth = Vector3.Dot(way, Ahead);
        return depth > _near - radius && depth < _far + radius
            && MathF.Abs(Vector3.Dot(way, Right)) < depth * _slope.X + radius * _slant.X
            && MathF.Abs(Vector3.Dot(way, Up)) < depth * _slope.Y + radius * _slant.Y;
    }

    public float PixelsPerMetre(Vector3 point) => Size.Y / (2 * _slope.Y * MathF.Max(Depth(point), 0.1f));

    /// <summary>GL's depth runs from -1 to 1, unlike the library's own projections.</summary>
    static Matrix4x4 Perspective(Vector2 slope, float near, float far) => new(
        1 / slope.X, 0, 0, 0,
        0, 1 / slope.Y, 0, 0,
        0, 0, (far + near) / (far - near), 1,
        0, 0, -2 * far * near / (far - near), 0);

    public static Matrix4x4 Box(float left, float right, float bottom, float top, float near, float far) => new(
        2 / (right - left), 0, 0, 0,
        0, 2 / (top - bottom), 0, 0,
        0, 0, 2 / (far - near), 0,
        -(right + left) / (right - left), -(top + bottom) / (top - bottom), -(far + near) / (far - near), 1);
}
