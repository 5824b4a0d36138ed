using System.Numerics;

namespace Turf;

/// <summary>Adds up poses by weight into one.</summary>
sealed class PoseBlend
{
    static readonly Vector3 BallAtFeet = new(0, 0.11f, 0.5f);

    public static readonly BodyPart[] Trunk = [BodyPart.Waist, BodyPart.Belly, BodyPart.Chest];

    readonly Quaternion[] _sum = new Quaternion[Human.Bones];
    Vector3 _shift, _ball;
    float _weight, _ballWeight, _turned;

    /// <summary>How firmly hands hold the ball.</summary>
    public float Held { get; private set; }

    public void Clear()
    {
        Array.Clear(_sum);
        _shift = _ball = default;
        _weight = _ballWeight = _turned = Held = 0;
    }

    public void Add(ReadOnlySpan<Quaternion> turns, Vector3 shift, float weight)
    {
        if (weight <= 0) return;
        var sum = _sum;
        for (int i = 0; i < sum.Length; i++)
        {
            var turn = turns[i];
            sum[i] += turn * (Quaternion.Dot(sum[i], turn) < 0 ? -weight : weight); // the shorter way round
        }
        _shift += shift * weight;
        _weight += weight;
    }

    public void AddBall(Vector3 place, float weight, float held)
    {
        Held += held * weight;
        _ball += place * weight;
        _ballWeight += weight;
    }

    /// <summary>Turns the hips to the right while chest and head look ahead, in degrees.</summary>
    public void AddTurn(float degrees) => _turned += degrees;

    /// <summary>The result, and where its moves have the ball.</summary>
    public void Finish(Pose pose, out Vector3 ball)
    {
        ball = _ballWeight > 0 ? _ball / _ballWeight : BallAtFeet;
        if (_weight <= 0)
        {
            pose.Turns.Fill(Quaternion.Identity);
            pose.Shift = default;
            return;
        }
        var turns = pose.Turns;
        for (int i = 0; i < turns.Length; i++) turns[i] = Quaternion.Normalize(_sum[i]);
        pose.Shift = _shift / _weight;
        if (MathF.Abs(_turned) < 0.5f) return;

        var back = Joints.Turn(0, -_turned / 3, 0);
        pose[BodyPart.Hips] = Joints.Turn(0, _turned, 0) * pose[BodyPart.Hips];
        foreach (var part in Trunk) pose[part] = back * pose[part];
    }
}
