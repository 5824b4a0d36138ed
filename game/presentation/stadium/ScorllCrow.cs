using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Makes the crowd move: its texture holds four pictures, one above the other, shown in turn.</summary>
public sealed class ScorllCrow : Component
{
    static readonly float[] yHeight = [0, -0.25f, -0.5f, -0.75f];

    public Material material = null!;
    public Vector2 offset;
    public float timeDelay = 0.2f; // s a picture

    float timeStart;
    int row;

    protected override void EachFrame()
    {
        timeStart -= Clock.FrameTime;
        if (timeStart > 0) return;
        timeStart = timeDelay;
        row = (row + 1) % yHeight.Length;
        material.TextureOffset = new(offset.X, yHeight[row]);
    }
}
