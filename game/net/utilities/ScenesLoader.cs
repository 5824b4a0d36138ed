/*
 * Starts scene loads and unloads as routines on one self-made loader object and reports their
 * progress each frame. The static methods fetch the loader through TryGetOrCreate and run
 * LoadSteps or Unload on it; when no loader can be had, they return without calling back. A name
 * enters loadedScenes before its load is requested and leaves it when the load fails or completes,
 * or when an unload of that name completes.
 */
using System.Collections;
using Turf;

namespace Touchline;

/// <summary>Loads and unloads scenes and tells how far it is.</summary>
public sealed class ScenesLoader : DynamicSingletonBehaviour<ScenesLoader>
{
    readonly List<string> loadedScenes = []; // on their way

    public static void LoadSceneByName(string name, Action<float>? onProgress = null, Action? onLoaded = null) => Load(name, add: false, onProgress, onLoaded);
    public static void LoadSceneByNameAdditive(string name, Action<float>? onProgress = null, Action? onLoaded = null) => Load(name, add: true, onProgress, onLoaded);

    // By the position in the list of open scenes.
    public static void LoadSceneByIndex(int index, Action<float>? onProgress = null, Action? onLoaded = null) => Load(World.Scenes[index].Name, add: false, onProgress, onLoaded);
    public static void LoadSceneByIndexAdditive(int index, Action<float>? onProgress = null, Action? onLoaded = null) => Load(World.Scenes[index].Name, add: true, onProgress, onLoaded);

    public static void UnloadSceneByName(string name, bool unloadUnusedAssets = false, Action<float>? onProgress = null, Action? onUnloaded = null)
    {
        if (TryGetOrCreate(out var loader)) loader.Run(loader.Unload(name, unloadUnusedAssets, onProgress, onUnloaded));
    }

    static void Load(string name, bool add, Action<float>? onProgress, Action? onLoaded)
    {
        if (TryGetOrCreate(out var loader)) loader.Run(loader.LoadSteps(name, add, onProgress, onLoaded));
    }

    IEnumerator LoadSteps(string name, bool add, Action<float>? onProgress, Action? onLoaded)
    {
        if (loadedScenes.Contains(name))
        {
            logger.Info($"Scene {name} is already loading".ToRed());
            yield return null;
        }
        loadedScenes.Add(name);
        var loading = Content.LoadScene(name, add);
        // A load that fails at once frees the name and calls neither onProgress nor onLoaded.
        if (loading.IsFailed)
        {
            loadedScenes.Remove(name);
            yield break;
        }
        // The new scene is held back until the loop below has reported a progress of at least 0.9;
        // without that loop nothing here would let it activate.
        loading.AllowsActivation = false;
        loading.Completed += done =>
        {
            loadedScenes.Remove(name);
            if (done.IsSucceeded) onLoaded?.Invoke();
        };
        while (!loading.IsDone)
        {
            onProgress?.Invoke(loading.Progress);
            if (loading.Progress >= 0.9f) loading.AllowsActivation = true;
            yield return null;
        }
    }

    IEnumerator Unload(string name, bool unloadUnusedAssets, Action<float>? onProgress, Action? onUnloaded)
    {
        // When UnloadScene returns null there is nothing to wait for, and onUnloaded isn't called.
        if (Content.UnloadScene(name) is not { } unloading) yield break;
        unloading.Completed += _ =>
        {
            loadedScenes.Remove(name);
            onUnloaded?.Invoke();
        };
        while (!unloading.IsDone)
        {
            onProgress?.Invoke(unloading.Progress);
            yield return null;
        }
        // Comes after the loop, since the scene's assets may be in use until the unload is done.
        if (unloadUnusedAssets) Content.ReleaseUnused();
    }
}
