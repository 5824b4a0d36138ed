/*
 * Checks the event bus when handlers change during a trigger, are entered twice or get null.
 * EventManager is static, so both tests unsubscribe what they added.
 */
namespace Touchline.Tests;

public sealed class EventBusTests
{
    sealed record Rang(string Bell) : IBaseEvent;

    readonly List<string> _heard = [];

    void First(Rang e) => _heard.Add($"first {e?.Bell}");
    void Second(Rang e) => _heard.Add($"second {e?.Bell}");

    [Fact]
    public void A_running_trigger_keeps_the_handlers_it_began_with()
    {
        EventManager.Subscribe<Rang>(Change);
        EventManager.Subscribe<Rang>(First);

        EventManager.Trigger(new Rang("1"));
        EventManager.Trigger(new Rang("2"));
        // Change swaps First for Second during the first trigger: First still hears 1, and Second
        // hears nothing before 2.
        Assert.Equal(["first 1", "second 2"], _heard);

        EventManager.UnSubscribe<Rang>(Second);
        EventManager.Trigger<Rang>(null);
        Assert.Equal(2, _heard.Count);

        void Change(Rang e)
        {
            EventManager.UnSubscribe<Rang>(Change);
            EventManager.UnSubscribe<Rang>(First);
            EventManager.Subscribe<Rang>(Second);
        }
    }

    [Fact]
    public void Equal_handlers_count_one_by_one_and_null_is_delivered()
    {
        EventManager.Subscribe<Rang>(First);
        EventManager.Subscribe<Rang>(First);
        EventManager.UnSubscribe<Rang>(First);
        EventManager.Trigger<Rang>(null);
        EventManager.UnSubscribe<Rang>(First);
        // Both entries are already gone here, and one removal too many must do no harm.
        EventManager.UnSubscribe<Rang>(First);
        EventManager.Trigger(new Rang("late"));

        Assert.Equal(["first "], _heard);
    }
}
