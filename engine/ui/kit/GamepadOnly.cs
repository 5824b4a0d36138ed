namespace Turf;

/// <summary>Shows what is in its object only while a gamepad is in use.</summary>
public sealed class GamepadOnly : Component
{
    protected override void Started() => Show();

    protected override void EachFrame() => Show();

    void Show()
    {
        var (children, count) = (Object.ChildArray, Object.ChildCount);
        for (int i = 0; i < count; i++) children[i].IsOn = Input.UsesGamepad;
    }
}
