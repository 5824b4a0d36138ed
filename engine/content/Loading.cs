using System.Runtime.CompilerServices;

namespace Turf;

/// <summary>An asset on its way. Routines and tasks can wait for it.</summary>
public class Loading<T> : ICanBeAwaited where T : class
{
    readonly TaskCompletionSource<T> _task = new();

    public T? Result { get; private set; }
    public Exception? Failure { get; private set; }
    public bool IsDone => Result != null || Failure != null;
    public bool IsSucceeded => Result != null;
    public bool IsFailed => Failure != null;

    /// <summary>Ends with the failure when there is one.</summary>
    public Task<T> Task => _task.Task;

    public event Action<Loading<T>>? Completed;

    public TaskAwaiter<T> GetAwaiter() => _task.Task.GetAwaiter();

    /// <summary>Does the work in the next waits phase.</summary>
    internal void Begin(Func<T> work) => Later.Call(0, () =>
    {
        try { Finish(work()); }
        catch (Exception e) { Fail(e); }
    });

    internal void Finish(T result)
    {
        Result = result;
        Listeners.Tell(Completed, this);
        _task.SetResult(result);
    }

    internal void Fail(Exception failure, bool quietly = false)
    {
        Failure = failure;
        Log.Error(failure.Message); // not everybody awaits the task
        if (!quietly) Listeners.Tell(Completed, this);
        _task.SetException(failure);
        _ = _task.Task.Exception;
    }
}

/// <summary>A scene on its way.</summary>
public sealed class SceneLoading : Loading<Scene>
{
    /// <summary>Stops at 0.9 until activation is allowed.</summary>
    public float Progress { get; internal set; }

    public bool AllowsActivation { get; set; } = true;
}
