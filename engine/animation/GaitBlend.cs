using System.Numerics;

namespace Turf;

/// <summary>Walks and runs in all directions; the one that fits best shows, at the pace at which the figure really moves.</summary>
/// <param name="forward">Number of the parameter with the forward share of the wanted pace.</param>
/// <param name="sideways">The same to the right.</param>
/// <param name="pace">Number of the parameter with the real pace, m/s.</param>
/// <param name="fullPace">What a share of 1 means at most, m/s.</param>
sealed class GaitBlend(int forward, int sideways, int pace, float fullPace, GaitSet[] sets)
{
    public GaitSet[] Sets => sets;

    /// <summary>The velocity that the parameters ask for.</summary>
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
    Gait[]? _gaits;

    public int When => when;
    public Clip? Stand => stand;
    public Gait[] Gaits => _gaits ??= [.. clips.Select(clip => new Gait(clip))];
}

/// <summary>A clip that covers ground, and its natural velocity.</summary>
sealed class Gait(Clip clip)
{
    const float SameAsOtherPace = 50; // degrees off the way count as much as a pace off by a factor of e

    public Clip Clip => clip;

    /// <summary>To the right and ahead, m a cycle.</summary>
    public readonly Vector2 Way = new(clip.Poses.Way.X, clip.Poses.Way.Z);

    public float Pace => Way.Length() / clip.Seconds;

    /// <summary>How badly it shows a velocity; 0 is perfect.</summary>
    public float Misfit(Vector2 velocity) =>
        MathF.Abs(MathF.Log(velocity.Length() / Pace)) + MathF.Abs(Angle(velocity, Way)) / SameAsOtherPace;

    /// <summary>Degrees from one way to the other, positive to the right.</summary>
    public static float Angle(Vector2 from, Vector2 to) =>
        float.RadiansToDegrees(MathF.Atan2(to.X * from.Y - to.Y * from.X, Vector2.Dot(from, to)));
}

/// <summary>What a figure's legs are doing now.</summary>
sealed class GaitMix
{
    const float ChangesPerSecond = 6; // of gaits
    const float Still = 0.1f; // m/s
    const float Loyalty = 0.15f; // misfit by which another gait must be better
    const float SlowestCadence = 0.6f; // of the natural one; below it steps get shorter
    const float MostTurned = 60; // degrees that hips can turn against the chest

    readonly GaitBlend _blend;
    readonly (Gait Gait, int Set)[] _gaits;
    readonly float[] _moving, _standing; // shares of each gait, and of each set's way to stand
    readonly float _ownTime; // s
    int _chosen;
    float _stood; // s
    float _steps; // 0 when he stands, 1 when he takes whole steps
    float _turned; // degrees
    bool _isFresh = true;

    public GaitMix(GaitBlend blend, float ownTime)
    {
        _blend = blend;
        _gaits = [.. blend.Sets.SelectMany((set, i) => set.Gaits.Select(gait => (gait, i)))];
        (_moving, _standing) = (new float[_gaits.Length], new float[blend.Sets.Length]);
        _stood = _ownTime = ownTime;
    }

    /// <summary>Moves on and returns the cycles that the legs have made.</summary>
    /// <param name="moves">What the legs have to show, to the figure's right and ahead; null for what the parameters ask for.</param>
    public float Advance(float seconds, float[] parameters, Vector2? moves)
    {
        int set = 0;
        for (int i = 1; i < _blend.Sets.Length; i++)
            if (parameters[_blend.Sets[i].When] != 0) set = i;

        var velocity = moves ?? _blend.Wanted(parameters);
        float pace = velocity.Length(), change = _isFresh ? 1 : seconds * ChangesPerSecond;
        _isFresh = false;
        _stood += seconds;
        Choose(set, velocity, pace);
        for (int i = 0; i < _moving.Length; i++) _moving[i] = Geometry.MoveTowards(_moving[i], i == _chosen ? 1 : 0, change);
        for (int i = 0; i < _standing.Length; i++) _standing[i] = Geometry.MoveTowards(_standing[i], i == set ? 1 : 0, change);

        var way = Vector2.Zero; // of one cycle, m
        float cadence = 0, total = 0;
        for (int i = 0; i < _moving.Length; i++)
        {
            way += _gaits[i].Gait.Way * _moving[i];
            cadence += _moving[i] / _gaits[i].Gait.Clip.Seconds;
            total += _moving[i];
        }
        if (total <= 0 || way.Length() < 0.01f) return 0;
        way /= total;
        cadence /= total;
        float natural = way.Length() * cadence;
        _steps = pace < Still ? 0 : MathF.Min(1, pace / (SlowestCadence * natural));

        // No gait goes exactly there: the hips turn the rest of the way.
        float turned = pace < Still ? 0 : Math.Clamp(Gait.Angle(way, velocity), -MostTurned, MostTurned);
        _turned = Geometry.MoveTowards(_turned, turned, seconds * 300);
        return _steps == 0 ? 0 : seconds * cadence * Math.Clamp(pace / natural, SlowestCadence, 1.7f);
    }

    void Choose(int set, Vector2 velocity, float pace)
    {
        if (pace < Still && _gaits[_chosen].Set == set) return;
        float least = float.MaxValue;
        int best = _chosen;
        for (int i = 0; i < _gaits.Length; i++)
        {
            if (_gaits[i].Set != set) continue;
            float misfit = _gaits[i].Gait.Misfit(pace < Still ? Vector2.UnitY : velocity);
            if (_gaits[i].Gait.Clip == _gaits[_chosen].Gait.Clip) misfit -= Loyalty;
            if (misfit < least) (least, best) = (misfit, i);
        }
        _chosen = best;
    }

    /// <summary>Standing clips keep their own time, gaits the phase of the legs.</summary>
    public void AddTo(PoseBlend pose, float phase, float weight)
    {
        float moving = 0, standing = 0;
        foreach (float share in _moving) moving += share;
        foreach (float share in _standing) standing += share;
        for (int i = 0; i < _standing.Length; i++)
            if (_standing[i] * (1 - _steps) > 0.002f && _blend.Sets[i].Stand is { } stand) stand.Poses.AddTo(pose, _stood / stand.Seconds, _standing[i] / standing * (1 - _steps) * weight);
        for (int i = 0; i < _moving.Length; i++)
            if (_moving[i] * _steps > 0.002f) _gaits[i].Gait.Clip.Poses.AddTo(pose, phase, _moving[i] / moving * _steps * weight);
        pose.AddTurn(_turned * _steps * weight);
    }

    /// <summary>The gait that the parameters ask for, without a fade.</summary>
    public void ShowAtOnce(float[] parameters)
    {
        _isFresh = true;
        Advance(0, parameters, null);
    }

    public void StartOver() => (_isFresh, _stood) = (true, _ownTime);
}
