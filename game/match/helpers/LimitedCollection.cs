namespace Touchline;

/// <summary>The members added last, newest first. Empty slots hold null; members that can't be null fill every slot.</summary>
public sealed class LimitedCollection<T>(int limit)
{
    readonly T?[] _array = new T?[limit];

    public int Limit => _array.Length;

    /// <summary>0 is the newest; null for an empty slot.</summary>
    public T? this[int slot] => _array[slot];

    public IEnumerable<T> Members
    {
        get
        {
            foreach (var member in _array)
                if (member != null) yield return member;
        }
    }

    /// <summary>All slots, for code that runs each frame.</summary>
    public ReadOnlySpan<T?> Slots => _array;

    public bool IsAny => Array.Exists(_array, static member => member != null);

    /// <summary>The oldest drops out of a full collection. One member can be in twice.</summary>
    public void Add(T member)
    {
        Array.Copy(_array, 0, _array, 1, limit - 1);
        _array[0] = member;
    }

    public void Remove(T member)
    {
        int i = Array.IndexOf(_array, member);
        if (i < 0) return;
        Array.Copy(_array, i + 1, _array, i, limit - 1 - i);
        _array[^1] = default;
    }

    public void Clear() => Array.Clear(_array);
}
