/*
 * Delivers named events, with one value wrapped in an EventMessage, to listeners in the order they
 * were added. The Invoke overloads end in the one that takes a message, which runs the listeners
 * on the caller's thread before it returns. They share that message object, so a SetData by one is
 * seen by those after it.
 */
namespace Touchline;

/// <summary>What an event carries.</summary>
public sealed class EventMessage : EventArgs
{
    object? _data;

    /// <summary>
    /// Invoke without data comes through here, so HasData is true for such an event.
    /// </summary>
    public EventMessage() : this(new object()) { }
    public EventMessage(object? data) => _data = data;

    public bool HasData => _data != null;
    public void SetData(object? data) => _data = data;

    /// <summary>Another type fails; null is fine for what can be null.</summary>
    public T As<T>() => (T)_data!;
    /// <summary>
    /// Unboxing needs the exact type: a boxed int 5 throws here instead of becoming 5.0.
    /// </summary>
    public float AsFloat() => As<float>();
    public int AsInt() => As<int>();
    public bool AsBool() => As<bool>();
    /// <summary>
    /// Takes data of any type but null, which throws.
    /// </summary>
    public string AsString() => _data!.ToString() ?? "";
}

/// <summary>Screens tell each other what to show, by name.</summary>
public sealed class VexEventsChannel(string name, bool catchExceptions = false)
{
    readonly Dictionary<string, List<Action<EventMessage>>> _handlers = [];

    public VexEventsChannel() : this("default", true) { }

    public string Name => name;

    public void AddListener(string eventName, Action<EventMessage> handler)
    {
        if (!_handlers.TryGetValue(eventName, out var listeners)) _handlers[eventName] = listeners = [];
        listeners.Add(handler);
    }

    /// <summary>However often it was added.</summary>
    public void RemoveListener(string eventName, Action<EventMessage> handler) => _handlers.GetValueOrDefault(eventName)?.RemoveAll(known => known == handler);

    /// <summary>
    /// Empties the list but keeps its entry, so Invoke still returns true for this name.
    /// </summary>
    public void RemoveAllListeners(string eventName) => _handlers.GetValueOrDefault(eventName)?.Clear();

    public void RemoveAllListeners()
    {
        foreach (var listeners in _handlers.Values) listeners.Clear();
    }

    public bool Invoke(string eventName) => Invoke(eventName, new EventMessage());
    public bool Invoke(string eventName, object? data) => Invoke(eventName, new EventMessage(data));

    /// <summary>False when nobody ever listened to this name.</summary>
    public bool Invoke(string eventName, EventMessage? message)
    {
        if (!_handlers.TryGetValue(eventName, out var listeners)) return false;
        try
        {
            // The copy lets listeners add or remove others meanwhile. The try is around the loop,
            // so a failing listener ends the round for those after it, even when the error is
            // caught.
            foreach (var listener in listeners.ToArray()) listener(message ?? new(null));
        }
        catch (Exception e) when (catchExceptions)
        {
            Logs.Error(e);
        }
        return true;
    }
}
