using System.Collections.Concurrent;

namespace Touchline;

/// <summary>Hands out one logger per name and tells them where to write.</summary>
public static class LogManager
{
    public const int InitializationPoolSize = 100;

    static readonly ConcurrentDictionary<string, Logger> Loggers = [];
    static readonly ConcurrentQueue<PooledLog> Pool = []; // lines from before there was anywhere to write
    static LogHandler? _appenders;

    /// <summary>Of loggers made from now on, and of those that leave it to this.</summary>
    public static LogLevel GlobalLogLevel { get; set; }

    /// <summary>Forced on every logger, unless it is off. Everything is written until somebody changes it.</summary>
    public static LogLevel LogLevel { get; set; }

    public static bool IsInitialized { get; set; }

    public static Logger GetLogger(string name, bool poolUntilInitialized = true)
    {
        var logger = Loggers.GetOrAdd(name, static name => new(name) { LogLevel = GlobalLogLevel, OnLogEvent = _appenders });
        if (poolUntilInitialized && !IsInitialized && !Handles(logger, Keep)) logger.OnLogEvent += Keep;
        return logger;
    }

    /// <summary>Loggers handed out before write from now on as well, and their latest lines aren't lost.</summary>
    public static void Initialize(IEnumerable<LogHandler> appenders, LogLevel globalLogLevel)
    {
        foreach (var logger in Loggers.Values) logger.OnLogEvent = null;
        _appenders = null;
        GlobalLogLevel = globalLogLevel;
        foreach (var appender in appenders) AddAppender(appender);
        IsInitialized = true;
        while (Pool.TryDequeue(out var line)) line.Logger.OnLogEvent?.Invoke(line.Logger, line.LogLevel, line.Message);
    }

    public static void AddAppender(LogHandler handler)
    {
        _appenders += handler;
        foreach (var logger in Loggers.Values) logger.OnLogEvent += handler;
    }

    public static void RemoveAppender(LogHandler handler)
    {
        _appenders -= handler;
        foreach (var logger in Loggers.Values) logger.OnLogEvent -= handler;
    }

    public static void Reset()
    {
        Loggers.Clear();
        _appenders = null;
    }

    static void Keep(Logger logger, LogLevel level, object? message)
    {
        Pool.Enqueue(new(level, logger, message)); // the text carries its time
        while (Pool.Count > InitializationPoolSize) Pool.TryDequeue(out _);
    }

    static bool Handles(Logger logger, LogHandler handler) => logger.OnLogEvent?.GetInvocationList().Contains(handler) == true;

    sealed record PooledLog(LogLevel LogLevel, Logger Logger, object? Message);
}
