/*
 * Shows an error's text when an ErrorEvent arrives and closes on null. The button triggers that
 * null event and doesn't call Disappear itself, so both ways of closing run through OnEventCalled.
 */
using Turf;

namespace Touchline;

/// <summary>Tells the user what went wrong.</summary>
public sealed class ErrorPanel : EventPanel<ErrorEvent>
{
    public Label errorMessageText = null!;
    public Button closeButton = null!;

    protected override void Created() => closeButton.Clicked.Add(() => EventManager.Trigger<ErrorEvent>(null));

    protected override void OnEventCalled(ErrorEvent? eventObject)
    {
        if (eventObject == null)
        {
            Disappear();
            return;
        }
        Appear();
        errorMessageText.Literal = eventObject.Error ?? "";
    }
}
