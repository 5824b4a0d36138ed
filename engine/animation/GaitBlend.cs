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
    sealed record Gait(Clip Clip, float Pace);

    /// <summary>Gaits that go one way, slow before fast.</summary>
    sealed record Direction(float Angle, Gait[] Gaits);

    Direction[]? _directions; // ahead, right, back, left

    public int When => when;
    public Clip? Stand => stand;

    Direction[] Directions => _directions ??= [.. clips
        .GroupBy(clip => (int)MathF.Round(AngleOf(clip) / 90) % 4).OrderBy(same => same.Key)
        .Select(same => new Direction(same.Key == 0 ? 0 : same.Average(AngleOf),
            [.. same.Select(clip => new Gait(clip, clip.Poses.Way.Length() / clip.Seconds)).OrderBy(gait => gait.Pace)]))];

    static float AngleOf(Clip clip) => AngleOf(clip.Poses.Way.X, clip.Poses.Way.Z);

    /// <summary>0..360 degrees, to the right.</summary>
    static float AngleOf(float x, float z)
    {
        float angle = float.RadiansToDegrees(MathF.Atan2(x, z));
        return angle >= 0 ? angle : angle + 360;
    }

    /// <summary>Adds what shows a velocity.</summary>
    public void Mix(Vector2 velocity, float weight, GaitMix into)
    {
        float pace = velocity.Length();
        if (pace < 0.05f)
        {
            into.Standing.Add((stand, weight));
            return;
        }
        var directions = Directions;
        if (directions.Length == 0) return;
        float angle = AngleOf(velocity.X, velocity.Y);
        int before = directions.Length - 1;
        while (before > 0 && directions[before].Angle > angle) before--;
        int after = (before + 1) % directions.Length;
        float span = after == 0 ? 360 - directions[before].Angle : directions[after].Angle - directions[before].Angle;
        // One direction shows and the hips turn the rest: legs that run two ways at once would slide.
        float aside = Joints.Smooth((angle - directions[before].Angle) / span * 8 - 3.5f);
        AddGaits(directions[before].Gaits, pace, weight * (1 - aside), into);
        AddGaits(directions[after].Gaits, pace, weight * aside, into);
    }

    /// <summary>Between standing and the slowest gait, or between the two gaits around the pace.</summary>
    void AddGaits(Gait[] gaits, float pace, float weight, GaitMix into)
    {
        if (weight < 0.001f || gaits.Length == 0) return;
        int next = 0;
        while (next < gaits.Length && gaits[next].Pace < pace) next++;
        if (next == gaits.Length) into.Moving.Add((gaits[^1].Clip, weight));
        else if (next == 0)
        {
            float moving = pace / gaits[0].Pace;
            into.Standing.Add((stand, weight * (1 - moving)));
            into.Moving.Add((gaits[0].Clip, weight * moving));
        }
        else
        {
            // Feet land at different phases, so mostly one gait shows, at its own cadence.
            float faster = Joints.Smooth(MathF.Log(pace / gaits[next - 1].Pace) / MathF.Log(gaits[next].Pace / gaits[next - 1].Pace) * 2.5f - 0.75f);
            into.Moving.Add((gaits[next - 1].Clip, weight * (1 - faster)));
            into.Moving.Add((gaits[next].Clip, weight * faster));
        }
    }
}

/// <summary>What a figure's legs are doing now.</summary>
sealed class GaitMix(GaitBlend blend)
{
    const float ChangesPerSecond = 5; // between sets
    const float MostTurned = 60; // degrees that hips can turn against the chest

    readonly float[] _sets = new float[blend.Sets.Length];
    float _standing; // s
    float _turned; // degrees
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
        float total = 0;
        for (int i = 0; i < _sets.Length; i++)
        {
            _sets[i] = _isFresh ? (i == wanted ? 1 : 0) : Geometry.MoveTowards(_sets[i], i == wanted ? 1 : 0, seconds * ChangesPerSecond);
            total += _sets[i];
        }
        _isFresh = false;
        for (int i = 0; i < _sets.Length; i++)
            if (_sets[i] > 0) blend.Sets[i].Mix(velocity, _sets[i] / total, this);

        _standing += seconds;
        var way = Vector2.Zero; // of one cycle, m
        float cadence = 0, moving = 0;
        foreach (var (clip, share) in Moving)
        {
            way += new Vector2(clip!.Poses.Way.X, clip.Poses.Way.Z) * share;
            cadence += share / clip.Seconds;
            moving += share;
        }
        float metres = way.Length(), pace = velocity.Length(), turned = 0;
        if (metres > 0.01f)
        {
            // No gait goes exactly there: the hips turn the rest of the way.
            turned = float.RadiansToDegrees(MathF.Atan2(velocity.X * way.Y - velocity.Y * way.X, Vector2.Dot(velocity, way)));
            turned = Math.Clamp(turned, -MostTurned, MostTurned);
        }
        _turned = Geometry.MoveTowards(_turned, turned, seconds * 300);
        return metres < 0.01f ? 0 : seconds * Math.Clamp(pace / metres, 0.4f * cadence / moving, 1.7f * cadence / moving);
    }

    /// <summary>Standing clips keep their own time, gaits the phase of the legs.</summary>
    public void AddTo(PoseBlend pose, float phase, float weight)
    {
        foreach (var (clip, share) in Standing)
            if (share > 0.002f) clip?.Poses.AddTo(pose, _standing / clip.Seconds, share * weight);
        foreach (var (clip, share) in Moving)
            if (share > 0.002f) clip!.Poses.AddTo(pose, phase, share * weight);
        pose.AddTurn(_turned * weight);
    }

    public void StartOver() => (_isFresh, _standing) = (true, 0);
}
