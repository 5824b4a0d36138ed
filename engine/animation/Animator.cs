using System.Numerics;

namespace Turf;

/// <summary>Where one layer of an animator is.</summary>
public readonly record struct StateInfo(int Hash, string Name, string Tag, float NormalisedTime, float Length, bool Loops)
{
    public bool Is(string name) => Hash == Animator.Hash(name);
}

/// <summary>Plays the clips of a controller, on a human figure or on any object, and calls the clips' events.</summary>
public sealed class Animator : Component
{
    static readonly HashSet<(string Controller, string Operation)> Unheard = [];

    readonly List<int> _fired = []; // triggers, oldest first
    float[] _parameters = [];
    PlayingLayer[] _layers = [];
    Figure? _figure;
    PoseGoals? _goals;
    IBendsPose? _bender;
    ITakesRootMotion? _carrier;
    readonly PoseBlend _blend = new();
    readonly Pose _clipPose = new(), _pose = new(), _drawnPose = new();
    Stride? _stride;
    Vector3 _ball;
    float _held;
    (int State, float Seconds) _headStart;
    bool _isBlended, _isBent, _isDrawn, _startsOver = true;

    public AnimatorController? Controller;
    public float Speed = 1;
    public bool OnRealTime;
    public bool EventsOn = true;

    /// <summary>Walks and runs go by the parameters and not by how the figure moves over the grass.</summary>
    public bool RunsOnTheSpot;

    /// <summary>The first counts as 1; others play over it.</summary>
    public float[] LayerWeights = [];

    /// <summary>One number names a parameter, a trigger and the state of the same name. Saved replays rely on it.</summary>
    public static int Hash(string name)
    {
        uint hash = 2166136261;
        foreach (char c in name) hash = (hash ^ c) * 16777619;
        return (int)hash;
    }

    public IReadOnlyList<AnimatorParameter> Parameters => Controller?.Parameters ?? [];

    /// <summary>Stays armed until a way uses it.</summary>
    public void Fire(int trigger)
    {
        if (Number(trigger) is not (>= 0 and var number) || Parameters[number].Kind != ParameterKind.Trigger || _parameters[number] != 0) return;
        _parameters[number] = 1;
        _fired.Add(number);
    }

    public void Fire(string trigger) => Fire(Hash(trigger));

    /// <summary>A state that a trigger opens leaves out its first seconds, once.</summary>
    public void GiveHeadStart(int state, float seconds) => _headStart = (state, seconds);

    internal float TakeHeadStart(State state)
    {
        var (hash, seconds) = _headStart;
        _headStart = default;
        return hash == state.Hash ? Math.Clamp(seconds / state.Seconds, 0, 1) : 0;
    }

    public void Unfire(int trigger)
    {
        if (Number(trigger) is >= 0 and var number && _fired.Remove(number)) _parameters[number] = 0;
    }

    public void Set(int name, float value)
    {
        if (Number(name) is not (>= 0 and var number)) return;
        if (Parameters[number].Kind != ParameterKind.Trigger) _parameters[number] = value;
        else if (value != 0) Fire(name);
        else Unfire(name);
    }

    public void Set(int name, bool value) => Set(name, value ? 1f : 0f);
    public void Set(int name, int value) => Set(name, (float)value);

    public float GetFloat(int name) => Number(name) is >= 0 and var number ? _parameters[number] : 0;
    public bool GetBool(int name) => GetFloat(name) != 0;
    public int GetInt(int name) => (int)GetFloat(name);

    public StateInfo Current(int layer = 0) => IsPlaying(layer) ? _layers[layer].Current : default;

    /// <summary>The state that is being entered.</summary>
    public StateInfo? Next(int layer = 0) => IsPlaying(layer) ? _layers[layer].Next : null;

    public string? TransitionName(int layer = 0) => IsPlaying(layer) ? _layers[layer].TransitionName : null;
    public bool IsInTransition(int layer = 0) => IsPlaying(layer) && _layers[layer].Next != null;

    /// <summary>Shows at the next evaluation.</summary>
    public void Play(int state, int layer = 0, float normalisedTime = 0) => Fade(state, 0, layer, normalisedTime);

    public void Fade(int state, float seconds, int layer = 0, float normalisedTime = 0)
    {
        if (IsPlaying(layer) && _layers[layer].Layer.Find(state) is { } found) _layers[layer].Ask(found, seconds, normalisedTime);
    }

    public bool HasState(int layer, int state) => IsPlaying(layer) && _layers[layer].Layer.Find(state) != null;

    /// <summary>The whole number of a state from the half that replays carry.</summary>
    public int? StateByLow16(int layer, ushort bits)
    {
        if (IsPlaying(layer))
            foreach (var state in _layers[layer].Layer.States)
                if ((ushort)state.Hash == bits) return state.Hash;
        return null;
    }

    public int Layer(string name) => Controller == null ? -1 : Array.FindIndex(Controller.Layers, layer => layer.Name == name);

    /// <summary>Default state, default parameters.</summary>
    public void StartOver()
    {
        _startsOver = false;
        if (Controller == null) return;
        if (HasNewController)
        {
            OwnTime = Animators.NextOwnTime();
            _parameters = new float[Controller.Parameters.Count];
            _layers = [.. Controller.Layers.Select(layer => new PlayingLayer(this, layer, _parameters))];
            LayerWeights = [.. Controller.Layers.Select((layer, i) => i < LayerWeights.Length ? LayerWeights[i] : layer.Weight)];
        }
        _fired.Clear();
        for (int i = 0; i < _parameters.Length; i++) _parameters[i] = Controller.Parameters[i].Start;
        foreach (var layer in _layers) layer.StartOver();
        _stride = Controller.HasGaits ? new() : null;
        Changed();
    }

    /// <summary>Applies requests, parameters and pose at once; with 0 seconds no event fires.</summary>
    public void Evaluate(float seconds)
    {
        Step(seconds);
        if (seconds > 0 || Stride != null || !IsReady) return;
        foreach (var layer in _layers) layer.ShowGaitsAtOnce();
    }

    void Step(float seconds)
    {
        if (!IsReady) return;
        foreach (var layer in _layers) layer.ChooseWay(_fired);
        if (seconds > 0) Stride?.Follow(Place, seconds, _layers[0].GaitShare);
        if (seconds > 0)
            foreach (var layer in _layers) layer.Advance(seconds);
        foreach (var layer in _layers) layer.ShowValues();
        Changed();
        if (seconds <= 0) return;

        Carry(seconds);
        if (EventsOn)
            foreach (var layer in _layers)
                if (layer.Due is ({ Events.Count: > 0 } clip, var from, var to)) Call(clip, from, to);
        Bend(seconds);
    }

    /// <summary>How a figure with gaits really moves.</summary>
    internal Stride? Stride => RunsOnTheSpot ? null : _stride;

    /// <summary>Seconds by which its standing clips are ahead: men side by side don't breathe as one.</summary>
    internal float OwnTime { get; private set; }

    internal void Run()
    {
        float seconds = (OnRealTime ? Clock.RealFrameTime : Clock.FrameTime) * Speed;
        Step(MathF.Max(0, seconds));
    }

    /// <summary>A bone's object, on a human figure.</summary>
    public SceneObject? Bone(BodyPart part) => TheFigure?[part];

    /// <summary>Follows the ball as the clips show it; at his feet where they don't.</summary>
    public SceneObject? ClipBall => TheFigure?.Ball;

    /// <summary>How firmly the clips' hands hold that ball, up to 1.</summary>
    public float ClipHold
    {
        get
        {
            _ = ClipPose;
            return _held;
        }
    }

    /// <summary>
    /// World matrices of all bones at once, in the order of <see cref="BodyPart"/>: the quick way for drawing.
    /// Multiply each with <see cref="Human.InverseBind"/> first. False when this animator moves no human figure.
    /// </summary>
    public bool ReadPose(Span<Matrix4x4> world)
    {
        TheFigure?.Read(world);
        return _figure != null;
    }

    /// <summary>Goals of the last step. Somebody else's pose pass may write them, as that of a body does for its head.</summary>
    public PoseGoals Goals => _goals ??= new(this);

    protected override void Wired()
    {
        if (Controller != null) _startsOver = true;
    }

    protected override void Enabled()
    {
        Animators.Join(this);
        if (_startsOver) StartOver();
        _bender = Object.Get<IBendsPose>();
        _carrier = Object.Get<ITakesRootMotion>();
    }

    /// <summary>Switched off with its object, an animator forgets where it was.</summary>
    protected override void Disabled()
    {
        Animators.Leave(this);
        if (!Object.IsOnInTree) _startsOver = true;
    }

    /// <summary>Pose of the clips alone.</summary>
    internal Pose ClipPose
    {
        get
        {
            if (_isBlended) return _clipPose;
            _isBlended = true;
            _blend.Clear();
            if (_layers.Length > 0) _layers[0].AddTo(_blend);
            _blend.Finish(_clipPose, out _ball);
            _held = _blend.Held;
            Stride?.Turn(_clipPose, _layers[0].GaitShare);
            for (int i = 1; i < _layers.Length; i++)
                if (LayerWeights[i] > 0) AddLayer(_layers[i], LayerWeights[i]);
            return _clipPose;
        }
    }

    /// <summary>Pose with all goals worked in: what the bones get.</summary>
    internal Pose PoseNow(out Vector3 ball)
    {
        var clips = ClipPose;
        ball = _ball;
        if (_goals is not { AreSet: true }) return clips;
        if (_isBent) return _pose;
        _isBent = true;
        clips.CopyTo(_pose);
        _goals.WorkInto(_pose);
        return _pose;
    }

    /// <summary>The same with the feet where they stand. That depends on how often he is drawn, so it never reaches the bones that the game plays with.</summary>
    internal Pose DrawnPose
    {
        get
        {
            if (Stride is not { } stride) return PoseNow(out _);
            if (_isDrawn) return _drawnPose;
            _isDrawn = true;
            ClipPose.CopyTo(_drawnPose);
            stride.Feet.Plant(_drawnPose, Place, stride.Pace, runs: _layers[0].GaitShare > 0.5f);
            if (_goals is { AreSet: true }) _goals.WorkInto(_drawnPose);
            return _drawnPose;
        }
    }

    void AddLayer(PlayingLayer layer, float weight)
    {
        _blend.Clear();
        layer.AddTo(_blend);
        _blend.Finish(_pose, out _);
        foreach (var part in layer.Layer.Parts) _clipPose[part] = Quaternion.Slerp(_clipPose[part], _pose[part], Math.Min(1, weight));
    }

    bool IsPlaying(int layer)
    {
        _ = IsReady; // a start that is due comes before the question or request
        return (uint)layer < (uint)_layers.Length;
    }

    bool HasNewController => _layers.Length == 0 || _layers[0].Layer != Controller!.Layers[0];

    /// <summary>On in the tree, with a controller; a disabled one can still be moved by hand.</summary>
    bool IsReady
    {
        get
        {
            if (Controller == null || !Object.IsOnInTree) return false;
            if (_startsOver || HasNewController) StartOver();
            return true;
        }
    }

    int Number(int hash) => IsReady ? Controller!.Number(hash) : -1;

    Figure? TheFigure => _figure ??= Controller is { MovesFigure: true } ? new(this) : null;

    void Changed()
    {
        _isBlended = _isBent = _isDrawn = false;
        _figure?.Await();
    }

    /// <summary>Calls what lies between two moments, over as many passes as they span.</summary>
    void Call(Clip clip, float from, float to)
    {
        int last = clip.Loops ? (int)(to / clip.Seconds) : 0;
        for (int pass = clip.Loops ? (int)(from / clip.Seconds) : 0; pass <= last; pass++)
            for (int i = 0; i < clip.Events.Count; i++)
            {
                float at = pass * clip.Seconds + clip.Events[i].Time;
                if (at >= from && at < to) Call(clip.Events[i]);
            }
    }

    void Call(ClipEvent e)
    {
        string operation = e.Operation != "" ? e.Operation : e.Text == null ? Controller!.ContactOperation : Controller!.TextOperation;
        if (operation == "") return;
        bool isKnown = false;
        var components = Object.ComponentList;
        for (int i = 0; i < components.Count; i++)
        {
            if (Operation.Find(components[i].GetType(), operation, e.Text != null) is not { } found) continue;
            isKnown = true;
            try { found.Call(components[i], e.Text); }
            catch (Exception failure) { Log.Error($"{components[i]}: {operation}({e.Text}) failed, called by a clip", failure); }
        }
        if (!isKnown && Unheard.Add((Controller!.Name, operation))) Log.Warn($"{this}: nothing here has the operation {operation} that a clip calls");
    }

    void Carry(float seconds)
    {
        if (_carrier == null) return;
        var (way, turn) = _layers[0].Travel(seconds);
        if (way != Vector3.Zero || turn != 0) _carrier.Move(Place.DirectionToWorld(way), Joints.Turn(0, turn, 0));
    }

    void Bend(float seconds)
    {
        if (_bender != null)
        {
            Goals.Clear();
            _bender.Bend(Goals);
        }
        _goals?.Hold(seconds);
    }
}

/// <summary>Takes the movement that a clip gives the whole figure.</summary>
public interface ITakesRootMotion
{
    void Move(Vector3 positionDelta, Quaternion rotationDelta);
}
