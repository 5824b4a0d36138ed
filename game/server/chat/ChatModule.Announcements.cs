/*
 * Reads timed lines from an XML file once a minute, keeps them in eventMsgs together with lines
 * from users, and pushes them to clients. LoadEventMessage filters the file's lines by time and
 * loop count, merges the new ones and sends just those, while SendEvent gives one user the whole
 * list. The list is shared between threads and is touched under the chat's lock; file reading and
 * the sending stay outside it.
 */
using System.Globalization;
using System.Xml;
using Turf;

namespace Touchline;

// Lines that run over every screen: from a file that is read again each minute, and from users.
public partial class ChatModule
{
    const string AnnouncementFile = "Config/ScheduledMessage.xml";
    const int MostLines = 20;
    const float ReadingPause = 60; // s

    public string DateFormat = "yyyy-MM-dd HH:mm:ss";

    readonly List<ScheduledMessage> eventMsgs = [];

    /// <summary>
    /// Task.Run keeps the file reading off the thread that runs the timer.
    /// </summary>
    void StartAnnouncements() => Later.Every(0, ReadingPause, () => Task.Run(ReadAnnouncements), this);

    /// <summary>
    /// Nobody awaits this task, so a failure is logged here and the next minute tries again.
    /// </summary>
    void ReadAnnouncements()
    {
        try { LoadEventMessage(); }
        catch (Exception failure) { Log.Error("The announcements were not read: " + failure.Message); }
    }

    /// <summary>Sends what is new or changed. A changed line takes the old one's place.</summary>
    internal void LoadEventMessage()
    {
        // A file below the working directory goes before the one in the data folder. The times in
        // it are compared with the server's local time.
        var ready = GetReadyMessages(LoadScheduledMessages(File.Exists(AnnouncementFile) ? AnnouncementFile : Path.Combine(DataFolder.Path, AnnouncementFile)), Clock.UtcNow.ToLocalTime());
        List<ScheduledMessage> fresh;
        lock (_talking)
        {
            // Without this, an unchanged line would go out again each minute. Times are not
            // compared, so a new EndTime alone sends nothing.
            fresh = ready.FindAll(line => !eventMsgs.Exists(known => AreSame(known, line)));
            foreach (var line in fresh)
            {
                // A known line of type "user" keeps its place even when its Id equals that of a
                // line from the file; the new one is then appended.
                int place = eventMsgs.FindIndex(known => known.Id == line.Id && known.Type != "user");
                if (place >= 0) eventMsgs[place] = line;
                else eventMsgs.Add(line);
            }
        }
        if (fresh.Count == 0) return;
        Log.Debug("msg new id " + fresh[0].Id);
        authModule?.SendToAll(VexOpCodes.UpdateData, ScheduledMessage.Push(fresh));
    }

    /// <summary>Times must be there: a line without them fails the whole reading.</summary>
    public List<ScheduledMessage> LoadScheduledMessages(string xmlPath)
    {
        if (!File.Exists(xmlPath)) throw new FileNotFoundException("Không tìm thấy file thông báo", xmlPath);
        // A missing child gets its default, so a line without Type counts as "user". Lower case
        // lets "Admin" match "admin".
        return [.. Xml.Parse(File.ReadAllText(xmlPath)).SelectNodes("//Message")!.OfType<XmlElement>().Select(line => new ScheduledMessage
        {
            Id = int.Parse(Text(line, "Id", "0"), CultureInfo.InvariantCulture),
            Content = Text(line, "Content", ""),
            Type = Text(line, "Type", "user").ToLowerInvariant(),
            LoopCount = int.Parse(Text(line, "LoopCount", "1"), CultureInfo.InvariantCulture),
            StartTime = DateTime.ParseExact(Text(line, "StartTime", ""), DateFormat, CultureInfo.InvariantCulture),
            EndTime = DateTime.ParseExact(Text(line, "EndTime", ""), DateFormat, CultureInfo.InvariantCulture),
            Nick = Text(line, "Nick", "unknown")
        })];

        static string Text(XmlElement line, string child, string otherwise) => line[child]?.InnerText ?? otherwise;
    }

    /// <summary>
    /// SentCount starts at -2, so a line with LoopCount -1 passes, as -2 &lt; -1. Both ends of the
    /// period count as inside it.
    /// </summary>
    public List<ScheduledMessage> GetReadyMessages(List<ScheduledMessage> all, DateTime now) => all.FindAll(line => line.IsWithinActivePeriod(now) && line.CanSend());

    public bool AreSame(ScheduledMessage a, ScheduledMessage b) => a.Id == b.Id && a.Content == b.Content && a.LoopCount == b.LoopCount;

    /// <summary>All present lines, for somebody who has just come.</summary>
    public void SendEvent(string userId)
    {
        string push;
        // The text is built under the lock because another thread may change the list meanwhile.
        lock (_talking) push = ScheduledMessage.Push(eventMsgs);
        authModule?.SendToPlayer(VexOpCodes.UpdateData, push, userId);
    }

    /// <summary>When the list is full, the oldest line of a user makes room.</summary>
    public void AddMsgUser(ScheduledMessage msg)
    {
        lock (_talking)
        {
            // With 20 lines present, the first of type "user" goes and the new one is appended,
            // which leaves 20. Lines are appended, so the first found is the oldest.
            if (eventMsgs.Count >= MostLines)
            {
                int oldest = eventMsgs.FindIndex(line => line.Type == "user");
                if (oldest < 0)
                {
                    Log.Warn("eventMsgs full with system/admin messages. User message not added.");
                    return;
                }
                eventMsgs.RemoveAt(oldest);
            }
            eventMsgs.Add(msg);
        }
    }
}
