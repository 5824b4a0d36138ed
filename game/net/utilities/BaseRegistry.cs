/*
 * Keeps scene objects findable and reusable. The registry maps keys to components and raises
 * events after a successful Add or Remove; the pool lends components by switching their objects on
 * and takes them back by switching them off; the extension methods search or empty the tree below
 * a parent. The three don't call one another, and a pool's borrower must return an item through
 * Store before Get can lend it again.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Turf;

namespace Touchline;

/// <summary>Scene objects by key; tells who comes and goes.</summary>
public class BaseRegistry<TKey, TItem> : IEnumerable<TItem> where TKey : notnull where TItem : Component
{
    protected readonly Dictionary<TKey, TItem> items = [];

    /// <summary>
    /// Raised after the dictionary has changed, so a listener that asks Has or Count sees the new
    /// state; the item's event comes before OnChangeEvent.
    /// </summary>
    public event Action<TItem>? OnItemAddEvent, OnItemRemoveEvent;
    public event Action? OnChangeEvent;

    public int Count => items.Count;

    public bool Add(TKey key, TItem item)
    {
        if (!items.TryAdd(key, item)) return false;
        OnItemAddEvent?.Invoke(item);
        OnChangeEvent?.Invoke();
        return true;
    }

    public bool Remove(TKey key)
    {
        if (!items.Remove(key, out var item)) return false;
        OnItemRemoveEvent?.Invoke(item);
        OnChangeEvent?.Invoke();
        return true;
    }

    public bool Has(TKey key) => items.ContainsKey(key);
    public TItem? Get(TKey key) => items.GetValueOrDefault(key);

    /// <summary>False for an item that has left the scene.</summary>
    public bool TryGet(TKey key, [NotNullWhen(true)] out TItem? item) => (item = Get(key)).IsPresent();

    /// <summary>Without telling anybody.</summary>
    public void Clear() => items.Clear();

    /// <summary>
    /// Walks the live dictionary: calling Add inside a foreach over the registry makes the next
    /// step throw.
    /// </summary>
    public IEnumerator<TItem> GetEnumerator() => items.Values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>Copies of one component that are used again and again.</summary>
public class GenericPool<T> where T : Component
{
    readonly T _prefab;
    readonly Stack<T> _free = [];

    public GenericPool(T prefab, bool dontUsePrefab = false)
    {
        _prefab = prefab ?? throw new ArgumentNullException(nameof(prefab), "Generic pool received a null as a prefab");
        prefab.Object.IsOn = false;
        // The prefab itself becomes the first item that Get returns, unless the caller wants it
        // kept out.
        if (!dontUsePrefab) _free.Push(prefab);
    }

    public T Get(bool active = true)
    {
        // The item stored last is lent first; only an empty stack costs a new copy, placed under
        // the prefab's own parent.
        var item = _free.TryPop(out var free) ? free : _prefab.Object.Copy(_prefab.Object.Parent).Get<T>()!;
        item.Object.IsOn = active;
        return item;
    }

    public void Store(T? item)
    {
        if (item == null) return;
        item.Object.IsOn = false;
        _free.Push(item);
    }

    public void Cleanup()
    {
        while (_free.TryPop(out var item)) item.Object.Remove();
    }
}

/// <summary>Look-ups and cleaning below a scene object.</summary>
public static class TransformExtensions
{
    public static void RemoveChildren(this SceneObject parent, params SceneObject[] ignore)
    {
        foreach (var child in parent.Children)
            if (!ignore.Contains(child)) child.Remove();
    }

    /// <summary>At any depth, hidden ones too.</summary>
    public static T? GetChildComponentByName<T>(this SceneObject parent, string childName) where T : Component =>
        parent.Below<T>(alsoHidden: true).FirstOrDefault(component => component.Object.Name == childName);

    /// <summary>
    /// Returns the component or null, not a bool, and hands out the same value through comp.
    /// </summary>
    public static T? TryGetChildComponentByName<T>(this SceneObject parent, string childName, out T? comp) where T : Component =>
        comp = parent.GetChildComponentByName<T>(childName);
}
