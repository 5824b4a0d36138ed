using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Xml;

namespace Turf;

/// <summary>Everything authored, by address: its path in the content folder without extension. Every load gives the same shared object.</summary>
public static class Content
{
    static readonly Dictionary<string, List<Kept>> Loaded = [];
    static readonly ConditionalWeakTable<object, string> Addresses = [];
    static readonly Dictionary<object, int> Uses = new(ReferenceEqualityComparer.Instance);
    static readonly List<Kind> Kinds = [];
    static readonly HashSet<string> Reading = [];
    static SortedDictionary<string, List<string>>? _files;
    static string _root = Path.Combine(AppContext.BaseDirectory, "content");

    static Content()
    {
        Register(".wav", SoundClip.FromFile);
        foreach (string extension in (string[])[".png", ".jpg"])
        {
            Register(extension, file => Texture.FromBytes(file.Bytes, file.Address));
            Register(extension, file => Resource<Texture>(file.Address) is { } texture ? new Sprite(texture, texture.Name) : null);
        }
    }

    /// <summary>The folder beside the program.</summary>
    public static string Root
    {
        get => _root;
        set
        {
            (_root, _files) = (value, null);
            Loaded.Clear();
            Uses.Clear();
        }
    }

    /// <summary>Told of everything wrong that reading finds; it is logged as well.</summary>
    public static event Action<ContentFault>? FaultFound;

    /// <summary>Every address, in name order. Names from outside are looked up here, never turned into paths.</summary>
    public static IEnumerable<string> All => Files.Keys;

    public static bool Exists(string address) => Files.ContainsKey(address) || Kinds.Exists(kind => kind.IsFolder && kind.Fits(address));

    /// <summary>Teaches a kind of asset, best in its own static constructor: by extension (".clip"), or for everything below a folder ("crests/") whether there are files or not.</summary>
    public static void Register<T>(string extensionOrFolder, Func<ContentFile, T?> read) where T : class => Kinds.Add(new(extensionOrFolder, typeof(T), read));

    /// <summary>None when missing or of another type.</summary>
    public static T? Resource<T>(string address) where T : class => (T?)Get(typeof(T), address);

    /// <summary>All of a folder and the folders in it, in name order.</summary>
    public static IReadOnlyList<T> Folder<T>(string path) where T : class =>
        [.. All.Where(address => address.StartsWith(path + "/", StringComparison.Ordinal)).ToArray().Select(Resource<T>).OfType<T>()];

    /// <summary>An own copy of plain data that the caller may change.</summary>
    public static T CopyOf<T>(T asset) where T : class => new ObjectCopier().CopyOf(asset);

    /// <summary>Ready in a later frame. Each load asks for one release.</summary>
    public static Loading<T> Load<T>(string address) where T : class
    {
        var loading = new Loading<T>();
        loading.Begin(() =>
        {
            var asset = Resource<T>(address) ?? throw new FileNotFoundException($"there is no {typeof(T).Name} \"{address}\"");
            Uses[asset] = Uses.GetValueOrDefault(asset) + 1;
            return asset;
        });
        return loading;
    }

    /// <summary>A copy of the template at an address.</summary>
    public static Loading<SceneObject> Copy(string address, SceneObject? under = null)
    {
        var loading = new Loading<SceneObject>();
        loading.Begin(() =>
        {
            var template = Resource<Template>(address) ?? throw new FileNotFoundException($"there is no template \"{address}\"");
            return under is { IsRemoved: true } ? throw new InvalidOperationException($"{under} is gone, {address} has no place") : template.Copy(under);
        });
        return loading;
    }

    /// <summary>Ends one use of a loaded asset, or removes a copy. Twice is harmless.</summary>
    public static void Release(object? loaded)
    {
        if (loaded is SceneObject copy) copy.Remove();
        else if (loaded != null && Uses.TryGetValue(loaded, out int uses))
        {
            if (uses > 1)
            {
                Uses[loaded] = uses - 1;
                return;
            }
            Uses.Remove(loaded);
            if (Addresses.TryGetValue(loaded, out string? address)) Loaded.GetValueOrDefault(address)?.Find(kept => kept.Held == loaded)?.Held = null;
        }
    }

    /// <summary>Replaces the open scenes, or adds to them. An unknown scene has failed at once, without a callback.</summary>
    public static SceneLoading LoadScene(string nameOrAddress, bool add = false) => Scenes.Load(nameOrAddress, add);

    /// <summary>Null when no such scene is open.</summary>
    public static SceneLoading? UnloadScene(string nameOrAddress) => Scenes.Unload(nameOrAddress);

    /// <summary>Told the name of every scene that has gone.</summary>
    public static event Action<string>? SceneUnloaded
    {
        add => Scenes.Unloaded += value;
        remove => Scenes.Unloaded -= value;
    }

    /// <summary>Forgets pictures and templates that nobody holds any more.</summary>
    public static void ReleaseUnused()
    {
        foreach (var kept in Loaded.Values.SelectMany(assets => assets))
            if (kept.Held is Texture or Sprite or Template) kept.Held = null;
        GC.Collect();
    }

    internal static bool IsShared(object value) => Addresses.TryGetValue(value, out _);

    internal static void Report(ContentFault fault)
    {
        Log.Error(fault.ToString());
        FaultFound?.Invoke(fault);
    }

    internal static object? Get(Type type, string address)
    {
        if (Loaded.TryGetValue(address, out var known))
            foreach (var kept in known)
                if (kept.Asset.Target is var asset && type.IsInstanceOfType(asset)) return kept.Held = asset;

        if (Make(type, address) is not { } made) return null;
        if (!Loaded.TryGetValue(address, out known)) Loaded[address] = known = [];
        known.RemoveAll(static kept => !kept.Asset.IsAlive);
        known.Add(new(made));
        Addresses.AddOrUpdate(made, address);
        return made;
    }

    static object? Make(Type type, string address)
    {
        RuntimeHelpers.RunClassConstructor(type.TypeHandle); // where a kind registers itself
        var files = Files.GetValueOrDefault(address) ?? [];
        if (type == typeof(string)) return files.Count > 0 ? new ContentFile(address, files[0]).Text : null;
        if (type == typeof(byte[])) return files.Count > 0 ? new ContentFile(address, files[0]).Bytes : null;

        foreach (var kind in Kinds)
        {
            if (!type.IsAssignableFrom(kind.Makes)) continue;
            if (kind.IsFolder && kind.Fits(address) && kind.Read(new(address, files.FirstOrDefault() ?? "")) is { } painted) return painted;
            foreach (string file in files)
                if (!kind.IsFolder && kind.Fits(file) && kind.Read(new(address, file)) is { } read) return read;
        }
        foreach (string file in files)
        {
            if (file.EndsWith(".json", StringComparison.Ordinal) && Classes.IsOurs(type) && !type.IsAbstract) return ReadJson(type, new(address, file));
            if (file.EndsWith(".xml", StringComparison.Ordinal) && ReadXml(type, new(address, file)) is { } authored) return authored;
        }
        return null;
    }

    static object? ReadJson(Type type, ContentFile file)
    {
        try
        {
            return Json.Read(type, file.Text);
        }
        catch (JsonException e)
        {
            Report(new(file.Name, (int)(e.LineNumber ?? 0) + 1, e.Message));
            return null;
        }
    }

    static object? ReadXml(Type type, ContentFile file)
    {
        if (!Reading.Add(file.Name))
        {
            Report(new(file.Name, 1, "uses itself"));
            return null;
        }
        try
        {
            var root = ContentReader.Parse(file.Text);
            string name = root.Name.LocalName;
            if (name is "object" or "use") return type.IsAssignableFrom(typeof(Template)) && SceneReader.Read(file.Name, root) is [var only] ? new Template(only) : null;
            if (name == "scene" || Classes.Find(name, type) is not { } found || found.GetConstructor([]) == null) return null;

            object asset = Activator.CreateInstance(found)!;
            new ContentReader(file.Name).Fill(asset, root);
            return asset;
        }
        catch (XmlException e)
        {
            Report(new(file.Name, e.LineNumber, e.Message));
            return null;
        }
        finally
        {
            Reading.Remove(file.Name);
        }
    }

    static SortedDictionary<string, List<string>> Files
    {
        get
        {
            if (_files != null) return _files;
            var files = new SortedDictionary<string, List<string>>(StringComparer.Ordinal);
            if (Directory.Exists(Root))
                foreach (string path in Directory.EnumerateFiles(Root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
                {
                    string file = Path.GetRelativePath(Root, path).Replace('\\', '/');
                    string address = file[..^Path.GetExtension(file).Length];
                    if (!files.TryGetValue(address, out var same)) files[address] = same = [];
                    same.Add(file);
                }
            return _files = files;
        }
    }

    internal static IEnumerable<ContentFile> FilesOf(string address) => (Files.GetValueOrDefault(address) ?? []).Select(file => new ContentFile(address, file));

    /// <summary>The file of a scene by its name or address.</summary>
    internal static ContentFile? SceneFile(string nameOrAddress)
    {
        foreach (string address in (string[])[nameOrAddress, "scenes/" + nameOrAddress])
            if (Files.TryGetValue(address, out var files) && files.Find(file => file.EndsWith(".xml", StringComparison.Ordinal)) is { } file) return new(address, file);
        return null;
    }

    /// <summary>A released asset is still the shared one for as long as anybody has it.</summary>
    sealed class Kept(object asset)
    {
        public readonly WeakReference Asset = new(asset);
        public object? Held = asset; // null once it is released
    }

    sealed record Kind(string ExtensionOrFolder, Type Makes, Func<ContentFile, object?> Read)
    {
        public bool IsFolder => ExtensionOrFolder[^1] == '/';
        public bool Fits(string name) => IsFolder ? name.StartsWith(ExtensionOrFolder, StringComparison.Ordinal) : name.EndsWith(ExtensionOrFolder, StringComparison.OrdinalIgnoreCase);
    }
}

/// <summary>One known file of the content folder.</summary>
public sealed class ContentFile(string address, string name)
{
    public string Address => address;

    /// <summary>With its extension; empty for what a folder's reader makes without a file.</summary>
    public string Name => name;

    public string Text => File.ReadAllText(Path.Combine(Content.Root, name));
    public byte[] Bytes => File.ReadAllBytes(Path.Combine(Content.Root, name));
    public Stream Open() => File.OpenRead(Path.Combine(Content.Root, name));
}
