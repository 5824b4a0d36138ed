namespace Turf;

/// <summary>This computer, as texts for reports; an unknown value is empty, never null.</summary>
public static class Device
{
    public static string Id => "";
    public static string Name => Environment.MachineName;
    public static string System => global::System.Runtime.InteropServices.RuntimeInformation.OSDescription;
    public static string Processor => global::System.Runtime.InteropServices.RuntimeInformation.ProcessArchitecture.ToString();
    public static int MemoryMb => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024 * 1024));
    public static string Graphics => "";

    /// <summary>Saves that the game writes: replays, the character file.</summary>
    public static string DataFolder { get; set; } = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Touchline");

    /// <summary>The program's path first.</summary>
    public static string[] Arguments { get; set; } = Environment.GetCommandLineArgs();

    /// <summary>Opens a web address (http and https only) outside of the game.</summary>
    public static void OpenAddress(string url) { }
}
