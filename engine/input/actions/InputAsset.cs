/*
 * Reads an action file into maps, actions, bindings and control schemes, and finds them again by
 * name or id. Parse makes the asset first, because every map refers back to it, then ReadMap
 * builds a map's actions before its bindings, which look their actions up. BindingMask and Devices
 * narrow at run time what the bindings listen to, through InputBinding.Counts. The source text is
 * kept so that Copy can build a separate set of maps.
 */
using System.Text.Json;

namespace Turf;

/// <summary>Named actions in maps, what they are bound to, and control schemes; written as JSON.</summary>
public sealed class InputAsset
{
    /// <summary>
    /// The empty entry serves a missing type, which Text gives as "". A word not listed here ends
    /// up as PassThrough too, the enum's zero value.
    /// </summary>
    static readonly Dictionary<string, InputActionType> Types = new(StringComparer.OrdinalIgnoreCase)
    {
        [""] = InputActionType.PassThrough, ["Value"] = InputActionType.PassThrough, ["PassThrough"] = InputActionType.PassThrough, ["Button"] = InputActionType.Button
    };

    /// <summary>
    /// Parsing it again gives Copy maps and actions of its own, so presses, enabled maps, mask and
    /// devices aren't shared between the copies.
    /// </summary>
    readonly string _json;

    InputAsset(string json) => _json = json;

    static InputAsset() => Content.Register(".actions", static file => Parse(file.Text));

    public string Name { get; private init; } = "";
    public IReadOnlyList<InputMap> Maps { get; private init; } = [];
    public IReadOnlyList<ControlScheme> Schemes { get; private init; } = [];

    /// <summary>Only bindings of this group count, and those without any. Null: all.</summary>
    public string? BindingMask { get; set; }

    /// <summary>Only these devices count, written as in paths: "&lt;Keyboard&gt;". Null: all.</summary>
    public IReadOnlyCollection<string>? Devices { get; set; }

    public static InputAsset Parse(string json)
    {
        // The elements die with the document, so all that is kept must be copied into strings and
        // lists before the return. The spreads below run at once and do so.
        using var document = JsonDocument.Parse(json);
        var root = document.RootElement;
        var maps = new List<InputMap>();
        // Maps holds the very list that the next line fills; until then the asset has no maps.
        var asset = new InputAsset(json) { Name = Text(root, "name"), Maps = maps, Schemes = [.. List(root, "controlSchemes").Select(ReadScheme)] };
        foreach (var map in List(root, "maps")) maps.Add(ReadMap(asset, map));
        return asset;
    }

    /// <summary>With its own state, for another player.</summary>
    public InputAsset Copy() => Parse(_json);

    public InputMap? Map(string name) => Maps.FirstOrDefault(map => map.Name == name || map.Id == name);

    /// <summary>By name, by "Map/Action" or by id.</summary>
    public InputAction? Action(string nameOrId)
    {
        int slash = nameOrId.IndexOf('/');
        // With a map named, only that map is searched, and an unknown one gives null. A slash in
        // first place names no map, so the whole text is looked for.
        if (slash > 0) return Map(nameOrId[..slash])?.Action(nameOrId[(slash + 1)..]);
        // When several maps have an action of this name, the earliest map in the file wins.
        // "Map/Action" reaches the others.
        foreach (var map in Maps)
            if (map.Action(nameOrId) is { } action) return action;
        return null;
    }

    public void Enable()
    {
        foreach (var map in Maps) map.Enable();
    }

    public void Disable()
    {
        foreach (var map in Maps) map.Disable();
    }

    static InputMap ReadMap(InputAsset asset, JsonElement json)
    {
        var map = new InputMap(asset, Text(json, "name"), Text(json, "id"),
            [.. List(json, "actions").Select(action => new InputAction(Text(action, "name"), Text(action, "id"), Types.GetValueOrDefault(Text(action, "type")))
            {
                ChecksAtStart = action.TryGetProperty("initialStateCheck", out var check) && check.ValueKind == JsonValueKind.True,
                HasDeadZone = Text(action, "processors").Contains("Deadzone", StringComparison.OrdinalIgnoreCase)
            })]);

        // Parts carry no reference to their composite; they belong to the one read last. The order
        // in the file therefore matters, and a part that follows a plain binding is dropped.
        InputBinding? composite = null;
        foreach (var json2 in List(json, "bindings"))
        {
            var binding = new InputBinding(Text(json2, "name"), Text(json2, "path"), Text(json2, "groups"), Text(json2, "action"), Text(json2, "id"));
            if (Flag(json2, "isPartOfComposite"))
            {
                composite?.Parts.Add(binding);
                continue;
            }
            // A composite is added to its map before its parts are read. They join the same object
            // in the following rounds, so whatever runs within Add still sees IsComposite as
            // false.
            composite = Flag(json2, "isComposite") ? binding : null;
            map.Add(binding);
        }
        return map;
    }

    static ControlScheme ReadScheme(JsonElement json) =>
        new(Text(json, "name"), Text(json, "bindingGroup"), [.. List(json, "devices").Select(device => Text(device, "devicePath"))]);

    /// <summary>
    /// A missing key and a value of another kind both give "", so callers need no null checks.
    /// </summary>
    static string Text(JsonElement json, string name) => json.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : "";

    static bool Flag(JsonElement json, string name) => json.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.True;

    /// <summary>
    /// Gives an empty list for a missing or wrongly typed key, so a file may leave out whole
    /// sections.
    /// </summary>
    static IEnumerable<JsonElement> List(JsonElement json, string name) =>
        json.TryGetProperty(name, out var list) && list.ValueKind == JsonValueKind.Array ? list.EnumerateArray().ToArray() : [];
}

/// <summary>A way of playing: bindings of its group count while its devices are used.</summary>
public sealed record ControlScheme(string Name, string BindingGroup, IReadOnlyList<string> Devices);

/// <summary>What an action listens to: a control's path, or a composite whose parts together give a direction.</summary>
public sealed class InputBinding(string name, string path, string groups, string action, string id)
{
    internal readonly List<InputBinding> Parts = [];
    /// <summary>
    /// The part before the first slash, "&lt;Keyboard&gt;" for "&lt;Keyboard&gt;/w", to compare
    /// with the asset's Devices.
    /// </summary>
    readonly string _device = path.Split('/')[0];
    /// <summary>
    /// "A;B" gives two groups. Empty pieces are dropped, so ";B" gives one and an empty text none,
    /// which lets the binding pass any mask.
    /// </summary>
    readonly string[] _groups = groups.Split(';', StringSplitOptions.RemoveEmptyEntries);

    public string Name => name;
    public string Path => path;
    public string Id => id;

    /// <summary>The name of its action.</summary>
    public string Action => action;
    public IReadOnlyList<string> Groups => _groups;
    public bool IsComposite => Parts.Count > 0;

    /// <summary>
    /// Both filters must let the binding through. With the mask "Pad", a binding of group "Keys" is
    /// out, while one of "Keys;Pad" or of no group is in. An empty device collection, unlike null,
    /// shuts out everything. The asset is asked anew at each call, so a changed mask needs no
    /// rebinding.
    /// </summary>
    internal bool Counts(InputAsset asset) =>
        (asset.BindingMask is not { } mask || _groups.Length == 0 || Array.IndexOf(_groups, mask) >= 0) && (asset.Devices is not { } devices || devices.Contains(_device));
}
