namespace Turf;

/// <summary>The moves of the human figure, by name, from the content folder "moves".</summary>
public static class Moves
{
    static Dictionary<string, Clip>? _clips;
    static string? _root;
    static bool _isPrepared;

    public static Clip? Find(string name) => All.GetValueOrDefault(name);

    public static IReadOnlyDictionary<string, Clip> All => _clips != null && _root == Content.Root ? _clips : Read();

    /// <summary>Works out all poses in the background once somebody draws a figure, so that no clip's first frame takes longer than others.</summary>
    internal static void PrepareToBeSeen()
    {
        if (_isPrepared) return;
        _isPrepared = true;
        WorkOut([.. All.Values]);
    }

    static void WorkOut(Clip[] clips) =>
        Task.Run(() => Parallel.ForEach(clips, new() { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, clip => _ = clip.Poses));

    static Dictionary<string, Clip> Read()
    {
        string[] addresses = [.. Content.All.Where(address => address.StartsWith("moves/", StringComparison.Ordinal))];
        var read = new Clip[addresses.Length][];
        Parallel.For(0, addresses.Length, i => read[i] = [.. ReadFile(addresses[i])]);

        var clips = new Dictionary<string, Clip>();
        foreach (var clip in read.SelectMany(file => file))
            if (!clips.TryAdd(clip.Name, clip)) Log.Error($"There are two moves \"{clip.Name}\"");
        (_clips, _root) = (clips, Content.Root);
        return clips;
    }

    /// <summary>A file gives its move, its other names and its mirrored twins.</summary>
    static IEnumerable<Clip> ReadFile(string address)
    {
        Move move;
        try
        {
            move = new(address[(address.LastIndexOf('/') + 1)..], address + ".txt", File.ReadAllText(Path.Combine(Content.Root, address + ".txt")));
        }
        catch (InvalidDataException e)
        {
            Log.Error(e.Message);
            yield break;
        }
        var clip = Clip.Of(move);
        yield return clip;
        foreach (string name in move.AlsoCalled) yield return clip.Renamed(name);
        foreach (string name in move.Twins) yield return clip.Mirrored(name);
    }
}
