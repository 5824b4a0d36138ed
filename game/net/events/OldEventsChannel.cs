/*
 * Passes named events with up to two loose arguments to handlers, in the order they subscribed. A
 * handler stays until it is unsubscribed, the channel is destroyed or, when added through
 * Subscribe, a scene unloads. FireWithPromise also hands the handlers a Promise as first argument,
 * through which one of them can answer the sender at once or later.
 */
using Turf;

namespace Touchline;


/// <summary>An older channel of the same kind, with promises.</summary>
public sealed class OldEventsChannel(string name, bool catchExceptions = false)
{
    public delegate void EventHandler(object? first, object? second);

    readonly Dictionary<string, List<EventHandler>> _handlers = [];
    int _eventId;

    public string Name => name;

    public void SubscribeManual(string eventName, EventHandler handler)
    {
        if (!_handlers.TryGetValue(eventName, out var handlers)) _handlers[eventName] = handlers = [];
        handlers.Add(handler);
    }

    /// <summary>Until the next scene unloads.</summary>
    public void Subscribe(string eventName, EventHandler handler)
    {
        SubscribeManual(eventName, handler);
        // End is a local function that captures this one subscription, and it detaches itself so
        // that it runs for a single unload.
        Content.SceneUnloaded += End;

        void End(string scene)
        {
            Unsubscribe(eventName, handler);
            Content.SceneUnloaded -= End;
        }
    }

    /// <summary>
    /// Removes one entry, so a handler added twice still gets called once.
    /// </summary>
    public void Unsubscribe(string eventName, EventHandler listener) => _handlers.GetValueOrDefault(eventName)?.Remove(listener);

    /// <summary>False when nobody listens.</summary>
    public bool Fire(string eventName, object? first = null, object? second = null)
    {
        if (_handlers.GetValueOrDefault(eventName) is not { Count: > 0 } handlers) return false;
        // Handlers may subscribe or unsubscribe while they run; looping over the list itself would
        // then throw.
        foreach (var handler in handlers.ToArray())
        {
            // Without catchExceptions the first failure reaches the sender and the remaining
            // handlers are skipped.
            try { handler(first, second); }
            catch (Exception e) when (catchExceptions) { Logs.Error(e); }
        }
        return true;
    }

    public Promise FireWithPromise(string eventName, object? second = null)
    {
        var promise = new Promise(_eventId++);
        Fire(eventName, promise, second);
        return promise;
    }

    public void Destroy() => _handlers.Clear();

    /// <summary>A result that comes once.</summary>
    public sealed class Promise(int eventId)
    {
        bool _isFinished;

        public event Action<Promise>? OnDone;

        public int EventId => eventId;
        public object? Result { get; private set; }

        public void Subscribe(Action<Promise> action)
        {
            // A handler may finish the promise before the sender gets it, so late subscribers are
            // called immediately.
            if (_isFinished) action(this);
            else OnDone += action;
        }

        public void Finish(object? result = null)
        {
            // The first result wins; later calls change nothing.
            if (_isFinished) return;
            (_isFinished, Result) = (true, result);
            OnDone?.Invoke(this);
            OnDone = null;
        }
    }
}
