using System.Collections.Concurrent;
using Turf;

namespace Touchline;

/// <summary>Makes the accessors of one store and registers them.</summary>
public abstract class DatabaseAccessorFactory : Component
{
    public LogLevel logLevel = LogLevel.Info;

    protected Logger logger = null!;
    IDatabaseAccessor? _accessor;

    protected override void Created() => logger = Vex.Create.Logger(GetType().Name, logLevel);

    public abstract void CreateAccessors();

    /// <summary>Opens the store until the server ends. When that fails it is logged, and whoever needs the store says so.</summary>
    protected void Register(string store, Func<IDatabaseAccessor> open)
    {
        try
        {
            _accessor = open();
            Vex.Server.DbAccessors.AddAccessor(_accessor);
        }
        catch (Exception failure)
        {
            logger.Error("Failed to setup " + store);
            logger.Error(failure);
        }
    }

    protected override void Destroyed() => _accessor?.Dispose();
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
