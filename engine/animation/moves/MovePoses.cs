using System.Numerics;

namespace Turf;

/// <summary>A move worked out to evenly spaced poses, ready to be blended.</summary>
sealed class MovePoses(int count, bool loops)
{
    const int PerSecond = 50;

    readonly Quaternion[] _turns = new Quaternion[count * Human.Bones];
    readonly Vector3[] _shifts = new Vector3[count];
    readonly Vector3[] _balls = new Vector3[count];
    readonly float[] _held = new float[count]; // how firmly hands hold the ball
    bool _hasBall;

    /// <summary>What one cycle covers, m.</summary>
    public Vector3 Way;

    public static int CountOf(Move move) => Math.Max(2, (int)MathF.Round(move.Seconds * PerSecond) + (move.Loops ? 0 : 1));

    public void Set(int frame, Pose pose, Vector3? ball, float held = 0)
    {
        _held[frame] = held;
        pose.Turns.CopyTo(_turns.AsSpan(frame * Human.Bones));
        _shifts[frame] = pose.Shift;
        if (ball is { } place) (_balls[frame], _hasBall) = (place, true);
        else if (frame > 0) _balls[frame] = _balls[frame - 1];
    }

    /// <summary>Adds the pose at a share of the move to a blend.</summary>
    public void AddTo(PoseBlend blend, float share, float weight)
    {
        float at = loops ? (share - MathF.Floor(share)) * count : Math.Clamp(share, 0, 1) * (count - 1);
        int a = Math.Min((int)at, count - 1), b = loops ? (a + 1) % count : Math.Min(a + 1, count - 1);
        float t = at - a;
        blend.Add(_turns.AsSpan(a * Human.Bones, Human.Bones), _shifts[a], weight * (1 - t));
        if (t > 0.001f) blend.Add(_turns.AsSpan(b * Human.Bones, Human.Bones), _shifts[b], weight * t);
        if (_hasBall) blend.AddBall(Vector3.Lerp(_balls[a], _balls[b], t), weight, held: float.Lerp(_held[a], _held[b], t));
    }

    /// <summary>Where the figure sees the ball at a share of the move.</summary>
    public Vector3? BallAt(float share) => _hasBall ? _balls[(int)(Math.Clamp(share, 0, 1) * (count - 1))] : null;

    /// <summary>The same move with left and right exchanged.</summary>
    public MovePoses Mirrored()
    {
        var other = new MovePoses(count, loops) { Way = Way with { X = -Way.X }, _hasBall = _hasBall };
        for (int frame = 0; frame < count; frame++)
        {
            for (var part = BodyPart.Hips; part <= BodyPart.LeftToes; part++)
            {
                var turn = _turns[frame * Human.Bones + (int)part];
                other._turns[frame * Human.Bones + (int)Human.OtherSide(part)] = new(turn.X, -turn.Y, -turn.Z, turn.W);
            }
            other._shifts[frame] = _shifts[frame] with { X = -_shifts[frame].X };
            other._held[frame] = _held[frame];
            other._balls[frame] = _balls[frame] with { X = -_balls[frame].X };
        }
        return other;
    }
}
