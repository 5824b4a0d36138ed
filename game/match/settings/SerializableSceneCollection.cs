using Turf;

namespace Touchline;

/// <summary>Scenes that are loaded by key.</summary>
public sealed class SerializableSceneCollection<Key>
{
    public AssetEntry<Key>[] Entries = [];

    /// <summary>The scene's address, or null.</summary>
    public string? Find(Key key)
    {
        foreach (var entry in Entries)
            if (EqualityComparer<Key>.Default.Equals(entry.Id, key)) return entry.Val;
        return null;
    }

    /// <summary>An unknown key loads the first scene.</summary>
    public async Task Load(Key key)
    {
        string? scene = Find(key);
        if (scene == null)
        {
            Log.Debug($"[SerializableSceneCollection] Scene with {key} is not found.");
            scene = Entries[0].Val;
        }
        var loaded = await SceneLoader.LoadScene(scene);
        Log.Debug($"[AssetCollectionBase] Scene loaded {loaded.Name}");
    }

    /// <summary>Back to the default scene; nobody waits for it.</summary>
    public void Unload() => _ = SceneLoader.LoadDefaultScene();
}
