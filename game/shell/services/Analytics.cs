using System.Text.Json;
using Turf;

namespace Touchline;

/// <summary>Counts what users do. Events stay on this computer, a line each in "analytics.log".</summary>
public static class Analytics
{
    public const string FileName = "analytics.log";

    static readonly Lock Writing = new();

    /// <summary>Never pass names, addresses or tokens.</summary>
    public static void LogEvent(string name, params (string Key, string Value)[] parameters)
    {
        string line = JsonSerializer.Serialize(new { time = Clock.UtcNow.ToString("s"), name, values = parameters.ToDictionary(p => p.Key, p => p.Value) });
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
