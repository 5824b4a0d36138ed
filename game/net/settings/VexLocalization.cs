/*
 * Keeps one table of texts per language and looks keys up in that of the selected one. The
 * constructor takes the language from the process settings, so Vex.Args must be ready by then, and
 * loads the table from the game's content. More texts can be added through RegisterKey at any
 * time. Language names are lowered on the way in, both when selected and when registered, so "EN"
 * and "en" are the same.
 */
using Turf;

namespace Touchline;

/// <summary>Texts by key in the selected language; a missing text is its key.</summary>
public sealed class VexLocalization
{
    const string Usual = "en";

    readonly Dictionary<string, Dictionary<string, string>> _texts = [];
    string selectedLang;

    public VexLocalization()
    {
        selectedLang = Known(Vex.Args.AsString(VexArgNames.DefaultLanguage, Usual));
        _texts[selectedLang] = [];
        LoadLocalization();
    }

    public event Action<string>? LanguageChangedEvent;

    public string Lang
    {
        get => selectedLang;
        set
        {
            string wanted = Known(value);
            if (wanted == selectedLang) return;
            selectedLang = wanted;
            // Raised after the change, so that handlers already read texts of the new language.
            // Selecting the current one again raises nothing.
            LanguageChangedEvent?.Invoke(selectedLang);
        }
    }

    /// <summary>
    /// Gives the key both when the language has no table and when its table lacks the key.
    /// </summary>
    public string this[string key] => _texts.GetValueOrDefault(selectedLang)?.GetValueOrDefault(key) ?? key;

    public void RegisterKey(string lang, string key, string value)
    {
        if (!_texts.TryGetValue(lang.ToLowerInvariant(), out var texts)) _texts[lang.ToLowerInvariant()] = texts = [];
        // A later text for the same key replaces the earlier one.
        texts[key] = value;
    }

    public void LoadLocalization() => Load(Content.Resource<string>("Localization/localization") ?? "");

    /// <summary>A key and its texts per line, in the order of languages that the first line names.</summary>
    internal void Load(string table)
    {
        // Trimming also removes the "\r" of Windows line ends. After a first line "key;en;de", the
        // line "hello;Hello;Hallo" registers "Hello" for en and "Hallo" for de.
        string[][] rows = [.. table.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line.Trim().Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))];
        foreach (string[] row in rows.Skip(1).Where(row => row.Length > 0))
        {
            if (row.Length > rows[0].Length) Log.Error($"The localization of {row[0]} has more texts than there are languages");
            // Stops at the shorter of the two rows: surplus texts are ignored after the error
            // above, and languages without a text show the key.
            for (int i = 1; i < Math.Min(row.Length, rows[0].Length); i++) RegisterKey(rows[0][i], row[0], row[i]);
        }
    }

    static string Known(string? lang) => string.IsNullOrEmpty(lang) ? Usual : lang.ToLowerInvariant();
}
