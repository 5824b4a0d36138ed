using SkiaSharp;

namespace Turf;

/// <summary>
/// What a piece stands on. Styles name colours by their role, such as "text" or "well", and each surface has its own.
/// </summary>
public sealed class Surface(string name, Ground ground, IReadOnlyDictionary<string, SKColor> roles)
{
    public string Name => name;
    public Ground Ground => ground;

    public SKColor Fill => this["fill"];
    public SKColor Text => this["text"];
    public SKColor Soft => this["soft"];
    public SKColor Rule => this["rule"];
    public SKColor Well => this["well"];
    public SKColor Chosen => this["chosen"];
    public SKColor OnChosen => this["onChosen"];
    public SKColor Shadow => this["shadow"];

    /// <summary>A role of this surface, a tone of the ground, or a colour that is the same everywhere.</summary>
    public SKColor this[string role] => roles.TryGetValue(role, out var color) ? color : role switch
    {
        "ground" => ground.Base,
        "band" => ground.Band,
        "deep" => ground.Deep,
        "wall" => ground.Wall,
        "groundSoft" => ground.Soft,
        "accent" => ground.Accent,
        "first" => ground.First.ToSkia(),
        "second" => ground.Second.ToSkia(),
        _ => UiLook.Color(role)
    };
}

/// <summary>Changes the ground's colours for everything below: the shown club on another player's profile.</summary>
public sealed class GroundColors : Component
{
    Color _first = Ground.Grass.First, _second = Ground.Grass.Second;
    Ground? _ground;

    [Authored] public Color First { get => _first; set => (_first, _ground) = (value, null); }
    [Authored] public Color Second { get => _second; set => (_second, _ground) = (value, null); }

    internal Ground Ground => _ground ??= new(_first, _second);
}
