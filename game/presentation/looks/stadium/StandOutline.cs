using System.Numerics;

namespace Touchline;

/// <summary>The closed line that a row of the stands follows: a rectangle round the pitch with round corners, anti-clockwise seen from above.</summary>
readonly struct StandOutline
{
    const float Left = -8, Right = 125, Near = -9, Far = 84, Corner = 9; // m
    const int CornerSteps = 5;

    /// <summary>Points, and the metres run so far at each. The last closes the line.</summary>
    public readonly Vector3[] Points;
    public readonly float[] Run;

    /// <param name="back">Metres behind the front wall.</param>
    public StandOutline(float back, float height)
    {
        (float X, float Z)[] corners = [(Right - Corner, Near + Corner), (Right - Corner, Far - Corner), (Left + Corner, Far - Corner), (Left + Corner, Near + Corner)];
        var points = new List<Vector3>();
        for (int corner = 0; corner < 4; corner++)
            for (int step = 0; step <= CornerSteps; step++)
            {
                float angle = (corner - 1 + (float)step / CornerSteps) * MathF.PI / 2;
                points.Add(new(corners[corner].X + MathF.Cos(angle) * (Corner + back), height, corners[corner].Z + MathF.Sin(angle) * (Corner + back)));
            }
        points.Add(points[0]);
        Points = [.. points];
        Run = new float[Points.Length];
        for (int i = 1; i < Points.Length; i++) Run[i] = Run[i - 1] + Vector3.Distance(Points[i - 1], Points[i]);
    }

    public float Length => Run[^1];

    /// <summary>The roof leaves this open: middle and half its size.</summary>
    public static (Vector2 Middle, Vector2 Half) Opening(float back) =>
        (new((Left + Right) / 2, (Near + Far) / 2), new((Right - Left) / 2 + back, (Far - Near) / 2 + back));
}
