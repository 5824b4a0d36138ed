namespace Turf.Desktop;

/// <summary>Compiles the shaders of the content folder when a material first asks for them.</summary>
sealed class ShaderStore
{
    readonly Dictionary<(string, bool, bool, string, int), ShaderProgram?> _programs = [];

    /// <summary>How many lamps shine besides the sun. Shaders are compiled for their number, so that by day nothing is spent on them.</summary>
    public int Lamps;

    /// <param name="isSmall">Drawn with a coarser mesh; the shader may leave out what nobody sees.</param>
    public ShaderProgram For(Material material, bool skinned, bool isSmall = false) =>
        Get(material.Shader, skinned, isSmall, material.Keywords) ?? Get("lit", skinned) ?? throw new InvalidDataException("The shader \"lit\" is missing");

    /// <summary>None when the shader is missing or faulty; that is logged once.</summary>
    public ShaderProgram? Get(string name, bool skinned = false, bool isSmall = false, string keywords = "")
    {
        var key = (name, skinned, isSmall, keywords, Lamps);
        if (_programs.TryGetValue(key, out var known)) return known;

        string defines = string.Concat(keywords.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word => $"#define {word}\n"))
            + (skinned ? "#define SKINNED\n" : "") + (isSmall ? "#define SMALL\n" : "") + (Lamps > 0 ? $"#define LAMPS {Lamps}\n" : "");
        try
        {
            return _programs[key] = new(name, ShaderText.Named(name) ?? throw new InvalidDataException("there is none of this name"), defines);
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Log.Error($"The shader \"{name}\" can't be used", e);
            return _programs[key] = null;
        }
    }
}
