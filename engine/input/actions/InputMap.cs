/*
 * Groups actions that are switched together and keeps a static list of the maps that are on.
 * RunAll goes through that list and runs each action, which may call listeners that switch maps in
 * the middle of the round. Enable, Disable and RunAll are therefore ordered to stand being called
 * again from a listener.
 */
namespace Turf;

/// <summary>Actions that are on together, such as those of a match or of the menus.</summary>
public sealed class InputMap
{
    /// <summary>
    /// Turn is RunAll's reused copy of On, which saves a new list each round.
    /// </summary>
    static readonly List<InputMap> On = [], Turn = [];

    readonly List<InputBinding> _bindings = [];

    internal InputMap(InputAsset asset, string name, string id, IReadOnlyList<InputAction> actions)
    {
        (Asset, Name, Id, Actions) = (asset, name, id, actions);
        // Must precede any Begin or Run, which read the asset and player through the action's Map.
        foreach (var action in actions) action.Map = this;
    }

    public InputAsset Asset { get; }
    public string Name { get; }
    public string Id { get; }
    public IReadOnlyList<InputAction> Actions { get; }
    public IReadOnlyList<InputBinding> Bindings => _bindings;
    public bool IsEnabled { get; private set; }

    /// <summary>Whose devices it listens to; none: to all.</summary>
    internal PlayerInput? Player;

    public InputAction? Action(string nameOrId)
    {
        foreach (var action in Actions)
            if (action.Name == nameOrId || (action.Id == nameOrId && nameOrId != "")) return action;
        return null;
    }

    public void Enable()
    {
        if (IsEnabled) return;
        // Set before any listener can run, so one that calls Disable finds the map on.
        IsEnabled = true;
        On.Add(this);
        // Every action takes note of what is held before the first one performs.
        foreach (var action in Actions) action.Begin();
        foreach (var action in Actions)
            if (action.ChecksAtStart && IsEnabled) action.Run();
    }

    public void Disable()
    {
        if (!IsEnabled) return;
        // Cleared before Stop, whose Canceled listeners may call Disable again.
        IsEnabled = false;
        On.Remove(this);
        foreach (var action in Actions) action.Stop();
    }

    internal void Add(InputBinding binding)
    {
        _bindings.Add(binding);
        // A binding to an unknown action is listed but drives nothing.
        Action(binding.Action)?.Bind(binding);
    }

    internal static void RunAll()
    {
        // A map enabled during the round waits for the next one.
        Turn.Clear();
        Turn.AddRange(On);
        foreach (var map in Turn) // a listener may switch maps
            for (int i = 0; i < map.Actions.Count && map.IsEnabled; i++) map.Actions[i].Run();
    }

    internal static void Reset()
    {
        foreach (var map in On.ToArray()) map.Disable();
    }
}
