namespace Turf;

/// <summary>Numbers over time: keys joined by a smooth curve that never overshoots them.</summary>
sealed class Track
{
    readonly List<(float Time, float[] Values)> _keys = [];

    public IReadOnlyList<(float Time, float[] Values)> Keys => _keys;

    public void Add(float time, params float[] values)
    {
        if (_keys.Any(key => MathF.Abs(key.Time - time) < 0.0005f)) return;
        int after = _keys.FindIndex(key => key.Time > time);
        _keys.Insert(after < 0 ? _keys.Count : after, (time, values));
    }

    /// <summary>Repeats the keys before and after a loop, moved on by what a cycle covers.</summary>
    public void Repeat(float seconds, float[] perCycle)
    {
        foreach (var (time, values) in _keys.ToArray())
            foreach (int cycle in new[] { -1, 1 })
                Add(time + cycle * seconds, values.Select((v, i) => v + cycle * (i < perCycle.Length ? perCycle[i] : 0)).ToArray());
    }

    public float[] At(float time)
    {
        int i = _keys.FindLastIndex(key => key.Time <= time);
        if (i < 0) return _keys[0].Values;
        if (i == _keys.Count - 1) return _keys[i].Values;

        var (from, a) = _keys[i];
        var (to, b) = _keys[i + 1];
        float span = to - from, t = (time - from) / span, t2 = t * t, t3 = t2 * t;
        var result = new float[a.Length];
        for (int c = 0; c < a.Length; c++)
            result[c] = (2 * t3 - 3 * t2 + 1) * a[c] + (t3 - 2 * t2 + t) * span * Slope(i, c)
                + (3 * t2 - 2 * t3) * b[c] + (t3 - t2) * span * Slope(i + 1, c);
        return result;
    }

    /// <summary>Level at every turning point, otherwise the harmonic mean of both sides.</summary>
    float Slope(int i, int column)
    {
        float Rise(int k) => (_keys[k + 1].Values[column] - _keys[k].Values[column]) / (_keys[k + 1].Time - _keys[k].Time);
        if (i == 0) return Rise(0);
        if (i == _keys.Count - 1) return Rise(i - 1);

        float before = Rise(i - 1), after = Rise(i);
        if (before * after <= 0) return 0;

        float h0 = _keys[i].Time - _keys[i - 1].Time, h1 = _keys[i + 1].Time - _keys[i].Time;
        return 3 * (h0 + h1) / ((2 * h1 + h0) / before + (h1 + 2 * h0) / after);
    }
}
