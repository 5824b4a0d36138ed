/*
 * Shared helpers that keep no state of their own: relative times and week bounds, texts for
 * numbers, colours and XML, random picks, and walks through the scene tree. The week methods build
 * on each other, down to GetStartOfWeek, and HexToColor hands its digits to FromHex. Current time
 * comes from Clock, randomness from Chance, and pointer hits from Ui. Number and XML texts use the
 * invariant culture, so the device's language doesn't change them.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Serialization;
using Turf;

namespace Touchline;

/// <summary>Small jobs that the whole game shares.</summary>
public static partial class Helper
{
    /// <summary>
    /// These units are in seconds. They are whole numbers, so a limit such as 12 * MONTH is
    /// 31,104,000 and fits an int.
    /// </summary>
    public const int SECOND = 1;
    public const int MINUTE = 60 * SECOND;
    public const int HOUR = 60 * MINUTE;
    public const int DAY = 24 * HOUR;
    /// <summary>
    /// A flat 30 days, not a calendar month; TimeAgo divides by the same 30.
    /// </summary>
    public const int MONTH = 30 * DAY;

    /// <summary>"5 minutes ago" for a UTC time such as "2027-01-31 18:00:00".</summary>
    public static string TimeAgo(string timeUTC)
    {
        // Both flags are needed: the text is read as UTC and stays UTC. Without the adjustment
        // Parse would return local time, and the subtraction would be off by the zone's offset.
        var then = DateTime.Parse(timeUTC, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);
        var span = Clock.UtcNow - then;
        // The limits below compare the distance in total seconds, while the texts take single
        // parts of the span. Each part is used just where the next larger one is still zero, so 44
        // minutes can be read from Minutes.
        double seconds = Math.Abs(span.TotalSeconds);
        if (seconds < MINUTE) return span.Seconds == 1 ? "one second ago" : $"{span.Seconds} seconds ago";
        if (seconds < 2 * MINUTE) return "a minute ago";
        if (seconds < 45 * MINUTE) return $"{span.Minutes} minutes ago";
        if (seconds < 90 * MINUTE) return "an hour ago";
        // Hours drops the rest: 150 minutes give 2.
        if (seconds < DAY) return $"{span.Hours} hours ago";
        if (seconds < 2 * DAY) return "yesterday";
        if (seconds < MONTH) return $"{span.Days} days ago";
        // 65 days / 30 is 2.17, so "2 months ago".
        if (seconds < 12 * MONTH) return (int)Math.Floor(span.Days / 30.0) is var months && months < 2 ? "one month ago" : $"{months} months ago";
        // Years count 365 days but begin at 360, so days 360 to 364 floor to 0. The test for less
        // than 2 turns that into "one year ago" too; 800 days give 2.
        return (int)Math.Floor(span.Days / 365.0) is var years && years < 2 ? "one year ago" : $"{years} years ago";
    }

    /// <summary>Weeks begin on Monday, UTC.</summary>
    public static TimeSpan GetTimeLeftInWeek() => GetStartOfCurrentWeek().AddDays(7) - Clock.UtcNow;

    public static DateTime GetStartOfCurrentWeek() => GetStartOfWeek(Clock.UtcNow);

    public static DateTime GetStartOfWeek(DateTime utc)
    {
        // DayOfWeek begins with Sunday as 0. Shifting by 6 makes Monday 0, Wednesday (3 + 6) % 7 =
        // 2 and Sunday 6, so Sunday still belongs to the week that began six days earlier.
        int sinceMonday = ((int)utc.DayOfWeek + 6) % 7;
        return utc.Date.AddDays(-sinceMonday);
    }

    /// <summary>
    /// The last 0 in the pattern keeps a digit for zero: 0 gives "0", 1234567 gives "1,234,567".
    /// </summary>
    public static string numFormat(int num) => num.ToString("#,##0", CultureInfo.InvariantCulture);

    /// <summary>Up to two decimals; nothing at all for 0.</summary>
    public static string numFormat(float num) => num.ToString("#,##.##", CultureInfo.InvariantCulture);

    /// <summary>Rounded down.</summary>
    public static string numFormat(double num) => Math.Floor(num).ToString("#,##0", CultureInfo.InvariantCulture);

    /// <summary>From RRGGBB, with or without "#"; magenta for a text of another length.</summary>
    public static Color HexToColor(string hex)
    {
        string digits = hex.StartsWith('#') ? hex[1..] : hex;
        // Only the length is checked here; six characters that aren't hex digits throw in FromHex.
        if (digits.Length == 6) return FromHex(digits);

        Log.Error($"\"{hex}\" is no colour of six characters");
        return new(1, 0, 1);
    }

    /// <summary>From RRGGBB or RRGGBBAA.</summary>
    public static Color FromHex(string hex)
    {
        if (hex.Length < 6) throw new FormatException("Needs a string with a length of at least 6");
        // Alpha needs both of its digits. With six or seven characters the colour is opaque, and a
        // seventh is ignored.
        return Color.FromBytes(Byte(0), Byte(2), Byte(4), hex.Length > 7 ? Byte(6) : (byte)255);

        byte Byte(int at) => byte.Parse(hex.AsSpan(at, 2), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
    }

    public static void SetHexColor(Picture image, string hex)
    {
        // The "#" is added here, so the text comes without one. Alpha in the text is overridden by
        // 1, and a text that can't be parsed leaves the picture's colour as it was.
        if (Color.TryParse("#" + hex, out var color)) image.Color = color.WithAlpha(1);
        else Log.Warn("Invalid hex color: " + hex);
    }

    public static Dictionary<string, T> ConvertEnumToDictionary<T>() where T : struct, Enum
    {
        var members = new Dictionary<string, T>();
        // Members that share a number come up once for each name but print the same name.
        // Assigning by key overwrites that entry, where Add would throw.
        foreach (var value in Enum.GetValues<T>()) members[value.ToString()] = value;
        return members;
    }

    /// <summary>
    /// Throws on an unknown name. A text of digits is accepted as the number, even if no member has
    /// it.
    /// </summary>
    public static T ParseEnum<T>(string value) where T : struct, Enum => Enum.Parse<T>(value, ignoreCase: true);

    /// <summary>From any thread.</summary>
    public static void Shuffle<T>(IList<T> list)
    {
        // The places from left onwards are settled. Each round draws one of the first left entries
        // and swaps it to the end of that range; it may draw the last one, which then stays.
        for (int left = list.Count; left > 1; left--)
        {
            int i = Chance.ForWorkers.Next(left);
            (list[i], list[left - 1]) = (list[left - 1], list[i]);
        }
    }

    /// <summary>
    /// A count above the list's size gives the whole list in random order.
    /// </summary>
    public static List<T> GetRandomElements<T>(List<T>? list, int count) => list == null || count <= 0 ? [] : [.. Chance.Shuffled(list).Take(count)];

    /// <summary>Some of the whole numbers that begin with <paramref name="from"/>; <paramref name="to"/> is how many there are.</summary>
    public static List<int> GetRandomNumber(int from, int to, int numberOfElement) => [.. Chance.Shuffled(Enumerable.Range(from, to)).Take(numberOfElement)];

    /// <summary>Somebody for a position who isn't in the first list yet. When all are, one of them comes again.</summary>
    public static PlayerData? RandomPlayer(List<PlayerData> ListCheck, List<PlayerData> fromlist, Positions pos, bool checkexist = true)
    {
        var candidates = fromlist.FindAll(player => player.FavoritePosition == pos);
        // Compared by playerID, so another object for the same footballer counts as taken.
        var free = checkexist ? candidates.FindAll(player => !ListCheck.Exists(taken => taken.playerID == player.playerID)) : candidates;
        if (free.Count > 0) return Chance.Pick(free);
        // Null only when nobody in the second list favours the position.
        return candidates.Count > 0 ? Chance.Pick(candidates) : null;
    }

    /// <summary>
    /// 36 gives 100 and 80 gives 222.
    /// </summary>
    public static float CalculateGemPrice(int ovr) => MathF.Round(ovr * 2.7777777f);

    public static bool IsPointerOverUIElement() => Ui.Covers(Input.Pointer);

    public static bool IsPointerOverUIElement(List<UiElement> hits)
    {
        int layer = Layers.Number("UI");
        return hits.Exists(hit => hit.Object.Layer == layer);
    }

    public static List<UiElement> GetEventSystemRaycastResults() => Ui.At(Input.Pointer);

    /// <summary>The object itself or the first below it with this name, in any letter case.</summary>
    public static SceneObject? ChildByNameDeep(SceneObject parent, string childName, bool IncludeHidden = true)
    {
        if (Search(parent) is { } found) return found;
        Log.Warn($"{parent.Path} has no child {childName}");
        return null;

        // Depth first, the parent before its children, so a match deep in the first branch wins
        // over a direct child further on. Without IncludeHidden, a hidden object ends the search
        // of its whole branch.
        SceneObject? Search(SceneObject at)
        {
            if (!IncludeHidden && !at.IsOnInTree) return null;
            if (at.Name.Equals(childName, StringComparison.OrdinalIgnoreCase)) return at;
            foreach (var child in at.Children)
                if (Search(child) is { } below) return below;
            return null;
        }
    }

    /// <summary>Objects on the excluded layer stay there.</summary>
    public static void SetGameLayerRecursive(SceneObject _go, int _layer, string excluseLayer = "anyLayer")
    {
        int excluded = Layers.Number(excluseLayer);
        Set(_go);

        void Set(SceneObject at)
        {
            // An excluded object keeps its layer, but its children are still visited and changed.
            if (at.Layer != excluded) at.Layer = _layer;
            foreach (var child in at.Children) Set(child);
        }
    }

    public static void EnableScriptByNamespace(SceneObject go, string namespaceType, bool active) => World.EnableNamespace(go, namespaceType, active);

    public static T FromXML<T>(string xml) where T : class => Xml.Read<T>(xml);

    public static string ToXML<T>(T obj)
    {
        using var writer = new StringWriter(CultureInfo.InvariantCulture);
        // Goes by the declared type T: an object of a derived type that T doesn't announce throws.
        // The declaration in the text names utf-16, the encoding that a StringWriter reports.
        new XmlSerializer(typeof(T)).Serialize(writer, obj);
        return writer.ToString();
    }
}
