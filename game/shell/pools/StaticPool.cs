using Turf;

namespace Touchline;

/// <summary>Says whether two values stand for the same thing, whatever object carries them.</summary>
public interface IUnique<in T>
{
    bool IsSame(T other);
}

/// <summary>A row that shows one value.</summary>
public interface IStaticPoolMember<T>
{
    bool IsActive { get; }
    void MarkAsActive();
    void MarkAsDeactive();
    Task SetMember(T? member);
    T? Member { get; }
}

/// <summary>Rows for a changing set of values: rows whose value stays are left alone, free ones are used again, missing ones made.</summary>
public sealed class StaticPool<T, ValueMember>(AssetAddress assetReference, SceneObject parent, bool updateCurrentsWhenSet = false)
    where T : Component, IStaticPoolMember<ValueMember> where ValueMember : class, IUnique<ValueMember>
{
    readonly List<T> list = [];
    int step;

    public IReadOnlyList<T> Members => list;

    public void Add(T target)
    {
        if (!list.Contains(target)) list.Add(target);
    }

    public void Remove(T target) => list.Remove(target);

    /// <summary>The next free row after the one handed out last.</summary>
    public T? Get(IReadOnlyCollection<T>? except = null)
    {
        var candidates = except == null ? list : list.FindAll(member => !except.Contains(member));
        foreach (var _ in candidates)
        {
            step = step + 1 < candidates.Count ? step + 1 : 0;
            if (!IsUsed(candidates[step])) return candidates[step];
        }
        return null;
    }

    /// <summary>New rows appear together, once all of them are filled.</summary>
    public async Task SetMembers(ValueMember?[] given)
    {
        if (Log.DebugOn) Log.Debug($"[StaticPool] SetMembers with count of: {given.Length}");
        if (Array.Exists(given, value => value == null)) Log.Error("SetMembers has null value in values.");
        var values = given.OfType<ValueMember>().ToList();

        foreach (var row in list.ToArray())
        {
            if (row.Member is not { } shown || values.Exists(value => value.IsSame(shown))) continue;
            await row.SetMember(null);
            row.MarkAsDeactive();
        }
        if (updateCurrentsWhenSet)
            foreach (var value in values)
                if (RowOf(value) is { } row) await row.SetMember(value);

        var willActivate = new List<T>();
        foreach (var value in values)
        {
            if (RowOf(value) != null) continue;
            var row = Get(willActivate) ?? await NewRow();
            await row.SetMember(value);
            willActivate.Add(row);
        }
        foreach (var row in willActivate) row.MarkAsActive();
    }

    T? RowOf(ValueMember value) => list.Find(row => row.Member is { } shown && shown.IsSame(value));

    async Task<T> NewRow()
    {
        var copy = await Content.Copy(assetReference, parent).Task;
        var row = copy.Get<T>() ?? throw new InvalidDataException($"{assetReference} has no {typeof(T).Name}");
        list.Add(row);
        return row;
    }

    /// <summary>Components have an IsActive of their own, which is not meant here.</summary>
    static bool IsUsed(IStaticPoolMember<ValueMember> row) => row.IsActive;
}
