using System.Numerics;

namespace Turf;

/// <summary>A point of time in a move, and where the player is then.</summary>
sealed class Moment(Move move, float time)
{
    public readonly float Time = time;
    public readonly Vector3 Root = RootAt(move, time); // x, turn in degrees, z since the start of the move

    public static Vector3 RootAt(Move move, float time) => move.Root.Keys.Count > 0 && move.Root.At(time) is var r ? new(r[0], r[2], r[1]) : default;

    /// <summary>The player's speed over the grass, m/s.</summary>
    public float Pace
    {
        get
        {
            float from = MathF.Max(0, Time - 0.05f), to = MathF.Min(move.Seconds, Time + 0.05f);
            var way = RootAt(move, to) - RootAt(move, from);
            return float.Hypot(way.X, way.Z) / (to - from);
        }
    }

    /// <summary>The ball as the player sees it; none where the move doesn't tell.</summary>
    public Vector3? Ball => move.Ball.Keys.Count > 0 && Time > move.Ball.Keys[0].Time - 0.001f && Time < move.Ball.Keys[^1].Time + 0.001f ? HeldBall : null;

    /// <summary>The same, but staying where it was told first and last.</summary>
    public Vector3 HeldBall => SeenFrom(move.Ball.At(Time));

    public Vector3 SeenFrom(float[] ball) => FromPlayer(new(ball[0], ball[1], ball[2]));

    /// <summary>A place told from the start of the move, as the player sees it now.</summary>
    public Vector3 FromPlayer(Vector3 place) => Vector3.Transform(place - new Vector3(Root.X, 0, Root.Z), Joints.Turn(0, -Root.Y, 0));
}
