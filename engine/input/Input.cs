using System.Numerics;

namespace Turf;

/// <summary>The state of keyboard, pointer and touches in this frame. Places are pixels from the bottom left.</summary>
public static class Input
{
    static readonly HashSet<Key> KeysDown = [], KeysHeld = [], KeysUp = [];
    static readonly bool[] ButtonsDown = new bool[3], ButtonsHeld = new bool[3], ButtonsUp = new bool[3];

    public static Vector2 Pointer { get; internal set; }
    public static Vector2 PointerMove { get; internal set; }
    public static float Wheel { get; internal set; }
    public static IReadOnlyList<Touch> Touches { get; internal set; } = [];

    public static bool Down(Key key) => KeysDown.Contains(key);
    public static bool Held(Key key) => KeysHeld.Contains(key);
    public static bool Up(Key key) => KeysUp.Contains(key);
    public static bool AnyDown => KeysDown.Count > 0 || ButtonsDown[0];

    public static bool PointerDown(int button = 0) => ButtonsDown[button];
    public static bool PointerHeld(int button = 0) => ButtonsHeld[button];
    public static bool PointerUp(int button = 0) => ButtonsUp[button];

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
