using System.Numerics;

namespace Turf;

public enum PadButton
{
    South, East, West, North, // by place; their letters differ
    LeftShoulder, RightShoulder, LeftTrigger, RightTrigger, Select, Start, LeftStick, RightStick,
    Up, Down, Left, Right
}

/// <summary>One gamepad in this frame. Sticks reach from -1 to 1, up is positive.</summary>
public sealed class Gamepad(int index)
{
    internal readonly Switches Buttons = new(16);

    public int Index => index;
    public string Name { get; internal set; } = "";
    public Vector2 LeftStick { get; internal set; }
    public Vector2 RightStick { get; internal set; }
    public float LeftTrigger { get; internal set; }
    public float RightTrigger { get; internal set; }

    /// <summary>A button went down or a stick is pushed.</summary>
    public bool IsUsed => Buttons.AnyDown || LeftStick.LengthSquared() > 0.25f || RightStick.LengthSquared() > 0.25f;

    public bool Down(PadButton button) => Buttons.WentDown((int)button);
    public bool Held(PadButton button) => Buttons.IsHeld((int)button);
    public bool Up(PadButton button) => Buttons.WentUp((int)button);
}
