using Turf;

namespace Touchline;

/// <summary>Clips that stand for one sound: a play takes one of them, and not again before its cool-down.</summary>
public sealed class AudioBucket
{
    public string Name = ""; // the sound's id
    public AssetAddress[] clips = [];
    public float playOffset = 0.2f; // cool-down, s of game time
    public float Volume = 1;
    public float PushesBack; // dB that the background steps back while it is heard

    float nextPlay; // game time
    Scene? loadingFor; // a world that was cleared meanwhile never hands its clips out

    public SoundClip?[] LoadedClips { get; private set; } = [];
    public bool IsLoaded { get; private set; }

    public SoundClip? RandomClip => LoadedClips.Length == 0 ? null : Chance.Pick(LoadedClips);

    /// <summary>True at most once in a cool-down.</summary>
    public bool GetPlayPermission()
    {
        if (Clock.GameTime < nextPlay && nextPlay - Clock.GameTime <= playOffset) return false; // a later time belongs to an earlier run's clock
        nextPlay = Clock.GameTime + playOffset;
        return true;
    }

    /// <summary>A clip that isn't there stays silent: servers come without sounds.</summary>
    public async Task Load()
    {
        if (IsLoaded || loadingFor == World.Permanent) return;
        if (clips.Length == 0)
        {
            Log.Warn("[AudioAsset] has no clips.");
            return;
        }
        loadingFor = World.Permanent;
        try
        {
            var loaded = new SoundClip?[clips.Length];
            LoadedClips = loaded;
            for (int i = 0; i < clips.Length; i++)
            {
                if (!Content.Exists(clips[i])) continue;
                loaded[i] = await Content.Load<SoundClip>(clips[i]).Task;
                loaded[i]!.PushesBack = PushesBack;
            }
            IsLoaded = true;
        }
        finally { loadingFor = null; }
    }

    public void Unload()
    {
        if (!IsLoaded) return;
        foreach (var clip in LoadedClips) Content.Release(clip);
        IsLoaded = false;
    }
}

/// <summary>All sounds of one part of the game.</summary>
public sealed class AudioCollection
{
    public AudioBucket[] buckets = [];

    public IReadOnlyList<AudioBucket> Buckets => buckets;

    public AudioBucket? Find(string soundId)
    {
        foreach (var bucket in buckets)
            if (bucket.Name == soundId) return bucket;
        return null;
    }
}
