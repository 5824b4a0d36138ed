/*
 * Gives each local player his own actions, one current map and a control scheme that follows the
 * device in use. Created claims the asset's maps for the player, Enabled lists him and turns his
 * map on, and Disabled undoes both while remembering the map's name. FollowDevices goes through
 * the listed players and changes the binding mask of whoever touched another device.
 */
namespace Turf;

/// <summary>One local player's actions. Only those of the current map perform. Outlives scenes, because the game listens to each action once a run.</summary>
public sealed class PlayerInput : Component
{
    /// <summary>
    /// Holds enabled players only, so its count, which decides how devices are shared, changes as
    /// players come and go.
    /// </summary>
    static readonly List<PlayerInput> Players = [];

    public int Index;
    public InputAsset Actions = null!;

    /// <summary>Current from the start.</summary>
    public string DefaultMap = "";

    string _map = "";

    /// <summary>By index.</summary>
    public static IReadOnlyList<PlayerInput> All => Players;

    /// <summary>The control scheme of the device used last.</summary>
    public string Scheme { get; private set; } = "";

    public string CurrentMap
    {
        get => _map;
        set
        {
            if (_map == value) return;
            // Looked up before the old map is switched off, so a wrong name leaves the current map
            // running.
            if (Actions.Map(value) is not { } next)
            {
                Log.Error($"{this}: no input map \"{value}\"");
                return;
            }
            // Listeners told of a cancel here still see the old name in CurrentMap. An inactive
            // player only stores the new name, and Enabled turns that map on later.
            Actions.Map(_map)?.Disable();
            _map = value;
            if (IsActive) next.Enable();
        }
    }

    public static PlayerInput? Of(int index) => Players.Find(player => player.Index == index);

    protected override void Created()
    {
        // Must come before the maps are claimed, or this player would take over the maps of the
        // one who already uses the asset.
        if (Players.Exists(other => other.Actions == Actions)) Actions = Actions.Copy();
        foreach (var map in Actions.Maps) map.Player = this;
        Object.SurvivesSceneLoads = true;
    }

    protected override void Enabled()
    {
        Players.Add(this);
        Players.Sort(static (a, b) => a.Index.CompareTo(b.Index));
        // The mask is set before a map is enabled, because enabling already reads the controls.
        if (Scheme == "") Use(Actions.Schemes.Count > 0 ? Actions.Schemes[0] : null);
        // The first time, the setter picks and enables the map. On later times the name is known
        // and the setter would return early, so the map is enabled directly.
        if (_map == "" && (DefaultMap != "" ? DefaultMap : Actions.Maps.Count > 0 ? Actions.Maps[0].Name : "") is { Length: > 0 } first) CurrentMap = first;
        else Actions.Map(_map)?.Enable();
    }

    protected override void Disabled()
    {
        Players.Remove(this);
        Actions.Map(_map)?.Disable();
    }

    internal static void FollowDevices()
    {
        // Without a used device or a scheme that lists it, the player keeps his scheme.
        foreach (var player in Players)
            if (player.DeviceInUse() is { } device && player.SchemeFor(device) is { } scheme) player.Use(scheme);
    }

    void Use(ControlScheme? scheme)
    {
        Scheme = scheme?.Name ?? "";
        // Without a scheme the mask is null and every group counts.
        Actions.BindingMask = scheme?.BindingGroup;
    }

    string? DeviceInUse()
    {
        // Pads are asked first, so a used pad wins over keys in the same round.
        foreach (var pad in InputFeed.GamepadList)
            if ((Players.Count < 2 || pad.Index == Index) && pad.IsUsed) return "<Gamepad>";
        // Players after the first have only their pad, matching how the keyboard is shared in
        // DeviceControl.
        if (Players.Count > 1 && Index > 0) return null;
        if (InputFeed.HasFinger) return "<Touchscreen>";
        // The mouse has no name of its own here: its buttons and movement count as "<Keyboard>".
        return InputFeed.Keys.AnyDown || InputFeed.Buttons.AnyDown || Input.PointerMove != default ? "<Keyboard>" : null;
    }

    ControlScheme? SchemeFor(string device)
    {
        foreach (var scheme in Actions.Schemes)
            if (scheme.Devices.Contains(device)) return scheme;
        return null;
    }
}
