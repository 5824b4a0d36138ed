using System.Collections.Concurrent;
using Turf;

namespace Touchline;

/// <summary>Makes the accessors of one store and registers them.</summary>
public abstract class DatabaseAccessorFactory : Component
{
    public LogLevel logLevel = LogLevel.Info;

    protected Logger logger = null!;

    protected override void Created() => logger = Vex.Create.Logger(GetType().Name, logLevel);

    public abstract void CreateAccessors();
}

/// <summary>The accessors of this process by their types.</summary>
public sealed class VexDbAccessor
{
    readonly ConcurrentDictionary<Type, IDatabaseAccessor> _accessors = [];

    /// <summary>An older one of the same type is disposed.</summary>
    public void AddAccessor(IDatabaseAccessor access)
    {
        if (_accessors.TryRemove(access.GetType(), out var old))
        {
            Logs.Warn($"Database accessor of type {access.GetType()} was overwriten");
            old.Dispose();
        }
        _accessors[access.GetType()] = access;
    }

    /// <summary>Of exactly this type, else the first that is one; null when there is none.</summary>
    public T? GetAccessor<T>() where T : class, IDatabaseAccessor =>
        _accessors.GetValueOrDefault(typeof(T)) as T ?? _accessors.Values.OfType<T>().FirstOrDefault();
}
