namespace Turf;

/// <summary>An event that scene files wire and code can listen to. Listeners are called in order of adding.</summary>
public sealed class SceneEvent<T>
{
    readonly List<(Action<T> Listener, bool IsWired)> _listeners = [];

    public void Add(Action<T> listener) => _listeners.Add((listener, false));

    /// <summary>From a scene file; only the scene's own end removes it.</summary>
    internal void Wire(Action<T> listener) => _listeners.Add((listener, true));

    public void Remove(Action<T> listener)
    {
        int i = _listeners.FindIndex(entry => !entry.IsWired && entry.Listener == listener);
        if (i >= 0) _listeners.RemoveAt(i);
    }

    /// <summary>All listeners from code; wired ones stay.</summary>
    public void RemoveAdded() => _listeners.RemoveAll(static entry => !entry.IsWired);

    public void Raise(T value)
    {
        if (_listeners.Count == 0) return;
        foreach (var (listener, _) in _listeners.ToArray())
        {
            try { listener(value); }
            catch (Exception e) { Log.Error($"A listener ({listener.Method.DeclaringType?.Name}.{listener.Method.Name}) failed", e); }
        }
    }
}

/// <summary>An event without a value.</summary>
public sealed class SceneEvent
{
    readonly SceneEvent<bool> _event = new();
    readonly Dictionary<Action, Action<bool>> _wrapped = [];

    public void Add(Action listener)
    {
        if (!_wrapped.TryGetValue(listener, out var wrapped)) _wrapped[listener] = wrapped = _ => listener();
        _event.Add(wrapped);
    }

    internal void Wire(Action listener) => _event.Wire(_ => listener());

    public void Remove(Action listener)
    {
        if (_wrapped.TryGetValue(listener, out var wrapped)) _event.Remove(wrapped);
    }

    public void RemoveAdded()
    {
        _event.RemoveAdded();
        _wrapped.Clear();
    }

    public void Raise() => _event.Raise(true);
}
