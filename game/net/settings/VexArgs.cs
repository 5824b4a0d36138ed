/*
 * Gathers settings from three sources into one flat list in which a name is followed by its value,
 * and converts them on request. Lookups take the first occurrence of a name, so the order of
 * filling in the constructor is the order of precedence. The list doesn't change after
 * construction, and the properties search it anew at each read, through AsString, AsInt or AsBool
 * with their own defaults. Names are compared exactly, including case and the leading dash.
 */
using System.Collections;
using System.Globalization;
using System.Net;
using Turf;

namespace Touchline;

/// <summary>The settings of this process: the command line first, then the environment, then "application.cfg".</summary>
public sealed class VexArgs
{
    readonly List<string> _args = []; // each name is followed by its value

    public VexArgs() : this(Device.Arguments, Environment.GetEnvironmentVariables(), "") { }

    /// <summary>
    /// An empty rootPath means the current directory, where AppConfigFile then looks for the file.
    /// </summary>
    internal VexArgs(IEnumerable<string> commandLine, IDictionary environment, string rootPath)
    {
        _args.AddRange(commandLine);
        // On phones only the command line counts: no environment is read and no file is looked for
        // or created.
        if (OperatingSystem.IsAndroid() || OperatingSystem.IsIOS()) return;

        // The dash makes a variable such as vexMasterPort match the name "-vexMasterPort".
        foreach (DictionaryEntry variable in environment) _args.AddRange(["-" + variable.Key, $"{variable.Value}"]);
        foreach (string line in FileLines(AppConfigFile(rootPath)))
        {
            var (name, value) = Parse(line, "=");
            // Skipping known names lets the command line and environment win over the file, and
            // the first of two equal lines win over the second. Lines without "=" give a null name
            // and are dropped here, which is why value can't be null below.
            if (IsComment(line) || string.IsNullOrEmpty(name) || _args.Contains(name)) continue;
            _args.AddRange([name, value!]);
        }
    }

    public bool StartMaster => AsBool(VexArgNames.StartMaster);
    public bool StartSpawner => AsBool(VexArgNames.StartSpawner);
    public bool StartClientConnection => AsBool(VexArgNames.StartClientConnection);
    public int MasterPort => AsInt(VexArgNames.MasterPort, 5000);
    public string MasterIp => AsString(VexArgNames.MasterIp, Loopback);
    public string WebAddress => AsString(VexArgNames.WebAddress, Loopback);
    public int WebPort => AsInt(VexArgNames.WebPort, 8080);
    public string RoomName => AsString(VexArgNames.RoomName);
    public string RoomIp => AsString(VexArgNames.RoomIp, Loopback);
    /// <summary>
    /// Keeps the low 16 bits of a number outside 0 to 65535 instead of throwing: 70000 becomes
    /// 4464.
    /// </summary>
    public ushort RoomPort => unchecked((ushort)AsInt(VexArgNames.RoomPort, 7777));
    public int RoomDefaultPort => AsInt(VexArgNames.RoomDefaultPort, 1500);
    public string RoomExecutablePath => AsString(VexArgNames.RoomExecutablePath);
    public string RoomRegion => AsString(VexArgNames.RoomRegion);
    public ushort RoomMaxConnections => unchecked((ushort)AsInt(VexArgNames.RoomMaxConnections, 10));
    public bool RoomIsPrivate => AsBool(VexArgNames.RoomIsPrivate);
    public string RoomPassword => AsString(VexArgNames.RoomPassword);
    /// <summary>
    /// Absent or unreadable gives -1, so an id of 0 can still be told from none.
    /// </summary>
    public int SpawnTaskId => AsInt(VexArgNames.SpawnTaskId, -1);
    public string SpawnTaskUniqueCode => AsString(VexArgNames.SpawnTaskUniqueCode);
    public int MaxProcesses => AsInt(VexArgNames.MaxProcesses);
    public string LoadScene => AsString(VexArgNames.RoomOnlineScene);
    public string DatabaseConnectionString => AsString(VexArgNames.DatabaseConnectionString);
    public string DatabaseConfiguration => AsString(VexArgNames.DatabaseConfiguration);
    public string DatabaseProvider => AsString(VexArgNames.DatabaseProvider);
    public int LobbyId => AsInt(VexArgNames.LobbyId, -1);
    public bool UseWebSockets => AsBool(VexArgNames.UseWebSockets);
    public bool UseSecure => AsBool(VexArgNames.UseSecure);
    public string CertificatePath => AsString(VexArgNames.CertificatePath);
    public string CertificatePassword => AsString(VexArgNames.CertificatePassword);
    public bool UseDevMode => AsBool(VexArgNames.UseDevMode);
    public int TargetFrameRate => AsInt(VexArgNames.TargetFrameRate, 60);
    public string DefaultLanguage => AsString(VexArgNames.DefaultLanguage);

    /// <summary>
    /// Default of MasterIp, WebAddress and RoomIp, so that without settings these point to this
    /// machine.
    /// </summary>
    internal const string Loopback = "127.0.0.1";

    /// <summary>Whether only this machine can reach what listens there.</summary>
    internal static bool IsLoopback(string address) => IPAddress.TryParse(address, out var ip) && IPAddress.IsLoopback(ip);

    public string AsString(string argName, string defaultValue = "")
    {
        int at = _args.IndexOf(argName);
        // The element after the name is its value, whatever it looks like. A flag thus needs its
        // "true" written out: in "-vexStartMaster -vexMasterPort 5000" the flag's value is
        // "-vexMasterPort", which AsBool can't convert and so reads as false. The count check
        // covers a name that ends the list.
        return at >= 0 && at + 1 < _args.Count ? _args[at + 1] : defaultValue;
    }

    // What doesn't convert counts as not given.
    public int AsInt(string argName, int defaultValue = 0) => int.TryParse(AsString(argName), out int value) ? value : defaultValue;
    public float AsFloat(string argName, float defaultValue = 0) => float.TryParse(AsString(argName), NumberStyles.Float, CultureInfo.CurrentCulture, out float value) ? value : defaultValue;
    public bool AsBool(string argName, bool defaultValue = false) => bool.TryParse(AsString(argName), out bool value) ? value : defaultValue;

    /// <summary>
    /// Asks for the name alone, so it is true even where the value doesn't convert and AsInt gives
    /// its default.
    /// </summary>
    public bool IsProvided(string argName) => _args.Contains(argName);

    /// <summary>Every name that begins so.</summary>
    public string[] FindKeys(string keysFilter) => [.. _args.Where(arg => arg.StartsWith(keysFilter, StringComparison.Ordinal))];

    public string AppConfigFile(string rootPath = "") => Path.Combine(string.IsNullOrEmpty(rootPath) ? Environment.CurrentDirectory : rootPath, "application.cfg");

    /// <summary>
    /// Only a "#" in the very first column counts; an indented one becomes part of the name.
    /// </summary>
    public bool IsComment(string line) => line.StartsWith('#');

    /// <summary>Two nulls when the splitter doesn't occur.</summary>
    public KeyValuePair<string?, string?> Parse(string input, string splitter)
    {
        int at = input.IndexOf(splitter, StringComparison.Ordinal);
        // Cuts at the first splitter only, so a value may contain it: "a=b=c" gives "a" and "b=c".
        // Nothing is trimmed, so blanks around the "=" become part of the name and the value.
        return at < 0 ? default : new(input[..at], input[(at + splitter.Length)..]);
    }

    /// <summary>May hold secrets: never log it.</summary>
    public override string ToString() => string.Join(" ", _args);

    static string[] FileLines(string path)
    {
        try
        {
            if (File.Exists(path)) return File.ReadAllLines(path);
            // Leaves an empty file to fill in. Failing to read or create it is only logged, and
            // the process starts with the other sources.
            File.WriteAllText(path, "");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"Starting without {path}: {e.Message}");
        }
        return [];
    }
}
