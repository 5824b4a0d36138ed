/*
 * Makes the toggle on the same object reachable by focus and reports its changes as two separate
 * events. Pointer and gamepad share one path: entering with the pointer raises the same onSnap as
 * taking the focus, and leaving raises onSnapLeft.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Lets a gamepad's focus stand on the toggle beside it, and tells which way it was flipped.</summary>
public sealed class InteractiveToggle : Component, ITakesEnter, ITakesExit, ISnappable
{
    Toggle toggle = null!;

    public SceneEvent onFalse { get; } = new();
    public SceneEvent onTrue { get; } = new();
    public SceneEvent onSnap { get; } = new();
    public SceneEvent onSnapLeft { get; } = new();

    protected override void Created()
    {
        toggle = Get<Toggle>() ?? throw new InvalidOperationException($"{this} stands beside no toggle");
        // Hooked to the toggle itself and not to OnClick, so a change made elsewhere is reported
        // too, if the toggle announces it.
        toggle.Changed.Add(isOn => (isOn ? onTrue : onFalse).Raise());
    }

    void ITakesEnter.Entered(PointerEvent e) => OnSnap();
    void ITakesExit.Left(PointerEvent e) => OnSnapLeft();

    public bool IsInteractable => true;
    public Vector3 position => Place.Position;
    public bool blockHorizontalNavigation => false;
    public bool isSnappable => this.IsPresent() && IsActive;
    public SceneObject? gObject => this.IsPresent() ? Object : null;

    public ScrollView? OnSnap()
    {
        onSnap.Raise();
        return Object.Above<ScrollView>(alsoHidden: true);
    }

    public void OnSnapLeft() => onSnapLeft.Raise();
    /// <summary>
    /// Only flips the value; onTrue and onFalse are left to the Changed handler.
    /// </summary>
    public void OnClick() => toggle.Value = !toggle.Value;
}
