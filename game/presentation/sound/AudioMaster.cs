using Turf;

namespace Touchline;

/// <summary>A group of sounds: a collection and the player for it. Who needs it asks it to load.</summary>
public abstract class AudioMaster<T> : SceneObjectSingleton<T> where T : Component
{
    public AudioCollection audioCollection = null!;
    public AudioManager? audioManager;

    bool isInitialized;

    public void LoadCollection(Action? loaded = null)
    {
        audioManager?.UnloadCollection();
        audioManager ??= Object.Add<AudioManager>();
        _ = Load(audioManager, loaded);
        isInitialized = true;
    }

    async Task Load(AudioManager player, Action? loaded)
    {
        try { await player.LoadCollection(audioCollection, loaded); }
        catch (Exception e) { Log.Error($"{this}: the sounds can't be loaded", e); }
    }

    protected override void Disabled()
    {
        if (isInitialized) audioManager?.UnloadCollection();
    }
}
