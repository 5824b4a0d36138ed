/*
 * Lends out copies of templates and takes them back, instead of creating and destroying them. The
 * static methods work through Instance. Spawn finds or makes the template's CopyPool, takes a
 * copy, switches it on and lists it in instanceLookup; Release switches it off and returns it to
 * the pool found there. Callers must release what they spawn before it can be lent again.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Keeps copies of effect templates, so that an effect costs nothing when it is shown.</summary>
public sealed class PoolManager : Component
{
    static PoolManager? _instance;

    public bool logStatus;
    public SceneObject? root; // new copies come below it

    readonly Dictionary<Template, CopyPool> prefabLookup = [];
    readonly Dictionary<SceneObject, CopyPool> instanceLookup = []; // copies in use
    /// <summary>
    /// Set by each warm, spawn and release, so the counts are logged after a change and not in
    /// every frame.
    /// </summary>
    bool dirty;

    /// <summary>The one in the scene, else a new one that survives scene loads.</summary>
    public static PoolManager Instance
    {
        get
        {
            // The static reference can outlive a scene, so a manager that went with its scene is
            // looked up anew.
            if (_instance.IsPresent()) return _instance;
            _instance = World.First<PoolManager>();
            return _instance ??= new SceneObject(nameof(PoolManager)) { SurvivesSceneLoads = true }.Add<PoolManager>();
        }
    }

    public static void WarmPool(Template prefab, int size) => Instance.Warm(prefab, size);

    /// <summary>Always another copy.</summary>
    public static SceneObject SpawnObject(Template prefab, Vector3 position, Quaternion rotation) => Instance.Spawn(prefab, position, rotation);

    /// <summary>At the origin; unless a new one is asked for, a copy that is in use already.</summary>
    public static SceneObject SpawnObject(Template prefab, bool isSpawnNew = true) =>
        (isSpawnNew ? null : Instance.InUse(prefab)) ?? Instance.Spawn(prefab, Vector3.Zero, Quaternion.Identity);

    public static void ReleaseObject(SceneObject clone) => Instance.Release(clone);

    void Warm(Template prefab, int size)
    {
        if (prefabLookup.ContainsKey(prefab)) throw new InvalidOperationException($"Pool for prefab {prefab.Name} has already been created");
        prefabLookup[prefab] = new(prefab, root, size);
        dirty = true;
    }

    SceneObject Spawn(Template prefab, Vector3 position, Quaternion rotation)
    {
        // A template that was never warmed starts with one copy; warming it afterwards throws.
        if (!prefabLookup.ContainsKey(prefab)) Warm(prefab, 1);
        var pool = prefabLookup[prefab];
        var copy = pool.Take();
        copy.Place.Set(position, rotation);
        copy.IsOn = true;
        instanceLookup[copy] = pool;
        dirty = true;
        return copy;
    }

    SceneObject? InUse(Template prefab)
    {
        // Relies on a copy being named after its template with (Clone) added: a renamed copy isn't
        // found, and templates of the same name match each other's copies.
        string name = prefab.Name + "(Clone)";
        foreach (var copy in instanceLookup.Keys)
            if (copy.Name == name && copy.IsPresent()) return copy;
        return null;
    }

    void Release(SceneObject clone)
    {
        clone.IsOn = false;
        // Taking the entry out here means that a second release only warns, and the copy can't
        // land on the free stack twice.
        if (!instanceLookup.Remove(clone, out var pool))
        {
            Log.Warn("No pool contains the object: " + clone.Name);
            return;
        }
        pool.GiveBack(clone);
        dirty = true;
    }

    protected override void EachFrame()
    {
        if (!logStatus || !dirty) return;
        dirty = false;
        foreach (var (prefab, pool) in prefabLookup) Log.Debug($"Object Pool for Prefab: {prefab.Name} In Use: {pool.Used} Total {pool.Total}");
    }

    /// <summary>The copies of one template.</summary>
    sealed class CopyPool
    {
        readonly Template _prefab;
        readonly SceneObject? _root;
        readonly Stack<SceneObject> _free = [];

        public CopyPool(Template prefab, SceneObject? root, int size)
        {
            (_prefab, _root) = (prefab, root);
            for (int i = 0; i < size; i++) _free.Push(NewCopy());
        }

        public int Total { get; private set; }
        /// <summary>
        /// After warming with 5, Total is 5 and Used 0; with six copies out at once, both are 6.
        /// </summary>
        public int Used => Total - _free.Count;

        /// <summary>Copies that went with their scene are forgotten.</summary>
        public SceneObject Take()
        {
            while (_free.TryPop(out var copy))
            {
                if (copy.IsPresent()) return copy;
                // The lost copy has left the free stack, so Total must drop with it or Used would
                // stay one too high.
                Total--;
            }
            return NewCopy();
        }

        public void GiveBack(SceneObject copy) => _free.Push(copy);

        SceneObject NewCopy()
        {
            Total++;
            var copy = _prefab.Copy(_root);
            copy.IsOn = false;
            return copy;
        }
    }
}
