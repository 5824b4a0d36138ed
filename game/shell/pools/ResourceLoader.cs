using Turf;

namespace Touchline;

/// <summary>Remembers what was loaded, and also what isn't there.</summary>
public sealed class ResourceLoader<T> where T : class
{
    readonly Dictionary<string, T?> resources = [];

    public T? Get(string resourceName) =>
        resources.TryGetValue(resourceName, out var known) ? known : resources[resourceName] = Content.Resource<T>(resourceName);
}
