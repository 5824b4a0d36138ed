using System.Text;

namespace Turf.Desktop;

/// <summary>Compiles the shaders of the content folder when a material first asks for them.</summary>
sealed class ShaderStore
{
    readonly Dictionary<(string, bool, string, int), ShaderProgram?> _programs = [];
    readonly string _folder = Path.Combine(Content.Root, "shaders");

    /// <summary>How many lamps shine besides the sun. Shaders are compiled for their number, so that by day nothing is spent on them.</summary>
    public int Lamps;

    /// <param name="isSmall">Drawn with a coarser mesh; the shader may leave out what nobody sees.</param>
    public ShaderProgram For(Material material, bool skinned, bool isSmall = false)
    {
        string keywords = material.Keywords.Count == 0 ? "" : string.Join(' ', material.Keywords.Order(StringComparer.Ordinal));
        if (isSmall) keywords = keywords.Length == 0 ? "SMALL" : keywords + " SMALL";
        return Get(material.Shader, skinned, keywords) ?? Get("lit", skinned) ?? throw new InvalidDataException("The shader \"lit\" is missing");
    }

    /// <summary>None when the shader is missing or faulty; that is logged once.</summary>
    public ShaderProgram? Get(string name, bool skinned = false, string keywords = "")
    {
        if (_programs.TryGetValue((name, skinned, keywords, Lamps), out var known)) return known;
        ShaderProgram? program = null;
        try
        {
            string defines = string.Concat(keywords.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word => $"#define {word}\n")) + (skinned ? "#define SKINNED\n" : "")
                + (Lamps > 0 ? $"#define LAMPS {Lamps}\n" : "");
            string vertex = File.Exists(Path.Combine(_folder, name + ".vert")) ? name + ".vert" : "mesh.vert";
            program = new(name, Source(vertex, defines), Source(name + ".frag", defines));
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Log.Error($"The shader \"{name}\" can't be used", e);
        }
        return _programs[(name, skinned, keywords, Lamps)] = program;
    }

    string Source(string file, string defines)
    {
        var text = new StringBuilder("#version 330\n").Append(defines);
        Append(text, file);
        return text.ToString();
    }

    void Append(StringBuilder text, string file)
    {
        foreach (string line in File.ReadLines(Path.Combine(_folder, file)))
        {
            if (line.StartsWith("#include \"", StringComparison.Ordinal)) Append(text, line.Split('"')[1]);
            else text.Append(line).Append('\n');
        }
    }
}
