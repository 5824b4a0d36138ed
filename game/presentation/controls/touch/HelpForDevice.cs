/*
 * Chooses one of three help pictures by the first player's input scheme. It asks again each frame,
 * so changing the device while the help is open changes the picture.
 */
using Turf;

namespace Touchline;

/// <summary>Shows the help for the device in use; its own keys close it too.</summary>
public sealed class HelpForDevice : Component
{
    public SceneObject keyboard = null!, gamepad = null!, touch = null!;

    protected override void Enabled() => Show();

    protected override void EachFrame()
    {
        Show();
        if (Input.Down(Key.Enter) || Input.Down(Key.Space) || IsPadPressed()) InputMobile.Instance?.CloseHelp();
    }

    static bool IsPadPressed()
    {
        foreach (var pad in Input.Gamepads)
            if (pad.Down(PadButton.South)) return true;
        return false;
    }

    void Show()
    {
        string scheme = PlayerInput.Of(0)?.Scheme ?? "";
        (gamepad.IsOn, touch.IsOn) = (scheme is "Gamepad" or "XBoxController" or "Joystick", scheme == "Touch");
        // The keyboard is the fallback, also for an unknown scheme or when there is no input yet.
        keyboard.IsOn = !gamepad.IsOn && !touch.IsOn;
    }
}
