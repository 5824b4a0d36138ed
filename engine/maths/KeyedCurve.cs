/*
 * Evaluates a cubic curve through keys that the constructor copies and sorts by time. At picks the
 * two keys around a time and joins them using the first one's Out and the second one's In. The
 * factories and Parse only prepare keys, and Straight fills in tangents that make each segment a
 * line.
 */
namespace Turf;

/// <summary>One point of a <see cref="KeyedCurve"/>; tangents are value per time.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A smooth curve through keys, constant outside of them.</summary>
public sealed class KeyedCurve(params CurveKey[] keys)
{
    readonly CurveKey[] _keys = [.. keys.OrderBy(key => key.Time)];

    public IReadOnlyList<CurveKey> Keys => _keys;

    public float At(float time)
    {
        if (_keys.Length == 0) return 0;
        // NaN also ends here. This check and the next keep the search below inside the array.
        if (!(time > _keys[0].Time)) return _keys[0].Value;
        if (time >= _keys[^1].Time) return _keys[^1].Value;

        int i = 1;
        while (_keys[i].Time <= time) i++;
        ref readonly CurveKey a = ref _keys[i - 1], b = ref _keys[i];
        float span = b.Time - a.Time, t = (time - a.Time) / span, t2 = t * t, t3 = t2 * t;
        // Tangents are per time but t runs 0..1, hence the factor span. With flat tangents, values
        // 0 to 1 and t = 0.25, the result is 0.156.
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * span * a.Out
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * span * b.In;
    }

    public static KeyedCurve EaseInOut(float t0, float v0, float t1, float v1) => new(new CurveKey(t0, v0), new CurveKey(t1, v1));

    public static KeyedCurve Constant(float value) => new(new CurveKey(0, value));

    /// <summary>Straight from the first point to the last.</summary>
    public static KeyedCurve Linear(float t0, float v0, float t1, float v1) => Straight([new(t0, v0), new(t1, v1)]);

    /// <summary>Reads "time:value" or "time:value:in:out" keys with spaces between them; "line" in front makes straight lines of them.</summary>
    public static KeyedCurve Parse(string text)
    {
        string[] words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        return words is ["line", .. var points] ? Straight([.. points.Select(ReadKey)]) : new([.. words.Select(ReadKey)]);

        static CurveKey ReadKey(string word)
        {
            string[] parts = word.Split(':');
            if (parts.Length is not (2 or 4)) throw new FormatException($"\"{word}\" is no curve key; write time:value or time:value:in:out");
            float[] n = [.. parts.Select(part => float.Parse(part, System.Globalization.CultureInfo.InvariantCulture))];
            return parts.Length == 2 ? new(n[0], n[1]) : new(n[0], n[1], n[2], n[3]);
        }
    }

    /// <summary>
    /// Overwrites the given array, with slopes taken in the order given, before the constructor
    /// sorts; keys must therefore come in time order. Two keys at one time give an unusable slope,
    /// but At never picks that empty segment.
    /// </summary>
    static KeyedCurve Straight(CurveKey[] keys)
    {
        for (int i = 1; i < keys.Length; i++)
        {
            float slope = (keys[i].Value - keys[i - 1].Value) / (keys[i].Time - keys[i - 1].Time);
            keys[i - 1] = keys[i - 1] with { Out = slope };
            keys[i] = keys[i] with { In = slope };
        }
        return new(keys);
    }
}
