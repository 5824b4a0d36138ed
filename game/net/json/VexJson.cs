/*
 * Holds a JSON value of any kind in one mutable class, with building, lookup and typed reading on
 * top. Type decides which properties count: a container uses Values, an object also Keys, paired
 * by position, and the other kinds their value properties. Adding children sets the type, so a
 * fresh null node becomes an array or object with its first Add or AddField. Lookup by name is a
 * linear search through Keys that takes the first match. VexJsonEnumerator walks a container by
 * position through the index accessor.
 */
using System.Collections;

namespace Touchline;

/// <summary>A node of a JSON tree. Nodes are shared, never copied: one may sit in several containers.</summary>
public sealed partial class VexJson : IEnumerable
{
    /// <summary>
    /// Null comes first, so it is the type of a node made without one.
    /// </summary>
    public enum ValueType { Null, String, Number, Object, Array, Bool, Baked }

    public delegate void AddJsonContentsHandler(VexJson json);
    public delegate void FieldNotFoundCallbackHandler(string name);
    public delegate void GetFieldResponseHandler(VexJson json);

    /// <summary>
    /// Set only from inside the class, by the constructors and by methods that change what the node
    /// is, such as Add, AddField, Clear and Bake.
    /// </summary>
    public ValueType Type { get; private set; }
    public List<VexJson?>? Values { get; set; } = [];

    /// <summary>Of an object: the name at a position belongs to the value at the same one.</summary>
    public List<string>? Keys { get; set; } = [];

    /// <summary>The text of a string, or the ready JSON of a baked node.</summary>
    public string? StringValue { get; set; }
    /// <summary>
    /// Tells the printer whether a number is written from LongValue or from DoubleValue.
    /// </summary>
    public bool IsInteger { get; set; }
    public long LongValue { get; set; }
    public bool BoolValue { get; set; }
    public double DoubleValue;

    public VexJson() { }
    public VexJson(ValueType type) => Type = type;
    public VexJson(bool value) => (Type, BoolValue) = (ValueType.Bool, value);
    public VexJson(float value) : this((double)value) { }
    /// <summary>
    /// LongValue stays 0 and IsInteger false here, so a node made from 2.5 gives 2.5 as DoubleValue
    /// but 0 as IntValue.
    /// </summary>
    public VexJson(double value) => (Type, DoubleValue) = (ValueType.Number, value);
    public VexJson(int value) : this((long)value) { }
    /// <summary>
    /// Fills both forms, so the node can be read as either. The double is rounded beyond 2^53:
    /// 9007199254740993 becomes 9007199254740992 there, while LongValue stays exact.
    /// </summary>
    public VexJson(long value) => (Type, IsInteger, LongValue, DoubleValue) = (ValueType.Number, true, value, value);
    /// <summary>
    /// The type is still Null when the handler runs; its first Add or AddField decides between
    /// array and object, and a handler that adds nothing leaves a null node.
    /// </summary>
    public VexJson(AddJsonContentsHandler fill) => fill(this);
    public VexJson(VexJson[] values) => (Type, Values) = (ValueType.Array, [.. values]);

    /// <summary>Keeps the very list.</summary>
    public VexJson(List<VexJson?> values) => (Type, Values) = (ValueType.Array, values);

    public VexJson(Dictionary<string, string> fields)
    {
        Type = ValueType.Object;
        foreach (var (name, text) in fields) AddField(name, text);
    }

    /// <summary>
    /// Keys and values of one dictionary enumerate in the same order, which keeps the two lists
    /// paired. Null values stay in the list, unlike in Create, where AddField drops them.
    /// </summary>
    public VexJson(Dictionary<string, VexJson?> fields) => (Type, Keys, Values) = (ValueType.Object, [.. fields.Keys], [.. fields.Values]);

    public static VexJson Create() => new();
    public static VexJson Create(ValueType type) => new(type);
    public static VexJson Create(bool value) => new(value);
    public static VexJson Create(float value) => new(value);
    public static VexJson Create(double value) => new(value);
    public static VexJson Create(int value) => new(value);
    public static VexJson Create(long value) => new(value);
    public static VexJson Create(AddJsonContentsHandler fill) => new(fill);
    public static VexJson Create(VexJson[] values) => new(values);
    /// <summary>
    /// Copies the list, so later changes to the caller's list don't show in the node; the
    /// constructor would keep the list itself.
    /// </summary>
    public static VexJson Create(List<VexJson?> values) => new(values.ToList());
    public static VexJson Create(Dictionary<string, string> fields) => new(fields);

    public static VexJson Create(Dictionary<string, VexJson?> fields)
    {
        var json = new VexJson(ValueType.Object);
        foreach (var (name, value) in fields) json.AddField(name, value);
        return json;
    }

    /// <summary>A text, never parsed; quotes around it are taken off.</summary>
    public static VexJson Create(string value)
    {
        // Each end is handled by itself and loses at most one quote: "ab" in quotes becomes ab,
        // and a lone quote becomes an empty text.
        if (value.StartsWith('"')) value = value[1..];
        if (value.EndsWith('"')) value = value[..^1];
        return new(ValueType.String) { StringValue = value };
    }

    /// <summary>
    /// The text isn't parsed or checked; the printer writes it as it stands, so it must be complete
    /// JSON.
    /// </summary>
    public static VexJson CreateBakedObject(string json) => new(ValueType.Baked) { StringValue = json };

    /// <summary>
    /// These three make a new node at every access, so a caller may fill the result without
    /// touching anybody else's.
    /// </summary>
    public static VexJson NullObject => new();
    public static VexJson EmptyObject => new(ValueType.Object);
    public static VexJson EmptyArray => new(ValueType.Array);

    public float FloatValue
    {
        get => (float)DoubleValue;
        set => DoubleValue = value;
    }

    public int IntValue
    {
        // Keeps the low 32 bits, so a LongValue of 4294967297 reads as 1.
        get => unchecked((int)LongValue);
        set => LongValue = value;
    }

    public int Count => Values?.Count ?? 0;
    public bool IsContainer => IsObject || IsArray;
    public bool IsNull => Type == ValueType.Null;
    public bool IsString => Type == ValueType.String;
    public bool IsNumber => Type == ValueType.Number;
    public bool IsObject => Type == ValueType.Object;
    public bool IsArray => Type == ValueType.Array;
    public bool IsBool => Type == ValueType.Bool;
    public bool IsBaked => Type == ValueType.Baked;

    /// <summary>Makes this node an array, whatever it was.</summary>
    public void Add(VexJson? value)
    {
        // Returns before the type is touched, so adding null doesn't even turn the node into an
        // array.
        if (value == null) return;
        Type = ValueType.Array;
        SafeAddChild(value);
    }

    public void Add(bool value) => Add(Create(value));
    public void Add(float value) => Add(Create(value));
    public void Add(double value) => Add(Create(value));
    public void Add(long value) => Add(Create(value));
    public void Add(int value) => Add(Create(value));
    public void Add(string value) => Add(Create(value));
    public void Add(AddJsonContentsHandler fill) => Add(Create(fill));

    /// <summary>Makes this node an object; values without a name are named by their positions.</summary>
    public void AddField(string name, VexJson? value)
    {
        // As in Add, null changes nothing. Otherwise an array of two values that gets a field "a"
        // ends up with the keys "0", "1" and "a".
        if (value == null) return;
        Type = ValueType.Object;
        Keys ??= [];
        while (Keys.Count < Count) Keys.Add(Keys.Count.ToString());
        // Names aren't compared with those already there, so a name may repeat; GetField then
        // finds the first. SetField is the way to replace.
        Keys.Add(name);
        SafeAddChild(value);
    }

    public void AddField(string name, bool value) => AddField(name, Create(value));
    public void AddField(string name, float value) => AddField(name, Create(value));
    public void AddField(string name, double value) => AddField(name, Create(value));
    public void AddField(string name, int value) => AddField(name, Create(value));
    public void AddField(string name, long value) => AddField(name, Create(value));
    public void AddField(string name, string value) => AddField(name, Create(value));
    public void AddField(string name, AddJsonContentsHandler fill) => AddField(name, Create(fill));

    /// <summary>A replaced field moves to the end.</summary>
    public void SetField(string name, VexJson? value)
    {
        // The old field goes first, and AddField ignores null, so setting a field to null deletes
        // it. Of a repeated name only the first is removed.
        if (HasField(name)) RemoveField(name);
        AddField(name, value);
    }

    public void SetField(string name, string value) => SetField(name, Create(value));
    public void SetField(string name, bool value) => SetField(name, Create(value));
    public void SetField(string name, float value) => SetField(name, Create(value));
    public void SetField(string name, double value) => SetField(name, Create(value));
    public void SetField(string name, long value) => SetField(name, Create(value));
    public void SetField(string name, int value) => SetField(name, Create(value));

    public void RemoveField(string name)
    {
        // IndexOf gives -1 for an unknown name, which fails the pattern and leaves both lists
        // alone.
        if (Values == null || Keys == null || Keys.IndexOf(name) is not (>= 0 and var at)) return;
        // The value leaves from the same position as its key, or all later pairs would shift
        // against each other. The check covers a key without a value.
        if (at < Values.Count) Values.RemoveAt(at);
        Keys.RemoveAt(at);
    }

    public void Clear()
    {
        Type = ValueType.Null;
        // Empties the list in place, so whoever shares it, such as the caller of the constructor
        // that keeps the list, sees it empty too.
        Values?.Clear();
        Keys?.Clear();
        (StringValue, LongValue, BoolValue, IsInteger, DoubleValue) = (null, 0, false, false, 0);
    }

    /// <summary>Takes over everything of another node; its children are shared.</summary>
    public void Absorb(VexJson other)
    {
        (Values ??= []).AddRange(other.Values?.ToArray() ?? []);
        (Keys ??= []).AddRange(other.Keys?.ToArray() ?? []);
        (StringValue, DoubleValue, LongValue, BoolValue, IsInteger, Type) = (other.StringValue, other.DoubleValue, other.LongValue, other.BoolValue, other.IsInteger, other.Type);
    }

    /// <summary>Null when this is no object or has no such field.</summary>
    public VexJson? GetField(string name) => IsObject && Keys?.IndexOf(name) is >= 0 and var at && at < Count ? Values![at] : null;

    /// <summary>
    /// Reading an unknown name gives null; assigning goes through SetField, so the field moves to
    /// the end and assigning null deletes it.
    /// </summary>
    public VexJson? this[string name]
    {
        get => GetField(name);
        set => SetField(name, value);
    }

    public VexJson? this[int index]
    {
        get => index < Count ? Values![index] : null;
        set
        {
            // Writing past the end is ignored and doesn't grow the list. Null may be stored here,
            // and the printer then leaves that entry out.
            if (index < Count) Values![index] = value;
        }
    }

    /// <summary>
    /// Looks at names only: a field whose value is a null reference counts as present, though
    /// GetField returns null for it.
    /// </summary>
    public bool HasField(string name) => IsObject && Values != null && Keys?.Contains(name) == true;
    /// <summary>
    /// With no names given, this is true for an object that has both its lists.
    /// </summary>
    public bool HasFields(IEnumerable<string> names) => IsObject && Values != null && Keys != null && names.All(Keys.Contains);

    // Each puts the value into a variable of the caller, whatever type the field has.
    public void GetField(ref bool field, string name, bool fallback) => field = GetField(name)?.BoolValue ?? fallback;
    public void GetField(ref double field, string name, double fallback) => field = GetField(name)?.DoubleValue ?? fallback;
    public void GetField(ref float field, string name, float fallback) => field = GetField(name)?.FloatValue ?? fallback;
    public void GetField(ref int field, string name, int fallback) => field = GetField(name)?.IntValue ?? fallback;
    public void GetField(ref long field, string name, long fallback) => field = GetField(name)?.LongValue ?? fallback;
    /// <summary>
    /// Takes the low 32 bits, so -1 reads as 4294967295.
    /// </summary>
    public void GetField(ref uint field, string name, uint fallback) => field = GetField(name) is { } found ? unchecked((uint)found.LongValue) : fallback;
    /// <summary>
    /// Tests the node rather than its text, so a field that is found but holds no string gives null
    /// and not the fallback.
    /// </summary>
    public void GetField(ref string? field, string name, string? fallback) => field = GetField(name) is { } found ? found.StringValue : fallback;

    /// <summary>
    /// Unlike the versions with a fallback, these leave the caller's variable as it was when the
    /// field is missing, and report that by returning false and calling fail.
    /// </summary>
    public bool GetField(ref bool field, string name, FieldNotFoundCallbackHandler? fail = null) => Take(ref field, name, static json => json.BoolValue, fail);
    public bool GetField(ref double field, string name, FieldNotFoundCallbackHandler? fail = null) => Take(ref field, name, static json => json.DoubleValue, fail);
    public bool GetField(ref float field, string name, FieldNotFoundCallbackHandler? fail = null) => Take(ref field, name, static json => json.FloatValue, fail);
    public bool GetField(ref int field, string name, FieldNotFoundCallbackHandler? fail = null) => Take(ref field, name, static json => json.IntValue, fail);
    public bool GetField(ref long field, string name, FieldNotFoundCallbackHandler? fail = null) => Take(ref field, name, static json => json.LongValue, fail);
    public bool GetField(ref uint field, string name, FieldNotFoundCallbackHandler? fail = null) => Take(ref field, name, static json => unchecked((uint)json.LongValue), fail);
    public bool GetField(ref string? field, string name, FieldNotFoundCallbackHandler? fail = null) => Take(ref field, name, static json => json.StringValue, fail);

    public void GetField(string name, GetFieldResponseHandler? response, FieldNotFoundCallbackHandler? fail = null)
    {
        if (response != null && GetField(name) is { } found) response(found);
        else fail?.Invoke(name);
    }

    public VexJsonEnumerator GetEnumerator() => new(this);
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Tests the reference, not the content: a node holding false, or one of type Null, still
    /// counts as true.
    /// </summary>
    public static implicit operator bool(VexJson? json) => json is not null;

    /// <summary>
    /// Values can be set to null from outside, so the list is made again when needed.
    /// </summary>
    void SafeAddChild(VexJson? child) => (Values ??= []).Add(child);

    bool Take<T>(ref T field, string name, Func<VexJson, T> read, FieldNotFoundCallbackHandler? fail)
    {
        if (GetField(name) is not { } found)
        {
            fail?.Invoke(name);
            return false;
        }
        field = read(found);
        return true;
    }
}

/// <summary>Walks the values of an object or array as they are at each step.</summary>
public sealed class VexJsonEnumerator : IEnumerator
{
    readonly VexJson _target;
    int _position = -1;

    public VexJsonEnumerator(VexJson target)
    {
        // Checked once, at construction, so a foreach over a string or number node throws before
        // its first step.
        if (!target.IsContainer) throw new InvalidOperationException("VexJson must be an array or object to provide an iterator");
        _target = target;
    }

    /// <summary>
    /// Valid after MoveNext has returned true; before that the position is -1, which is no index.
    /// </summary>
    public VexJson? Current => _target[_position];
    object? IEnumerator.Current => Current;

    /// <summary>
    /// Count is read anew at each step, so values appended during the walk are visited too.
    /// Removing the current one skips its neighbour: with a, b, c, removing a at position 0 makes c
    /// the next.
    /// </summary>
    public bool MoveNext() => ++_position < _target.Count;
    public void Reset() => _position = -1;
}
