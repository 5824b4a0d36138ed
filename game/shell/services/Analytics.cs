using System.Text.Json;
using Turf;

namespace Touchline;

/// <summary>Counts what users do. No service is set up for it: events stay on this computer, a line each in "analytics.log".</summary>
public static class Analytics
{
    public const string FileName = "analytics.log";

    static readonly Lock Writing = new();

    /// <summary>Values are texts or numbers. An e-mail address isn't kept, under whichever key it comes. Never pass tokens.</summary>
    public static void LogEvent(string name, params (string Key, object? Value)[] parameters)
    {
        var values = new Dictionary<string, object?>();
        foreach (var (key, value) in parameters) values[key] = value is string text && text.Contains('@') ? "(e-mail)" : value;
        string line = JsonSerializer.Serialize(new { time = Clock.UtcNow.ToString("s"), name, values });
        try
        {
            lock (Writing)
            {
                Directory.CreateDirectory(AppData.Folder);
                File.AppendAllText(Path.Combine(AppData.Folder, FileName), line + "\n");
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The event {name} can't be kept: {e.Message}");
        }
    }
}
