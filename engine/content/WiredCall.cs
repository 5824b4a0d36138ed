namespace Turf;

/// <summary>A listener that a file names: an operation of an object or component, with a constant or the event's own value.</summary>
sealed class WiredCall(object target, string name, Operation operation, bool hasConstant, object? constant)
{
    public void Run(object? value)
    {
        if (target is SceneObject o ? !o.IsPresent() : !((Component)target).IsPresent()) return;
        operation.Call(target, hasConstant ? constant : value);
    }

    /// <summary>The same for a copy, whose targets and constants may lie in the copy.</summary>
    public WiredCall For(Func<object?, object?> counterpart) => new(counterpart(target)!, name, operation, hasConstant, counterpart(constant));

    /// <summary>Looks at the components in their order, then at the object itself; null when none has the operation.</summary>
    public static WiredCall? Find(SceneObject o, string name, Type? eventValue, string? with, Func<Type, string, object?> read)
    {
        foreach (object target in (IEnumerable<object>)[.. o.Components, o])
        {
            if (with != null)
            {
                if (Operation.Find(target.GetType(), name, withArgument: true) is { } taker) return new(target, name, taker, true, read(taker.Parameter!, with));
                continue;
            }
            if (eventValue != null && Operation.Find(target.GetType(), name, withArgument: true, eventValue) is { } listener) return new(target, name, listener, false, null);
            if (Operation.Find(target.GetType(), name, withArgument: false) is { } plain) return new(target, name, plain, false, null);
        }
        return null;
    }

    public override string ToString() => $"{target}.{name}";
}
