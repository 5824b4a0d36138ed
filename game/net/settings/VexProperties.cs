/*
 * Stores options as texts in one ordered dictionary and parses them when they are read. Values go
 * in through SetToOptions or AddToOptions, which turn null into an empty text, so a null from Find
 * means that the key is missing. Single operations take the lock on the dictionary. Those over
 * several entries take it anew for each, so other threads may see them half done.
 */
using System.Collections;

namespace Touchline;

/// <summary>Texts by name in the order of adding, for options of every kind; readable as numbers and flags. Any thread may use it.</summary>
public class VexProperties : IEnumerable<KeyValuePair<string, string>>
{
    /// <summary>
    /// Must stay private and be touched only under its lock; what leaves the class is a copy.
    /// </summary>
    readonly OrderedDictionary<string, string> _values = []; // itself the lock

    public VexProperties() { }

    public VexProperties(IDictionary<string, string>? options) => Append(options ?? new Dictionary<string, string>());

    public VexProperties(VexProperties? options)
    {
        if (options != null) Append(options);
    }

    /// <summary>Of equal keys the first wins.</summary>
    public VexProperties(IEnumerable<SerializedKeyValuePair> options)
    {
        foreach (var pair in options)
            if (!Has(pair.key)) SetToOptions(pair.key, pair.value);
    }

    public static VexProperties FromDictionary(IDictionary dictionary)
    {
        var properties = new VexProperties();
        // Keys become texts, so 1 and "1" are the same key, and the later entry wins.
        foreach (DictionaryEntry entry in dictionary) properties.Set($"{entry.Key}", entry.Value);
        return properties;
    }

    public int Count
    {
        get { lock (_values) return _values.Count; }
    }

    public void Set(string key, object? value) => SetToOptions(key, value);

    /// <summary>Fails when the key is there.</summary>
    public void Add(string key, object? value = null) => AddToOptions(key, value);

    public void SetToOptions(string key, object? value)
    {
        // Replacing the value of a present key keeps its place in the order.
        lock (_values) _values[key] = TextOf(value);
    }

    public void AddToOptions(string key, object? value)
    {
        // Test and insertion share one lock, so of two threads that add the same key exactly one
        // gets the exception.
        lock (_values)
            if (!_values.TryAdd(key, TextOf(value))) throw new ArgumentException($"You have already added value with key {key}");
    }

    public VexProperties Append(VexProperties options)
    {
        // The loop runs over a copy, so the two locks are never held together. Two objects
        // appended to each other on different threads can't block one another, and appending an
        // object to itself works.
        foreach (var (key, value) in options) SetToOptions(key, value);
        return this;
    }

    public VexProperties Append(IDictionary<string, string>? options)
    {
        if (options == null) return new();
        foreach (var (key, value) in options) SetToOptions(key, value);
        return this;
    }

    /// <summary>True when anything was new or different.</summary>
    public bool AddOrUpdate(IEnumerable<KeyValuePair<string, string>> options)
    {
        bool changed = false;
        foreach (var (key, value) in options)
        {
            // Must come before the write, after which nothing would differ. A missing key differs
            // from any text, even an empty one. Each step counts by itself: a=1 and then a=2 over
            // a present a=2 returns true, though the value ends as it was.
            changed |= Differs(key, value);
            SetToOptions(key, value);
        }
        return changed;
    }

    public bool Remove(string key)
    {
        lock (_values) return _values.Remove(key);
    }

    public void Clear()
    {
        lock (_values) _values.Clear();
    }

    /// <summary>
    /// True for an empty text as well; IsValueEmpty is the one that treats missing and blank alike.
    /// </summary>
    public bool Has(string key) => Find(key) != null;
    public bool Differs(string key, string value) => Find(key) != value;
    public bool IsValueEmpty(string key) => string.IsNullOrWhiteSpace(Find(key));

    // A present text that is no such value fails; only a missing one gives the default.
    public string AsString(string key, string defValue = "") => Find(key) ?? defValue;
    public int AsInt(string key, int defValue = 0) => As(key, defValue, int.Parse);
    public short AsInt16(string key, short defValue = 0) => As(key, defValue, short.Parse);
    public ushort AsUInt16(string key, ushort defValue = 0) => As(key, defValue, ushort.Parse);
    public byte AsByte(string key, byte defValue = 0) => As(key, defValue, byte.Parse);
    public float AsFloat(string key, float defValue = 0) => As(key, defValue, float.Parse);
    public double AsDouble(string key, double defValue = 0) => As(key, defValue, double.Parse);
    public decimal AsDecimal(string key, decimal defValue = 0) => As(key, defValue, decimal.Parse);
    public bool AsBool(string key, bool defValue = false) => As(key, defValue, bool.Parse);

    /// <summary>Keys that begin so.</summary>
    public VexProperties FindByKey(string keyFilter) => new(this.Where(pair => pair.Key.StartsWith(keyFilter, StringComparison.Ordinal)).ToDictionary());

    /// <summary>Values that contain it.</summary>
    public VexProperties FindByValue(string valFilter) => new(this.Where(pair => pair.Value.Contains(valFilter, StringComparison.Ordinal)).ToDictionary());

    /// <summary>
    /// An independent copy: changes to it don't come back here.
    /// </summary>
    public Dictionary<string, string> ToDictionary() => new(this);

    public string ToReadableString(string itemsSeparator = ";", string kvpSeparator = ":") => ToDictionary().ToReadableString(itemsSeparator, kvpSeparator);

    /// <summary>
    /// Merges the parsed pairs into this object, replacing equal keys and keeping the others, and
    /// returns it for chaining.
    /// </summary>
    public VexProperties FromReadableString(string value, string itemsSplitter = ";", string kvpSplitter = ":") =>
        Append(new Dictionary<string, string>().FromReadableString(value, itemsSplitter, kvpSplitter));

    public byte[] ToBytes() => ToDictionary().ToBytes();
    public static VexProperties FromBytes(byte[] bytes) => new(new Dictionary<string, string>().FromBytes(bytes));

    /// <summary>
    /// Rewrites the values in place and returns this same object, not an escaped copy.
    /// </summary>
    public VexProperties EscapeValues() => ChangeValues(StringExtensions.Escape);
    public VexProperties UnescapeValues() => ChangeValues(StringExtensions.Unscape);

    public override string ToString() => ToReadableString();

    public IEnumerator<KeyValuePair<string, string>> GetEnumerator()
    {
        KeyValuePair<string, string>[] pairs;
        // Copies under the lock and enumerates outside it, so callers may change the object within
        // their loop. Append and ChangeValues depend on that.
        lock (_values) pairs = [.. _values];
        return ((IEnumerable<KeyValuePair<string, string>>)pairs).GetEnumerator();
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    string? Find(string key)
    {
        lock (_values) return _values.GetValueOrDefault(key);
    }

    /// <summary>
    /// The default covers a missing key only. After Set("n", null) the text is empty, so AsInt("n",
    /// 5) throws a FormatException rather than giving 5, and AsByte of "300" throws an
    /// OverflowException.
    /// </summary>
    T As<T>(string key, T defValue, Func<string, T> parse) => Find(key) is { } value ? parse(value) : defValue;

    VexProperties ChangeValues(Func<string, string> change)
    {
        foreach (var (key, value) in this) SetToOptions(key, change(value));
        return this;
    }

    static string TextOf(object? value) => value?.ToString() ?? "";
}

/// <summary>A named text that a scene sets.</summary>
public sealed class SerializedKeyValuePair(string key, string value)
{
    public string key = key;
    public string value = value;

    public SerializedKeyValuePair() : this("", "") { }
}
