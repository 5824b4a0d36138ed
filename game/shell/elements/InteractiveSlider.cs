/*
 * Lets a focused slider be changed by holding left or right. OnSnap registers a listener for
 * "Navigate", which stores the latest direction; EachFrame then repeats steps from it for as long
 * as it stays sideways. OnSnapLeft drops the listener and the direction, which ends the stepping.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>While a gamepad's focus stands on the slider beside it, left and right change its value.</summary>
public sealed class InteractiveSlider : Component, ISnappable
{
    const float minInputMagnitude = 0.5f, maxYMagnitude = 0.2f, inputStep = 0.05f, inputDelay = 0.1f; // s between two steps

    Slider slider = null!;
    InputListener? inputListener;
    Vector2 currentPointerDirection;
    float nextInput; // game time

    protected override void Created() => slider = Get<Slider>() ?? throw new InvalidOperationException($"{this} stands beside no slider");

    protected override void Disabled() => OnSnapLeft();

    /// <summary>
    /// A direction of (0.6, 0.1) counts as sideways; (0.6, 0.3) leans too far up and (0.4, 0) is
    /// too weak.
    /// </summary>
    bool IsSideways => MathF.Abs(currentPointerDirection.X) >= minInputMagnitude && MathF.Abs(currentPointerDirection.Y) <= maxYMagnitude;

    /// <summary>Sideways moves are the slider's; others move the focus on.</summary>
    bool Navigate(ActionEvent action)
    {
        currentPointerDirection = action.Direction;
        Log.Debug("slider update.");
        // True keeps the action from listeners registered earlier, so the focus stays here.
        return IsSideways;
    }

    protected override void EachFrame()
    {
        if (inputListener == null || !IsSideways || Clock.GameTime <= nextInput) return;
        // A full push moves the value by 0.05 and a half push by 0.025, at most once in 0.1 s.
        slider.Value += currentPointerDirection.X * (slider.WholeNumbers ? 1 : inputStep);
        nextInput = Clock.GameTime + inputDelay;
    }

    public bool IsInteractable => true;
    public Vector3 position => Place.Position;
    public bool blockHorizontalNavigation => true;
    public bool isSnappable => this.IsPresent() && IsActive;
    public SceneObject? gObject => this.IsPresent() ? Object : null;

    public ScrollView? OnSnap()
    {
        // Clears an earlier registration first, or a second snap would leave its callback in the
        // shared table.
        OnSnapLeft();
        inputListener = new("UI", 0);
        inputListener.RegisterAction("Navigate", Navigate);
        return Object.Above<ScrollView>(alsoHidden: true);
    }

    public void OnSnapLeft()
    {
        inputListener?.Clear();
        inputListener = null;
        currentPointerDirection = default;
    }

    public void OnClick() { }
}
