/*
 * Forwards static calls to one shared logger named "Logs", so code can log without holding a
 * Logger. Levels, conditions and handlers are dealt with there, exactly as for other loggers.
 */
namespace Touchline;

/// <summary>The logger of whoever has none of its own.</summary>
public static class Logs
{
    /// <summary>
    /// Made once, when the class is first used. If that is before LogManager.Initialize, its lines
    /// are pooled, and the latest, up to 100 over all loggers, are written out by that call.
    /// </summary>
    public static Logger Logger { get; } = LogManager.GetLogger("Logs");

    public static void Log(LogLevel level, object? message) => Logger.Log(level, message);
    public static void Log(bool condition, LogLevel level, object? message) => Logger.Log(condition, level, message);

    public static void Trace(object? message) => Logger.Trace(message);
    public static void Debug(object? message) => Logger.Debug(message);
    public static void Info(object? message) => Logger.Info(message);
    public static void Warn(object? message) => Logger.Warn(message);
    public static void Error(object? message) => Logger.Error(message);
    public static void Fatal(object? message) => Logger.Fatal(message);

    public static void Trace(bool condition, object? message) => Logger.Trace(condition, message);
    public static void Debug(bool condition, object? message) => Logger.Debug(condition, message);
    public static void Info(bool condition, object? message) => Logger.Info(condition, message);
    public static void Warn(bool condition, object? message) => Logger.Warn(condition, message);
    public static void Error(bool condition, object? message) => Logger.Error(condition, message);
    public static void Fatal(bool condition, object? message) => Logger.Fatal(condition, message);
}
