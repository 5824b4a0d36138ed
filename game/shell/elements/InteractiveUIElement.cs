/*
 * Runs a pressable element through appearing, hovering, clicking and disappearing, each with its
 * own set of animations. Pointer handlers and gamepad focus meet in the same methods, so both give
 * the same movements and events. Two flags gate them: _isInteractable is off while the element
 * leaves, and blockAnimations is on while click animations play. Completion callbacks from PlayAll
 * move the element on to its next state, so stopping animations also drops what would have
 * followed them.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>An element to press that comes, goes and answers the pointer with movements. Put it beside a piece that is painted.</summary>
public class InteractiveUIElement : AbstractInteractiveUI, ISnappable
{
    public UiGroup canvasGroup = null!;
    public UIAnimation[] appearAnimation = [], disappearAnimation = [], pointerHoverAnimation = [], pointerExitAnimation = [], pointerClickAnimation = [];
    public bool dontWaitAnimationToEnableInteraction, keepSceneObjectActiveWhenDisappeared;
    /// <summary>
    /// False keeps the element shut for good: Appear sets only _isInteractable, and the getter
    /// needs both.
    /// </summary>
    public bool isInteractionEverEnabled = true;

    bool _isInteractable = true, blockAnimations, isHovered;

    public SceneEvent onClick { get; } = new();

    /// <summary>After the click's own movements.</summary>
    public SceneEvent onLateClick { get; } = new();
    public SceneEvent onHover { get; } = new();
    public SceneEvent onUnHover { get; } = new();
    public SceneEvent onAppeared { get; } = new();

    public bool IsInteractable
    {
        get => isInteractionEverEnabled && _isInteractable;
        set => _isInteractable = value;
    }

    protected override void Wired()
    {
        // An animation that already names a group keeps it, so a hover can fade something other
        // than the element itself.
        canvasGroup ??= Get<UiGroup>() ?? Object.Add<UiGroup>();
        foreach (var animation in appearAnimation.Concat(disappearAnimation).Concat(pointerHoverAnimation).Concat(pointerExitAnimation).Concat(pointerClickAnimation))
            animation.CanvasGroup ??= canvasGroup;
    }

    protected override void Enabled()
    {
        // Disabling stops the click animations, so their callback never clears the flag and the
        // element would go on refusing the pointer. The exit animations bring it back to its
        // resting look.
        if (!blockAnimations) return; // a click was cut short
        blockAnimations = false;
        pointerExitAnimation.PlayAll(this, null);
    }

    protected override void Disabled() => StopAll();

    public override void OnPointerEnter(PointerEvent e)
    {
        if (PointerEnter()) base.OnPointerEnter(e);
    }

    public override void OnPointerExit(PointerEvent e)
    {
        if (PointerExit()) base.OnPointerExit(e);
    }

    public bool PointerEnter() => Answer(true, pointerHoverAnimation, onHover);

    public bool PointerExit() => Answer(false, pointerExitAnimation, onUnHover);

    bool Answer(bool hovers, UIAnimation[] movement, SceneEvent told)
    {
        // Noted even when the answer is refused, because the end of a click needs to know where
        // the pointer is by then.
        isHovered = hovers;
        if (!IsInteractable || blockAnimations) return false;
        // Spares the appear and disappear animations, so that a hover doesn't cut off a fade that
        // is still running.
        StopAll(ignoreAppearAnimations: true);
        movement.PlayAll(this, null);
        told.Raise();
        return true;
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (!IsInteractable || blockAnimations) return;
        base.OnPointerClick(e);
        StopAll();
        onClick.Raise();
        if (pointerClickAnimation.Length == 0)
        {
            onLateClick.Raise();
            return;
        }
        // Set before playing, so hovers and further clicks are refused until the last click
        // animation has completed.
        blockAnimations = true;
        pointerClickAnimation.PlayAll(this, () =>
        {
            // Must be cleared before PointerEnter or PointerExit below, which would otherwise
            // refuse. Calling those two and not the OnPointer handlers settles the look without
            // triggering the pointer event again.
            blockAnimations = false;
            onLateClick.Raise();
            if (isHovered) PointerEnter();
            else PointerExit();
        });
    }

    public virtual void Appear()
    {
        if (!this.IsPresent()) return;
        Object.IsOn = true;
        blockAnimations = false;
        // Still inactive after being switched on, for instance under a parent that is off.
        // Animations don't play then, so the end state is set directly.
        if (!IsActive)
        {
            canvasGroup.Alpha = 1;
            Appeared();
            return;
        }
        StopAll();
        // PlayAll never calls back for an empty array, so without animations the element has to be
        // opened to input here.
        if (dontWaitAnimationToEnableInteraction || appearAnimation.Length == 0) _isInteractable = true;
        appearAnimation.PlayAll(this, Appeared);

        void Appeared()
        {
            _isInteractable = true;
            onAppeared.Raise();
        }
    }

    public virtual void Disappear()
    {
        // Nothing can be animated while inactive, so the element is made transparent and switched
        // off at once.
        if (!IsActive)
        {
            canvasGroup.Alpha = 0;
            Object.IsOn = false;
            return;
        }
        // Shuts the element to pointer and focus before it starts to fade; Appear opens it again.
        _isInteractable = false;
        StopAll();
        pointerExitAnimation.PlayAll(this, null);
        disappearAnimation.PlayAll(this, () =>
        {
            if (!keepSceneObjectActiveWhenDisappeared) Object.IsOn = false;
        });
    }

    /// <summary>
    /// Leaves blockAnimations as it is: after a click is cut short, Enabled or Appear has to clear
    /// it.
    /// </summary>
    public virtual void StopAll(bool ignoreAppearAnimations = false)
    {
        if (blockAnimations) Log.Debug("kills.");
        if (!ignoreAppearAnimations)
        {
            appearAnimation.StopAll();
            disappearAnimation.StopAll();
        }
        pointerHoverAnimation.StopAll();
        pointerExitAnimation.StopAll();
        pointerClickAnimation.StopAll();
    }

    public void SetRaycast(bool value) => canvasGroup.CatchesPointer = canvasGroup.Interactive = value;

    public virtual Vector3 position => Place.Position;
    public virtual bool blockHorizontalNavigation => false;
    public virtual bool isSnappable => this.IsPresent() && IsActive && IsInteractable;
    public virtual SceneObject? gObject => this.IsPresent() ? Object : null;

    public virtual ScrollView? OnSnap()
    {
        // Focus borrows the pointer's handler with an empty event, so hover movements and the bus
        // event come with it.
        if (isSnappable) OnPointerEnter(new());
        return Object.Above<ScrollView>(alsoHidden: true);
    }

    public virtual void OnSnapLeft()
    {
        if (isSnappable) OnPointerExit(new());
    }

    public virtual void OnClick()
    {
        if (isSnappable) OnPointerClick(new());
    }
}
