/*
 * Reads styles.xml and icons.xml into static tables on first use and serves styles, types,
 * colours, icons and surfaces from them. The public lookups call Load, which reads again when
 * Content.Root has changed. Mistakes in the files are collected in Found with their place and
 * logged, and reading goes on where it can. Surfaces stay as XML until a Ground asks for one,
 * because their colours depend on it.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Turf;

/// <summary>The visual language that all screens share: colours, surfaces, type, styles and signs, read from content/ui.</summary>
public static class UiLook
{
    static readonly Dictionary<string, SKColor> Colors = [];
    static readonly Dictionary<string, XElement> Surfaces = [];
    static readonly Dictionary<string, TypeStyle> Types = [];
    static readonly Dictionary<string, UiStyle> Styles = [];
    /// <summary>
    /// Finished combinations by the exact text asked for, so "small soft" and "soft small" are
    /// separate entries.
    /// </summary>
    static readonly Dictionary<string, UiStyle> Joined = [];
    static readonly Dictionary<string, Icon> Icons = [];
    /// <summary>
    /// From the emoji to the name of its icon, which is then a key for Icons.
    /// </summary>
    static readonly Dictionary<string, string> Emojis = [];
    static readonly List<string> Found = [];
    /// <summary>
    /// Reading a style can call Load again on the same thread through UiLook.Type; Lock lets its
    /// holder enter again, and _root is already set by then.
    /// </summary>
    static readonly Lock Reading = new();
    static string? _root;

    /// <summary>The player's own colours; screens that show another club put <see cref="GroundColors"/> on it.</summary>
    public static Ground Ground { get; set; } = Ground.Grass;

    /// <summary>What is wrong in the files of the look, with file and line.</summary>
    public static IReadOnlyList<string> Faults
    {
        // Hands out the list itself, which the next load clears and fills anew.
        get { Load(); return Found; }
    }

    public static IEnumerable<string> IconNames
    {
        get { Load(); return Icons.Keys; }
    }

    /// <summary>One style, or several where the later ones change the earlier: "small soft".</summary>
    public static UiStyle Style(string names)
    {
        // The result is kept and shared by everyone who asks with the same text. An unknown name
        // is logged and skipped, so the caller still gets a style made of the rest; because that
        // is kept too, the error isn't logged at every call.
        Load();
        if (Joined.TryGetValue(names, out var known)) return known;
        lock (Reading)
        {
            var style = new UiStyle();
            foreach (string name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                if (Styles.TryGetValue(name, out var part)) style.Add(part);
                else Log.Error($"There is no style \"{name}\"");
            }
            return Joined[names] = style;
        }
    }

    public static bool HasStyle(string names)
    {
        // True only when every word is a known style; unlike Style it logs nothing.
        Load();
        return names.Split(' ', StringSplitOptions.RemoveEmptyEntries).All(Styles.ContainsKey);
    }

    public static Icon? Icon(string name)
    {
        Load();
        return Icons.GetValueOrDefault(name);
    }

    /// <summary>The sign that stands for an emoji in texts; null when there is none.</summary>
    internal static string? Emoji(string character)
    {
        Load();
        return Emojis.GetValueOrDefault(character);
    }

    public static TypeStyle Type(string name)
    {
        Load();
        // Throws instead of returning a fallback. While the files are read, that becomes a fault
        // at the attribute that named the type.
        return Types.TryGetValue(name, out var type) ? type : throw new FormatException($"there is no type \"{name}\"");
    }

    /// <summary>One of the colours that are the same for every club.</summary>
    public static SKColor Color(string name)
    {
        Load();
        // Names from styles.xml come before plain colours, so a name given there wins if both
        // would match.
        if (Colors.TryGetValue(name, out var color)) return color;
        if (Turf.Color.TryParse(name, out var plain)) return plain.ToSkia();
        throw new FormatException($"there is no colour \"{name}\"");
    }

    internal static Surface MakeSurface(string name, Ground ground)
    {
        Load();
        var roles = new Dictionary<string, SKColor>();
        // The surface gets the dictionary while it is still empty, and the loop fills it through
        // the same reference. A role can therefore build on those written before it in the
        // element. One that comes later isn't found yet, and its name is looked up among the
        // ground's tones and the shared colours instead.
        var surface = new Surface(name, ground, roles);
        if (!Surfaces.TryGetValue(name, out var element)) throw new FormatException($"there is no surface \"{name}\"");
        foreach (var role in element.Attributes())
            if (role.Name != "name") roles[role.Name.LocalName] = Tone.Parse(role.Value).On(surface);
        return surface;
    }

    /// <summary>The only gradients. What shines is worth something.</summary>
    internal static SKShader MakeFoil(string name, SKRect box)
    {
        // Any name other than "gold" or "silver" gets the third set and no error.
        uint[] colors = name switch
        {
            "gold" => [0xFFE3A92B, 0xFFFFF0A6, 0xFFE0A021, 0xFFFFE27A, 0xFFBF7A14],
            "silver" => [0xFFA8B0B8, 0xFFF2F5F7, 0xFFB4BCC4, 0xFFE2E7EB, 0xFF8C959E],
            _ => [0xFFA86235, 0xFFF0C09A, 0xFFB3703F, 0xFFDDA173, 0xFF8A4A22]
        };
        // Runs from the top left corner to the right edge at 80% of the height: a box of 100 by 50
        // at the origin has its end at (100, 40). Clamp continues the end colours beyond that.
        return SKShader.CreateLinearGradient(new(box.Left, box.Top), new(box.Right, box.Top + box.Height * 0.8f),
            [.. colors.Select(c => new SKColor(c))], [0, 0.26f, 0.5f, 0.74f, 1], SKShaderTileMode.Clamp);
    }

    static void Load()
    {
        // Checked without the lock first, as nearly every lookup comes through here, and again
        // inside it, because another thread may have finished the load during the wait.
        if (_root == Content.Root) return;
        lock (Reading)
        {
            if (_root == Content.Root) return;
            _root = Content.Root; // first, because styles ask for types and colours while they are read
            // Joined has to go as well, since its styles were put together from the old ones.
            foreach (var known in new System.Collections.IDictionary[] { Colors, Surfaces, Types, Styles, Joined, Icons, Emojis }) known.Clear();
            Found.Clear();
            Read("styles.xml", ReadLook);
            Read("icons.xml", ReadIcon);
            foreach (string fault in Found) Log.Error(fault);
        }
    }

    /// <summary>
    /// Three kinds of failure: a missing file gives one fault; broken XML gives one fault and
    /// nothing from that file, because the document is parsed whole before its first element is
    /// read; a bad element gives a fault and the next one is still read.
    /// </summary>
    static void Read(string name, Action<XElement, Action<XObject, string>> read)
    {
        string file = Path.Combine(Content.Root, "ui", name);
        if (!File.Exists(file))
        {
            Found.Add($"{file} is missing");
            return;
        }
        try
        {
            // SetLineInfo keeps the line numbers that Fault puts into its messages.
            foreach (var element in XDocument.Load(file, LoadOptions.SetLineInfo).Root!.Elements())
            {
                // A missing attribute often shows up as a null further in, hence
                // NullReferenceException and ArgumentException beside FormatException.
                try { read(element, Fault); }
                catch (Exception e) when (e is FormatException or NullReferenceException or ArgumentException) { Fault(element, e.Message); }
            }
        }
        catch (XmlException e)
        {
            Found.Add($"ui/{name}({e.LineNumber}): {e.Message}");
        }

        void Fault(XObject at, string what) => Found.Add($"ui/{name}({((IXmlLineInfo)at).LineNumber}): {what}");
    }

    /// <summary>
    /// Elements are read from top to bottom, so a type must stand above the styles that use it. A
    /// repeated name replaces the earlier entry. Whatever throws here loses the whole element,
    /// while a style's bad attribute goes to fault and the rest of the style is kept.
    /// </summary>
    static void ReadLook(XElement element, Action<XObject, string> fault)
    {
        string name = (string?)element.Attribute("name") ?? throw new FormatException($"<{element.Name}> needs a name");
        switch (element.Name.LocalName)
        {
            case "color":
                Colors[name] = Turf.Color.Parse((string)element.Attribute("is")!).ToSkia();
                break;
            case "surface":
                Surfaces[name] = element;
                break;
            case "type":
                Types[name] = new(Enum.Parse<Weight>((string)element.Attribute("weight")!), Number(element, "size"), Number(element, "tracking"), (string?)element.Attribute("digits") == "equal");
                break;
            case "style":
                var style = new UiStyle();
                // Values are copied from the named styles in the order given, and the element's
                // own are read after them, so the later ones win. Only styles above are known yet,
                // which also rules out circles.
                if ((string?)element.Attribute("like") is { } like)
                    foreach (string other in like.Split(' '))
                        style.Add(Styles.TryGetValue(other, out var known) ? known : throw new FormatException($"there is no style \"{other}\" above"));
                style.Read(element, fault);
                Styles[name] = style;
                break;
            default:
                throw new FormatException($"<{element.Name}> is unknown here");
        }
    }

    static void ReadIcon(XElement element, Action<XObject, string> fault)
    {
        var icon = new Icon();
        // Without a colour of its own a part takes that of its surroundings; line width 0 marks a
        // filled shape.
        if ((string?)element.Attribute("lines") is { } lines) icon.Parts.Add(new(Turf.Icon.ReadPath(lines), Turf.Icon.LineWidth, null, null));
        if ((string?)element.Attribute("spots") is { } spots) icon.Parts.Add(new(Turf.Icon.ReadPath(spots), 0, null, null));
        foreach (var part in element.Elements("part"))
        {
            string? line = (string?)part.Attribute("line"), fill = (string?)part.Attribute("fill") ?? line;
            SKColor? color = fill == null ? null : Turf.Color.Parse(fill).ToSkia();
            icon.Parts.Add(new(Turf.Icon.ReadPath((string)part.Attribute("path")!), line == null ? 0 : Number(part, "width"), color, (string?)part.Attribute("foil")));
        }
        string name = (string)element.Attribute("name")!;
        // Stored after its parts are read, so a bad path leaves the icon out entirely. A missing
        // name makes the dictionary throw on null, which Read reports as a fault.
        Icons[name] = icon;
        if ((string?)element.Attribute("emoji") is { } emoji) Emojis[emoji] = name;
    }

    /// <summary>
    /// A missing attribute counts as 0; text that is no number throws and becomes a fault.
    /// </summary>
    static float Number(XElement element, string name) => float.Parse((string?)element.Attribute(name) ?? "0", CultureInfo.InvariantCulture);
}
