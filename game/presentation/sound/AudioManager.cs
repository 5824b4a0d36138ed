using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Plays the sounds of one collection by their ids. Effects and background come out of two sources that all players share.</summary>
public sealed class AudioManager : Component
{
    const float Blend = 0.25f; // s in which one background clip takes over from the last

    /// <summary>Of every sound player.</summary>
    public static float Volume = 1;

    static SoundSource? m_source2D, m_source2DBG;

    AudioCollection? currentCollection;
    string currID = "";
    float currVolume;

    public bool IsLoading { get; private set; }
    public bool IsLoaded { get; private set; }

    /// <summary>The background goes on by itself.</summary>
    public bool IsAutoNext { get; private set; }

    static SoundSource Effects => Shared(ref m_source2D, "source2D");

    internal static SoundSource Background => Shared(ref m_source2DBG, "m_source2DBG", static source => (source.GivesWay, source.Overlap) = (true, Blend));

    static SoundSource Shared(ref SoundSource? source, string name, Action<SoundSource>? wire = null) =>
        source.IsPresent() ? source : source = new SceneObject(name) { SurvivesSceneLoads = true }.Add(wire);

    public async Task LoadCollection(AudioCollection collection, Action? loaded = null)
    {
        IsLoading = true;
        foreach (var bucket in collection.buckets) await bucket.Load();
        if (!this.IsPresent()) return;
        currentCollection = collection;
        (IsLoading, IsLoaded) = (false, true);
        loaded?.Invoke();
    }

    public void UnloadCollection()
    {
        if (!IsLoaded) return;
        foreach (var bucket in currentCollection!.buckets) bucket.Unload();
        IsLoaded = false;
    }

    public AudioBucket? FindInCollection(string soundId)
    {
        if (!IsLoaded) return null;
        var bucket = currentCollection!.Find(soundId);
        if (bucket == null) Log.Warn($"bucket {soundId} is not found in collection.");
        return bucket;
    }

    /// <summary>An effect without a place. All plays give the clip's length in seconds, 0 when nothing was played.</summary>
    public float Play(string id, float volume, bool Loop, bool autoNext)
    {
        if (FindInCollection(id) is not { } bucket)
        {
            Log.Warn($"Bucket not found {id}");
            return 0;
        }
        if (!bucket.GetPlayPermission()) return 0;
        var clip = bucket.RandomClip;
        var data = DataManager.Instance;
        if (data is { isServerGamePlay: true } && Neighbours.GameplayServer != null) Neighbours.BallShow?.PlayAudioNet(id, volume);
        Effects.Loops = Loop;
        if (clip != null) Effects.PlayOnce(clip, Volume * (bucket.Volume * volume));
        if (data is { AutoPlay: true, isServer: true }) Neighbours.Stream?.SendSound(id, volume);
        return clip?.Seconds ?? 0;
    }

    /// <summary>At a point of the world.</summary>
    public float Play(string id, Vector3 position, float volume)
    {
        if (FindInCollection(id) is not { } bucket || !bucket.GetPlayPermission() || bucket.RandomClip is not { } clip) return 0;
        Sound.PlayAt(clip, position, bucket.Volume * volume * Volume);
        return clip.Seconds;
    }

    public float Play(string id, SoundSource source, float volume)
    {
        if (FindInCollection(id) is not { } bucket || !bucket.GetPlayPermission() || bucket.RandomClip is not { } clip) return 0;
        source.PlayOnce(clip, bucket.Volume * volume * Volume);
        return clip.Seconds;
    }

    /// <summary>Music or a crowd; -1 takes any of its clips.</summary>
    public float PlayBackground(string id, float volume, bool Loop, bool autoNext, int index = -1)
    {
        if (FindInCollection(id) is not { } bucket)
        {
            Log.Error($"Bucket not found {id}");
            return 0;
        }
        if (!bucket.GetPlayPermission()) return 0;
        var clip = index == -1 ? bucket.RandomClip : bucket.LoadedClips[index];
        (currID, IsAutoNext, currVolume) = (id, autoNext && clip != null, volume);
        if (clip == null) return 0;
        Background.Loops = Loop;
        Background.PlayOnce(clip, Volume * (bucket.Volume * volume));
        return clip.Seconds;
    }

    public void StopBackground()
    {
        IsAutoNext = false;
        Background.Stop();
    }

    /// <summary>Without a cool-down.</summary>
    public SoundClip? GetClip(string soundId) => FindInCollection(soundId)?.RandomClip;

    protected override void EachFrame()
    {
        if (IsAutoNext && !Background.IsPlaying) PlayBackground(currID, currVolume, false, true);
    }

    /// <summary>Its crowd or music doesn't outlive it.</summary>
    protected override void Disabled()
    {
        if (IsAutoNext) StopBackground();
    }
}
