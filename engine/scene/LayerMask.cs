namespace Turf;

/// <summary>The project's layers and tags by name. An unknown name matches nothing.</summary>
public static class Layers
{
    static readonly string?[] Own = ["Default", null, "Ignored", "UI"];

    static LayerList? _list;

    static LayerList List => (_list ??= Content.Resource<LayerList>("Singletons/LayerList")) ?? new();

    /// <summary>Whether a tag may stand in content.</summary>
    public static bool HasTag(string tag) => tag == "" || List.Tags.Contains(tag);

    /// <summary>-1 for an unknown name.</summary>
    public static int Number(string name)
    {
        if (Array.IndexOf(Own, name) is >= 0 and var own) return own;
        return List.Layers.IndexOf(name) is >= 0 and var listed ? Own.Length + listed : -1;
    }

    /// <summary>Whether a name may stand in content.</summary>
    public static bool Exists(string name) => Number(name) >= 0;
}

/// <summary>The game's layers, which follow the engine's four, and its tags.</summary>
public sealed class LayerList
{
    public List<string> Layers = [], Tags = [];
}

/// <summary>A set of layers.</summary>
public readonly record struct LayerMask(uint Bits)
{
    public static readonly LayerMask All = new(uint.MaxValue), None = new(0);

    public static LayerMask Of(params ReadOnlySpan<string> names)
    {
        uint bits = 0;
        foreach (string name in names)
            if (Layers.Number(name) is >= 0 and var layer) bits |= 1u << layer;
        return new(bits);
    }

    public static LayerMask Of(int layer) => layer < 0 ? None : new(1u << layer);

    /// <summary>Names with commas between them; "All" for every layer.</summary>
    public static LayerMask Parse(string text)
    {
        if (text == "All") return All;
        string[] names = text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        foreach (string name in names)
            if (!Layers.Exists(name)) throw new FormatException($"no layer \"{name}\"");
        return Of(names);
    }

    public bool Has(int layer) => (Bits >> layer & 1) != 0;

    public static LayerMask operator |(LayerMask a, LayerMask b) => new(a.Bits | b.Bits);
    public static LayerMask operator ~(LayerMask a) => new(~a.Bits);
}
