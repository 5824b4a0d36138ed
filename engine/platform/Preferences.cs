using System.Text.Json;

namespace Turf;

/// <summary>Small values that outlive the run. Never passwords: those go to <see cref="ProtectedStore"/>.</summary>
public static class Preferences
{
    const string FileName = "preferences.json";

    static readonly Lock Guard = new();
    static Dictionary<string, string>? _values;
    static bool _inMemory, _hasChanged;

    public static int Int(string key, int otherwise = 0) => int.TryParse(Find(key), out int number) ? number : otherwise;

    public static string Text(string key, string otherwise = "") => Find(key) ?? otherwise;

    public static bool Has(string key) => Find(key) != null;

    public static void Set(string key, int value) => Set(key, value.ToString(System.Globalization.CultureInfo.InvariantCulture));

    public static void Set(string key, string value)
    {
        lock (Guard)
        {
            if (Values.TryGetValue(key, out string? present) && present == value) return;
            Values[key] = value;
            _hasChanged = true;
        }
    }

    public static void Delete(string key)
    {
        lock (Guard) _hasChanged |= Values.Remove(key);
    }

    /// <summary>Now; an orderly end of the program saves too. Where nothing can be written the game goes on, and the next save tries again.</summary>
    public static void Save()
    {
        lock (Guard)
        {
            if (!_hasChanged || _inMemory) return;
            try
            {
                AppData.Write(FileName, Json.Mapped(Values, indent: true));
                _hasChanged = false;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Error($"The preferences were not saved: {e.Message}");
            }
        }
    }

    /// <summary>Empty, and never written to disk: for tests.</summary>
    public static void KeepInMemory()
    {
        lock (Guard) (_values, _inMemory) = ([], true);
    }

    /// <summary>Reads the file again, as the next run will.</summary>
    internal static void UseFile()
    {
        lock (Guard) (_values, _inMemory, _hasChanged) = (null, false, false);
    }

    static string? Find(string key)
    {
        lock (Guard) return Values.GetValueOrDefault(key);
    }

    static Dictionary<string, string> Values => _values ??= ReadFile();

    static Dictionary<string, string> ReadFile()
    {
        string? text = AppData.ReadText(FileName);
        try
        {
            return text == null ? [] : Json.Read<Dictionary<string, string>>(text) ?? [];
        }
        catch (JsonException e)
        {
            Log.Warn($"The preferences can't be read and start anew, the old file stays as {FileName}.broken: {e.Message}");
            AppData.Write(FileName + ".broken", text!);
            return [];
        }
    }
}
