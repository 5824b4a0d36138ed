/*
 * Keeps a list together with a queue of the edits made to it, so that another copy can be brought
 * up to date without sending everything. A local edit changes _value first, then queues an entry
 * and calls MarkDirty. GetUpdates writes the queue and ApplyUpdates replays it through the same
 * editing methods, which queue the edits again on the receiving side. ToBytes and FromBytes carry
 * the whole list instead and leave the queue alone. A derived class supplies WriteValue and
 * ReadValue, and the latter must consume exactly what the former wrote.
 */
using System.Collections;

namespace Touchline;

/// <summary>A list that keeps its changes, so that another copy can repeat them. One thread at a time.</summary>
public abstract class ObservableBaseList<T>(ushort key, List<T>? defaultValues) : ObservableBase<List<T>>(key, defaultValues ?? []), IEnumerable<T>
{
    /// <summary>
    /// GetUpdates sends these numbers as they are, so both copies must agree on them.
    /// </summary>
    protected const byte _setOperation = 0, _removeOperation = 1, _insertOperation = 2; // appending sets the item behind the last

    readonly record struct ListUpdateEntry(byte operation, int index, T value);

    /// <summary>
    /// Order matters, because an index holds for the list as the earlier entries left it: removing
    /// index 0 twice from a, b, c leaves c.
    /// </summary>
    readonly Queue<ListUpdateEntry> _updates = [];

    /// <summary>
    /// Handlers run inside ApplyUpdates, after the list has changed, which is why old and removed
    /// items are handed over as arguments.
    /// </summary>
    public delegate void ObservableBaseListSetEventDelegate(T oldItem, T item);
    public delegate void ObservableBaseListAddEventDelegate(T newItem);
    public delegate void ObservableBaseListInsertEventDelegate(int index, T insertedItem);
    public delegate void ObservableBaseListRemoveEventDelegate(T removedItem);

    // Only for changes that another copy made
    public event ObservableBaseListSetEventDelegate? OnSetEvent;
    public event ObservableBaseListAddEventDelegate? OnAddEvent;
    public event ObservableBaseListInsertEventDelegate? OnInsertEvent;
    public event ObservableBaseListRemoveEventDelegate? OnRemoveEvent;

    public int Count => _value.Count;

    /// <summary>Writing null removes the item.</summary>
    public T this[int index]
    {
        get => _value[index];
        set
        {
            // The items behind it move down by one. A bad index throws in the list before anything
            // is queued.
            if (value is null) RemoveAt(index);
            else
            {
                _value[index] = value;
                Changed(new(_setOperation, index, value));
            }
        }
    }

    public void Add(T value)
    {
        _value.Add(value);
        // The index is that of the new item. Adding to three items queues a set at 3, and a copy
        // that also has three takes this as an append.
        Changed(new(_setOperation, _value.Count - 1, value));
    }

    public void AddRange(IEnumerable<T> collection)
    {
        // The array is a snapshot, so the list can even be added to itself without being changed
        // while it is enumerated.
        foreach (var item in collection.ToArray())
        {
            _value.Add(item);
            _updates.Enqueue(new(_setOperation, _value.Count - 1, item));
        }
        MarkDirty();
    }

    public void RemoveAt(int index)
    {
        _value.RemoveAt(index);
        // The default value is only a filler, since GetUpdates writes no value for a removal.
        Changed(new(_removeOperation, index, default!));
    }

    public bool Remove(T value)
    {
        // Only the first equal item goes. Without one, nothing is queued and the result is false.
        int index = IndexOf(value);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }

    public int IndexOf(T value) => _value.IndexOf(value);
    public bool Contains(T item) => _value.Contains(item);

    public void Insert(int index, T item)
    {
        // Null is ignored here, whereas writing it through the indexer removes an item.
        if (item is null) return;
        _value.Insert(index, item);
        Changed(new(_insertOperation, index, item));
    }

    public void Clear()
    {
        // There is no entry for clearing, so it is spelled out as removals from the front: three
        // items give three entries for index 0. They must be counted before the list is emptied.
        for (int left = _value.Count; left > 0; left--) _updates.Enqueue(new(_removeOperation, 0, default!));
        _value.Clear();
        MarkDirty();
    }

    void Changed(ListUpdateEntry entry)
    {
        _updates.Enqueue(entry);
        MarkDirty();
    }

    public override byte[] ToBytes() => SerializationExtensions.Written(writer =>
    {
        writer.Write(_value.Count);
        foreach (var item in _value) WriteValue(item, writer);
    });

    /// <summary>Items behind the ones that were sent stay.</summary>
    public override void FromBytes(byte[] data)
    {
        using var reader = SerializationExtensions.ReaderOf(data);
        int count = reader.ReadSize();
        for (int i = 0; i < count; i++)
        {
            var item = ReadValue(reader);
            if (i < _value.Count) _value[i] = item;
            else _value.Add(item);
        }
        // What was read is not queued and raises no event, so GetUpdates does not carry it.
        MarkDirty();
    }

    /// <summary>
    /// Writing does not empty the queue. Until ClearUpdates runs, the next call gives the same
    /// edits again.
    /// </summary>
    public override byte[] GetUpdates() => SerializationExtensions.Written(writer =>
    {
        writer.Write(_updates.Count);
        foreach (var entry in _updates)
        {
            writer.Write(entry.operation);
            WriteIndex(entry.index, writer);
            // ApplyUpdates skips the value of a removal in the same way. If the two differed, the
            // entries behind it would be read from the wrong place.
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
            int index = ReadIndex(reader);
            if (operation == _removeOperation)
            {
                // Taken out first, because the event needs the item after it has left the list.
                var removed = _value[index];
                RemoveAt(index);
                OnRemoveEvent?.Invoke(removed);
                continue;
            }

            var value = ReadValue(reader);
            if (operation == _insertOperation)
            {
                Insert(index, value);
                OnInsertEvent?.Invoke(index, value);
            }
            else if (index < _value.Count)
            {
                // Read before the indexer overwrites it. Going through the indexer also queues the
                // change for the next copy.
                var old = _value[index];
                this[index] = value;
                OnSetEvent?.Invoke(old, value);
            }
            else
            {
                // Any index behind the last item lands here and appends: with three items, both 3
                // and 7 put the value at 3. Add queues the index it really got.
                Add(value);
                OnAddEvent?.Invoke(value);
            }
        }
    }

    public override void ClearUpdates() => _updates.Clear();

    public override void FromJson(string json) => FromJson(new VexJson(json));

    public IEnumerator<T> GetEnumerator() => _value.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected void WriteIndex(int index, EndianBinaryWriter writer) => writer.Write(index);
    protected int ReadIndex(EndianBinaryReader reader) => reader.ReadInt32();

    protected abstract void WriteValue(T value, EndianBinaryWriter writer);
    protected abstract T ReadValue(EndianBinaryReader reader);

    /// <summary>
    /// Empty pieces are dropped, so "a;;b;" gives a and b.
    /// </summary>
    protected static string[] Pieces(string text) => text.Split(';', StringSplitOptions.RemoveEmptyEntries);

    protected VexJson ArrayOf(Func<T, VexJson> node)
    {
        var json = VexJson.EmptyArray;
        foreach (var item in _value) json.Add(node(item));
        return json;
    }

    /// <summary>
    /// Replaces the content without queueing edits or calling MarkDirty. JSON that is no container
    /// leaves the list empty.
    /// </summary>
    protected void FromArray(VexJson json, Func<VexJson, T> item)
    {
        _value.Clear();
        if (json.IsContainer) foreach (var node in json) _value.Add(item(node!));
    }
}
