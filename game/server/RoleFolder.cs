using Turf;

namespace Touchline;

/// <summary>Where the game or a server keeps its settings and what it writes.</summary>
public static class RoleFolder
{
    const string Settings = "application.cfg";

    /// <summary>The folder it is started in when that has settings; otherwise one of the user's, which the first start fills. Before anything reads a setting.</summary>
    public static void Enter(string role)
    {
        DataFolder.Shipped = Path.Combine(Content.Root, "server", role);
        if (new FileInfo(Settings) is not { Exists: true, Length: > 0 }) Environment.CurrentDirectory = Directory.CreateDirectory(Path.Combine(AppData.Folder, role)).FullName;
        DataFolder.Path = Environment.CurrentDirectory;

        foreach (string file in (string[])[Settings, Path.Combine("Config", "ScheduledMessage.xml")]) // to be edited there
        {
            string shipped = Path.Combine(DataFolder.Shipped, file);
            if (File.Exists(file) || !File.Exists(shipped)) continue;
            if (Path.GetDirectoryName(file) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
            File.Copy(shipped, file);
        }
    }
}
