/*
 * Turns binding paths into controls that are polled, not listened to. Of keeps one control for
 * each path text, and Make picks the delegate that reads it, so names are matched once and a later
 * Read only asks Input or the gamepads for their present state. Each reading is a Vector2: a
 * button gives 1 or 0 in X, a stick or pointer fills both axes. The player passed to Read decides
 * which keyboard and gamepads may answer, so the cached controls hold no state of a player.
 */
using System.Numerics;

namespace Turf;

/// <summary>A control of a device by its path, such as "&lt;Keyboard&gt;/upArrow" or "&lt;Gamepad&gt;/leftStick/up". Devices that can't be here rest at zero.</summary>
sealed class DeviceControl
{
    /// <summary>
    /// Keyed by the path as written, not by Key: two spellings of one control give two objects
    /// whose Key is equal. Entries stay for the whole run.
    /// </summary>
    static readonly Dictionary<string, DeviceControl> Known = [];

    readonly Func<PlayerInput?, Vector2> _read;

    /// <summary>The same for two paths to one control.</summary>
    public readonly string Key;

    DeviceControl(string key, Func<PlayerInput?, Vector2> read) => (Key, _read) = (key, read);

    /// <summary>
    /// A null player stands for no restriction: the keyboard and gamepads answer whoever they
    /// belong to.
    /// </summary>
    public Vector2 Read(PlayerInput? player) => _read(player);

    public static DeviceControl Of(string path)
    {
        if (!Known.TryGetValue(path, out var known)) Known[path] = known = Make(path);
        return known;
    }

    static DeviceControl Make(string path)
    {
        // Only the first slash divides: "<Gamepad>/leftStick/up" gives the device "<Gamepad>" and
        // the control "leftStick/up". A path without a slash is all device, with an empty control.
        int slash = path.IndexOf('/');
        string device = slash < 0 ? path : path[..slash], control = slash < 0 ? "" : path[(slash + 1)..];
        // The order of the cases counts. The touch "press" case must stand before the general
        // touch case, which would take it as a place. A keyboard path whose key is unknown fails
        // its guard and falls to the last case, which rests at zero under its own path.
        return device switch
        {
            "<Keyboard>" when KeyOf(control) is not Turf.Key.None and var key => new("key " + key, player => Pressed(Holds(player, key))),
            "<Mouse>" => Mouse(control),
            "<Touchscreen>" when control.EndsWith("press", StringComparison.Ordinal) => new("touch", static _ => Pressed(Input.Touches.Count > 0 && Input.Touches[0].Phase != TouchPhase.Ended)),
            "<Touchscreen>" => new("touch place", static _ => Input.Touches.Count > 0 ? Input.Touches[0].Position : default),
            "<Gamepad>" => Pad(control, isXbox: false),
            "<XInputController>" => Pad(control, isXbox: true),
            "*" when control == "{Submit}" => new("submit", static player => Pressed(Holds(player, Turf.Key.Enter) || Holds(player, Turf.Key.NumpadEnter) || AnyPad(player, PadButton.South))),
            "*" when control == "{Cancel}" => new("cancel", static player => Pressed(Holds(player, Turf.Key.Escape) || AnyPad(player, PadButton.East))),
            _ => new(path, static _ => default)
        };
    }

    /// <summary>
    /// Names that match no case, "position" among them, read the pointer's place.
    /// </summary>
    static DeviceControl Mouse(string control) => control switch
    {
        "leftButton" => new("mouse 0", static _ => Pressed(Input.PointerHeld(0))),
        "rightButton" => new("mouse 1", static _ => Pressed(Input.PointerHeld(1))),
        "middleButton" => new("mouse 2", static _ => Pressed(Input.PointerHeld(2))),
        "scroll" => new("wheel", static _ => new(0, Input.Wheel)),
        "delta" => new("mouse movement", static _ => Input.PointerMove),
        _ => new("pointer", static _ => Input.Pointer)
    };

    /// <summary>The strongest of the player's gamepads.</summary>
    static DeviceControl Pad(string control, bool isXbox)
    {
        // "leftStick/up" splits into exactly two parts and becomes half an axis. "dpad/up" has two
        // parts as well, but its first is no stick, so it goes on to ButtonOf. The stick pattern
        // takes any second part, since Towards has a case for the rest.
        Func<Gamepad, Vector2> read = control switch
        {
            "leftStick" => static pad => ActionControl.OutOfDeadZone(pad.LeftStick),
            "rightStick" => static pad => ActionControl.OutOfDeadZone(pad.RightStick),
            "dpad" => static pad => Arrows(pad),
            _ when control.Split('/') is [("leftStick" or "rightStick") and var stick, var way] => pad => Towards(ActionControl.OutOfDeadZone(stick == "leftStick" ? pad.LeftStick : pad.RightStick), way),
            _ when ButtonOf(control) is { } button => pad => Pressed(pad.Held(button)),
            _ => static _ => default
        };
        return new("pad " + control, player =>
        {
            // Starts at zero and yields only to a longer value, so of two equal pads the first in
            // the list wins, and without a fitting pad the control rests. Squared lengths order
            // the same as lengths and need no root.
            var strongest = Vector2.Zero;
            foreach (var pad in InputFeed.GamepadList)
                if ((!isXbox || IsXbox(pad)) && Plays(player, pad) && read(pad) is var value && value.LengthSquared() > strongest.LengthSquared()) strongest = value;
            return strongest;
        });
    }

    /// <summary>
    /// A press lies along X with Y at 0, so ActionEvent.Value returns it as a plain 1.
    /// </summary>
    static Vector2 Pressed(bool isHeld) => isHeld ? Vector2.UnitX : default;

    /// <summary>With several players the keyboard belongs to the first, and each has the gamepad of his place. A text field takes the keys.</summary>
    static bool Holds(PlayerInput? player, Key key) => Input.Held(key) && !InputFeed.IsTyping(key) && (player == null || player.Index == 0 || PlayerInput.All.Count < 2);

    /// <summary>
    /// From two players on, a pad answers only the player whose index equals its own; a lone player
    /// may use any of them.
    /// </summary>
    static bool Plays(PlayerInput? player, Gamepad pad) => player == null || PlayerInput.All.Count < 2 || pad.Index == player.Index;

    static bool IsXbox(Gamepad pad) => pad.Name.Contains("xbox", StringComparison.OrdinalIgnoreCase) || pad.Name.Contains("x-box", StringComparison.OrdinalIgnoreCase) || pad.Name.Contains("xinput", StringComparison.OrdinalIgnoreCase);

    static bool AnyPad(PlayerInput? player, PadButton button)
    {
        foreach (var pad in InputFeed.GamepadList)
            if (Plays(player, pad) && pad.Held(button)) return true;
        return false;
    }

    static Vector2 Arrows(Gamepad pad)
    {
        // Opposite buttons cancel to 0. Up with right gives (1, 1), whose squared length 2 is cut
        // to about (0.71, 0.71), so a diagonal is no stronger than a straight push. A resting pad
        // stays out of Normalize, which would divide by zero.
        var way = new Vector2((pad.Held(PadButton.Right) ? 1 : 0) - (pad.Held(PadButton.Left) ? 1 : 0), (pad.Held(PadButton.Up) ? 1 : 0) - (pad.Held(PadButton.Down) ? 1 : 0));
        return way.LengthSquared() > 1 ? Vector2.Normalize(way) : way;
    }

    /// <summary>
    /// Half of one axis as a button-like value: a stick at (-0.8, 0.3) gives 0.8 for "left", 0.3
    /// for "up" and 0 for "down". A way that isn't named here reads as right.
    /// </summary>
    static Vector2 Towards(Vector2 stick, string way) => new(MathF.Max(0, way switch { "up" => stick.Y, "down" => -stick.Y, "left" => -stick.X, _ => stick.X }), 0);

    static PadButton? ButtonOf(string control) => control switch
    {
        "buttonSouth" => PadButton.South,
        "buttonEast" => PadButton.East,
        "buttonWest" => PadButton.West,
        "buttonNorth" => PadButton.North,
        "leftShoulder" => PadButton.LeftShoulder,
        "rightShoulder" => PadButton.RightShoulder,
        "leftTrigger" => PadButton.LeftTrigger,
        "rightTrigger" => PadButton.RightTrigger,
        "start" => PadButton.Start,
        "select" => PadButton.Select,
        "leftStickPress" => PadButton.LeftStick,
        "rightStickPress" => PadButton.RightStick,
        "dpad/up" => PadButton.Up,
        "dpad/down" => PadButton.Down,
        "dpad/left" => PadButton.Left,
        "dpad/right" => PadButton.Right,
        _ => null
    };

    static Key KeyOf(string control)
    {
        // Digits go first because Enum.TryParse would take "5" for the number of a member instead
        // of its name.
        if (control.Length == 1 && char.IsAsciiDigit(control[0])) return Enum.Parse<Key>("Digit" + control);
        // Cuts the five letters of "Arrow": "upArrow" becomes "up", which the parse below matches
        // whatever its case.
        if (control.EndsWith("Arrow", StringComparison.Ordinal)) control = control[..^5];
        control = control switch { "leftCtrl" => "LeftControl", "rightCtrl" => "RightControl", _ => control };
        // None makes the keyboard case in Make fail its guard, so an unknown key rests at zero
        // instead of throwing.
        return Enum.TryParse<Key>(control, ignoreCase: true, out var key) ? key : Turf.Key.None;
    }
}
