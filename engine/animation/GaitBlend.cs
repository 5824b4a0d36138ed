using System.Numerics;

namespace Turf;

/// <summary>Walks and runs in all directions, blended at the same phase so that the feet keep time.</summary>
/// <param name="forward">Number of the parameter with the forward share of the wanted pace.</param>
/// <param name="sideways">The same to the right.</param>
/// <param name="pace">Number of the parameter with the real pace, m/s.</param>
/// <param name="fullPace">What a share of 1 means at most, m/s.</param>
sealed class GaitBlend(int forward, int sideways, int pace, float fullPace, GaitSet[] sets)
{
    public GaitSet[] Sets => sets;

    /// <summary>The velocity that the legs have to show.</summary>
    public Vector2 Wanted(float[] parameters)
    {
        var way = new Vector2(parameters[sideways], parameters[forward]);
        float share = way.Length();
        return share < 0.03f ? Vector2.Zero : way / share * MathF.Min(parameters[pace], share * fullPace);
    }
}

/// <summary>Gaits for a situation, such as running with the ball.</summary>
/// <param name="when">Number of the parameter that asks for this set; -1 for the usual one.</param>
sealed class GaitSet(int when, Clip? stand, Clip[] clips)
{
    sealed record Gait(Clip Clip, float Pace, float Metres);

    Gait[][]? _byDirection; // ahead, right, back, left; slow before fast

    public int When => when;
    public Clip? Stand => stand;

    Gait[][] ByDirection => _byDirection ??= [.. Enumerable.Range(0, 4).Select(quarter => clips
        .Where(clip => Quarter(clip.Poses.Way) == quarter)
        .Select(clip => new Gait(clip, clip.Poses.Way.Length() / clip.Seconds, clip.Poses.Way.Length()))
        .OrderBy(gait => gait.Pace).ToArray())];

    static int Quarter(Vector3 way) => (int)MathF.Round(MathF.Atan2(way.X, way.Z) / (MathF.PI / 2) + 4) % 4;

    /// <summary>Fills the weights for a velocity and returns the metres that one cycle covers; 0 while he stands.</summary>
    public float Mix(Vector2 velocity, float weight, GaitMix into)
    {
        float pace = velocity.Length();
        if (pace < 0.05f)
        {
            into.Standing.Add((stand, weight));
            return 0;
        }
        float turn = MathF.Atan2(velocity.X, velocity.Y) / (MathF.PI / 2) + 4;
        int quarter = (int)turn;
        float aside = turn - quarter;
        return AddDirection(ByDirection[quarter % 4], pace, weight * (1 - aside), into) + AddDirection(ByDirection[(quarter + 1) % 4], pace, weight * aside, into);
    }

    /// <summary>Between standing and the slowest gait, or between the two gaits around the pace.</summary>
    float AddDirection(Gait[] gaits, float pace, float weight, GaitMix into)
    {
        if (weight < 0.001f || gaits.Length == 0) return 0;
        int next = 0;
        while (next < gaits.Length && gaits[next].Pace < pace) next++;
        if (next == gaits.Length) return Add(gaits[^1], weight);
        if (next == 0)
        {
            float moving = pace / gaits[0].Pace;
            into.Standing.Add((stand, weight * (1 - moving)));
            return Add(gaits[0], weight * moving);
        }
        // Feet land at different phases, so mostly one gait shows, at its own cadence.
        float faster = Joints.Smooth((pace - gaits[next - 1].Pace) / (gaits[next].Pace - gaits[next - 1].Pace) * 2 - 0.5f);
        return Add(gaits[next - 1], weight * (1 - faster)) + Add(gaits[next], weight * faster);

        float Add(Gait gait, float share)
        {
            into.Moving.Add((gait.Clip, share));
            return gait.Metres * share;
        }
    }
}

/// <summary>What a figure's legs are doing now.</summary>
sealed class GaitMix(GaitBlend blend)
{
    const float ChangesPerSecond = 5; // between sets

    readonly float[] _sets = new float[blend.Sets.Length];
    float _standing; // s
    bool _isFresh = true;

    public readonly List<(Clip? Clip, float Weight)> Standing = [], Moving = [];

    /// <summary>Moves on and returns the cycles that the legs have made.</summary>
    public float Advance(float seconds, float[] parameters)
    {
        int wanted = 0;
        for (int i = 1; i < _sets.Length; i++)
            if (parameters[blend.Sets[i].When] != 0) wanted = i;

        var velocity = blend.Wanted(parameters);
        Standing.Clear();
        Moving.Clear();
        float total = 0, metres = 0;
        for (int i = 0; i < _sets.Length; i++)
        {
            _sets[i] = _isFresh ? (i == wanted ? 1 : 0) : Geometry.MoveTowards(_sets[i], i == wanted ? 1 : 0, seconds * ChangesPerSecond);
            total += _sets[i];
        }
        _isFresh = false;
        for (int i = 0; i < _sets.Length; i++)
            if (_sets[i] > 0) metres += blend.Sets[i].Mix(velocity, _sets[i] / total, this);

        _standing += seconds;
        return metres < 0.01f ? 0 : seconds * Math.Clamp(velocity.Length() / metres, 0.5f, 2.4f);
    }

    /// <summary>Standing clips keep their own time, gaits the phase of the legs.</summary>
    public void AddTo(PoseBlend pose, float phase, float weight)
    {
        foreach (var (clip, share) in Standing)
            if (share > 0.002f) clip?.Poses.AddTo(pose, _standing / clip.Seconds, share * weight);
        foreach (var (clip, share) in Moving)
            if (share > 0.002f) clip!.Poses.AddTo(pose, phase, share * weight);
    }

    public void StartOver() => (_isFresh, _standing) = (true, 0);
}
