using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Turf;

/// <summary>This computer, as texts for reports; an unknown value is empty, never null.</summary>
public static class Device
{
    static string? _processor;

    /// <summary>Made once for this user of this computer.</summary>
    public static string Id
    {
        get
        {
            if (Preferences.Text("DeviceId") is { Length: > 0 } known) return known;
            string made = Guid.NewGuid().ToString("N");
            Preferences.Set("DeviceId", made);
            Preferences.Save();
            return made;
        }
    }

    public static string Name => Environment.MachineName;
    public static string Model => "";
    public static string Type => "Desktop";
    public static string System => RuntimeInformation.OSDescription;
    public static string SystemFamily => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "MacOSX" : "Linux";
    public static string Processor => _processor ??= FindProcessor();
    public static int ProcessorCount => Environment.ProcessorCount;
    public static int MemoryMb => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024 * 1024));

    /// <summary>Empty without a window.</summary>
    public static string Graphics { get; internal set; } = "";
    public static string GraphicsVendor { get; internal set; } = "";
    public static string GraphicsVersion { get; internal set; } = "";

    /// <summary>A desktop doesn't know where it stands.</summary>
    public static bool HasLocationService => false;

    /// <summary>The program's path first.</summary>
    public static string[] Arguments { get; set; } = Environment.GetCommandLineArgs();

    /// <summary>Starts a program with each argument as it stands. Its environment values are seen by nobody else, unlike its arguments.</summary>
    public static Process StartProgram(string path, IEnumerable<string> arguments, IReadOnlyDictionary<string, string>? environment = null)
    {
        var start = new ProcessStartInfo(path, arguments) { UseShellExecute = false };
        foreach (var (name, value) in environment ?? new Dictionary<string, string>()) start.Environment[name] = value;
        return Process.Start(start) ?? throw new InvalidOperationException($"{path} didn't start");
    }

    /// <summary>Opens a web address outside of the game; nothing but http and https.</summary>
    public static void OpenAddress(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is "http" or "https") Open(address.AbsoluteUri);
        else Log.Warn("An address that isn't http or https was not opened");
    }

    /// <summary>Shows a file with the system's viewer for its kind.</summary>
    public static void OpenFile(string path)
    {
        if (File.Exists(path)) Open(Path.GetFullPath(path));
    }

    static void Open(string what)
    {
        try
        {
            Process.Start(new ProcessStartInfo(what) { UseShellExecute = true })?.Dispose();
        }
        catch (Exception e) when (e is global::System.ComponentModel.Win32Exception or PlatformNotSupportedException)
        {
            Log.Warn($"Nothing here opens {what}");
        }
    }

    static string FindProcessor()
    {
        const string linux = "/proc/cpuinfo";
        string? model = File.Exists(linux) ? File.ReadLines(linux).FirstOrDefault(line => line.StartsWith("model name", StringComparison.Ordinal)) : null;
        return model != null ? model[(model.IndexOf(':') + 1)..].Trim() : Environment.GetEnvironmentVariable("PROCESSOR_IDENTIFIER") ?? RuntimeInformation.ProcessArchitecture.ToString();
    }
}
