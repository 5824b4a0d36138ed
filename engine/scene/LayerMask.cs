namespace Turf;

/// <summary>The project's layers by name. An unknown name matches nothing.</summary>
public static class Layers
{
    static readonly string?[] Names = ["Default", null, "Ignored", "UI", "Player", "Ball", "Referee", "Field", "Stadium", "Avatar3d", "Hover", .. new string?[21]];

    static readonly HashSet<string> Tags = ["", "GoalNet", "GoalOut", "Woodwork", "GoalAction", "OutAction", "ThrowInAction", "ballreplay", "Head", "Body", "HeadLevel"];

    /// <summary>Whether a tag may stand in content.</summary>
    public static bool HasTag(string tag) => Tags.Contains(tag);

    public static void DefineTag(string tag) => Tags.Add(tag);

    /// <summary>-1 for an unknown name.</summary>
    public static int Number(string name) => Array.IndexOf(Names, name);

    public static string Name(int layer) => (uint)layer < 32 ? Names[layer] ?? "" : "";

    public static void Define(int layer, string name) => Names[layer] = name;

    /// <summary>Whether a name may stand in content.</summary>
    public static bool Exists(string name) => Number(name) >= 0;
}

/// <summary>A set of layers.</summary>
public readonly record struct LayerMask(uint Bits)
{
    public static readonly LayerMask All = new(uint.MaxValue), None = new(0);

    public static LayerMask Of(params string[] names)
    {
        uint bits = 0;
        foreach (string name in names)
            if (Layers.Number(name) is >= 0 and var layer) bits |= 1u << layer;
        return new(bits);
    }

    public static LayerMask Of(int layer) => new(1u << layer);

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
