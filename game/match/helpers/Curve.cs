/*
 * Looks up a value on a line through points sorted by time, which the constructor copies and
 * orders, so callers may pass them in any order.
 */
namespace Touchline;

/// <summary>Straight lines through a few points, constant outside of them.</summary>
public readonly struct Curve
{
    public readonly struct Point(float time, float value)
    {
        /// <summary>
        /// False in a default Point, which skips the constructor.
        /// </summary>
        public readonly bool IsValid = true;
        public readonly float Time = time, Value = value;
    }

    readonly Point[] _points;

    /// <summary>
    /// The sort is stable, so points with equal times keep the order they were given in.
    /// </summary>
    public Curve(params Point[] points) => _points = [.. points.OrderBy(point => point.Time)];

    /// <summary>
    /// Needs at least one point. With (0, 0) and (10, 5), time 4 gives 2.
    /// </summary>
    public float Evaluate(float time)
    {
        int next = 0;
        while (next < _points.Length && _points[next].Time < time) next++;
        if (next == _points.Length) return _points[^1].Value;

        ref readonly var b = ref _points[next];
        if (next == 0 || b.Time == time) return b.Value; // of several points at this time the first counts
        ref readonly var a = ref _points[FirstAtTimeOf(next - 1)];
        return a.Value + (b.Value - a.Value) * (time - a.Time) / (b.Time - a.Time);
    }

    int FirstAtTimeOf(int i)
    {
        while (i > 0 && _points[i - 1].Time == _points[i].Time) i--;
        return i;
    }
}
