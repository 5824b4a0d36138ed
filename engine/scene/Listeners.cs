namespace Turf;

/// <summary>Raises a plain event so that a failing listener stops neither the others nor whoever tells them.</summary>
static class Listeners
{
    public static void Tell<T>(Action<T>? listeners, T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(value); }
            catch (Exception e) { Log.Error($"A listener ({listener.Method.DeclaringType?.Name}.{listener.Method.Name}) failed", e); }
        }
    }
}
