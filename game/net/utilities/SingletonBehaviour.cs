using Turf;

namespace Touchline;

/// <summary>A component of which at most one may live; a second one removes its own object.</summary>
public abstract class SingletonBehaviour<T> : Component where T : SingletonBehaviour<T>
{
    public LogLevel logLevel = LogLevel.Info;

    /// <summary>Survives scene loads.</summary>
    public bool isGlobal;

    protected Logger logger = null!;
    protected bool isNowDestroying;

    public static T? Instance { get; private set; }

    protected override void Created()
    {
        logger = Vex.Create.Logger(typeof(T).Name, logLevel);
        if (Instance.IsPresent())
        {
            isNowDestroying = true;
            Object.Remove();
            return;
        }
        Instance = (T)this;
        if (isGlobal) Object.SurvivesSceneLoads = true;
    }

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }
}

/// <summary>A component that makes itself on first use and survives scene loads.</summary>
public abstract class DynamicSingletonBehaviour<T> : Component where T : DynamicSingletonBehaviour<T>, new()
{
    static T? _instance;
    static bool _wasCreated;

    public LogLevel logLevel = LogLevel.Info;

    protected Logger logger = null!;
    protected bool isNowDestroying;

    /// <summary>False when there is none and this is no moment to make one.</summary>
    public static bool TryGetOrCreate([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? instance)
    {
        if (!_instance.IsPresent() && !_wasCreated && Loop.IsMainThread)
        {
            var holder = new SceneObject("--" + typeof(T).Name.ToUpperInvariant());
            _instance = holder.Add<T>();
            _wasCreated = true;
            holder.SurvivesSceneLoads = true;
        }
        instance = _instance;
        return instance.IsPresent();
    }

    protected override void Created()
    {
        logger = Vex.Create.Logger(typeof(T).Name, logLevel);
        if (!_instance.IsPresent()) return;
        isNowDestroying = true;
        Object.Remove();
    }

    protected override void Destroyed()
    {
        if (_instance == this) (_instance, _wasCreated) = (null, false);
    }
}
