using System.Numerics;

namespace Turf;

/// <summary>A sound by address; its length is known without a sound device.</summary>
public sealed class SoundClip(string address, float seconds)
{
    public string Address => address;
    public float Seconds => seconds;
}

/// <summary>Plays clips flat or from its place in the world. Without a device "is playing" follows the clock.</summary>
public sealed class SoundSource : Component
{
    double _endsAt;

    public SoundClip? Clip;
    public bool Loops, InWorld;
    public float Volume = 1;

    public bool IsPlaying => Clip != null && (Loops ? _endsAt > 0 : Clock.ExactRealTime < _endsAt);

    public void Play()
    {
        if (Clip == null) return;
        _endsAt = Clock.ExactRealTime + Clip.Seconds;
        Sound.Ask(new(Clip, Volume, InWorld ? Place.Position : null, this, Loops));
    }

    public void PlayOnce(SoundClip clip, float volume) => Sound.Ask(new(clip, volume, InWorld ? Place.Position : null, null, false));

    public void Stop()
    {
        _endsAt = 0;
        Sound.Ask(new(null, 0, null, this, false));
    }
}

/// <summary>What game code asks to hear. The window's mixer listens.</summary>
public static class Sound
{
    /// <summary>A clip of null stops the source.</summary>
    public readonly record struct Request(SoundClip? Clip, float Volume, Vector3? At, SoundSource? Source, bool Loops);

    public static event Action<Request>? Asked;

    public static float MasterVolume { get; set; } = 1;

    public static void PlayAt(SoundClip clip, Vector3 point, float volume) => Ask(new(clip, volume, point, null, false));

    internal static void Ask(Request request) => Asked?.Invoke(request);
}
