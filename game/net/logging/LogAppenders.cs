namespace Touchline;

/// <summary>Places that log lines go to.</summary>
public static class LogAppenders
{
    public static void EngineConsoleAppender(Logger logger, LogLevel level, object? message)
    {
        string line = $"[{level} | {logger.Name}] {message}";
        if (level <= LogLevel.Info) Turf.Log.Debug(line);
        else if (level == LogLevel.Warn) Turf.Log.Warn(line);
        else if (level <= LogLevel.Fatal) Turf.Log.Error(line);
    }
}

/// <summary>The levels of all loggers, as the settings show them.</summary>
public sealed class VexLogController
{
    public VexLogController(LogLevel globalLogLevel) => LogManager.Initialize([LogAppenders.EngineConsoleAppender], globalLogLevel);

    public LogLevel GlobalLogLevel
    {
        get => LogManager.GlobalLogLevel;
        set => LogManager.GlobalLogLevel = value;
    }

    /// <summary>Overrides every logger's own level until it is forced to off.</summary>
    public void ForceLogLevel(LogLevel level) => LogManager.LogLevel = level;
}
