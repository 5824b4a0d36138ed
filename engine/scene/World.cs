namespace Turf;

/// <summary>All loaded scenes, look-ups across them, and the components that the phases call.</summary>
public static class World
{
    static readonly List<Scene> Open = [];
    static readonly List<Component> Starting = [];
    static readonly List<SceneObject> Removed = [];
    static readonly List<Component> RemovedComponents = [];
    static readonly List<SceneObject> OffOnceStarted = [];
    static SceneObject? _keeper;

    internal static readonly PhaseCalls
        PhysicsCalls = new("PhysicsStep", static c => c.CallPhysicsStep(), static order => order.Frame),
        FrameCalls = new("EachFrame", static c => c.CallEachFrame(), static order => order.Frame),
        LateCalls = new("LateInFrame", static c => c.CallLateInFrame(), static order => order.Late);

    /// <summary>Objects that survive scene loads.</summary>
    public static Scene Permanent { get; private set; } = new("permanent");

    /// <summary>New objects go here.</summary>
    public static Scene Active { get; internal set; } = new("");

    /// <summary>In load order, the permanent one first.</summary>
    public static IReadOnlyList<Scene> Scenes => Open;

    static World() => Clear();

    /// <summary>Runs routines that nobody else owns and outlives every scene.</summary>
    public static Component Keeper
    {
        get
        {
            if (!_keeper.IsPresent())
            {
                _keeper = new SceneObject("Keeper");
                _keeper.MoveToScene(Permanent);
                _keeper.Add<PermanentOwner>();
            }
            return _keeper.Get<PermanentOwner>()!;
        }
    }

    /// <summary>The first of a class in all scenes, depth first.</summary>
    public static T? First<T>(bool alsoHidden = false) where T : class
    {
        foreach (var scene in Open)
            for (int i = 0; i < scene.Roots.Count; i++) // asked every frame while a singleton is missing
                if (scene.Roots[i].FirstBelow<T>(alsoHidden) is { } found) return found;
        return null;
    }

    public static List<T> All<T>(bool alsoHidden = false) where T : class
    {
        var found = new List<T>();
        foreach (var scene in Open)
            foreach (var root in scene.Roots) root.Collect(found, alsoHidden);
        return found;
    }

    /// <summary>The first object with a tag that is on in the tree.</summary>
    public static SceneObject? WithTag(string tag)
    {
        foreach (var scene in Open)
            foreach (var root in scene.Roots)
                if (Search(root, o => o.Tag == tag) is { } found) return found;
        return null;
    }

    /// <summary>By name, or by a path from a root object, on in the tree.</summary>
    public static SceneObject? Find(string path)
    {
        foreach (var scene in Open)
            foreach (var root in scene.Roots)
            {
                if (path.StartsWith(root.Name + "/", StringComparison.Ordinal) && root.Child(path[(root.Name.Length + 1)..]) is { IsOnInTree: true } below) return below;
                if (Search(root, o => o.Name == path) is { } found) return found;
            }
        return null;
    }

    static SceneObject? Search(SceneObject at, Func<SceneObject, bool> fits)
    {
        if (!at.IsOnInTree) return null;
        if (fits(at)) return at;
        for (int i = 0; i < at.ChildCount; i++)
            if (Search(at.ChildArray[i], fits) is { } found) return found;
        return null;
    }

    /// <summary>Switches every component of one namespace at and below an object.</summary>
    public static void EnableNamespace(SceneObject from, string name, bool enabled)
    {
        foreach (var component in from.Below<Component>(alsoHidden: true))
            if (component.GetType().Namespace == name) component.IsEnabled = enabled;
    }

    public static void TellFocus(bool hasFocus) => Broadcast(component => component.CallFocusChanged(hasFocus));

    public static void TellPaused(bool isPaused) => Broadcast(component => component.CallPaused(isPaused));

    internal static void Broadcast(Action<Component> tell)
    {
        foreach (var component in All<Component>(alsoHidden: true))
            if (component.IsCreated) tell(component);
    }

    internal static void Join(Component component)
    {
        PhysicsCalls.Add(component);
        FrameCalls.Add(component);
        LateCalls.Add(component);
    }

    internal static void Leave(Component component)
    {
        PhysicsCalls.Drop(component);
        FrameCalls.Drop(component);
        LateCalls.Drop(component);
    }

    internal static void StartSoon(Component component) => Starting.Add(component);

    /// <summary>Created and started with its scene, then switched off before its first frame call.</summary>
    internal static void SwitchOffOnceStarted(SceneObject o) => OffOnceStarted.Add(o);

    internal static void RunStarts()
    {
        while (Starting.Count > 0 || OffOnceStarted.Count > 0) // starting and hiding may switch more on
        {
            for (int i = 0; i < Starting.Count; i++) Starting[i].CallStarted();
            Starting.Clear();

            SceneObject[] hiding = [.. OffOnceStarted];
            OffOnceStarted.Clear();
            foreach (var o in hiding) o.IsOn = false;
        }
    }

    internal static void ReleaseLater(SceneObject o) => Removed.Add(o);

    internal static void ReleaseLater(Component component) => RemovedComponents.Add(component);

    internal static void ReleaseRemoved()
    {
        for (int i = 0; i < RemovedComponents.Count; i++) RemovedComponents[i].CallDestroyed();
        RemovedComponents.Clear();
        for (int i = 0; i < Removed.Count; i++) Removed[i].Release(); // releasing may remove more
        Removed.Clear();
    }

    internal static Scene OpenScene(string name)
    {
        var scene = new Scene(name);
        Open.Add(scene);
        return scene;
    }

    internal static void CloseScene(Scene scene)
    {
        Open.Remove(scene);
        if (scene == Active) Active = Open[^1] != Permanent ? Open[^1] : OpenScene("");
        scene.RemoveAll();
    }

    internal static void Clear()
    {
        foreach (var scene in Open.ToArray()) scene.RemoveAll();
        ReleaseRemoved();
        Starting.Clear();
        OffOnceStarted.Clear();
        PhysicsCalls.Clear();
        FrameCalls.Clear();
        LateCalls.Clear();
        Open.Clear();
        _keeper = null;
        Permanent = OpenScene("permanent");
        Active = OpenScene("");
    }

    sealed class PermanentOwner : Component;
}
