using System.Collections;
using Turf;

namespace Touchline;

public delegate void TickActionHandler(long currentTick);
public delegate void TimerActionCompleteHandler(bool isSuccessful);
public delegate void WaitPingCallback(int time);

/// <summary>Counts real seconds, and calls back on the main thread when something is due.</summary>
public sealed class VexTimer : DynamicSingletonBehaviour<VexTimer>
{
    static long _currentTick;

    /// <summary>Once a second, with the seconds since the timer started.</summary>
    public static event TickActionHandler? OnTickEvent;
    public static event Action? OnApplicationQuitEvent;

    public static long CurrentTick => Volatile.Read(ref _currentTick);

    /// <summary>From any thread, in order. Dropped when the timer is gone by then.</summary>
    public static void RunInMainThread(Action action)
    {
        if (TryGetOrCreate(out var timer)) Loop.OnMainThread(() =>
        {
            if (timer.IsPresent()) action();
        });
        else Loop.OnMainThread(action);
    }

    public static void WaitForSeconds(float time, Action callback)
    {
        if (TryGetOrCreate(out var timer)) Later.Call(time, callback, timer, gameTime: true);
    }

    public static void WaitForRealtimeSeconds(float time, Action callback)
    {
        if (TryGetOrCreate(out var timer)) Later.Call(time, callback, timer);
    }

    public static void WaitForEndOfFrame(Action callback)
    {
        if (TryGetOrCreate(out var timer)) timer.Run(AtFrameEnd(callback));
    }

    /// <summary>True when the condition ended in time; at once when it doesn't hold now.</summary>
    public static void WaitWhile(Func<bool> condition, TimerActionCompleteHandler completeCallback, float timeoutSeconds)
    {
        if (TryGetOrCreate(out var timer)) timer.Run(While(condition, completeCallback, timeoutSeconds));
    }

    public static void WaitUntil(Func<bool> condition, TimerActionCompleteHandler completeCallback, float timeoutSeconds) =>
        WaitWhile(() => !condition(), completeCallback, timeoutSeconds);

    /// <summary>Milliseconds to an address and back; without an answer, the time that was waited.</summary>
    public static void WaitPing(string address, WaitPingCallback? callback, float timeout = 5)
    {
        if (TryGetOrCreate(out var timer)) Log.Watch(timer.PingAsync(address, callback, timeout), "A ping");
    }

    protected override void Started() => Later.Every(1, 1, Tick, this);

    protected override void Quitting() => OnApplicationQuitEvent?.Invoke();

    protected override void Destroyed()
    {
        if (!isNowDestroying) Volatile.Write(ref _currentTick, 0);
        base.Destroyed();
    }

    static void Tick()
    {
        long tick = Interlocked.Increment(ref _currentTick);
        try { OnTickEvent?.Invoke(tick); }
        catch (Exception e) { Logs.Error(e); }
    }

    static IEnumerator AtFrameEnd(Action callback)
    {
        yield return Wait.FrameEnd;
        callback();
    }

    static IEnumerator While(Func<bool> condition, TimerActionCompleteHandler completeCallback, float left)
    {
        while (left > 0 && condition())
        {
            left -= Clock.FrameTime;
            yield return null;
        }
        completeCallback(left > 0);
    }

    async Task PingAsync(string address, WaitPingCallback? callback, float timeout)
    {
        double start = Clock.SecondsSinceStart;
        int time = await Web.PingAsync(address, timeout) ?? (int)((Clock.SecondsSinceStart - start) * 1000);
        if (this.IsPresent()) callback?.Invoke(time);
    }
}
