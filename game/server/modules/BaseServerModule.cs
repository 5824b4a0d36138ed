using Turf;

namespace Touchline;

/// <summary>A feature of a server.</summary>
public interface IBaseServerModule
{
    /// <summary>Initialised before this one.</summary>
    List<Type> Dependencies { get; }

    /// <summary>Initialised before this one where they can be had.</summary>
    List<Type> OptionalDependencies { get; }

    ServerBehaviour Server { get; set; }
    void Initialize(IServer server);
    VexProperties Info();
    VexJson JsonInfo();
}

/// <summary>Base of all modules: they sit on the server's object or below it and name what they depend on when they are created.</summary>
public abstract class BaseServerModule : Component, IBaseServerModule
{
    static readonly Dictionary<Type, SceneObject> instances = [];

    public LogLevel logLevel = LogLevel.Info;

    protected Logger logger = null!;

    public List<Type> Dependencies { get; } = [];
    public List<Type> OptionalDependencies { get; } = [];
    public ServerBehaviour Server { get; set; } = null!; // before it is initialised

    protected override void Created() => logger = Vex.Create.Logger(GetType().Name, logLevel);

    public abstract void Initialize(IServer server);

    public void AddDependency<T>() where T : class, IBaseServerModule => Dependencies.Add(typeof(T));
    public void AddOptionalDependency<T>() where T : class, IBaseServerModule => OptionalDependencies.Add(typeof(T));

    /// <summary>Removes this module's object when another of its type lives.</summary>
    protected bool DestroyIfExists()
    {
        if (instances.TryGetValue(GetType(), out var other) && other.IsPresent() && other != Object)
        {
            Object.Remove();
            return true;
        }
        instances[GetType()] = Object;
        return false;
    }

    public virtual VexProperties Info()
    {
        var info = new VexProperties { { "Description", GetType().Name } };
        if (Dependencies.Count > 0) info.Add("Dependencies", string.Join(", ", Dependencies.Select(type => type.Name)));
        if (OptionalDependencies.Count > 0) info.Add("Optional Dependencies", string.Join(", ", OptionalDependencies.Select(type => type.Name)));
        return info;
    }

    public virtual VexJson JsonInfo()
    {
        var json = VexJson.EmptyObject;
        json.AddField("name", GetType().Name);
        json.AddField("description", GetType().Name);
        if (Dependencies.Count > 0) json.AddField("dependencies", Names(Dependencies));
        if (OptionalDependencies.Count > 0) json.AddField("optionalDependencies", Names(OptionalDependencies));
        return json;
    }

    static VexJson Names(List<Type> types) => new(types.Select(type => VexJson.Create(type.Name)).ToArray());
}
