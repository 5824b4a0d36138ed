/*
 * Combines JSON trees and converts them to flat forms. Merge changes the left tree in place:
 * MergeRecur picks the rule by node type, and MergeFields and MergeItems call it again for nested
 * containers. The conversions to a dictionary and a web form read the top level and leave the tree
 * unchanged.
 */
using System.Globalization;
using Turf;

namespace Touchline;

public sealed partial class VexJson
{
    /// <summary>Objects field by field, arrays position by position; what doesn't fit stays as it is.</summary>
    public void Merge(VexJson other) => MergeRecur(this, other);

    /// <summary>The JSON text of this node as a string node.</summary>
    public VexJson Copy() => Create(Print());

    /// <summary>Null when this is no object.</summary>
    public Dictionary<string, string>? ToDictionary()
    {
        if (!IsObject)
        {
            Log.Debug("Tried to turn non-Object VexJson into a dictionary");
            return null;
        }
        var texts = new Dictionary<string, string>();
        // Without a key for each value the pairs can't be matched, so the result is empty, not
        // null.
        if (Keys?.Count != Count) return texts;
        for (int i = 0; i < Count; i++)
        {
            // A flag becomes "True" or "False", and G15 hides rounding noise: 0.1 + 0.2 gives
            // "0.3". Nulls and containers are left out with a warning. Keys must differ, as Add
            // throws on a repeated one.
            if (Values![i] is { IsBool: true } flag) texts.Add(Keys[i], flag.BoolValue.ToString());
            else if (Values[i] is { IsNumber: true } number) texts.Add(Keys[i], number.DoubleValue.ToString("G15", CultureInfo.InvariantCulture));
            else if (Values[i] is { IsString: true } text) texts.Add(Keys[i], text.StringValue ?? "");
            else Log.Warn($"Omitting object: {Keys[i]} in dictionary conversion");
        }
        return texts;
    }

    /// <summary>The fields of a web form, in order.</summary>
    public static implicit operator FormUrlEncodedContent(VexJson json)
    {
        // Values of an array get their positions as names: "0", "1" and so on.
        bool isNamed = json.IsObject && json.Keys?.Count >= json.Count;
        return new((json.Values ?? []).Select((value, i) => new KeyValuePair<string, string>(
            isNamed ? json.Keys![i] : i.ToString(),
            value is { IsString: true } ? value.Print().Replace("\"", "") : value?.Print() ?? "null")));
    }

    static void MergeRecur(VexJson left, VexJson right)
    {
        // A null on the left takes over the right node whatever its type.
        if (left.IsNull) left.Absorb(right);
        else if (left.IsObject && right is { IsObject: true, Values: not null, Keys: not null }) MergeFields(left, right);
        else if (left.IsArray && right is { IsArray: true, Values: not null }) MergeItems(left, right);
    }

    static void MergeFields(VexJson left, VexJson right)
    {
        for (int i = 0; i < right.Count; i++)
        {
            string key = right.Keys![i];
            var value = right.Values![i];
            // With {"a":1,"b":[1]} on the left, {"a":2,"b":5} overwrites both fields, but
            // {"a":[2]} leaves a at 1, because a number and an array don't merge.
            if (left.GetField(key) is { } present && value is { IsContainer: true }) MergeRecur(present, value);
            else left.SetField(key, value);
        }
    }

    static void MergeItems(VexJson left, VexJson right)
    {
        // Checked before anything is written, so a refused array stays whole. [1,2] merged with
        // [3] gives [3,2]; [1] with [3,4] stays [1].
        if (left.Count < right.Count)
        {
            Log.Error("Cannot merge arrays when right object has more elements");
            return;
        }
        for (int i = 0; i < right.Count; i++)
        {
            // Stricter than for fields: a position changes when both types are equal, so a null
            // item on the left isn't filled.
            if (left[i] is not { } present || right[i] is not { } value || present.Type != value.Type) continue;
            if (value.IsContainer) MergeRecur(present, value);
            else left[i] = value;
        }
    }
}
