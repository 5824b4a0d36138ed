/*
 * Tracks which action the finger is holding on the screen, and for how long. Entering only notes
 * that the finger is over the button; EachFrame starts the hold once the pointer is down as well,
 * and lifting, leaving or disabling ends it. The held action and its start are static, so all
 * buttons share a single hold.
 */
using Turf;

namespace Touchline;

public enum ActionType { None = 0, Pass = 1, Run = 2 }

/// <summary>A button that acts while it is held. Meanwhile drags don't turn the camera.</summary>
public sealed class UIButtonAction : Component, ITakesEnter, ITakesExit
{
    static float holdStartTime = -1;

    public ActionType actionType;

    bool isHovering, isHeld;

    public static ActionType CurrentHeldAction { get; private set; }
    public static bool IsHolding => CurrentHeldAction != ActionType.None;
    /// <summary>
    /// Real time, so it keeps counting while play is frozen at a Clock.Scale of 0.
    /// </summary>
    public static float HeldDuration => IsHolding ? Clock.RealTime - holdStartTime : 0;
    public static bool IsHeld(ActionType type) => IsHolding && type == CurrentHeldAction;

    public void Entered(PointerEvent e)
    {
        isHovering = true;
        ShowHint(true);
    }

    public void Left(PointerEvent e)
    {
        isHovering = false;
        ShowHint(false);
        LetGo();
    }

    static void ShowHint(bool show)
    {
        if (InputMobile.Instance is { } controls) controls.TextGuild.IsOn = show;
    }

    protected override void EachFrame()
    {
        // A finger that is already down and slides onto the button starts the hold too.
        if (Input.PointerHeld() && isHovering)
        {
            if (isHeld) return;
            isHeld = true;
            (CurrentHeldAction, holdStartTime) = (actionType, Clock.RealTime);
            Log.Debug($"▶ Start Holding {actionType}");
        }
        else if (isHeld)
        {
            isHeld = false;
            LetGo();
        }
    }

    /// <summary>A button that is hidden under the finger lets go too.</summary>
    protected override void Disabled()
    {
        isHovering = isHeld = false;
        LetGo();
    }

    void LetGo()
    {
        // Once a button with another action has taken over, a late release from this one must not
        // end that hold.
        if (CurrentHeldAction != actionType || actionType == ActionType.None) return;
        CurrentHeldAction = ActionType.None;
        Log.Debug($"⏹ Stop Holding {actionType}");
    }
}
