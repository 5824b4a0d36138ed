using Turf;

namespace Touchline;

/// <summary>Says that something is being got ready, with a word about it if there is one.</summary>
public sealed class LoadingPanel : EventPanel<LoadingEvent>
{
    public Label loadingText = null!;
    public SceneObject infoPanel = null!; // frames the message

    protected override void OnEventCalled(LoadingEvent? eventObject)
    {
        Log.Debug(eventObject == null ? "closing loading" : "opening loading");
        if (eventObject == null)
        {
            Disappear();
            return;
        }
        Appear();
        infoPanel.IsOn = !string.IsNullOrEmpty(eventObject.Message);
        if (infoPanel.IsOn) loadingText.Text = Readable(eventObject.Message!);
    }

    /// <summary>PREPARING_MATCH reads "Preparing match".</summary>
    static string Readable(string message) => message.Contains('_') ? message[0] + message[1..].Replace('_', ' ').ToLowerInvariant() : message;

    /// <summary>Nobody moves through screens while they load.</summary>
    protected override void OnAppearing()
    {
        base.OnAppearing();
        Neighbours.Menus?.AllowNavigation(false);
    }

    protected override void OnDisappeared()
    {
        base.OnDisappeared();
        Neighbours.Menus?.AllowNavigation(true);
    }
}
