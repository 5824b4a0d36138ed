using System.Collections;

namespace Turf;

/// <summary>A behaviour or a property of a scene object. The loop calls its hooks.</summary>
public abstract class Component
{
    SceneObject _object = null!;
    bool _isEnabled = true, _isCreated, _isStarted, _isRemoved, _isDestroyed;

    public SceneObject Object => _object;
    public Placement Place => _object.Place;

    /// <summary>Enabled, and its object on in the tree.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Disabled it gets no phase calls; its operations can still be called.</summary>
    [Authored]
    public bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            if (_isEnabled == value) return;
            _isEnabled = value;
            if (_object != null) UpdateActive();
        }
    }

    public bool IsStarted => _isStarted;

    internal bool IsCreated => _isCreated;

    internal bool HasRoutines;

    /// <summary>Fields from a scene, a template or code have been set.</summary>
    protected virtual void Wired() { }

    /// <summary>Once, when the object is first on in the tree; also while the component is disabled.</summary>
    protected virtual void Created() { }

    protected virtual void Enabled() { }
    protected virtual void Disabled() { }

    /// <summary>Once, before its first physics, frame or late call.</summary>
    protected virtual void Started() { }

    protected virtual void PhysicsStep() { }
    protected virtual void EachFrame() { }
    protected virtual void LateInFrame() { }

    /// <summary>At the end of the frame in which it was removed, and at shutdown.</summary>
    protected virtual void Destroyed() { }

    protected virtual void Quitting() { }
    protected virtual void FocusChanged(bool hasFocus) { }
    protected virtual void Paused(bool isPaused) { }

    /// <summary>A body of this object began to touch another.</summary>
    protected virtual void Touched(Contact contact) { }

    /// <summary>Once, when a zone (trigger) and a collider of this object begin to overlap.</summary>
    protected virtual void ZoneEntered(ZoneContact zone) { }

    /// <summary>Every physics step while they overlap.</summary>
    protected virtual void InZone(ZoneContact zone) { }

    /// <summary>Waits across frames; stops for good when the object is switched off or removed.</summary>
    public Routine Run(IEnumerator steps) => Routines.Run(this, steps);

    public void StopRoutines() => Routines.StopAllOf(this);

    public T? Get<T>() where T : class => _object.Get<T>();

    /// <summary>Calls a public operation without arguments by its name, after seconds of game time.</summary>
    public Pending CallLater(string operation, float seconds) => Later.Call(seconds, () =>
    {
        if (Operation.Find(GetType(), operation, withArgument: false) is { } known) known.Call(this, null);
        else Log.Error($"{this}: no operation \"{operation}\" to call");
    }, this, gameTime: true);

    /// <summary>Takes only this component off its object.</summary>
    public void Remove()
    {
        if (IsRemoved) return;
        _isRemoved = true;
        _isEnabled = false;
        UpdateActive();
        Routines.StopAllOf(this);
        _object.Forget(this);
        World.ReleaseLater(this);
    }

    internal bool IsRemoved => _isRemoved || _isDestroyed || _object.IsRemoved;

    public override string ToString() => $"{_object?.Path}:{GetType().Name}";

    internal void Join(SceneObject owner) => _object = owner;

    internal void UpdateActive()
    {
        if (_object.IsOnInTree && !_isCreated)
        {
            _isCreated = true;
            Guarded(static c => c.Created(), "Created");
        }
        if (!_object.IsOnInTree) Routines.StopAllOf(this);

        bool active = _isEnabled && _object.IsOnInTree;
        if (active == IsActive) return;
        IsActive = active;
        if (active)
        {
            World.Join(this);
            if (!_isStarted) World.StartSoon(this);
            Guarded(static c => c.Enabled(), "Enabled");
        }
        else
        {
            World.Leave(this);
            Guarded(static c => c.Disabled(), "Disabled");
        }
    }

    internal void CallWired() => Guarded(static c => c.Wired(), "Wired");

    internal void CallStarted()
    {
        if (_isStarted || !IsActive) return;
        _isStarted = true;
        Guarded(static c => c.Started(), "Started");
    }

    internal void CallPhysicsStep() => PhysicsStep();
    internal void CallEachFrame() => EachFrame();
    internal void CallLateInFrame() => LateInFrame();
    internal void CallTouched(Contact contact) => Touched(contact);
    internal void CallZoneEntered(ZoneContact zone) => ZoneEntered(zone);
    internal void CallInZone(ZoneContact zone) => InZone(zone);
    internal void CallQuitting() => Guarded(static c => c.Quitting(), "Quitting");
    internal void CallFocusChanged(bool hasFocus) => Guarded(hasFocus ? static c => c.FocusChanged(true) : static c => c.FocusChanged(false), "FocusChanged");
    internal void CallPaused(bool isPaused) => Guarded(isPaused ? static c => c.Paused(true) : static c => c.Paused(false), "Paused");

    internal void CallDestroyed()
    {
        if (_isDestroyed) return;
        _isDestroyed = true;
        if (_isCreated) Guarded(static c => c.Destroyed(), "Destroyed");
    }

    void Guarded(Action<Component> hook, string name)
    {
        try { hook(this); }
        catch (Exception e) { Log.Error($"{this}: {name} failed", e); }
    }
}
