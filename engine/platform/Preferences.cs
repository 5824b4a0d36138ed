namespace Turf;

/// <summary>Small values that outlive the run.</summary>
public static class Preferences
{
    static readonly Dictionary<string, string> Values = [];

    public static int Int(string key, int otherwise = 0) => Values.TryGetValue(key, out string? text) && int.TryParse(text, out int number) ? number : otherwise;
    public static string Text(string key, string otherwise = "") => Values.GetValueOrDefault(key, otherwise);
    public static void Set(string key, int value) => Values[key] = value.ToString(System.Globalization.CultureInfo.InvariantCulture);
    public static void Set(string key, string value) => Values[key] = value;
    public static bool Has(string key) => Values.ContainsKey(key);
    public static void Delete(string key) => Values.Remove(key);
    public static void Save() { }
}
