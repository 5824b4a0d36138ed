using System.Collections;

namespace Turf;

/// <summary>Steps that wait across frames and belong to a component. It can be yielded to wait for its end.</summary>
public sealed class Routine
{
    readonly Stack<IEnumerator> _steps = new();
    long _frame; // of the last step

    internal Routine(Component owner, IEnumerator steps)
    {
        Owner = owner;
        _steps.Push(steps);
    }

    public Component Owner { get; }

    /// <summary>True once it ran to its end or was stopped.</summary>
    public bool IsDone { get; private set; }

    /// <summary>True only when it ran to its end.</summary>
    public bool IsCompleted { get; private set; }

    internal object? WaitsFor { get; private set; }

    public void Stop() => IsDone = true;

    /// <summary>Runs on to the next wait.</summary>
    internal void Advance()
    {
        WaitsFor = null;
        _frame = Clock.Frame;
        try
        {
            while (!IsDone)
            {
                if (!_steps.Peek().MoveNext())
                {
                    (_steps.Pop() as IDisposable)?.Dispose();
                    if (_steps.Count > 0) continue;
                    IsDone = IsCompleted = true;
                    return;
                }
                if (_steps.Peek().Current is IEnumerator inner)
                {
                    _steps.Push(inner);
                    continue;
                }
                WaitsFor = _steps.Peek().Current;
                return;
            }
        }
        catch (Exception e)
        {
            IsDone = true;
            Log.Error($"{Owner}: a routine failed", e);
        }
    }

    internal bool IsDue => WaitsFor switch
    {
        Wait.TimeWait wait => Clock.Frame > _frame && (wait.OnGameTime ? Clock.ExactGameTime : Clock.ExactRealTime) >= wait.Due - Clock.Rounding,
        Wait.ConditionWait wait => Holds(wait),
        Routine other => other.IsDone,
        Task task => task.IsCompleted,
        ICanBeAwaited work => work.IsDone,
        Wait.FrameEndWait or Wait.PhysicsStepWait => true,
        _ => Clock.Frame > _frame // null, or a value for whoever steps it
    };

    bool Holds(Wait.ConditionWait wait)
    {
        try { return wait.Condition(); }
        catch (Exception e)
        {
            IsDone = true;
            Log.Error($"{Owner}: the condition of a routine failed", e);
            return false;
        }
    }
}

/// <summary>Work that a routine can wait for, such as a web request or a scene load.</summary>
public interface ICanBeAwaited
{
    bool IsDone { get; }
}
