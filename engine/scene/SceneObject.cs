namespace Turf;

/// <summary>A named place in the tree of a scene, made of components.</summary>
public sealed class SceneObject
{
    readonly List<Component> _components = [];
    SceneObject[] _children = [];
    int _childCount;
    ChildList? _childList;
    bool _isOn = true;

    public string Name = "";
    public string Tag = "";
    public int Layer;

    /// <summary>At the root of the active scene, or below another object.</summary>
    public SceneObject(string name = "", SceneObject? under = null) : this(name, under, World.Active) { }

    /// <summary>Brings detached objects into a scene together, so that every hook finds all of them.</summary>
    internal static void Enter(Scene scene, IReadOnlyList<SceneObject> roots)
    {
        foreach (var root in roots)
        {
            scene.Add(root);
            root.SetScene(scene);
        }
        foreach (var root in roots) root.MarkOnInTree();
        foreach (var root in roots) root.CallSwitchHooks();
    }

    SceneObject(string name, SceneObject? under, Scene? scene)
    {
        Name = name;
        Place = new(this);
        if (under != null)
        {
            Parent = under;
            under.AddChild(this);
            Scene = under.Scene;
            IsOnInTree = under.IsOnInTree;
        }
        else if (scene != null)
        {
            Scene = scene;
            scene.Add(this);
            IsOnInTree = true;
        }
    }

    /// <summary>Outside of any scene, so that nothing below it runs until it is put somewhere.</summary>
    internal static SceneObject Detached(string name) => new(name, null, null);

    public Placement Place { get; }
    public Scene? Scene { get; private set; }
    public SceneObject? Parent { get; private set; }
    public bool IsRemoved { get; private set; }

    /// <summary>On itself and everything above it on.</summary>
    public bool IsOnInTree { get; private set; }

    /// <summary>Is created and started with its surroundings, then switched off before its first frame call.</summary>
    internal bool HidesOnceStarted;

    internal SceneObject[] ChildArray => _children;
    internal int ChildCount => _childCount;
    internal List<Component> ComponentList => _components;

    public IReadOnlyList<Component> Components => _components;

    /// <summary>May be walked while children are added and removed; the walk sees the list as it began.</summary>
    public IReadOnlyList<SceneObject> Children => _childList ??= new(_children, _childCount);

    public int Index => Parent == null ? Scene?.IndexOf(this) ?? 0 : Array.IndexOf(Parent._children, this, 0, Parent._childCount);

    /// <summary>The object's own switch. Hooks run inside the setter.</summary>
    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value || IsRemoved) return;
            _isOn = value;
            UpdateOnInTree();
        }
    }

    public bool SurvivesSceneLoads
    {
        get => Scene == World.Permanent;
        set
        {
            if (!value || SurvivesSceneLoads || IsRemoved) return;
            PutUnder(null, keepWorldPlace: true);
            MoveToScene(World.Permanent);
        }
    }

    public void PutUnder(SceneObject? parent, bool keepWorldPlace = false)
    {
        if (IsRemoved) return;
        for (var above = parent; above != null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"{Path} can't be put under itself");

        var (position, rotation, scale) = keepWorldPlace ? (Place.Position, Place.Rotation, Place.Scale) : default;
        var scene = parent != null ? parent.Scene : Scene ?? World.Active;
        Leave();
        Parent = parent;
        if (parent != null) parent.AddChild(this);
        else scene!.Add(this);
        SetScene(scene);
        Solids.TreeChanged();
        Place.MarkStale();
        if (keepWorldPlace)
        {
            Place.Set(position, rotation);
            Place.Scale = scale;
        }
        UpdateOnInTree();
    }

    public void MoveToScene(Scene scene)
    {
        if (Parent != null) throw new InvalidOperationException($"{Path} is no root object");
        Scene?.Drop(this);
        scene.Add(this);
        SetScene(scene);
        UpdateOnInTree();
    }

    /// <summary>Last among its siblings, and so drawn on top.</summary>
    public void MoveToLast() => MoveTo(int.MaxValue);

    public void MoveToFirst() => MoveTo(0);

    public void MoveTo(int index)
    {
        if (Parent is not { } parent)
        {
            Scene?.Move(this, index);
            return;
        }
        parent.DropChild(this);
        parent.InsertChild(this, Math.Min(index, parent._childCount));
    }

    public T Add<T>() where T : Component, new() => Add<T>(null);

    /// <summary>Fields can be set before any hook runs.</summary>
    public T Add<T>(Action<T>? wire) where T : Component, new()
    {
        var component = new T();
        Attach(component);
        wire?.Invoke(component);
        component.CallWired();
        component.UpdateActive();
        return component;
    }

    public Component Add(Type type)
    {
        var component = Attach(type);
        component.CallWired();
        component.UpdateActive();
        return component;
    }

    /// <summary>Puts a component on without running hooks; the loader wires it first.</summary>
    internal void Attach(Component component)
    {
        component.Join(this);
        _components.Add(component);
        if (Zones.Watches(component.GetType())) Solids.TreeChanged();
    }

    internal Component Attach(Type type)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        Attach(component);
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found) return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in _components)
            if (type.IsInstanceOfType(component)) return component;
        return null;
    }

    public IEnumerable<T> All<T>() where T : class
    {
        foreach (var component in _components.ToArray())
            if (component is T found) yield return found;
    }

    /// <summary>The nearest on this object or above it.</summary>
    public T? Above<T>(bool alsoHidden = false) where T : class
    {
        for (var at = this; at != null; at = at.Parent)
            if ((alsoHidden || at.IsOnInTree) && at.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>This object first, then depth first.</summary>
    public IEnumerable<T> Below<T>(bool alsoHidden = false) where T : class
    {
        var found = new List<T>();
        Collect(found, alsoHidden);
        return found;
    }

    public T? FirstBelow<T>(bool alsoHidden = false) where T : class
    {
        if (!alsoHidden && !IsOnInTree) return null;
        if (Get<T>() is { } own) return own;
        for (int i = 0; i < _childCount; i++)
            if (_children[i].FirstBelow<T>(alsoHidden) is { } found) return found;
        return null;
    }

    internal void Collect<T>(List<T> found, bool alsoHidden) where T : class
    {
        if (!alsoHidden && !IsOnInTree) return;
        foreach (var component in _components)
            if (component is T match) found.Add(match);
        for (int i = 0; i < _childCount; i++) _children[i].Collect(found, alsoHidden);
    }

    /// <summary>This object and all below it, parents first, hidden ones too.</summary>
    public IEnumerable<SceneObject> SelfAndBelow()
    {
        yield return this;
        foreach (var child in Children)
            foreach (var below in child.SelfAndBelow()) yield return below;
    }

    /// <summary>By a direct child's name, or by a path such as "Panel/Title".</summary>
    public SceneObject? Child(string path)
    {
        var at = this;
        foreach (string name in path.Split('/'))
        {
            SceneObject? next = null;
            for (int i = 0; i < at._childCount && next == null; i++)
                if (at._children[i].Name == name) next = at._children[i];
            if (next == null) return null;
            at = next;
        }
        return at;
    }

    /// <summary>At any depth, letter case ignored.</summary>
    public SceneObject? Find(string name, bool alsoHidden = true)
    {
        for (int i = 0; i < _childCount; i++)
        {
            var child = _children[i];
            if (!alsoHidden && !child.IsOnInTree) continue;
            if (string.Equals(child.Name, name, StringComparison.OrdinalIgnoreCase)) return child;
            if (child.Find(name, alsoHidden) is { } found) return found;
        }
        return null;
    }

    /// <summary>Gone from the tree and every look-up at once; <see cref="Presence.IsPresent(SceneObject?)"/> is false from now on.</summary>
    public void Remove()
    {
        if (IsRemoved) return;
        Leave();
        Parent = null;
        MarkRemoved();
        CallSwitchHooks();
        World.ReleaseLater(this);
    }

    public void RemoveAfter(float gameSeconds) => Later.Call(gameSeconds, Remove, gameTime: true);

    /// <summary>A deep copy with "(Clone)" after its name. What pointed into this object points into the copy.</summary>
    public SceneObject Copy(SceneObject? under = null) => new Template(this).Copy(under);

    public string Path => Parent == null ? Name : $"{Parent.Path}/{Name}";

    public override string ToString() => Path;

    void MarkRemoved()
    {
        IsRemoved = true;
        IsOnInTree = false;
        for (int i = 0; i < _childCount; i++) _children[i].MarkRemoved();
    }

    /// <summary>All fields below have been set.</summary>
    internal void CallWired()
    {
        foreach (var component in _components.ToArray()) component.CallWired();
        for (int i = 0; i < _childCount; i++) _children[i].CallWired();
    }

    internal void Release()
    {
        foreach (var component in _components.ToArray()) component.CallDestroyed();
        for (int i = 0; i < _childCount; i++) _children[i].Release();
    }

    /// <summary>Calls a public operation by name on every component that has it; false when none has.</summary>
    public bool Call(string operation, string? with = null)
    {
        bool found = false;
        for (int i = 0; i < _components.Count; i++)
        {
            var component = _components[i];
            if (Operation.Find(component.GetType(), operation, with != null) is not { } known) continue;
            found = true;
            known.Call(component, with);
        }
        return found;
    }

    internal void Forget(Component component) => _components.Remove(component);

    void Leave()
    {
        if (Parent != null) Parent.DropChild(this);
        else Scene?.Drop(this);
    }

    void SetScene(Scene? scene)
    {
        Scene = scene;
        for (int i = 0; i < _childCount; i++) _children[i].SetScene(scene);
    }

    /// <summary>Marks everything first, so that hooks find whatever is on, then runs the hooks.</summary>
    internal void UpdateOnInTree()
    {
        if (MarkOnInTree()) CallSwitchHooks();
    }

    internal bool MarkOnInTree()
    {
        bool on = _isOn && !IsRemoved && (Parent?.IsOnInTree ?? Scene != null);
        if (on == IsOnInTree) return false;
        IsOnInTree = on;
        for (int i = 0; i < _childCount; i++) _children[i].MarkOnInTree();
        return true;
    }

    /// <summary>A hook may switch, add and remove, so each step looks at the state as it is by then.</summary>
    internal void CallSwitchHooks()
    {
        if (HidesOnceStarted && IsOnInTree)
        {
            HidesOnceStarted = false;
            World.SwitchOffOnceStarted(this);
        }
        if (_components.Count == 1) _components[0].UpdateActive();
        else if (_components.Count > 1)
            foreach (var component in _components.ToArray()) component.UpdateActive();

        var (children, count) = (_children, _childCount);
        for (int i = 0; i < count; i++)
            if (children[i]._isOn && children[i].Parent == this) children[i].CallSwitchHooks();
    }

    // The array is shared with walks under way: it only grows at its end, every other change makes a new one.
    void AddChild(SceneObject child)
    {
        if (_childCount == _children.Length) Array.Resize(ref _children, Math.Max(4, _childCount * 2));
        _children[_childCount++] = child;
        _childList = null;
    }

    void InsertChild(SceneObject child, int index)
    {
        if (index == _childCount)
        {
            AddChild(child);
            return;
        }
        var changed = new SceneObject[_childCount + 4];
        Array.Copy(_children, changed, index);
        changed[index] = child;
        Array.Copy(_children, index, changed, index + 1, _childCount - index);
        (_children, _childCount, _childList) = (changed, _childCount + 1, null);
    }

    void DropChild(SceneObject child)
    {
        int index = Array.IndexOf(_children, child, 0, _childCount);
        if (index < 0) return;
        var changed = new SceneObject[_childCount - 1];
        Array.Copy(_children, changed, index);
        Array.Copy(_children, index + 1, changed, index, _childCount - index - 1);
        (_children, _childCount, _childList) = (changed, _childCount - 1, null);
    }

    sealed class ChildList(SceneObject[] items, int count) : IReadOnlyList<SceneObject>
    {
        public int Count => count;
        public SceneObject this[int index] => (uint)index < (uint)count ? items[index] : throw new ArgumentOutOfRangeException(nameof(index));

        public IEnumerator<SceneObject> GetEnumerator()
        {
            for (int i = 0; i < count; i++) yield return items[i];
        }

        System.Collections.IEnumerator System.Collections.IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
