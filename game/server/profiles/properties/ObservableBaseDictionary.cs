/*
 * Keeps a map and, beside it, a queue of the changes made since the last ClearUpdates. The
 * indexer, Add and Remove edit the map, queue an entry and raise the dirty event. GetUpdates
 * writes the queue in order, and ApplyUpdates on another copy replays it through the same methods.
 * Loading whole contents, from bytes or JSON, goes past the queue. The map bears parallel access
 * but the queue doesn't, so callers must keep changes, GetUpdates and ClearUpdates from
 * overlapping.
 */
using System.Collections;
using System.Collections.Concurrent;

namespace Touchline;

/// <summary>A map that keeps its changes, so that another copy can repeat them. Any thread reads it, one at a time changes it.</summary>
public abstract class ObservableBaseDictionary<TKey, TValue>(ushort key, ConcurrentDictionary<TKey, TValue>? defaultValues)
    : ObservableBase<ConcurrentDictionary<TKey, TValue>>(key, defaultValues ?? []), IEnumerable<KeyValuePair<TKey, TValue>> where TKey : notnull
{
    /// <summary>
    /// Sent as one byte before the key of an update, so both ends need the same numbers.
    /// </summary>
    protected const int _setOperation = 0, _removeOperation = 1;

    readonly record struct DictionaryUpdateEntry(byte operation, TKey key, TValue value);

    /// <summary>
    /// Keeps each step, not just the last state of a key: set a=1, remove a, set a=2 is sent as
    /// three entries, and replaying them in this order ends with a=2.
    /// </summary>
    readonly Queue<DictionaryUpdateEntry> _updates = [];

    public delegate void ObservableBaseDictionarySetEventDelegate(TKey key, TValue oldValue, TValue newValue);
    public delegate void ObservableBaseDictionaryAddEventDelegate(TKey newKey, TValue newValue);
    public delegate void ObservableBaseDictionaryRemoveEventDelegate(TKey key, TValue removedValue);

    // Only for changes that another copy made
    public event ObservableBaseDictionarySetEventDelegate? OnSetEvent;
    public event ObservableBaseDictionaryAddEventDelegate? OnAddEvent;
    public event ObservableBaseDictionaryRemoveEventDelegate? OnRemoveEvent;

    public ICollection<TKey> Keys => _value.Keys;
    public ICollection<TValue> Values => _value.Values;
    public int Count => _value.Count;

    /// <summary>Writing null removes the key.</summary>
    public TValue this[TKey key]
    {
        // Throws KeyNotFoundException for a missing key; TryGetValue doesn't.
        get => _value[key];
        set
        {
            // Can only be true for reference types; an int or float is never null.
            if (value is null) Remove(key);
            else
            {
                _value[key] = value;
                Changed(new(_setOperation, key, value));
            }
        }
    }

    /// <summary>A key that is there stays as it is.</summary>
    public void Add(TKey key, TValue item)
    {
        if (_value.TryAdd(key, item)) Changed(new(_setOperation, key, item));
    }

    public void Add(KeyValuePair<TKey, TValue> item) => Add(item.Key, item.Value);

    public bool Remove(TKey key) => Take(key, out _);
    /// <summary>
    /// Only the key decides; the value given is not compared with the one stored.
    /// </summary>
    public bool Remove(KeyValuePair<TKey, TValue> item) => Remove(item.Key);

    public bool TryGetValue(TKey key, out TValue? result) => _value.TryGetValue(key, out result);
    public bool ContainsKey(TKey key) => _value.ContainsKey(key);

    bool Take(TKey key, out TValue removed)
    {
        // Removing a key that isn't there queues nothing and raises no event.
        if (!_value.TryRemove(key, out removed!)) return false;
        Changed(new(_removeOperation, key, default!));
        return true;
    }

    void Changed(DictionaryUpdateEntry entry)
    {
        // Queued before the event, so a listener that calls GetUpdates at once gets this change
        // too.
        _updates.Enqueue(entry);
        MarkDirty();
    }

    public override byte[] ToBytes() => SerializationExtensions.Written(writer =>
    {
        // A snapshot, so the count written matches the pairs that follow even if the map changes
        // meanwhile.
        var pairs = _value.ToArray();
        writer.Write(pairs.Length);
        foreach (var (key, value) in pairs)
        {
            WriteKey(key, writer);
            WriteValue(value, writer);
        }
    });

    /// <summary>Keys that weren't sent stay.</summary>
    public override void FromBytes(byte[] data)
    {
        using var reader = SerializationExtensions.ReaderOf(data);
        for (int left = reader.ReadSize(); left > 0; left--)
        {
            var key = ReadKey(reader);
            // Goes straight to the map, so GetUpdates won't repeat these pairs; the event is
            // raised once at the end, even for zero pairs.
            _value[key] = ReadValue(reader);
        }
        MarkDirty();
    }

    public override byte[] GetUpdates() => SerializationExtensions.Written(writer =>
    {
        // In a map of ints, setting 3 to 7 and then removing 3 gives 4 bytes of count, 1 + 4 + 4
        // for the set and 1 + 4 for the removal, 18 in all.
        writer.Write(_updates.Count);
        foreach (var entry in _updates)
        {
            writer.Write(entry.operation);
            WriteKey(entry.key, writer);
            if (entry.operation != _removeOperation) WriteValue(entry.value, writer);
        }
    });

    /// <summary>The changes join this copy's own, so that a relay passes them on.</summary>
    public override void ApplyUpdates(byte[] data)
    {
        using var reader = SerializationExtensions.ReaderOf(data);
        for (int left = reader.ReadSize(); left > 0; left--)
        {
            byte operation = reader.ReadByte();
            var key = ReadKey(reader);
            if (operation == _removeOperation)
            {
                if (Take(key, out var removed)) OnRemoveEvent?.Invoke(key, removed);
                // No value follows a removal; reading one would eat into the next entry.
                continue;
            }

            var value = ReadValue(reader);
            // Adding and overwriting arrive as the same operation, and this copy tells them apart
            // by whether it has the key. The old value is fetched first, as the listener needs it
            // after it has been overwritten.
            if (_value.TryGetValue(key, out var old))
            {
                this[key] = value;
                OnSetEvent?.Invoke(key, old, value);
            }
            else
            {
                Add(key, value);
                OnAddEvent?.Invoke(key, value);
            }
        }
    }

    /// <summary>
    /// Forgets only the queue; the content stays.
    /// </summary>
    public override void ClearUpdates() => _updates.Clear();

    // Only one of the maps has a text form.
    public override string Serialize() => "";
    public override void Deserialize(string value) { }

    public override void FromJson(string json) => FromJson(new VexJson(json));

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => _value.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected abstract void WriteValue(TValue value, EndianBinaryWriter writer);
    protected abstract TValue ReadValue(EndianBinaryReader reader);
    protected abstract void WriteKey(TKey key, EndianBinaryWriter writer);
    protected abstract TKey ReadKey(EndianBinaryReader reader);

    protected VexJson ObjectOf(Func<TValue, VexJson> node)
    {
        var json = VexJson.EmptyObject;
        // The invariant culture makes a number key the same field name everywhere, which the key
        // parser given to FromObject can read.
        foreach (var (key, value) in _value) json.AddField(Convert.ToString(key, System.Globalization.CultureInfo.InvariantCulture)!, node(value));
        return json;
    }

    protected void FromObject(VexJson json, Func<string, TKey> key, Func<VexJson, TValue> value)
    {
        // Cleared first, so the map ends up with just what the JSON holds; without any keys it
        // stays empty. If two names give one key, as 1 and 01 do in a map of ints, the first
        // stays.
        _value.Clear();
        for (int i = 0; i < (json.Keys?.Count ?? 0); i++) _value.TryAdd(key(json.Keys![i]), value(json[i]!));
    }
}
