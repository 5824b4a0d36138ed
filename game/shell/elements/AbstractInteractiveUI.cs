/*
 * Passes the engine's pointer callbacks to overridable handlers, whose base versions trigger the
 * matching event. Only a click is first checked with Ui.TakesInput. A subclass that refuses the
 * pointer leaves out the base call, and no event goes out.
 */
using Turf;

namespace Touchline;

/// <summary>Tells the event bus what the pointer does to it, for the sounds.</summary>
public abstract class AbstractInteractiveUI : Component, ITakesClick, ITakesEnter, ITakesExit
{
    public virtual void OnPointerClick(PointerEvent e) => EventManager.Trigger(new UIClickEvent());
    public virtual void OnPointerEnter(PointerEvent e) => EventManager.Trigger(new UIPointerEnterEvent());
    public virtual void OnPointerExit(PointerEvent e) => EventManager.Trigger(new UIPointerExitEvent());

    void ITakesClick.Clicked(PointerEvent e)
    {
        if (Ui.TakesInput(Object)) OnPointerClick(e);
    }

    void ITakesEnter.Entered(PointerEvent e) => OnPointerEnter(e);
    void ITakesExit.Left(PointerEvent e) => OnPointerExit(e);
}
