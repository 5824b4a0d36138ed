using Turf;

namespace Touchline;

/// <summary>A server that this program can be instead of the game. Its folder holds its settings and what it writes.</summary>
public sealed record ServerRole(string Name, string Scene, string Argument = "")
{
    const string Settings = "application.cfg";

    static readonly ServerRole[] All =
    [
        new("master", "MasterServer", VexArgNames.StartMaster),
        new("dashboard", "DashboardServer")
    ];

    /// <summary>By its name ("master") or its argument ("-vexStartMaster true"); null for the game itself.</summary>
    public static ServerRole? Find(string[] arguments) => Array.Find(All, role => arguments.FirstOrDefault() == role.Name ||
        role.Argument != "" && Array.IndexOf(arguments, role.Argument) is >= 0 and var at && at + 1 < arguments.Length && bool.TryParse(arguments[at + 1], out bool start) && start);

    /// <summary>Until somebody ends it; returns the exit code.</summary>
    public int Run()
    {
        Log.DebugOn = true;
        EnterFolder();
        Vex.Settings.Logging.ForceLogLevel(LogLevel.Off); // every part writes what its own level says
        Content.LoadScene(Scene);
        return Loop.Run();
    }

    /// <summary>The folder it is started in when that has settings; otherwise one of the user's, which the first start fills.</summary>
    void EnterFolder()
    {
        DataFolder.Shipped = Path.Combine(Content.Root, "server", Name);
        if (new FileInfo(Settings) is not { Exists: true, Length: > 0 }) Environment.CurrentDirectory = Directory.CreateDirectory(Path.Combine(AppData.Folder, "servers", Name)).FullName;
        DataFolder.Path = Environment.CurrentDirectory;
        Log.Debug($"Settings and data are in {DataFolder.Path}");

        foreach (string file in (string[])[Settings, Path.Combine("Config", "ScheduledMessage.xml")]) // those that are read from nowhere else
        {
            string shipped = Path.Combine(DataFolder.Shipped, file);
            if (File.Exists(file) || !File.Exists(shipped)) continue;
            if (Path.GetDirectoryName(file) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
            File.Copy(shipped, file);
        }
    }
}
