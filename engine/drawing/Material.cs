using System.Numerics;

namespace Turf;

/// <summary>A shader's name and the values it is given.</summary>
public sealed class Material
{
    readonly Dictionary<string, float> _floats = [];
    readonly Dictionary<string, Vector4> _vectors = [];
    readonly Dictionary<string, Texture?> _textures = [];
    readonly HashSet<string> _keywords = [];

    public string Name = "";
    public string Shader = "lit";
    public Color MainColor = Turf.Color.White;
    public Texture? MainTexture;
    public Vector2 TextureScale = Vector2.One, TextureOffset;

    public Material() { }
    public Material(string shader) => Shader = shader;

    internal int Version { get; private set; }
    internal IReadOnlyCollection<string> Keywords => _keywords;

    /// <summary>Keeps the name exactly.</summary>
    public Material Copy()
    {
        var copy = new Material(Shader) { Name = Name, MainColor = MainColor, MainTexture = MainTexture, TextureScale = TextureScale, TextureOffset = TextureOffset };
        foreach (var (key, value) in _floats) copy._floats[key] = value;
        foreach (var (key, value) in _vectors) copy._vectors[key] = value;
        foreach (var (key, value) in _textures) copy._textures[key] = value;
        copy._keywords.UnionWith(_keywords);
        return copy;
    }

    public bool Has(string property) => _floats.ContainsKey(property) || _vectors.ContainsKey(property) || _textures.ContainsKey(property);

    internal bool TryValue(string property, out Vector4 value)
    {
        if (_vectors.TryGetValue(property, out value)) return true;
        bool known = _floats.TryGetValue(property, out float single);
        value = new(single, 0, 0, 0);
        return known;
    }

    public float Float(string property) => _floats.GetValueOrDefault(property);
    public Vector4 Vector(string property) => _vectors.GetValueOrDefault(property);
    public Color Color(string property) => Vector(property) is var v ? new(v.X, v.Y, v.Z, v.W) : default;
    public Texture? Texture(string property) => _textures.GetValueOrDefault(property);
    public bool IsOn(string keyword) => _keywords.Contains(keyword);

    public void Set(string property, float value) { _floats[property] = value; Version++; }
    public void Set(string property, Vector4 value) { _vectors[property] = value; Version++; }
    public void Set(string property, Color value) { _vectors[property] = value; Version++; }
    public void Set(string property, Texture? value) { _textures[property] = value; Version++; }

    public void Switch(string keyword, bool on)
    {
        if (on ? _keywords.Add(keyword) : _keywords.Remove(keyword)) Version++;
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
