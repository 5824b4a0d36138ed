using System.Numerics;
using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>
/// The ground as a stage: a wall with one large word painted on it, and the mown ground before it in the perspective of
/// the camera that draws the figures, so that its lines fit under their feet.
/// </summary>
public sealed class StageGround : UiElement
{
    const float Band = 1.5f, Width = 24; // m

    string _poster = "";
    SKPath? _bands;
    (SKRect Box, int View, Vector3 Middle, float ToWall) _bandsFor;

    /// <summary>Draws the figures that stand here. Without one the ground is seen as from the lobby's.</summary>
    public Camera? Camera;

    /// <summary>The place on the ground that the figures stand around.</summary>
    public Vector3 Middle;

    /// <summary>Metres from there to the wall.</summary>
    public float ToWall = 4.6f;

    /// <summary>Where the word stands, in pixels from the left.</summary>
    public float PosterMiddle = 723;

    /// <summary>Pixels of its type.</summary>
    public float PosterSize = 600;

    /// <summary>Pixels; a wider word is set smaller.</summary>
    public float PosterWidth = 1200;

    /// <summary>A club's code, a number, one word.</summary>
    [Authored]
    public string Poster
    {
        get => _poster;
        set
        {
            _poster = value;
            Repaint();
        }
    }

    /// <summary>The pixel of a place, in metres to the right of the middle, towards the player and up.</summary>
    public Vector2 At(SKRect box, float right, float near, float up = 0)
    {
        var (eye, rotation, degrees) = Camera.IsPresent() ? (Camera.Place.Position, Camera.Place.Rotation, Camera.FieldOfView)
            : (Middle + new Vector3(0, 1.72f, -12), Geometry.Facing(new Vector3(0, -0.82f, 12)), 15.4f);
        var ahead = Geometry.Direction(Vector3.Transform(Vector3.UnitZ, rotation) with { Y = 0 });
        var aside = Vector3.Cross(Vector3.UnitY, ahead);
        var seen = Vector3.Transform(Middle + aside * right - ahead * near + Vector3.UnitY * up - eye, Quaternion.Inverse(rotation));
        float zoom = box.Height / 2 / MathF.Tan(float.DegreesToRadians(degrees) / 2) / MathF.Max(0.1f, seen.Z);
        return new(box.MidX + seen.X * zoom, box.MidY - seen.Y * zoom);
    }

    protected override string? SurfaceBelow => "ground";

    protected override int ContentVersion => Camera.IsPresent() ? HashCode.Combine(Camera.Place.Position, Camera.Place.Rotation, Camera.FieldOfView) : 0;

    protected override void Paint(UiBrush brush)
    {
        var (box, on) = (brush.Box, brush.On);
        float wall = At(box, 0, -ToWall).Y;
        brush.Fill(box, on["wall"]);
        if (_poster != "")
        {
            var type = UiLook.Type("poster") with { Size = PosterSize };
            float width = Lettering.Width(_poster, type);
            if (width > PosterWidth) type = type with { Size = PosterSize * PosterWidth / width };
            brush.WriteOn(_poster, type, on["accent"], PosterMiddle, wall + 1, TextSide.Middle);
        }

        brush.Fill(box with { Top = wall }, on["ground"]);
        brush.Fill(Bands(box), on["band"]);
    }

    /// <summary>Kept, because the ground is painted again wherever a figure moves on it.</summary>
    SKPath Bands(SKRect box)
    {
        if (_bands != null && _bandsFor == (box, ContentVersion, Middle, ToWall)) return _bands;
        _bandsFor = (box, ContentVersion, Middle, ToWall);
        _bands?.Dispose();

        float front = NearestInView(box);
        using var path = new SKPathBuilder();
        for (float x = -Width; x < Width; x += Band * 2)
            path.AddPoly([At(box, x, -ToWall), At(box, x + Band, -ToWall), At(box, x + Band, front), At(box, x, front)], true);
        return _bands = path.Detach();
    }

    /// <summary>Ground nearer than this lies below the picture.</summary>
    float NearestInView(SKRect box)
    {
        float near = 0;
        while (near < 30 && At(box, 0, near).Y < box.Bottom) near += 0.5f;
        return near;
    }
}
