namespace Turf;

/// <summary>Files that the game writes for its user: replays, the character file, preferences. Always read and written whole.</summary>
public static class AppData
{
    /// <summary>Exists as soon as something is written.</summary>
    public static string Folder { get; set; } = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Touchline");

    public static bool Has(string name) => File.Exists(PathOf(name));

    /// <summary>Null when there is no such file.</summary>
    public static byte[]? Read(string name) => Has(name) ? File.ReadAllBytes(PathOf(name)) : null;

    public static string? ReadText(string name) => Has(name) ? File.ReadAllText(PathOf(name)) : null;

    /// <summary>Beside the old file first, then in its place: a crash loses neither.</summary>
    public static void Write(string name, ReadOnlySpan<byte> content)
    {
        string path = PathOf(name), fresh = path + ".new";
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = new FileStream(fresh, FileMode.Create, FileAccess.Write))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        File.Move(fresh, path, overwrite: true);
    }

    public static void Write(string name, string text) => Write(name, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>A missing file is fine.</summary>
    public static void Delete(string name)
    {
        if (Has(name)) File.Delete(PathOf(name));
    }

    // Names may come from a server or a save: none of them leads out of the folder.
    static string PathOf(string name)
    {
        string folder = Path.GetFullPath(Folder) + Path.DirectorySeparatorChar, path = Path.GetFullPath(Path.Combine(folder, name));
        return path.StartsWith(folder, StringComparison.Ordinal) ? path : throw new ArgumentException($"\"{name}\" lies outside of the data folder");
    }
}
