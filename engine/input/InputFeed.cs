using System.Numerics;
using System.Text;

namespace Turf;

/// <summary>The one door by which devices come in. The window calls it in the device phase, tests before they run a frame.</summary>
public static class InputFeed
{
    internal static readonly Switches Keys = new(Enum.GetValues<Key>().Length), Buttons = new(3);
    internal static readonly List<Touch> TouchList = [];
    internal static readonly List<Gamepad> GamepadList = [];

    static readonly StringBuilder Typed = new();
    static readonly bool[] Typing = new bool[Enum.GetValues<Key>().Length];
    static readonly List<(int Finger, Vector2 Position, bool IsDown)> Fingers = [];
    static Vector2 _pointer, _move;
    static float _wheel;
    static bool _isPlaced;

    /// <summary>A real finger, not the primary button standing in for one.</summary>
    internal static bool HasFinger { get; private set; }

    /// <summary>A text field keeps a key until it is let go, so that the Escape that leaves it doesn't also close the screen.</summary>
    internal static bool IsTyping(Key key) => Typing[(int)key];

    /// <summary>Told once a frame while a key is held, or only on a change: both work.</summary>
    public static void Key(Key key, bool isHeld) => Keys.Set((int)key, isHeld);

    /// <summary>Characters as typed, for text fields.</summary>
    public static void Text(string typed) => Typed.Append(typed);

    /// <summary>Pixels from the bottom left.</summary>
    public static void Pointer(Vector2 position)
    {
        if (_isPlaced) _move += position - _pointer;
        _pointer = position;
        _isPlaced = true;
    }

    /// <summary>Movement of a pointer that is held in place.</summary>
    public static void PointerMove(Vector2 movement) => _move += movement;

    public static void Button(int button, bool isHeld) => Buttons.Set(button, isHeld);

    public static void Wheel(float notches) => _wheel += notches;

    /// <summary>A finger that is on the screen; once more with false when it leaves.</summary>
    public static void Touch(int finger, Vector2 position, bool isDown)
    {
        Fingers.RemoveAll(f => f.Finger == finger);
        Fingers.Add((finger, position, isDown));
    }

    /// <summary>The gamepad at a place, made when it is first seen; set its values with <see cref="Pad"/> and <see cref="PadButton"/>.</summary>
    public static void Pad(int index, string name, Vector2 leftStick, Vector2 rightStick, float leftTrigger = 0, float rightTrigger = 0)
    {
        var pad = PadAt(index);
        pad.Name = name;
        (pad.LeftStick, pad.RightStick, pad.LeftTrigger, pad.RightTrigger) = (leftStick, rightStick, leftTrigger, rightTrigger);
    }

    public static void PadButton(int index, PadButton button, bool isHeld) => PadAt(index).Buttons.Set((int)button, isHeld);

    public static void Unplug(int index) => GamepadList.RemoveAll(pad => pad.Index == index);

    /// <summary>Lets go of everything: the window has lost the focus.</summary>
    public static void ReleaseAll()
    {
        Keys.ReleaseAll();
        Buttons.ReleaseAll();
        foreach (var pad in GamepadList) pad.Buttons.ReleaseAll();
        for (int i = 0; i < Fingers.Count; i++) Fingers[i] = Fingers[i] with { IsDown = false };
    }

    /// <summary>Makes what came in the state of this frame.</summary>
    internal static void Sample()
    {
        Keys.NextFrame();
        for (int key = 0; key < Typing.Length; key++) Typing[key] = Keys.IsHeld(key) && ((Typing[key] && !Keys.WentDown(key)) || Ui.Selected is TextInput);
        SampleTouches();
        Buttons.NextFrame();
        foreach (var pad in GamepadList) pad.Buttons.NextFrame();

        Input.Pointer = _pointer;
        Input.PointerMove = _move;
        Input.Wheel = _wheel;
        Input.Typed = Typed.Length > 0 ? Typed.ToString() : "";
        Input.AnyDown = Keys.AnyDown || Buttons.AnyDown || GamepadList.Exists(static pad => pad.Buttons.AnyDown);
        if (GamepadList.Exists(static pad => pad.IsUsed)) Input.UsesGamepad = true;
        else if (Keys.AnyDown || Buttons.AnyDown || _move != default) Input.UsesGamepad = false;
        (_move, _wheel) = (default, 0);
        Typed.Clear();

        if (Fingers.Count == 0) AddButtonAsTouch();
        PlayerInput.FollowDevices();
        InputMap.RunAll();
    }

    internal static void Reset()
    {
        InputMap.Reset();
        Cursor.Set(null);
        Input.UsesGamepad = false;
        ReleaseAll();
        Fingers.Clear();
        TouchList.Clear();
        GamepadList.Clear();
        Sample();
        Sample();
        (_pointer, _isPlaced) = (default, false);
        Input.Pointer = default;
    }

    // The first finger is also the pointer and its primary button.
    static void SampleTouches()
    {
        HasFinger = Fingers.Count > 0;
        if (Fingers.Count == 0)
        {
            TouchList.Clear();
            return;
        }

        for (int i = 0; i < Fingers.Count; i++)
        {
            var (finger, position, isDown) = Fingers[i];
            int known = TouchList.FindIndex(t => t.Finger == finger && t.Phase != TouchPhase.Ended);
            var movement = known < 0 ? default : position - TouchList[known].Position;
            var phase = !isDown ? TouchPhase.Ended : known < 0 ? TouchPhase.Began : movement != default ? TouchPhase.Moved : TouchPhase.Still;
            if (known >= 0) TouchList[known] = new(finger, position, movement, phase);
            else TouchList.Add(new(finger, position, movement, phase));
        }
        TouchList.RemoveAll(static t => !Fingers.Exists(f => f.Finger == t.Finger));
        Pointer(TouchList[0].Position);
        Buttons.Set(0, TouchList[0].Phase != TouchPhase.Ended);
        Fingers.RemoveAll(static f => !f.IsDown);
    }

    static void AddButtonAsTouch()
    {
        if (TouchList.Count > 0) return; // the last finger just left
        if (Buttons.WentDown(0)) TouchList.Add(new(0, _pointer, default, TouchPhase.Began));
        else if (Buttons.IsHeld(0)) TouchList.Add(new(0, _pointer, Input.PointerMove, Input.PointerMove == default ? TouchPhase.Still : TouchPhase.Moved));
        else if (Buttons.WentUp(0)) TouchList.Add(new(0, _pointer, Input.PointerMove, TouchPhase.Ended));
    }

    static Gamepad PadAt(int index)
    {
        foreach (var pad in GamepadList)
            if (pad.Index == index) return pad;
        var added = new Gamepad(index);
        GamepadList.Add(added);
        GamepadList.Sort(static (a, b) => a.Index.CompareTo(b.Index));
        return added;
    }
}
