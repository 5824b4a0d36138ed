using System.Collections;
using System.Globalization;
using Turf;

namespace Touchline;

/// <summary>The settings of this process: the command line first, then the environment, then "application.cfg".</summary>
public sealed class VexArgs
{
    readonly List<string> _args = []; // each name is followed by its value

    public VexArgs() : this(Device.Arguments, Environment.GetEnvironmentVariables(), "") { }

    internal VexArgs(IEnumerable<string> commandLine, IDictionary environment, string rootPath)
    {
        _args.AddRange(commandLine);
        if (OperatingSystem.IsAndroid() || OperatingSystem.IsIOS()) return;

        foreach (DictionaryEntry variable in environment) _args.AddRange(["-" + variable.Key, $"{variable.Value}"]);
        foreach (string line in FileLines(AppConfigFile(rootPath)))
        {
            var (name, value) = Parse(line, "=");
            if (IsComment(line) || string.IsNullOrEmpty(name) || _args.Contains(name)) continue;
            _args.AddRange([name, value!]);
        }
    }

    public VexArgNames Names { get; } = new();

    public bool StartMaster => AsBool(Names.StartMaster);
    public bool StartSpawner => AsBool(Names.StartSpawner);
    public bool StartClientConnection => AsBool(Names.StartClientConnection);
    public int MasterPort => AsInt(Names.MasterPort, 5000);
    public string MasterIp => AsString(Names.MasterIp, Loopback);
    public string WebAddress => AsString(Names.WebAddress, Loopback);
    public int WebPort => AsInt(Names.WebPort, 8080);
    public string RoomName => AsString(Names.RoomName);
    public string RoomIp => AsString(Names.RoomIp, Loopback);
    public ushort RoomPort => unchecked((ushort)AsInt(Names.RoomPort, 7777));
    public int RoomDefaultPort => AsInt(Names.RoomDefaultPort, 1500);
    public string RoomExecutablePath => AsString(Names.RoomExecutablePath);
    public string RoomRegion => AsString(Names.RoomRegion);
    public ushort RoomMaxConnections => unchecked((ushort)AsInt(Names.RoomMaxConnections, 10));
    public bool RoomIsPrivate => AsBool(Names.RoomIsPrivate);
    public string RoomPassword => AsString(Names.RoomPassword);
    public int SpawnTaskId => AsInt(Names.SpawnTaskId, -1);
    public string SpawnTaskUniqueCode => AsString(Names.SpawnTaskUniqueCode);
    public int MaxProcesses => AsInt(Names.MaxProcesses);
    public string LoadScene => AsString(Names.RoomOnlineScene);
    public string DatabaseConnectionString => AsString(Names.DatabaseConnectionString);
    public string DatabaseConfiguration => AsString(Names.DatabaseConfiguration);
    public string DatabaseProvider => AsString(Names.DatabaseProvider);
    public int LobbyId => AsInt(Names.LobbyId, -1);
    public bool UseWebSockets => AsBool(Names.UseWebSockets);
    public bool UseSecure => AsBool(Names.UseSecure);
    public string CertificatePath => AsString(Names.CertificatePath);
    public string CertificatePassword => AsString(Names.CertificatePassword);
    public bool UseDevMode => AsBool(Names.UseDevMode);
    public int TargetFrameRate => AsInt(Names.TargetFrameRate, 60);
    public string DefaultLanguage => AsString(Names.DefaultLanguage);

    internal const string Loopback = "127.0.0.1";

    public string AsString(string argName, string defaultValue = "")
    {
        int at = _args.IndexOf(argName);
        return at >= 0 && at + 1 < _args.Count ? _args[at + 1] : defaultValue;
    }

    // What doesn't convert counts as not given.
    public int AsInt(string argName, int defaultValue = 0) => int.TryParse(AsString(argName), out int value) ? value : defaultValue;
    public float AsFloat(string argName, float defaultValue = 0) => float.TryParse(AsString(argName), NumberStyles.Float, CultureInfo.CurrentCulture, out float value) ? value : defaultValue;
    public bool AsBool(string argName, bool defaultValue = false) => bool.TryParse(AsString(argName), out bool value) ? value : defaultValue;

    public bool IsProvided(string argName) => _args.Contains(argName);

    /// <summary>Every name that begins so.</summary>
    public string[] FindKeys(string keysFilter) => [.. _args.Where(arg => arg.StartsWith(keysFilter, StringComparison.Ordinal))];

    public string AppConfigFile(string rootPath = "") => Path.Combine(string.IsNullOrEmpty(rootPath) ? Environment.CurrentDirectory : rootPath, "application.cfg");

    public bool IsComment(string line) => line.StartsWith('#');

    /// <summary>Two nulls when the splitter doesn't occur.</summary>
    public KeyValuePair<string?, string?> Parse(string input, string splitter)
    {
        int at = input.IndexOf(splitter, StringComparison.Ordinal);
        return at < 0 ? default : new(input[..at], input[(at + splitter.Length)..]);
    }

    /// <summary>May hold secrets: never log it.</summary>
    public override string ToString() => string.Join(" ", _args);

    static string[] FileLines(string path)
    {
        try
        {
            if (File.Exists(path)) return File.ReadAllLines(path);
            File.WriteAllText(path, "");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"Starting without {path}: {e.Message}");
        }
        return [];
    }
}
