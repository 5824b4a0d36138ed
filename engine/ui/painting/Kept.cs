namespace Turf;

/// <summary>Things to paint with, made once instead of in every frame. Use one at once: a full store starts over.</summary>
sealed class Kept<TKey, TValue>(Func<TKey, TValue> make) where TKey : notnull where TValue : IDisposable
{
    const int Most = 64;

    readonly Dictionary<TKey, TValue> _made = [];

    public TValue this[TKey key]
    {
        get
        {
            if (_made.TryGetValue(key, out var known)) return known;
            if (_made.Count >= Most)
            {
                foreach (var old in _made.Values) old.Dispose();
                _made.Clear();
            }
            return _made[key] = make(key);
        }
    }
}
