/*
 * Keeps the components that override one hook in a sorted list and calls them, while the called
 * code may add or drop components. Add and Drop don't change the list's length during Run:
 * newcomers wait in _arrivals and dropped entries are only blanked, so the loop's index stays
 * right. Newcomers get their first call in the next Run, which also begins by removing the blanks.
 */
using System.Reflection;

namespace Turf;

/// <summary>The components that one phase calls, in their order.</summary>
sealed class PhaseCalls(string hook, Action<Component> call, Func<FrameOrderAttribute, int>? order = null)
{
    readonly Dictionary<Type, int?> _orders = []; // null: the class doesn't override the hook
    readonly List<(int Order, Component? Component)> _items = [];
    readonly List<Component> _arrivals = [];
    bool _running, _hasGaps;

    public void Add(Component component)
    {
        if (OrderOf(component.GetType()) is not { } place) return;
        if (_running) _arrivals.Add(component);
        else Insert(place, component);
    }

    public void Drop(Component component)
    {
        // A component dropped while still waiting among the arrivals never enters the list.
        if (OrderOf(component.GetType()) == null || _arrivals.Remove(component)) return;
        for (int i = 0; i < _items.Count; i++)
        {
            if (_items[i].Component != component) continue;
            // The order stays in the blank entry because Insert still compares with it.
            _items[i] = (_items[i].Order, null);
            _hasGaps = true;
            return;
        }
    }

    public void Run()
    {
        if (_hasGaps)
        {
            _items.RemoveAll(static item => item.Component == null);
            _hasGaps = false;
        }
        _running = true;
        for (int i = 0; i < _items.Count; i++)
        {
            // Blanked by an earlier call in this same pass, so it is skipped at once.
            if (_items[i].Component is not { } component) continue;
            try { call(component); }
            catch (Exception e) { Log.Error($"{component}: {hook} failed", e); }
        }
        _running = false;

        if (_arrivals.Count == 0) return;
        foreach (var component in _arrivals) Insert(OrderOf(component.GetType())!.Value, component);
        _arrivals.Clear();
    }

    public void Clear()
    {
        _items.Clear();
        _arrivals.Clear();
    }

    void Insert(int place, Component component)
    {
        // Stops behind equal orders, so equals keep their order of arrival: a new 0 among 0, 0, 5
        // goes to index 2.
        int i = _items.Count;
        while (i > 0 && _items[i - 1].Order > place) i--;
        _items.Insert(i, (place, component));
    }

    int? OrderOf(Type type)
    {
        if (_orders.TryGetValue(type, out int? known)) return known;
        var method = type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, []);
        bool overrides = method != null && method.DeclaringType != typeof(Component);
        var attribute = type.GetCustomAttribute<FrameOrderAttribute>(inherit: true);
        // An overriding class without the attribute, or in a phase without an order selector, gets
        // 0; null is cached too, so reflection runs once per class.
        return _orders[type] = overrides ? attribute != null && order != null ? order(attribute) : 0 : null;
    }
}
