namespace Touchline;

public interface IUpdatable
{
    void DoUpdate();
}

/// <summary>Calls what isn't a component once a frame, in the order of adding.</summary>
public sealed class VexUpdateRunner : DynamicSingletonBehaviour<VexUpdateRunner>
{
    readonly List<IUpdatable> _updatebles = [];

    public static int Count => TryGetOrCreate(out var runner) ? runner._updatebles.Count : 0;

    public static void Add(IUpdatable updatable)
    {
        if (TryGetOrCreate(out var runner) && !runner._updatebles.Contains(updatable)) runner._updatebles.Add(updatable);
    }

    public static void Remove(IUpdatable updatable)
    {
        if (TryGetOrCreate(out var runner)) runner._updatebles.Remove(updatable);
    }

    protected override void EachFrame()
    {
        for (int i = 0; i < _updatebles.Count; i++) _updatebles[i].DoUpdate(); // those added meanwhile have their turn too
    }
}
