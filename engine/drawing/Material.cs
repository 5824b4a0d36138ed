using System.Numerics;

namespace Turf;

/// <summary>A shader's name and the values it is given.</summary>
public sealed class Material
{
    readonly Dictionary<string, Vector4> _vectors = [];
    readonly Dictionary<string, Texture?> _textures = [];
    readonly SortedSet<string> _keywords = new(StringComparer.Ordinal);
    string _shader = "lit";
    ShaderText? _text;

    public string Name = "";
    public Color MainColor = Turf.Color.White;
    public Texture? MainTexture;
    public Vector2 TextureScale = Vector2.One, TextureOffset;

    public Material() { }
    public Material(string shader) => _shader = shader;

    /// <summary>A name from content/shaders. Values stay when it is changed.</summary>
    public string Shader
    {
        get => _shader;
        set => (_text, _shader, Version) = (ShaderText.Named(value) ?? throw new FormatException($"there is no shader \"{value}\""), value, Version + 1);
    }

    internal ShaderText? Text => _text ??= ShaderText.Named(_shader);

    internal int Version { get; private set; }

    /// <summary>Those that are on, with spaces between them.</summary>
    internal string Keywords { get; private set; } = "";

    /// <summary>Keeps the name exactly.</summary>
    public Material Copy()
    {
        var copy = new Material(Shader) { Name = Name, MainColor = MainColor, MainTexture = MainTexture, TextureScale = TextureScale, TextureOffset = TextureOffset };
        foreach (var (key, value) in _vectors) copy._vectors[key] = value;
        foreach (var (key, value) in _textures) copy._textures[key] = value;
        foreach (string keyword in _keywords) copy.Switch(keyword, true);
        return copy;
    }

    /// <summary>Whether its shader offers this input, set or not.</summary>
    public bool Has(string property) => Text?.Inputs.ContainsKey(property) == true;

    /// <summary>Whether switching this keyword means anything to its shader.</summary>
    public bool Declares(string keyword) => Text?.Keywords.Contains(keyword) == true;

    /// <summary>As the shader gets it: the material's own value, else the one all shaders share, else the shader's default.</summary>
    public Vector4 Vector(string property) =>
        _vectors.TryGetValue(property, out var value) || ShaderValues.TryValue(property, out value) ? value : Text?.Inputs.GetValueOrDefault(property).Default ?? default;

    public float Float(string property) => Vector(property).X;
    public Color Color(string property) => Vector(property) is var v ? new(v.X, v.Y, v.Z, v.W) : default;
    public Texture? Texture(string property) => _textures.GetValueOrDefault(property);
    public bool IsOn(string keyword) => _keywords.Contains(keyword);

    public void Set(string property, float value) => Set(property, new Vector4(value, 0, 0, 0));
    public void Set(string property, Vector4 value) { _vectors[property] = value; Version++; }
    public void Set(string property, Color value) => Set(property, (Vector4)value);
    public void Set(string property, Texture? value) { _textures[property] = value; Version++; }

    public void Switch(string keyword, bool on)
    {
        if (on ? _keywords.Add(keyword) : _keywords.Remove(keyword)) (Keywords, Version) = (string.Join(' ', _keywords), Version + 1);
    }
}

/// <summary>Values that every shader can read.</summary>
public static class ShaderValues
{
    static readonly Dictionary<string, Vector4> Values = [];
    static readonly Dictionary<string, Texture?> Textures = [];

    internal static bool TryValue(string name, out Vector4 value) => Values.TryGetValue(name, out value);

    public static float Float(string name) => Values.GetValueOrDefault(name).X;
    public static Vector4 Vector(string name) => Values.GetValueOrDefault(name);
    public static Texture? Texture(string name) => Textures.GetValueOrDefault(name);
    public static void Set(string name, Texture? value) => Textures[name] = value;
    public static void Set(string name, float value) => Values[name] = new(value, 0, 0, 0);
    public static void Set(string name, Vector4 value) => Values[name] = value;
}
