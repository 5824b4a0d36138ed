using System.Numerics;

namespace Turf;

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
