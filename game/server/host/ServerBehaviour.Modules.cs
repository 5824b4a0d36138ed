using Turf;

namespace Touchline;

public abstract partial class ServerBehaviour
{
    // In the order of adding; from the start on only the main thread changes them.
    readonly List<(Type Type, IBaseServerModule Module)> modules = [];
    readonly HashSet<Type> initializedModules = [];

    public void AddModule(IBaseServerModule module)
    {
        if (ContainsModule(module)) throw new InvalidOperationException("A module already exists in the server: " + module.GetType().FullName);
        modules.Add((module.GetType(), module));
    }

    public void AddModuleAndInitialize(IBaseServerModule module)
    {
        AddModule(module);
        InitializeModules();
    }

    public bool ContainsModule(IBaseServerModule module) => modules.Exists(known => known.Type == module.GetType());

    /// <summary>Also one that isn't initialised yet: of exactly this type, else the first that is one.</summary>
    public T? GetModule<T>() where T : class, IBaseServerModule =>
        modules.Find(known => known.Type == typeof(T)).Module as T ?? modules.Select(known => known.Module).OfType<T>().FirstOrDefault();

    public List<IBaseServerModule> GetInitializedModules() => [.. modules.Where(known => initializedModules.Contains(known.Type)).Select(known => known.Module)];
    public List<IBaseServerModule> GetUninitializedModules() => [.. modules.Where(known => !initializedModules.Contains(known.Type)).Select(known => known.Module)];

    /// <summary>Each after those it depends on. Optional ones are waited for as long as anything else can go on. True when none is left.</summary>
    public bool InitializeModules()
    {
        for (bool checkOptional = true; ;)
        {
            bool changed = false;
            foreach (var (type, module) in modules.ToArray())
            {
                if (initializedModules.Contains(type) || !module.Dependencies.TrueForAll(IsReady)) continue;
                if (checkOptional && !module.OptionalDependencies.TrueForAll(IsReady)) continue;

                module.Server = this;
                module.Initialize(this);
                initializedModules.Add(type);
                changed = checkOptional = true;
            }
            if (changed) continue;
            if (!checkOptional) break;
            checkOptional = false; // nothing else can go on
        }
        return initializedModules.Count == modules.Count;
    }

    bool IsReady(Type dependency) => initializedModules.Any(dependency.IsAssignableFrom);

    void FindModules()
    {
        foreach (var module in lookInChildrenOnly ? Object.Below<BaseServerModule>() : World.All<BaseServerModule>()) AddModule(module);
        if (InitializeModules()) return;
        logger.Warn($"Some of the {Title} modules failed to initialize: \n" + string.Join(" \n", GetUninitializedModules().Select(module => module.GetType().FullName)));
    }
}
