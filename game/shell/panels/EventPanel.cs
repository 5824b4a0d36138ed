using Turf;

namespace Touchline;

/// <summary>A panel that belongs to an event: the event opens and fills it, null closes it. It listens while its component is on.</summary>
public abstract class EventPanel<T> : Panel where T : class, IBaseEvent
{
    protected override void Enabled()
    {
        base.Enabled();
        EventManager.Subscribe<T>(OnEventCalled);
    }

    protected override void Disabled()
    {
        base.Disabled();
        EventManager.UnSubscribe<T>(OnEventCalled);
    }

    protected abstract void OnEventCalled(T? eventObject);
}
