/*
 * Turns the XML text of a controller into an AnimatorController. A first pass over the elements
 * collects parameters and the file's own clips, because states, ways and conditions look them up
 * by name; then the root and each layer below it are read into a StateLayer, states before the
 * ways between them. Content mistakes go through Fault, which reports them and lets reading
 * continue with a default or without the faulty piece, so one load can list many. Only text that
 * is no XML gives no controller.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Turf;

/// <summary>Reads an animator's controller and reports what doesn't fit with file and line.</summary>
sealed class ControllerReader
{
    /// <summary>
    /// Fade of a way without "over", and of an action whose state has no clip when its ways are
    /// made.
    /// </summary>
    const float UsualFade = 0.15f; // s
    const string StateAttributes = "name clip as tag speed waits forward sideways pace fullPace", WayAttributes = "state name when after over";

    /// <summary>Every element with the attributes that it may have.</summary>
    static readonly Dictionary<string, string> Known = new()
    {
        ["animator"] = "name start contact event standsUntil", ["layer"] = "name start weight parts standsUntil",
        ["float"] = "name value", ["int"] = "name value", ["bool"] = "name value", ["trigger"] = "name",
        ["state"] = StateAttributes, ["action"] = StateAttributes + " while until after", ["gaits"] = "when stand clips",
        ["to"] = WayAttributes, ["any"] = WayAttributes,
        ["clip"] = "name length loops in out", ["call"] = "at operation with", ["value"] = "object of keys"
    };

    readonly string _file;
    /// <summary>
    /// Conditions, gaits and triggers keep indexes into this list, and the controller receives it
    /// in the same order, so entries may be added but not moved.
    /// </summary>
    readonly List<AnimatorParameter> _parameters = [];
    readonly Dictionary<string, Clip> _ownClips = [];

    ControllerReader(string file) => _file = file;

    /// <summary>
    /// Null only when the text can't be parsed as XML. A new reader for each call keeps parameters
    /// and clips of one file out of the next.
    /// </summary>
    public static AnimatorController? Read(string address, string file, string text)
    {
        try
        {
            return new ControllerReader(file).Read(address, ContentReader.Parse(text));
        }
        catch (XmlException e)
        {
            Content.Report(new(file, e.LineNumber, e.Message));
            return null;
        }
    }

    AnimatorController Read(string address, XElement root)
    {
        foreach (var element in root.DescendantsAndSelf()) ReportUnknown(element);
        // Goes through the children of the root and of its layers before any state is read, so a
        // way may name a parameter or clip that stands further down. All layers share one set of
        // parameters.
        foreach (var element in root.Elements().Concat(root.Elements("layer").Elements()))
            switch (element.Name.LocalName)
            {
                case "float" or "int" or "bool" or "trigger":
                    _parameters.Add(new(Name(element), Enum.Parse<ParameterKind>(element.Name.LocalName, ignoreCase: true), Number(element, "value", 0)));
                    break;
                case "action":
                    // With "while" the action lasts as long as a bool is on; without it a trigger
                    // starts it. AddActionWays makes the same distinction and finds this parameter
                    // by the action's name.
                    _parameters.Add(new(Name(element), element.Attribute("while") != null ? ParameterKind.Bool : ParameterKind.Trigger, 0));
                    break;
                case "clip":
                    // A later clip of the same name replaces the earlier one.
                    _ownClips[Name(element)] = ReadClip(element);
                    break;
            }

        // Their paces place them in the blend, so all are worked out now.
        Parallel.ForEach(root.Descendants("gaits").SelectMany(set => Text(set, "clips").Split(' ')).Distinct(), name => _ = Moves.Find(name)?.Poses);

        // The root is itself the lowest layer, number 0, so states may stand directly in it; the
        // others follow in file order.
        var layers = new List<StateLayer> { ReadLayer(root) };
        layers.AddRange(root.Elements("layer").Select(ReadLayer));
        var controller = new AnimatorController(address, _parameters, [.. layers])
        {
            ContactOperation = Text(root, "contact"),
            TextOperation = Text(root, "event")
        };
        foreach (string states in controller.Clashes) Fault(root, $"replays can't tell the states {states} apart; rename one");
        return controller;
    }

    void ReportUnknown(XElement element)
    {
        string name = element.Name.LocalName;
        if (!Known.TryGetValue(name, out string? attributes))
        {
            // The attributes of an unknown element aren't checked, but its descendants are, since
            // the caller visits them separately.
            Fault(element, $"an animator has no <{name}>");
            return;
        }
        foreach (var attribute in element.Attributes().ExceptBy(attributes.Split(' '), attribute => attribute.Name.LocalName))
            Fault(attribute, $"<{name}> has no \"{attribute.Name}\"");
    }

    /// <summary>States first, since ways may lead to later ones.</summary>
    StateLayer ReadLayer(XElement element)
    {
        var states = new Dictionary<string, (State State, XElement Element)>();
        // The first state of a name stays. ReadState runs before TryAdd decides, so faults inside
        // the second one are reported too.
        foreach (var child in element.Elements().Where(child => child.Name.LocalName is "state" or "action"))
            if (!states.TryAdd(Name(child), (ReadState(child), child))) Fault(child, $"there are two states \"{Name(child)}\"");
        if (states.Count == 0)
        {
            // StateLayer begins at states[0] and needs at least one. An upper layer may do without
            // states of its own; for the root that is a fault.
            states["empty"] = (new("empty"), element);
            if (element.Parent == null) Fault(element, "there is no state");
        }

        var layer = new StateLayer(Text(element, "name", "Base"), [.. states.Values.Select(s => s.State)], Number(element, "weight", element.Parent == null ? 1 : 0), Parts(element));
        // Must come before the ways of actions, which lead from and to layer.Start. If the
        // attribute is missing or names no state, the layer's own choice, states[0], stands.
        if (element.Attribute("start") is { } start && Find(start.Value, element) is { } first) layer.Start = first;
        foreach (var (state, child) in states.Values)
        {
            // Written ways enter the list ahead of the way back that an action adds to its own
            // state.
            foreach (var way in child.Elements("to"))
                if (ReadWay(way) is { } read) state.Ways.Add(read);
            if (child.Name.LocalName == "action") AddActionWays(layer, state, child);
        }
        // Borrows clip and gaits only; tag, speed and ways remain the state's own. It waits until
        // all states are read, so "as" may name a later one.
        foreach (var (state, child) in states.Values)
            if (child.Attribute("as") is { } other && Find(other.Value, child) is { } shown) (state.Clip, state.Gaits) = (shown.Clip, shown.Gaits);
        foreach (var any in element.Elements("any"))
            if (ReadWay(any) is { } way) AddTriggered(layer, way, any);
        return layer;

        State? Find(string name, XElement at)
        {
            if (states.TryGetValue(name, out var found)) return found.State;
            Fault(at, $"there is no state \"{name}\"");
            return null;
        }

        Way? ReadWay(XElement way)
        {
            // A way to an unknown state is left out, after Find has reported it.
            if (Find(Text(way, "state"), way) is not { } to) return null;
            return new(to, Text(way, "name", to.Name + "Transition"), Number(way, "over", UsualFade)) { After = Number(way, "after", 0), When = Conditions(way, Text(way, "when")) };
        }
    }

    /// <summary>An action is a parameter, a state of the same name, the way in and the way back to the start.</summary>
    void AddActionWays(StateLayer layer, State state, XElement element)
    {
        float fadeIn = state.Clip?.BlendIn ?? UsualFade, fadeOut = state.Clip?.BlendOut ?? UsualFade, seconds = state.Seconds;
        string name = state.Name + "Transition";
        // The first pass added a parameter for every action, so the search finds one.
        int parameter = _parameters.FindIndex(p => p.Name == state.Name);
        if (element.Attribute("while") != null)
        {
            // A "while" action is entered from the start state only and left as soon as its bool
            // is off; it isn't filed under a trigger.
            layer.Start.Ways.Add(new(state, name, fadeIn) { When = [new(parameter, Compares.IsOn, 0)] });
            state.Ways.Add(new(layer.Start, layer.Start.Name + "Transition", fadeOut) { When = [new(parameter, Compares.IsOff, 0)] });
            return;
        }

        AddTriggered(layer, new(state, name, fadeIn) { When = [new(parameter, Compares.IsOn, 0)] }, element);
        // A looping clip has no end to return at, so it needs a condition: its own "until", or
        // else "standsUntil" of the element around it. An empty until="" counts as given and keeps
        // the action from inheriting that.
        string until = Text(element, "until", state.Loops ? Text(element.Parent!, "standsUntil") : "");
        // Everything that the clip calls comes before it is left.
        float after = state.Loops ? 1 : MathF.Max((seconds - fadeOut) / seconds, MathF.Min(state.LastEvent + 0.02f / seconds, 1));
        if (state.Loops && until == "") return; // stays until another trigger
        // For a clip of 2 s with a fade-out of 0.25 s the share is (2 - 0.25) / 2 = 0.875. If its
        // last event is at 1.9 s, 0.95 + 0.01 = 0.96 wins, so the event still comes. A loop must
        // play one full pass, and "after" in the file overrides either.
        state.Ways.Add(new(layer.Start, layer.Start.Name + "Transition", fadeOut) { After = Number(element, "after", after), When = Conditions(element, until) });
    }

    void AddTriggered(StateLayer layer, Way way, XElement element)
    {
        var trigger = Array.Find(way.When, condition => condition.Parameter >= 0 && _parameters[condition.Parameter].Kind == ParameterKind.Trigger);
        if (way.When.Length == 0 || _parameters[trigger.Parameter].Kind != ParameterKind.Trigger)
        {
            Fault(element, "a way out of any state needs a trigger");
            return;
        }
        // The key is the parameter's index, as in the animator's list of fired triggers, and not
        // its hash. Ways with the same trigger keep the order in which they were added.
        if (!layer.ByTrigger.TryGetValue(trigger.Parameter, out var ways)) layer.ByTrigger[trigger.Parameter] = ways = [];
        ways.Add(way);
    }

    /// <summary>
    /// Gaits take precedence: with them, "clip" isn't looked at. A state borrowed by "as" is filled
    /// in later by ReadLayer.
    /// </summary>
    State ReadState(XElement element)
    {
        var state = new State(Name(element)) { Tag = Text(element, "tag"), Speed = Number(element, "speed", 1), Waits = Text(element, "waits") == "yes" };
        var gaits = element.Elements("gaits").ToList();
        if (gaits.Count > 0)
        {
            // "forward", "sideways" and "pace" are required, since Parameter reports a missing one
            // as unknown. A set without "when" gets -1 and no report.
            state.Gaits = new(Parameter(element, "forward"), Parameter(element, "sideways"), Parameter(element, "pace"), Number(element, "fullPace", 8),
                [.. gaits.Select(set => new GaitSet(set.Attribute("when") == null ? -1 : Parameter(set, "when"), Clip(set, Text(set, "stand")), Clips(set)))]);
            return state;
        }
        // An action that names neither clip nor "as" plays the clip of its own name. A plain state
        // without a clip is allowed and counts as 1 s long.
        string clip = Text(element, "clip", element.Name.LocalName == "action" && element.Attribute("as") == null ? state.Name : "");
        if (clip != "") state.Clip = Clip(element, clip);
        return state;

        Clip[] Clips(XElement set) => [.. Text(set, "clips").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => Clip(set, name)).OfType<Clip>()];
    }

    Clip? Clip(XElement at, string name)
    {
        // A clip of this file hides a move of the same name.
        if (_ownClips.TryGetValue(name, out var own)) return own;
        if (Moves.Find(name) is { } move) return move;
        Fault(at, $"there is no clip \"{name}\"");
        return null;
    }

    /// <summary>Values of any objects over time, and calls at points.</summary>
    Clip ReadClip(XElement element) => new()
    {
        Name = Name(element),
        Seconds = Number(element, "length", 0.25f),
        Loops = Text(element, "loops") == "yes",
        BlendIn = Number(element, "in", 0),
        BlendOut = Number(element, "out", 0),
        Events = [.. element.Elements("call").Select(call => new ClipEvent(Number(call, "at", 0), Text(call, "operation"), call.Attribute("with")?.Value)).OrderBy(call => call.Time)],
        Values = [.. element.Elements("value").Select(ReadTrack).OfType<ValueTrack>()]
    };

    /// <summary>
    /// Keys that can't be read cost only this track: ReadClip filters out the null and keeps the
    /// others.
    /// </summary>
    ValueTrack? ReadTrack(XElement element)
    {
        try
        {
            return new(Text(element, "object"), Text(element, "of"), KeyedCurve.Parse(Text(element, "keys")));
        }
        catch (FormatException e)
        {
            Fault(element, e.Message);
            return null;
        }
    }

    /// <summary>"ThrowInIdle", "not IsHoldingBall", "MoveSpeed over 0.6", joined by "and".</summary>
    Condition[] Conditions(XElement at, string text)
    {
        // No text means no condition, which is no fault here.
        if (text == "") return [];
        // "not IsHoldingBall and MoveSpeed over 0.6" gives two conditions, IsOff and IsOver with
        // 0.6. Parts that couldn't be resolved carry -1 and are dropped after their report, so the
        // indexes left can be used on _parameters directly.
        return [.. text.Split(" and ").Select(ReadOne).Where(condition => condition.Parameter >= 0)];

        Condition ReadOne(string part)
        {
            string[] words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // A limit that is no number fails its guard and falls through to Unreadable.
            return words switch
            {
                ["not", var name] => new(Parameter(at, name: name), Compares.IsOff, 0),
                [var name] => new(Parameter(at, name: name), Compares.IsOn, 0),
                [var name, "over", var limit] when IsNumber(limit, out float than) => new(Parameter(at, name: name), Compares.IsOver, than),
                [var name, "under", var limit] when IsNumber(limit, out float than) => new(Parameter(at, name: name), Compares.IsUnder, than),
                _ => Unreadable()
            };

            Condition Unreadable()
            {
                Fault(at, $"\"{part}\" is no condition");
                return new(-1, default, 0);
            }
        }
    }

    /// <summary>
    /// Callers give either the attribute that holds the name or the name itself. The result is an
    /// index into _parameters, or -1 after a report.
    /// </summary>
    int Parameter(XElement at, string attribute = "", string name = "")
    {
        if (attribute != "") name = Text(at, attribute);
        int number = _parameters.FindIndex(parameter => parameter.Name == name);
        if (number < 0) Fault(at, $"there is no parameter \"{name}\"");
        return number;
    }

    BodyPart[] Parts(XElement element)
    {
        // Without the attribute the layer moves all bones; an empty one gives it none.
        if (element.Attribute("parts") is not { } names) return Enum.GetValues<BodyPart>();
        var parts = new List<BodyPart>();
        foreach (string name in names.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (Enum.TryParse(name, out BodyPart part)) parts.Add(part);
            else Fault(names, $"there is no body part \"{name}\"");
        return [.. parts];
    }

    string Name(XElement element)
    {
        string name = Text(element, "name");
        if (name == "") Fault(element, $"a {element.Name.LocalName} needs a name");
        return name;
    }

    /// <summary>
    /// The default stands in for a missing attribute only; one that is present but empty returns
    /// "".
    /// </summary>
    static string Text(XElement element, string attribute, string otherwise = "") => element.Attribute(attribute)?.Value ?? otherwise;

    /// <summary>
    /// A missing attribute takes the default silently, an unreadable one takes it with a report.
    /// </summary>
    float Number(XElement element, string attribute, float otherwise)
    {
        if (element.Attribute(attribute) is not { } value) return otherwise;
        if (IsNumber(value.Value, out float number)) return number;
        Fault(value, $"{attribute}: \"{value.Value}\" is no number");
        return otherwise;
    }

    /// <summary>
    /// The invariant culture reads "0.6" alike whatever the machine's language.
    /// </summary>
    static bool IsNumber(string text, out float number) => float.TryParse(text, CultureInfo.InvariantCulture, out number);

    /// <summary>
    /// Elements and attributes both carry line information, so a fault can point at the very
    /// attribute. The number is right only if the parser was told to keep lines.
    /// </summary>
    void Fault(XObject at, string what) => Content.Report(new(_file, ((IXmlLineInfo)at).LineNumber, what));
}
