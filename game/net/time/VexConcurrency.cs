using Turf;

namespace Touchline;

/// <summary>Moves work to the main thread or away from it.</summary>
public sealed class VexConcurrency
{
    public void RunInMainThread(Action action) => VexTimer.RunInMainThread(action);

    public void RunInThreadPool(Action action, int delayOrSleep = 0) => Log.Watch(Task.Run(async () =>
    {
        if (delayOrSleep > 0) await Task.Delay(delayOrSleep);
        action();
    }), "Work in the thread pool");
}
