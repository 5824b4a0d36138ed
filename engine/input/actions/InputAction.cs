using System.Numerics;

namespace Turf;

public enum InputActionType
{
    /// <summary>Performs on every change: a press gives 1, a release 0.</summary>
    PassThrough,

    /// <summary>Performs once a press.</summary>
    Button
}

/// <summary>What an action tells. The value is a number, a direction or a place.</summary>
public readonly record struct ActionEvent(InputAction Action, Vector2 Direction, bool IsPressed)
{
    public string Name => Action.Name;

    /// <summary>0 to 1 for buttons.</summary>
    public float Value => Direction.Y == 0 ? Direction.X : Direction.Length();
}

/// <summary>Something the user can do, whatever the device.</summary>
public sealed class InputAction(string name, string id, InputActionType type)
{
    const float PressedFrom = 0.5f;

    readonly List<ActionControl> _controls = [];
    bool _isPressed;

    public string Name => name;
    public string Id => id;
    public InputActionType Type => type;
    public InputMap Map { get; internal set; } = null!;
    public bool IsPressed => _isPressed;

    /// <summary>Performs at once when its map becomes current and a control is already held.</summary>
    public bool ChecksAtStart { get; init; }

    internal bool HasDeadZone { get; init; }

    public event Action<ActionEvent>? Started;
    public event Action<ActionEvent>? Performed;
    public event Action<ActionEvent>? Canceled;

    /// <summary>Two bindings on one control are one control.</summary>
    internal void Bind(InputBinding binding)
    {
        string key = ActionControl.KeyOf(binding);
        if (_controls.Find(control => control.Key == key) is not { } known) _controls.Add(known = new(key));
        known.Add(binding);
    }

    /// <summary>What is held already counts only when it comes anew, unless the action checks it.</summary>
    internal void Begin()
    {
        if (ChecksAtStart) return;
        foreach (var control in _controls)
        {
            control.Last = control.Read(Map.Asset, Map.Player, HasDeadZone);
            _isPressed |= IsHeld(control.Last);
        }
    }

    internal void Stop()
    {
        bool wasPressed = _isPressed;
        _isPressed = false;
        foreach (var control in _controls) control.Last = default;
        if (wasPressed) Tell(Canceled, default);
    }

    internal void Run()
    {
        bool isPressed = false;
        var changed = default(Vector2?);
        foreach (var control in _controls)
        {
            var value = control.Read(Map.Asset, Map.Player, HasDeadZone);
            bool isHeld = IsHeld(value);
            isPressed |= isHeld;
            if (value != control.Last)
            {
                control.Last = value;
                if (type == InputActionType.PassThrough)
                {
                    _isPressed = isHeld;
                    Tell(Performed, value);
                }
            }
            if (isHeld) changed ??= value;
        }
        if (type == InputActionType.Button) Press(isPressed, changed ?? default);
        _isPressed = isPressed;
    }

    static bool IsHeld(Vector2 value) => value.LengthSquared() >= PressedFrom * PressedFrom;

    void Press(bool isPressed, Vector2 value)
    {
        if (isPressed == _isPressed) return;
        _isPressed = isPressed;
        if (isPressed)
        {
            Tell(Started, value);
            Tell(Performed, value);
        }
        else Tell(Canceled, default);
    }

    void Tell(Action<ActionEvent>? listeners, Vector2 value)
    {
        if (listeners == null) return;
        var e = new ActionEvent(this, value, _isPressed);
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(e); }
            catch (Exception error) { Log.Error($"A listener to {name} failed", error); }
        }
    }
}
