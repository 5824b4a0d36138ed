using Turf;

namespace Touchline;

public sealed class AssetEntry<Key>
{
    public Key Id = default!;
    public AssetAddress Val = "";
}

/// <summary>Assets that are loaded by key when somebody needs them.</summary>
public sealed class SerializableAssetCollection<Key, Value> where Value : class
{
    public AssetEntry<Key>[] Entries = [];

    readonly Dictionary<string, object> _loaded = [];
    Key? _lastLoadedKey;

    /// <summary>Null for an unknown key.</summary>
    public async Task<Value?> FindAsync(Key key)
    {
        _lastLoadedKey = key;
        if (First(key) is not { } entry) return null;

        var asset = await Content.Load<Value>(entry.Val).Task;
        if (asset != null) _loaded[entry.Val] = asset;
        return asset;
    }

    /// <summary>A new copy below the holder; null for an unknown key.</summary>
    public async Task<SceneObject?> Instantiate(Key key, SceneObject? holder)
    {
        _lastLoadedKey = key;
        return First(key) is { } entry ? await Content.Copy(entry.Val, holder).Task : null;
    }

    /// <summary>Lets go of what the last key has loaded.</summary>
    public void Release()
    {
        foreach (var entry in Entries)
            if (Same(entry.Id, _lastLoadedKey)) Release(entry.Val);
    }

    public void ReleaseInstantiated(Key key, SceneObject instance)
    {
        if (First(key) != null) Content.Release(instance);
    }

    public void ReleaseAll()
    {
        foreach (var entry in Entries) Release(entry.Val);
    }

    void Release(string address)
    {
        if (_loaded.Remove(address, out object? asset)) Content.Release(asset);
    }

    AssetEntry<Key>? First(Key key)
    {
        foreach (var entry in Entries)
            if (Same(entry.Id, key)) return entry;
        return null;
    }

    static bool Same(Key a, Key? b) => EqualityComparer<Key>.Default.Equals(a, b);
}
