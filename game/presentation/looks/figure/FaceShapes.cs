/*
 * Adds to a mesh the shapes that move the features of a face, one for each entry in Names. AddTo
 * finds the stretch of corners that holds the head and asks Offset, name by name, how far each
 * corner of the face moves. Offset works from the corner's place on a life-size head, in metres,
 * and multiplies a largest move by bumps centred on the feature.
 */
using System.Numerics;
using Turf;
using static Touchline.FigureHead;

namespace Touchline;

/// <summary>How faces differ. A weight of 1 moves a feature by 4 to 9 mm; faces stay human between -1 and 1.</summary>
static class FaceShapes
{
    /// <summary>
    /// Shapes are added in this order. Each name needs its arm in Offset; one without would get a
    /// shape that moves nothing.
    /// </summary>
    public static readonly string[] Names =
    [
        "jaw_width", "jaw_height", "chin_size", "cheeks_size", "cheekbone_size", "nose_out", "nose_size", "nose_width", "nose_height",
        "mouth_size", "mouth_depth", "eyes_narrow", "eyes_depth", "brow_depth", "brow_height", "neck_fat"
    ];

    public static void AddTo(Mesh mesh)
    {
        // The red channel of a corner's colour tells its stuff. A shape spans everything from the
        // first head corner to the last, so offset i belongs to corner first + i, and hair in
        // between keeps zero.
        int first = Array.FindIndex(mesh.Colors, IsHead), end = Array.FindLastIndex(mesh.Colors, IsHead) + 1;
        if (first < 0) return;
        foreach (string name in Names)
        {
            var offsets = new Vector3[end - first];
            for (int i = 0; i < offsets.Length; i++)
                if (StuffOf(mesh.Colors[first + i]) == Stuff.Face) offsets[i] = Offset(name, LifeSize(mesh.Places[first + i]));
            mesh.Shapes.Add(new(name, first, offsets));
        }

        static Stuff StuffOf(Color color) => (Stuff)(int)MathF.Round(color.R * 255);
        static bool IsHead(Color color) => StuffOf(color) is Stuff.Face or Stuff.Hair;
    }

    // Sideways moves grow with x: by its sign alone lips and chin would tear.
    static Vector3 Offset(string name, Vector3 p)
    {
        // side ramps from 0 in the middle to 1 or -1 at 5 cm: at x 0.025 it is 0.5, so where its
        // bump is 1 jaw_width moves a corner 3.25 mm. x has lost its sign, which lets one bump
        // serve both eyes.
        float front = p.Z > 0 ? 1 : 0, side = Math.Clamp(p.X / 0.05f, -1, 1), x = MathF.Abs(p.X);
        return name switch
        {
            "jaw_width" => Aside(0.0065f * Bump(p.Y - 1.630f, 0.030f)),
            "jaw_height" => Rise(-0.006f * Bump(p.Y - 1.612f, 0.030f)),
            "chin_size" => Out(0.006f * Bump(x, 0.026f) * Bump(p.Y - 1.605f, 0.016f)) + Rise(-0.004f * front * Bump(p.Y - 1.600f, 0.018f)),
            "cheeks_size" => Aside(0.005f * Bump(p.Y - 1.655f, 0.020f)),
            "cheekbone_size" => Aside(0.005f * Bump(p.Y - 1.685f, 0.016f)),
            "nose_out" => Out(0.006f * Bump(x, 0.016f) * Bump(p.Y - 1.684f, 0.018f)),
            "nose_size" => Out(0.005f * Bump(x, 0.018f) * Bump(p.Y - 1.678f, 0.014f)) + Aside(0.003f * Bump(x, 0.016f) * Bump(p.Y - 1.676f, 0.012f)),
            "nose_width" => new(Math.Clamp(p.X / 0.012f, -1, 1) * 0.004f * Bump(x, 0.02f) * Bump(p.Y - 1.675f, 0.011f) * front, 0, 0),
            "nose_height" => Rise(0.004f * Bump(x, 0.018f) * Bump(p.Y - 1.676f, 0.012f) * front),
            "mouth_size" => Aside(0.004f * Bump(x, 0.035f) * Bump(p.Y - 1.640f, 0.010f) * front) + Out(0.002f * Bump(x, 0.025f) * Bump(p.Y - 1.640f, 0.010f)),
            "mouth_depth" => Out(0.005f * Bump(x, 0.026f) * Bump(p.Y - 1.640f, 0.012f)),
            "eyes_narrow" => Rise((p.Y > 1.706f ? -0.0035f : 0.002f) * Bump(x - 0.031f, 0.016f) * Bump(p.Y - 1.706f, 0.014f) * front),
            "eyes_depth" => Out(-0.004f * Bump(x - 0.031f, 0.016f) * Bump(p.Y - 1.706f, 0.012f)),
            "brow_depth" => Out(0.004f * Bump(p.Y - 1.732f, 0.012f)),
            "brow_height" => Rise(0.004f * Bump(p.Y - 1.728f, 0.012f) * front),
            "neck_fat" => Aside(0.006f * Bump(p.Y - 1.600f, 0.020f)) + Rise(-0.004f * Bump(p.Y - 1.595f, 0.015f)),
            _ => default
        };

        Vector3 Aside(float by) => new(side * by, 0, 0);
        Vector3 Rise(float by) => new(0, by, 0);
        // Keeps to the front of the head by itself; with Aside and Rise the shape has to multiply
        // by front where the back must stay still.
        Vector3 Out(float by) => new(0, 0, by * front);
    }
}
