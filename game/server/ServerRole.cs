using Turf;

namespace Touchline;

/// <summary>A server that this program can be instead of the game.</summary>
public sealed record ServerRole(string Name, string Scene, string Argument = "")
{
    const float StartLimit = 10; // s

    static readonly ServerRole[] All =
    [
        new("master", "MasterServer", VexArgNames.StartMaster),
        new("dashboard", "DashboardServer"),
        new("web", "GameWebServer")
    ];

    /// <summary>By its name ("master") or its argument ("-vexStartMaster true"); null for the game itself.</summary>
    public static ServerRole? Find(string[] arguments) => Array.Find(All, role => arguments.FirstOrDefault() == role.Name ||
        role.Argument != "" && Array.IndexOf(arguments, role.Argument) is >= 0 and var at && at + 1 < arguments.Length && bool.TryParse(arguments[at + 1], out bool start) && start);

    /// <summary>Until somebody ends it; returns the exit code.</summary>
    public int Run()
    {
        Log.DebugOn = true;
        RoleFolder.Enter(Name);
        Log.Debug($"Settings and data are in {DataFolder.Path}");
        Vex.Settings.Logging.ForceLogLevel(LogLevel.Off); // every part writes what its own level says,
        Vex.Settings.Logging.GlobalLogLevel = LogLevel.Info; // or this one
        Content.LoadScene(Scene);
        Later.Call(StartLimit, EndUnlessRunning);
        return Loop.Run();
    }

    /// <summary>What went wrong has been logged by then.</summary>
    static void EndUnlessRunning()
    {
        if (World.First<ServerBehaviour>()?.IsRunning ?? World.First<GameWebServer>() is { IsRunning: true }) return;
        Log.Error("The server could not start");
        Loop.Quit(exitCode: 1);
    }
}
