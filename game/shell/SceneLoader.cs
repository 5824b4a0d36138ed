/*
 * Loads scenes by name and remembers the last one that LoadScene got, so that LoadDefaultScene can
 * release it before loading the default scene.
 */
using Turf;

namespace Touchline;

/// <summary>Puts one scene in the place of all others.</summary>
public static class SceneLoader
{
    const string DefaultScene = "DefaultScene";

    static Scene? _loaded;

    public static async Task<Scene> LoadScene(string sceneAsset)
    {
        Log.Debug($"[SceneLoader] Load scene {sceneAsset}");
        // Without a scene the throw comes before the assignment, so _loaded keeps its earlier
        // value.
        _loaded = await Content.LoadScene(sceneAsset).Task ?? throw new InvalidDataException($"There is no scene {sceneAsset}");
        return _loaded;
    }

    public static async Task LoadDefaultScene()
    {
        if (_loaded != null) Content.Release(_loaded);
        await Content.LoadScene(DefaultScene).Task;
    }
}
