namespace Turf;

/// <summary>The read-only data and settings of a server role, as plain files that its owner edits.</summary>
public static class DataFolder
{
    /// <summary>A folder, or a web address ("://") where a build keeps its data elsewhere. Each role sets its own below content/server.</summary>
    public static string Path { get; set; } = AppContext.BaseDirectory;

    /// <summary>Where a file comes from that the role's owner has none of.</summary>
    public static string Shipped { get; set; } = AppContext.BaseDirectory;

    /// <summary>At once; null when there is no such file.</summary>
    public static string? Text(string name) => Find(name) is { } path ? File.ReadAllText(path) : null;

    public static byte[]? Bytes(string name) => Find(name) is { } path ? File.ReadAllBytes(path) : null;

    /// <summary>Done before it returns, unless the data is on the web.</summary>
    public static async Task<string?> TextAsync(string name)
    {
        if (!Path.Contains("://")) return Text(name);
        var request = await Web.Get($"{Path.TrimEnd('/')}/{name}").Task;
        return request.IsSuccess ? request.Text : null;
    }

    /// <summary>Where a file is; null when there is none.</summary>
    public static string? Find(string name)
    {
        foreach (string folder in (string[])[Path, Shipped])
            if (System.IO.Path.Combine(folder, name) is var path && File.Exists(path)) return path;
        return null;
    }
}
