using Turf;

namespace Touchline;

/// <summary>A settings asset: one file in content/Singletons with the name of its class.</summary>
public abstract class SerializedSingletonScriptable<T> where T : class
{
    static T? _current;

    /// <summary>Null when content has no such file; the next read looks again.</summary>
    public static T Current => _current ??= Content.Resource<T>("Singletons/" + ObjectName)!;

    public static string ObjectName => typeof(T).Name;
}
