using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Turf;

/// <summary>A value that materials may give a shader, and what holds when none does.</summary>
readonly record struct ShaderInput(string Name, string Type, Vector4 Default);

/// <summary>A shader as it is written, with everything it includes. It tells what it offers without a graphics card.</summary>
sealed partial class ShaderText
{
    const string Folder = "shaders/";

    /// <summary>For meshes; empty in a shader of the user interface.</summary>
    public readonly string Vertex = "", Fragment = "";

    /// <summary>For pictures of the user interface; empty in a shader for meshes.</summary>
    public readonly string Flat;
    public readonly Dictionary<string, ShaderInput> Inputs = [];

    /// <summary>The words that its "#ifdef" lines ask for.</summary>
    public readonly HashSet<string> Keywords;

    static ShaderText() => Content.Register(Folder, file => file.Address[Folder.Length..] is var name && (Find(name + ".frag") ?? Find(name + ".sksl")) != null ? new ShaderText(name) : null);

    ShaderText(string name)
    {
        if (Find(name + ".frag") is { } fragment) (Vertex, Fragment) = (Read(Find(name + ".vert") ?? Needed("mesh.vert")), Read(fragment));
        Flat = Find(name + ".sksl") is { } flat ? Read(flat) : "";

        string all = Vertex + Fragment + Flat;
        foreach (var input in InputPattern().Matches(all).Select(match => match.Groups))
            Inputs.TryAdd(input["name"].Value, new(input["name"].Value, input["type"].Value, Numbers(input["value"].Value)));
        Keywords = [.. KeywordPattern().Matches(all).Select(match => match.Groups[1].Value)];
    }

    /// <summary>None when there is no such shader.</summary>
    public static ShaderText? Named(string name) => Content.Resource<ShaderText>(Folder + name);

    /// <summary>What stands behind a word of its "#pragma" lines; none without such a line.</summary>
    public string? Pragma(string word) => Regex.Match(Fragment, $@"^#pragma {word}\b *(\S*)", RegexOptions.Multiline) is { Success: true } line ? line.Groups[1].Value : null;

    static ContentFile? Find(string name) => Content.FilesOf(Folder + Path.GetFileNameWithoutExtension(name)).FirstOrDefault(file => file.Name == Folder + name);

    static ContentFile Needed(string name) => Find(name) ?? throw new InvalidDataException($"there is no file {Folder}{name}");

    static string Read(ContentFile file) => IncludePattern().Replace(file.Text.ReplaceLineEndings("\n"), line => Read(Needed(line.Groups[1].Value))) + "\n";

    /// <summary>One number stands for all four.</summary>
    static Vector4 Numbers(string text)
    {
        float[] numbers = [.. text.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
        return numbers is [var only] ? new(only) : new([.. numbers, 0, 0, 0, 0]);
    }

    [GeneratedRegex(@"^\s*uniform (?<type>\w+) (?<name>_\w+)(?: = (?:vec\d\()?(?<value>[^;)]*)\)?)?;", RegexOptions.Multiline)]
    private static partial Regex InputPattern();

    [GeneratedRegex(@"(?:#ifn?def |defined\()(\w+)")]
    private static partial Regex KeywordPattern();

    [GeneratedRegex("^#include \"(.+)\"", RegexOptions.Multiline)]
    private static partial Regex IncludePattern();
}
