using System.Numerics;

namespace Turf;

/// <summary>The state of keyboard, pointer, touches and gamepads in this frame. Places are pixels from the bottom left.</summary>
public static class Input
{
    /// <summary>Where the pointer is, and how far it went since the last frame.</summary>
    public static Vector2 Pointer { get; internal set; }
    public static Vector2 PointerMove { get; internal set; }

    /// <summary>Notches; positive turns away from the user.</summary>
    public static float Wheel { get; internal set; }

    /// <summary>Fingers, or the held primary button as one.</summary>
    public static IReadOnlyList<Touch> Touches => InputFeed.TouchList;

    /// <summary>Only those plugged in, by their place (0 to 3).</summary>
    public static IReadOnlyList<Gamepad> Gamepads => InputFeed.GamepadList;

    /// <summary>What was typed in this frame, in the user's keyboard layout.</summary>
    public static string Typed { get; internal set; } = "";

    public static bool AnyDown { get; internal set; }

    /// <summary>The device used last was a gamepad: time for key hints and the focus ring.</summary>
    public static bool UsesGamepad { get; internal set; }

    /// <summary>Down, held and up hold for the whole frame, late calls included.</summary>
    public static bool Down(Key key) => InputFeed.Keys.WentDown((int)key);
    public static bool Held(Key key) => InputFeed.Keys.IsHeld((int)key);
    public static bool Up(Key key) => InputFeed.Keys.WentUp((int)key);

    /// <summary>0 is the primary button, 1 the secondary, 2 the wheel.</summary>
    public static bool PointerDown(int button = 0) => InputFeed.Buttons.WentDown(button);
    public static bool PointerHeld(int button = 0) => InputFeed.Buttons.IsHeld(button);
    public static bool PointerUp(int button = 0) => InputFeed.Buttons.WentUp(button);

    /// <summary>"Mouse X", "Mouse Y" or "Mouse ScrollWheel".</summary>
    public static float Axis(string name) => name switch
    {
        "Mouse X" => PointerMove.X,
        "Mouse Y" => PointerMove.Y,
        "Mouse ScrollWheel" => Wheel,
        _ => 0
    };
}

public enum TouchPhase { Began, Moved, Still, Ended }

/// <summary>A finger, or the held primary button.</summary>
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Movement, TouchPhase Phase);
