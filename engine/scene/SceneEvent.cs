namespace Turf;

/// <summary>An event that scene files wire and code can listen to. Listeners are called in order of adding.</summary>
public abstract class SceneEventBase
{
    readonly List<(Delegate? Added, WiredCall? Wired)> _listeners = [];

    /// <summary>Takes away what code has added; wired listeners stay.</summary>
    public void RemoveAdded() => _listeners.RemoveAll(static listener => listener.Added != null);

    /// <summary>From a scene file; only the scene's own end removes it.</summary>
    internal void Wire(WiredCall call) => _listeners.Add((null, call));

    internal IEnumerable<WiredCall> WiredCalls => _listeners.Where(static listener => listener.Wired != null).Select(static listener => listener.Wired!);

    /// <summary>What listeners are told, or null.</summary>
    internal abstract Type? ValueType { get; }

    private protected void Add(Delegate listener) => _listeners.Add((listener, null));

    private protected void Remove(Delegate listener)
    {
        int i = _listeners.FindIndex(entry => Equals(entry.Added, listener));
        if (i >= 0) _listeners.RemoveAt(i);
    }

    private protected void Raise<T>(T value, Action<Delegate, T> call)
    {
        if (_listeners.Count == 0) return;
        foreach (var (added, wired) in _listeners.ToArray())
        {
            try
            {
                if (added != null) call(added, value);
                else wired!.Run(value);
            }
            catch (Exception e)
            {
                Log.Error($"A listener ({(added != null ? $"{added.Method.DeclaringType?.Name}.{added.Method.Name}" : wired)}) failed", e);
            }
        }
    }
}

/// <summary>An event with a value.</summary>
public sealed class SceneEvent<T> : SceneEventBase
{
    internal override Type ValueType => typeof(T);

    public void Add(Action<T> listener) => base.Add(listener);
    public void Remove(Action<T> listener) => base.Remove(listener);
    public void Raise(T value) => Raise(value, static (listener, value) => ((Action<T>)listener)(value));
}

/// <summary>An event without a value.</summary>
public sealed class SceneEvent : SceneEventBase
{
    internal override Type? ValueType => null;

    public void Add(Action listener) => base.Add(listener);
    public void Remove(Action listener) => base.Remove(listener);
    public void Raise() => Raise<object?>(null, static (listener, _) => ((Action)listener)());
}
