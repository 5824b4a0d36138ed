using System.Collections;

namespace Touchline;

/// <summary>Keeps the newest elements; when it is full, a new one takes the place of the oldest.</summary>
public sealed class CircularBuffer<T>(int size) : IEnumerable<T>
{
    readonly T[] _buffer = new T[size];
    int _head; // slot of the oldest

    public int Count { get; private set; }
    public int Capacity => _buffer.Length;

    /// <summary>0 is the oldest.</summary>
    public T this[int index]
    {
        get => _buffer[SlotOf(index)];
        set => _buffer[SlotOf(index)] = value;
    }

    public void Add(T item)
    {
        _buffer[(_head + Count) % Capacity] = item;
        if (Count < Capacity) Count++;
        else _head = (_head + 1) % Capacity;
    }

    /// <summary>Drops from the oldest end, up to the first element that the condition keeps.</summary>
    public void RemoveOld(Predicate<T> condition)
    {
        while (Count > 0 && condition(_buffer[_head]))
        {
            _head = (_head + 1) % Capacity;
            Count--;
        }
    }

    /// <summary>Slots keep what they held until they are written again.</summary>
    public void FastClear()
    {
        _head = (_head + Count) % Capacity;
        Count = 0;
    }

    /// <summary>The newest that matches, or -1.</summary>
    public int FindLastIndex(Predicate<T> match)
    {
        int i = Count - 1;
        while (i >= 0 && !match(this[i])) i--;
        return i;
    }

    /// <summary>Oldest first; changes on the way are seen.</summary>
    public IEnumerator<T> GetEnumerator()
    {
        for (int i = 0; i < Count; i++) yield return this[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    int SlotOf(int index) =>
        index >= 0 && index < Count ? (_head + index) % Capacity : throw new IndexOutOfRangeException("Index out of bounds in CircularBuffer!");
}
