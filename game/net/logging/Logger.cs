/*
 * Filters log lines by level and passes those that remain, stamped with the local time, to the
 * handlers in OnLogEvent. LogManager hands out the loggers and attaches the handlers. The
 * shorthand methods all end in Log, which asks Writes whether the level is let through.
 */
using Turf;

namespace Touchline;

/// <summary>
/// The order matters, as levels are compared by number. Global and Off stand above Fatal, so as a
/// threshold neither lets an ordinary line through by comparison.
/// </summary>
public enum LogLevel : byte { All, Trace, Debug, Info, Warn, Error, Fatal, Global, Off }

/// <summary>Writes a finished line somewhere.</summary>
public delegate void LogHandler(Logger logger, LogLevel level, object? message);

/// <summary>Log lines of one part of the framework, under its name.</summary>
public sealed class Logger(string name)
{
    public LogHandler? OnLogEvent;

    public string Name => name;

    /// <summary>The lowest level that is written, unless the log manager forces one on everybody.</summary>
    public LogLevel LogLevel { get; set; } = LogLevel.Off;

    /// <summary>
    /// With Warn, Error passes and Info doesn't. With Global the first test fails for ordinary
    /// levels and the manager's GlobalLogLevel decides.
    /// </summary>
    public bool IsLogging(LogLevel level) => LogLevel <= level || LogLevel == LogLevel.Global && LogManager.GlobalLogLevel <= level;

    public void Log(LogLevel level, object? message)
    {
        // The local copy stays callable even if the handlers are detached meanwhile.
        if (OnLogEvent is not { } handlers || !Writes(level)) return;
        // Stamped now, so a line pooled by LogManager keeps its own time.
        handlers(this, level, $"{Clock.UtcNow.ToLocalTime():G}:{message}");
    }

    public void Log(bool condition, LogLevel level, object? message)
    {
        if (condition) Log(level, message);
    }

    public void Trace(object? message) => Log(LogLevel.Trace, message);
    public void Debug(object? message) => Log(LogLevel.Debug, message);
    public void Info(object? message) => Log(LogLevel.Info, message);
    public void Warn(object? message) => Log(LogLevel.Warn, message);
    public void Error(object? message) => Log(LogLevel.Error, message);
    public void Fatal(object? message) => Log(LogLevel.Fatal, message);

    public void Trace(bool condition, object? message) => Log(condition, LogLevel.Trace, message);
    public void Debug(bool condition, object? message) => Log(condition, LogLevel.Debug, message);
    public void Info(bool condition, object? message) => Log(condition, LogLevel.Info, message);
    public void Warn(bool condition, object? message) => Log(condition, LogLevel.Warn, message);
    public void Error(bool condition, object? message) => Log(condition, LogLevel.Error, message);
    public void Fatal(bool condition, object? message) => Log(condition, LogLevel.Fatal, message);

    /// <summary>
    /// Either level is enough: the manager's, unless Off, or the logger's own.
    /// </summary>
    bool Writes(LogLevel level) => LogManager.LogLevel != LogLevel.Off && LogManager.LogLevel <= level || IsLogging(level);
}
