using Turf;

namespace Touchline;

/// <summary>Runs only the latest of a series of calls, once nobody has called for a while. All of them get its result.</summary>
public class DebounceDispatcher<T>(int interval)
{
    readonly Lock _locker = new();
    Task<T>? _waitingTask;
    Func<Task<T>> _functToInvoke = null!; // given by the first call
    DateTime _lastInvokeTime;

    bool DelayContidion => Left > 0;
    int Left => (int)Math.Max(0, interval - (DateTime.UtcNow - _lastInvokeTime).TotalMilliseconds); // real time: it waits on it too

    public Task<T> DebounceAsync(Func<Task<T>> function, CancellationToken token = default)
    {
        lock (_locker)
        {
            _functToInvoke = function;
            _lastInvokeTime = DateTime.UtcNow;
            return _waitingTask ??= Task.Run(() => RunLatestAsync(token), token);
        }
    }

    async Task<T> RunLatestAsync(CancellationToken token)
    {
        try
        {
            Func<Task<T>> latest;
            while (true)
            {
                int left;
                lock (_locker)
                {
                    left = Left;
                    latest = _functToInvoke;
                    if (!DelayContidion) break;
                }
                await Task.Delay(left, token);
            }
            return await latest();
        }
        finally
        {
            lock (_locker) _waitingTask = null;
        }
    }
}

/// <summary>The same for work without a result.</summary>
public sealed class DebounceDispatcher(int interval) : DebounceDispatcher<bool>(interval)
{
    public Task DebounceAsync(Func<Task> function, CancellationToken token = default) => base.DebounceAsync(async () =>
    {
        await function();
        return true;
    }, token);

    public void Debounce(Action action, CancellationToken token = default) => Log.Watch(DebounceAsync(() => Task.Run(action, token), token), "Debounced work");
}
