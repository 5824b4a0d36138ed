/*
 * Polls Raylib once a frame and passes the results to InputFeed in the engine's own codes and
 * coordinates. Read is the entry; it handles a change of focus before any device, so that held
 * input is let go first. Tapped keys, fingers and pad names are remembered between frames, because
 * Raylib mostly tells what is down now, while the engine must also hear of lifted fingers and
 * unplugged pads. Mouse buttons come from the queue of ButtonChanges where that can listen, and
 * from Raylib's state elsewhere.
 */
using System.Numerics;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>Hands keyboard, pointer, touches and gamepads to the engine as they are. A tap within one frame goes down in this frame and up in the next.</summary>
sealed class Devices
{
    const int MostPads = 4;

    static readonly (KeyboardKey From, Key To)[] Keys = [.. MapKeys()];

    static readonly (GamepadButton From, PadButton To)[] PadButtons =
    [
        (GamepadButton.RightFaceDown, PadButton.South), (GamepadButton.RightFaceRight, PadButton.East),
        (GamepadButton.RightFaceLeft, PadButton.West), (GamepadButton.RightFaceUp, PadButton.North),
        (GamepadButton.LeftTrigger1, PadButton.LeftShoulder), (GamepadButton.RightTrigger1, PadButton.RightShoulder),
        (GamepadButton.LeftTrigger2, PadButton.LeftTrigger), (GamepadButton.RightTrigger2, PadButton.RightTrigger),
        (GamepadButton.MiddleLeft, PadButton.Select), (GamepadButton.MiddleRight, PadButton.Start),
        (GamepadButton.LeftThumb, PadButton.LeftStick), (GamepadButton.RightThumb, PadButton.RightStick),
        (GamepadButton.LeftFaceUp, PadButton.Up), (GamepadButton.LeftFaceDown, PadButton.Down),
        (GamepadButton.LeftFaceLeft, PadButton.Left), (GamepadButton.LeftFaceRight, PadButton.Right)
    ];

    /// <summary>
    /// Fingers down at the last call and at this one; the difference tells which were lifted.
    /// </summary>
    readonly HashSet<int> _fingers = [], _fingersNow = [];
    readonly string?[] _pads = new string?[MostPads]; // names of those plugged in
    /// <summary>
    /// Presses heard but not yet passed on. One may wait here for a frame while its key is still
    /// held in the engine.
    /// </summary>
    readonly HashSet<KeyboardKey> _tapped = [];
    /// <summary>
    /// Runs while GameWindow is being constructed, after InitWindow, since Listen needs an open
    /// window.
    /// </summary>
    readonly bool _hearsButtons = ButtonChanges.Listen();
    bool _hadFocus = true;

    public void Read()
    {
        bool hasFocus = Raylib.IsWindowFocused();
        if (hasFocus != _hadFocus)
        {
            _hadFocus = hasFocus;
            // The release of a held key may go to another window, and the key would then stay down
            // here.
            if (!hasFocus) InputFeed.ReleaseAll();
            World.TellFocus(hasFocus);
        }
        ReadKeys();
        ReadPointer();
        ReadTouches();
        for (int i = 0; i < MostPads; i++) ReadPad(i);
    }

    void ReadKeys()
    {
        // The library's queue gives 0 once it is empty. It also holds presses whose key is already
        // up again, which IsKeyDown would miss.
        for (int pressed = Raylib.GetKeyPressed(); pressed > 0; pressed = Raylib.GetKeyPressed()) _tapped.Add((KeyboardKey)pressed);
        // A tap within one frame: Remove finds it and the key goes down; in the next frame it is
        // held, neither down nor tapped, and goes up. A second tap meanwhile also sends it up
        // first, but stays in _tapped and presses it again a frame later.
        foreach (var (from, to) in Keys)
        {
            if (Input.Held(to)) InputFeed.Key(to, Raylib.IsKeyDown(from) && !_tapped.Contains(from)); // a new press needs a release first
            else InputFeed.Key(to, _tapped.Remove(from) || Raylib.IsKeyDown(from));
        }
        // The queue holds Unicode code points; one above 0xFFFF, such as an emoji, becomes two
        // chars of one string.
        for (int typed = Raylib.GetCharPressed(); typed > 0; typed = Raylib.GetCharPressed()) InputFeed.Text(char.ConvertFromUtf32(typed));
    }

    void ReadPointer()
    {
        // A press and a release within one frame are spread over two calls, as the second change
        // stays in the queue.
        bool hasChanged = ButtonChanges.Waiting.TryDequeue(out var change); // one a frame, at the place where it happened
        // The pointer moves before its button changes, so that a click counts at its own place.
        InputFeed.Pointer(FromBottom(hasChanged ? change.Place : Raylib.GetMousePosition()));
        if (hasChanged) InputFeed.Button(change.Button, change.IsHeld);
        // Polling is the fallback alone: beside the queue, the current state could contradict a
        // change still waiting there.
        if (!_hearsButtons)
            for (int button = 0; button < 3; button++) InputFeed.Button(button, Raylib.IsMouseButtonDown((MouseButton)button));
        InputFeed.Wheel(Raylib.GetMouseWheelMove());
    }

    void ReadTouches()
    {
        _fingersNow.Clear();
        for (int i = 0; i < Raylib.GetTouchPointCount(); i++)
        {
            int finger = Raylib.GetTouchPointId(i);
            _fingersNow.Add(finger);
            InputFeed.Touch(finger, FromBottom(Raylib.GetTouchPosition(i)), true);
        }
        // After fingers 1 and 2, a frame with only 2 reports 1 as lifted. Its last place isn't
        // kept, so the pointer's goes along.
        foreach (int finger in _fingers)
            if (!_fingersNow.Contains(finger)) InputFeed.Touch(finger, Input.Pointer, false);
        _fingers.Clear();
        foreach (int finger in _fingersNow) _fingers.Add(finger);
    }

    void ReadPad(int index)
    {
        if (!Raylib.IsGamepadAvailable(index))
        {
            // A name marks the pad as plugged in, so Unplug is told once and not in every frame
            // without a pad.
            if (_pads[index] != null) InputFeed.Unplug(index);
            _pads[index] = null;
            return;
        }
        InputFeed.Pad(index, _pads[index] ??= Raylib.GetGamepadName_(index), Stick(GamepadAxis.LeftX, GamepadAxis.LeftY), Stick(GamepadAxis.RightX, GamepadAxis.RightY),
            Trigger(GamepadAxis.LeftTrigger), Trigger(GamepadAxis.RightTrigger));
        foreach (var (from, to) in PadButtons) InputFeed.PadButton(index, to, Raylib.IsGamepadButtonDown(index, from));

        // Raylib's vertical axis grows downwards, so it is turned round.
        Vector2 Stick(GamepadAxis x, GamepadAxis y) => new(Raylib.GetGamepadAxisMovement(index, x), -Raylib.GetGamepadAxisMovement(index, y));
        // Raylib's triggers go from -1 at rest to 1, and the engine gets 0 to 1: halfway, 0
        // becomes 0.5.
        float Trigger(GamepadAxis axis) => (Raylib.GetGamepadAxisMovement(index, axis) + 1) / 2;
    }

    /// <summary>The window counts logical pixels from the top, the game real ones from the bottom.</summary>
    static Vector2 FromBottom(Vector2 place)
    {
        // With 1280 by 720 logical and 2560 by 1440 real pixels the scale is 2, and (100, 50)
        // becomes (200, 1440 - 100) = (200, 1340). Max avoids a division by zero for a window
        // without size.
        var scale = Screen.Size / Vector2.Max(new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()), Vector2.One);
        return new(place.X * scale.X, Screen.Size.Y - place.Y * scale.Y);
    }

    /// <summary>
    /// Pairs the two enums by name, ignoring case. A key whose name Raylib doesn't know is left out
    /// and is never fed.
    /// </summary>
    static IEnumerable<(KeyboardKey, Key)> MapKeys()
    {
        foreach (var key in Enum.GetValues<Key>())
            if (key != Key.None && Enum.TryParse<KeyboardKey>(Named(key), ignoreCase: true, out var found)) yield return (found, key);
    }

    /// <summary>What the window's library calls a key.</summary>
    static string Named(Key key) => key switch
    {
        >= Key.Digit0 and <= Key.Digit9 => ((string[])["Zero", "One", "Two", "Three", "Four", "Five", "Six", "Seven", "Eight", "Nine"])[key - Key.Digit0],
        >= Key.Numpad0 and <= Key.Numpad9 => $"Kp{key - Key.Numpad0}",
        Key.NumpadEnter => "KpEnter",
        Key.NumpadPlus => "KpAdd",
        Key.NumpadMinus => "KpSubtract",
        Key.Equals => "Equal",
        Key.Quote => "Apostrophe",
        Key.Backquote => "Grave",
        _ => key.ToString()
    };
}
