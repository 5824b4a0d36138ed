/*
 * Limits how often work runs by keeping the last task and handing it to later callers, whose own
 * function is then ignored. ThrottleAsync starts a run, and Finish ends its busy state. Both
 * change the shared fields under _locker.
 */
using Turf;

namespace Touchline;

/// <summary>Runs at once, then answers further calls with the same result for a while.</summary>
public class ThrottleDispatcher<T>(int interval, bool delayAfterExecution = false, bool resetIntervalOnException = false)
{
    readonly Lock _locker = new();
    Task<T>? _lastTask;
    DateTime? _invokeTime;
    bool _busy;

    bool ShouldWait => _invokeTime is { } start && (DateTime.UtcNow - start).TotalMilliseconds < interval;

    public Task<T> ThrottleAsync(Func<Task<T>> function, CancellationToken token = default)
    {
        lock (_locker)
        {
            // With an interval of 1000 and a run of 300 ms, a call at 900 ms gets the old task and
            // one at 1000 ms starts anew. With delayAfterExecution the old task serves until about
            // 1300 ms. A run longer than the interval is shared until Finish.
            if (_lastTask != null && (_busy || ShouldWait)) return _lastTask;
            (_busy, _invokeTime) = (true, DateTime.UtcNow);
            _lastTask = function();
            // Not tied to the caller's token: if Finish were skipped, _busy would stay true and no
            // new run could start.
            _lastTask.ContinueWith(Finish, CancellationToken.None, TaskContinuationOptions.RunContinuationsAsynchronously, TaskScheduler.Default);
            return _lastTask;
        }
    }

    void Finish(Task<T> run)
    {
        lock (_locker)
        {
            if (delayAfterExecution) _invokeTime = DateTime.UtcNow;
            _busy = false;
            // Lets the next call run at once after a failure. A cancelled run isn't faulted and
            // keeps its interval.
            if (resetIntervalOnException && run.IsFaulted) (_lastTask, _invokeTime) = (null, null);
        }
    }
}

/// <summary>The same for work without a result.</summary>
public sealed class ThrottleDispatcher(int interval, bool delayAfterExecution = false, bool resetIntervalOnException = false)
    : ThrottleDispatcher<bool>(interval, delayAfterExecution, resetIntervalOnException)
{
    public Task ThrottleAsync(Func<Task> function, CancellationToken token = default) => base.ThrottleAsync(async () =>
    {
        await function();
        return true;
    }, token);

    public void Throttle(Action action, CancellationToken token = default) => Log.Watch(ThrottleAsync(() => Task.Run(action, token), token), "Throttled work");
}
