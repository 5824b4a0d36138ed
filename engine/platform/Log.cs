namespace Turf;

public enum LogLevel { Debug, Warning, Error }

/// <summary>Plain log lines from any thread. Never put tokens, passwords, codes or e-mail addresses here.</summary>
public static class Log
{
    static readonly Lock Writing = new();

    /// <summary>Plain lines are dropped while this is off; warnings and errors are always written.</summary>
    public static bool DebugOn { get; set; }

    /// <summary>Also told of every written line, on the thread that wrote it.</summary>
    public static event Action<LogLevel, string>? Written;

    public static void Debug(string line)
    {
        if (DebugOn) Write(LogLevel.Debug, line);
    }

    public static void Warn(string line) => Write(LogLevel.Warning, line);

    public static void Error(string line, Exception? cause = null) => Write(LogLevel.Error, cause == null ? line : $"{line}\n{cause}");

    /// <summary>For work that nobody awaits: a failure is logged at once.</summary>
    public static void Watch(Task task, string what)
    {
        if (!task.IsCompletedSuccessfully)
            task.ContinueWith(failed => Error($"{what} failed", failed.Exception!.InnerException), default, TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
    }

    static void Write(LogLevel level, string line)
    {
        lock (Writing)
        {
            if (level == LogLevel.Debug) Console.Out.WriteLine(line);
            else Console.Error.WriteLine($"{(level == LogLevel.Error ? "error" : "warning")}: {line}");
        }
        Written?.Invoke(level, line);
    }
}
