using Turf;

namespace Touchline;

/// <summary>Covers the whole screen while a stadium loads. It stays a second longer than it is asked to.</summary>
public sealed class BigLoadingPanel : EventPanel<BigLoadingEvent>
{
    const float ClosesAfter = 1; // s

    protected override void OnEventCalled(BigLoadingEvent? eventObject)
    {
        Log.Debug($"Big loading : {eventObject != null}");
        if (eventObject != null) Appear();
        else Later.Call(ClosesAfter, Disappear, this);
    }
}
