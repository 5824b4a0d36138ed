using System.Text.Json.Nodes;
using Turf;

namespace Touchline;

/// <summary>A line that runs over every screen: the server's own, or a user's.</summary>
public sealed class ScheduledMessage
{
    public int Id { get; set; }
    public string Content { get; set; } = "";
    public string Type { get; set; } = ""; // admin, system or user
    public int LoopCount { get; set; } // -1: again and again
    public int SentCount { get; set; } = -2;
    public DateTime StartTime { get; set; }
    public DateTime EndTime { get; set; }
    public string Nick { get; set; } = "";

    public bool IsWithinActivePeriod(DateTime now) => StartTime <= now && now <= EndTime;
    public bool CanSend() => SentCount < LoopCount;

    internal static string Push(IEnumerable<ScheduledMessage> lines) =>
        Json.Document(new JsonObject { ["type"] = (int)updateType.EventMsg, ["message"] = Json.Mapped(lines.ToList()) });
}
