using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Turf;

[Flags]
public enum UiState { Normal = 0, Hover = 1, Pressed = 2, Chosen = 4, Open = 8, Fault = 16, Disabled = 32 }

/// <summary>
/// How a piece looks. What a style leaves out comes from the one before it, so "small soft" is small text in the soft
/// colour. Each state changes a few values.
/// </summary>
public sealed class UiStyle
{
    public static readonly string[] States = ["hover", "pressed", "chosen", "open", "fault", "disabled"];

    readonly Dictionary<string, string> _values = [];
    readonly Dictionary<string, string>?[] _byState = new Dictionary<string, string>?[States.Length];
    readonly Dictionary<UiState, UiStyle> _known = [];

    // The box
    public Tone? Fill { get; private set; }
    public string? Foil { get; private set; }
    public Tone? Frame { get; private set; }
    public float Line { get; private set; } = 3;
    public float Corner { get; private set; }
    public bool IsRound { get; private set; }

    /// <summary>Corners that stay square, as on a tab that stands on its line.</summary>
    public bool SquareTop { get; private set; }
    public bool SquareBottom { get; private set; }
    public float Shadow { get; private set; }

    /// <summary>How far the piece is raised; negative when it is pressed down.</summary>
    public float Lift { get; private set; }

    /// <summary>How much larger than its rectangle the box is painted: left, top, right, bottom.</summary>
    public SKRect Grow { get; private set; }

    /// <summary>A drawing in a square of 100, as high as the box and cut by its edge.</summary>
    public SKPath? Art { get; private set; }
    public Tone? ArtFill { get; private set; }

    /// <summary>What children stand on.</summary>
    public string? Surface { get; private set; }

    // What stands in it
    public Tone Ink { get; private set; } = Tone.Parse("text");
    public TypeStyle Type { get; private set; } = new(Weight.Medium, 24);
    public float Icon { get; private set; } = 33;
    public float Gap { get; private set; } = 12;
    public float Pad { get; private set; } = 24;

    /// <summary>What a piece with a word or sign asks for in a row or column.</summary>
    public float Height { get; private set; } = 72;
    public string Align { get; private set; } = "";
    public bool IsColumn { get; private set; }
    public bool IsUpper { get; private set; }

    /// <summary>Which of its looks a control takes, such as "switch" or "tick" for a toggle.</summary>
    public string Part { get; private set; } = "";

    /// <summary>Bars change colour with their share: each holds from a share on.</summary>
    public (float From, Tone Fill)[] Levels { get; private set; } = [];

    /// <summary>What is heard when it is pressed.</summary>
    public string Sound { get; private set; } = "";

    /// <summary>With some states' changes, in the order in which the states are listed.</summary>
    public UiStyle In(UiState state)
    {
        if (state == UiState.Normal) return this;
        if (_known.TryGetValue(state, out var known)) return known;
        var changed = new UiStyle();
        changed.Take(_values);
        for (int i = 0; i < States.Length; i++)
            if (((int)state >> i & 1) != 0 && _byState[i] is { } values) changed.Take(values);
        return _known[state] = changed;
    }

    internal void Add(UiStyle other)
    {
        Take(other._values);
        for (int i = 0; i < States.Length; i++)
            if (other._byState[i] is { } values)
                foreach (var (name, value) in values) (_byState[i] ??= [])[name] = value;
    }

    internal void Read(XElement element, Action<XObject, string> fault)
    {
        Take(Values(element, fault));
        foreach (var child in element.Elements())
        {
            int state = Array.IndexOf(States, child.Name.LocalName);
            if (state < 0) fault(child, $"a style has no state \"{child.Name.LocalName}\"");
            else _byState[state] = Values(child, fault);
        }
    }

    static Dictionary<string, string> Values(XElement element, Action<XObject, string> fault)
    {
        var values = new Dictionary<string, string>();
        foreach (var attribute in element.Attributes())
        {
            if (attribute.Name.LocalName is "name" or "like") continue;
            try
            {
                new UiStyle().Set(attribute.Name.LocalName, attribute.Value);
                values[attribute.Name.LocalName] = attribute.Value;
            }
            catch (Exception e) when (e is FormatException or KeyNotFoundException)
            {
                fault(attribute, e.Message);
            }
        }
        return values;
    }

    void Take(Dictionary<string, string> values)
    {
        foreach (var (name, value) in values)
        {
            _values[name] = value;
            Set(name, value);
        }
    }

    void Set(string name, string value)
    {
        switch (name)
        {
            case "fill": Fill = value == "none" ? null : Tone.Parse(value); break;
            case "foil": Foil = value == "none" ? null : value; break;
            case "frame": Frame = value == "none" ? null : Tone.Parse(value); break;
            case "line": Line = Number(value); break;
            case "corner": (IsRound, Corner) = value == "round" ? (true, 0) : (false, Number(value)); break;
            case "square": (SquareTop, SquareBottom) = (value == "top", value == "bottom"); break;
            case "shadow": Shadow = Number(value); break;
            case "lift": Lift = Number(value); break;
            case "grow": Grow = value.Split(' ') is [var l, var t, var r, var b] ? new(Number(l), Number(t), Number(r), Number(b)) : throw new FormatException("grow has four numbers"); break;
            case "art": Art = Turf.Icon.ReadPath(value); break;
            case "artFill": ArtFill = Tone.Parse(value); break;
            case "surface": Surface = value; break;
            case "ink": Ink = Tone.Parse(value); break;
            case "type": Type = UiLook.Type(value); break;
            case "size": Type = Type with { Size = Number(value) }; break;
            case "weight": Type = Type with { Weight = Enum.Parse<Weight>(value, ignoreCase: true) }; break;
            case "icon": Icon = Number(value); break;
            case "gap": Gap = Number(value); break;
            case "pad": Pad = Number(value); break;
            case "height": Height = Number(value); break;
            case "align": Align = value; break;
            case "column": IsColumn = value == "yes"; break;
            case "upper": IsUpper = value == "yes"; break;
            case "part": Part = value; break;
            case "levels":
                // "spent tired 30% fit 70%"
                string[] words = value.Split(' ');
                Levels = [(0, Tone.Parse(words[0])), .. words.Skip(1).Chunk(2).Select(pair => (Number(pair[1].TrimEnd('%')) / 100, Tone.Parse(pair[0])))];
                break;
            case "sound": Sound = value; break;
            default: throw new FormatException($"a style has no \"{name}\"");
        }
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
