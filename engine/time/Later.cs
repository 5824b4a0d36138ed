namespace Turf;

/// <summary>A call that will come; it can be taken back.</summary>
public sealed class Pending
{
    internal double Due;
    internal float Period; // 0: once
    internal bool OnGameTime;
    internal long Number;
    internal long FirstFrame; // in which it may come
    internal Component? Owner;
    internal Action? Action;

    public bool IsPending => Action != null;

    internal double Overdue => (OnGameTime ? Clock.ExactGameTime : Clock.ExactRealTime) - Due;

    public void Cancel() => Action = null;
}

/// <summary>Calls after some seconds. They belong to nobody unless an owner is named.</summary>
public static class Later
{
    static readonly List<Pending> Calls = [];
    static readonly List<Pending> DueNow = [];
    static long _number;

    /// <summary>Real time unless game time is asked for. Dropped when the owner is gone.</summary>
    public static Pending Call(float seconds, Action action, Component? owner = null, bool gameTime = false) =>
        Add(seconds, 0, action, owner, gameTime);

    public static Pending Every(float first, float period, Action action, Component? owner = null, bool gameTime = false) =>
        Add(first, Math.Max(period, 1e-3f), action, owner, gameTime);

    public static void CancelAllOf(Component owner)
    {
        foreach (var call in Calls)
            if (call.Owner == owner) call.Cancel();
    }

    static Pending Add(float seconds, float period, Action action, Component? owner, bool gameTime)
    {
        var call = new Pending
        {
            Due = (gameTime ? Clock.ExactGameTime : Clock.ExactRealTime) + seconds,
            FirstFrame = Loop.Phase == Phase.Waits ? Clock.Frame + 1 : Clock.Frame,
            Period = period, OnGameTime = gameTime, Number = _number++, Owner = owner, Action = action
        };
        Calls.Add(call);
        return call;
    }

    // What awaits these tasks on the main thread goes on inside SetResult, and so in the waits phase.
    internal static Task AsTask(float seconds, bool gameTime)
    {
        var done = new TaskCompletionSource();
        Call(seconds, done.SetResult, gameTime: gameTime).FirstFrame = Clock.Frame + 1;
        return done.Task;
    }

    /// <summary>In order of time, then of creation. Calls made meanwhile wait for the next frame.</summary>
    internal static void RunDue()
    {
        if (Calls.Count == 0) return;

        DueNow.Clear();
        foreach (var call in Calls)
            if (call.Action != null && call.FirstFrame <= Clock.Frame && call.Overdue >= -Clock.Rounding) DueNow.Add(call);
        if (DueNow.Count > 1) DueNow.Sort(static (a, b) => a.Overdue != b.Overdue ? b.Overdue.CompareTo(a.Overdue) : a.Number.CompareTo(b.Number));
        foreach (var call in DueNow) Run(call);
        Calls.RemoveAll(static call => call.Action == null);
    }

    static void Run(Pending call)
    {
        var action = call.Action;
        if (action == null) return;
        if (call.Owner is { } owner && !owner.IsPresent())
        {
            call.Cancel();
            return;
        }

        if (call.Period > 0) call.Due += call.Period * (1 + Math.Floor(Math.Max(0, call.Overdue) / call.Period)); // missed beats are gone
        else call.Cancel();
        try { action(); }
        catch (Exception e) { Log.Error($"A delayed call{(call.Owner is { } of ? $" of {of}" : "")} failed", e); }
    }

    internal static void Clear() => Calls.Clear();
}
