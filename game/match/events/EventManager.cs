using Turf;

namespace Touchline;

/// <summary>Marks a class whose objects travel over the event bus.</summary>
public interface IBaseEvent;

/// <summary>The one bus through which matches and screens tell what happened. Handlers run at once, in order of subscribing.</summary>
public static class EventManager
{
    /// <summary>Only for exactly this class. The same handler twice is called twice.</summary>
    public static void Subscribe<T>(Action<T>? callback) where T : IBaseEvent =>
        Handlers<T>.All = [.. Handlers<T>.All ?? [], callback];

    /// <summary>Takes the earliest equal handler off: one with the same receiver and operation.</summary>
    public static void UnSubscribe<T>(Action<T>? callback) where T : IBaseEvent
    {
        if (Handlers<T>.All is not { } all || Array.IndexOf(all, callback) is not (>= 0 and var found)) return;
        Handlers<T>.All = [.. all[..found], .. all[(found + 1)..]];
    }

    /// <summary>Null is a message too: it closes the screen of that event.</summary>
    public static void Trigger<T>(T? eventObject) where T : IBaseEvent
    {
        if (Handlers<T>.All is not { } all)
        {
            if (Log.DebugOn) Log.Debug($"No callbacks found for typeof {typeof(T).FullName}");
            return;
        }
        foreach (var callback in all) callback?.Invoke(eventObject!);
    }

    /// <summary>Arrays are replaced, never changed, so that a running trigger keeps the handlers it began with.</summary>
    static class Handlers<T>
    {
        public static Action<T>?[]? All;
    }
}
