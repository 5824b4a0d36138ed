using System.Text.RegularExpressions;
using Turf;

namespace Touchline;

/// <summary>Knows the words that nobody may write or be called, however they are disguised. The whole text must be the word.</summary>
public partial class CensorModule : BaseServerModule
{
    const float FirstLoad = 5, LoadInterval = 3600; // s

    /// <summary>Always forbidden, whatever the file says.</summary>
    public List<string> censoredWords = [];

    volatile HashSet<string> _inForce = []; // replaced as a whole: checks run on many threads

    public override void Initialize(IServer server)
    {
        _inForce = new(censoredWords, StringComparer.OrdinalIgnoreCase);
        Later.Every(FirstLoad, LoadInterval, ParseTextFiles, this);
    }

    /// <summary>Reads the words again; when that fails the old ones stay.</summary>
    public virtual void ParseTextFiles() => Log.Watch(LoadAsync(), "Loading lockchat.txt");

    public virtual bool HasCensoredWord(string? text) => !string.IsNullOrEmpty(text) && _inForce.Contains(NormalizeText(text));

    public string NormalizeText(string input) => NotPlain().Replace(input.ToLowerInvariant()
        .Replace('1', 'i').Replace('!', 'i').Replace('3', 'e').Replace('@', 'a').Replace('4', 'a').Replace('0', 'o').Replace('$', 's').Replace('5', 's').Replace('+', 't').Replace('|', 'i'), "");

    async Task LoadAsync()
    {
        string words = await DataFolder.TextAsync("lockchat.txt") ?? throw new FileNotFoundException("There is no lockchat.txt");
        _inForce = new(censoredWords.Concat(words.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)), StringComparer.OrdinalIgnoreCase);
    }

    [GeneratedRegex("[^a-z0-9]")]
    private static partial Regex NotPlain();
}

/// <summary>Holds a place for quests; it does nothing yet.</summary>
public sealed class QuestMachineModule : BaseServerModule
{
    public override void Initialize(IServer server) { }
}
