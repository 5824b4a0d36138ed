namespace Turf;

public enum ParameterKind { Float, Int, Bool, Trigger }

/// <summary>A value that steers an animator.</summary>
public sealed record AnimatorParameter(string Name, ParameterKind Kind, float Start)
{
    public int Hash { get; } = Animator.Hash(Name);

    /// <summary>No clip here writes parameters.</summary>
    public bool IsDrivenByCurve => false;
}

/// <summary>The states of an animator, the ways between them and the parameters that open these ways. Content: files with the ending ".animator".</summary>
public sealed class AnimatorController
{
    readonly Dictionary<int, int> _byHash = [];

    public string Name { get; }
    public IReadOnlyList<AnimatorParameter> Parameters { get; }
    internal StateLayer[] Layers { get; }

    /// <summary>Operations that a move's own events call: its contact, and the events with a text.</summary>
    internal string ContactOperation = "", TextOperation = "";

    static AnimatorController() => Content.Register(".animator", file => ControllerReader.Read(file.Address, file.Name, file.Text));

    internal AnimatorController(string name, IReadOnlyList<AnimatorParameter> parameters, StateLayer[] layers)
    {
        (Name, Parameters, Layers) = (name, parameters, layers);
        for (int i = 0; i < parameters.Count; i++) _byHash[parameters[i].Hash] = i;
    }

    internal bool MovesFigure => Array.Exists(Layers, layer => Array.Exists(layer.States, state => state.Gaits != null || state.Clip is { HasPoses: true }));

    internal bool HasGaits => Array.Exists(Layers[0].States, state => state.Gaits != null);

    /// <summary>-1 for an unknown one.</summary>
    internal int Number(int hash) => _byHash.TryGetValue(hash, out int number) ? number : -1;

    /// <summary>Names of states that saved replays can't tell apart.</summary>
    public IEnumerable<string> Clashes => Layers.SelectMany(layer => layer.States.GroupBy(state => (ushort)state.Hash))
        .Where(same => same.Count() > 1).Select(same => string.Join(", ", same.Select(state => state.Name)));
}

/// <summary>States of which one plays at a time, over the layers below.</summary>
sealed class StateLayer(string name, State[] states, float weight, BodyPart[] parts)
{
    public string Name => name;
    public State[] States => states;
    public float Weight => weight;

    /// <summary>The only bones that it moves.</summary>
    public BodyPart[] Parts => parts;

    /// <summary>Where it begins.</summary>
    public State Start = states[0];

    /// <summary>Ways out of every state that doesn't wait, by the trigger that opens them.</summary>
    public readonly Dictionary<int, List<Way>> ByTrigger = [];

    public State? Find(int hash)
    {
        foreach (var state in states)
            if (state.Hash == hash) return state;
        return null;
    }
}

sealed class State(string name)
{
    public string Name => name;
    public readonly int Hash = Animator.Hash(name);
    public string Tag = "";
    public Clip? Clip;
    public GaitBlend? Gaits;
    public float Speed = 1;
    public bool Waits; // triggers stay armed until it is over
    public readonly List<Way> Ways = [];

    public bool Loops => Gaits != null || Clip is { Loops: true };
    public float Seconds => Clip?.Seconds ?? 1;

    /// <summary>The last moment at which it calls something, as a share.</summary>
    public float LastEvent => Clip is { Events: [.., var last] } ? last.Time / Clip.Seconds : 0;
}

/// <summary>A way from one state to another.</summary>
sealed class Way(State to, string name, float seconds)
{
    public State To => to;
    public string Name => name;
    public float Seconds => seconds;

    /// <summary>Share of the state that must have played; 0 for none.</summary>
    public float After;
    public Condition[] When = [];
}

enum Compares { IsOn, IsOff, IsOver, IsUnder }

readonly record struct Condition(int Parameter, Compares How, float Than);
