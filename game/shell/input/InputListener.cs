using Turf;

namespace Touchline;

/// <summary>
/// Listens to named actions of one player. All listeners share one table: the callback registered last is asked first
/// and may keep the action from the others.
/// </summary>
public class InputListener
{
    const int MAX_CONTROLLER = 4;

    /// <summary>True: nobody else gets this action.</summary>
    public delegate bool InputEntry(ActionEvent action);

    sealed record Entries(PlayerInput Player, List<InputEntry> List);

    static readonly Dictionary<string, Entries> registeredActions = [];

    readonly Dictionary<string, InputEntry> myRegistrations = [];
    readonly string actionMap;

    public InputListener(string actionMap, int playerIndex)
    {
        Log.Debug($"[InputListener] Player: {playerIndex}");
        if (playerIndex is < 0 or >= MAX_CONTROLLER) Log.Error($"[InputListener] Maximum {MAX_CONTROLLER} players allowed to join the game.");
        this.actionMap = actionMap;
        BoundInput = PlayerInput.Of(playerIndex);
    }

    public PlayerInput? BoundInput { get; }

    public void RegisterAction(string actionId, InputEntry callback)
    {
        if (BoundInput == null) return;
        var map = BoundInput.Actions.Map(actionMap) ?? throw new ArgumentException($"There is no input map {actionMap}");
        if (map.Action(actionId) is not { } action)
        {
            Log.Warn($"[InputListener] Action Id is not found {actionId}");
            return;
        }
        EntriesOf(action, BoundInput).List.Add(callback);
        myRegistrations.Add(actionId, callback);
    }

    public virtual void Clear()
    {
        foreach (var (actionId, callback) in myRegistrations) registeredActions[actionId].List.Remove(callback);
        myRegistrations.Clear();
    }

    /// <summary>An action is hooked once a run, by its name; again only when its player has gone.</summary>
    static Entries EntriesOf(InputAction action, PlayerInput player)
    {
        if (registeredActions.TryGetValue(action.Name, out var known) && known.Player.IsPresent()) return known;
        var entries = registeredActions[action.Name] = new(player, known?.List ?? []);
        action.Performed -= InputCallback; // another player may have used the same asset
        action.Performed += InputCallback;
        Log.Debug($"[{action.Name}] Listening...");
        return entries;
    }

    public static void InputCallback(ActionEvent context)
    {
        var callbacks = registeredActions[context.Name].List;
        for (int i = callbacks.Count - 1; i >= 0; i--)
            if (i < callbacks.Count && callbacks[i](context)) return; // a callback may clear its listener
    }
}
