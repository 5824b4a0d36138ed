namespace Turf;

/// <summary>Plays clips flat or from its place in the world. Without a device "is playing" follows the clock.</summary>
public sealed class SoundSource : Component
{
    double _endsAt;
    volatile float _level = 1;

    public SoundClip? Clip;
    public bool Loops, InWorld;
    public float Volume = 1;

    /// <summary>Of everything that it plays, also while it plays.</summary>
    public float Level { get => _level; set => _level = value; }

    /// <summary>Steps back while louder moments are heard.</summary>
    public bool GivesWay;

    /// <summary>Reports a clip as finished so much earlier, and blends the next one over its end: background sounds go on without a hole.</summary>
    public float Overlap;

    public bool IsPlaying => Clock.ExactRealTime < _endsAt - Overlap;

    /// <summary>Grows with every stop, so that a clip that is still being read knows when it is too late.</summary>
    internal int Stops { get; private set; }

    /// <summary>From its beginning, in place of what is heard.</summary>
    public void Play()
    {
        if (Clip == null) return;
        if (IsPlaying) Stop();
        Start(Clip, Volume);
    }

    /// <summary>Other clips of this source go on.</summary>
    public void PlayOnce(SoundClip clip, float volume) => Start(clip, volume);

    public void Stop()
    {
        _endsAt = 0;
        Stops++;
        Sound.Ask(new(null, 0, null, this, false));
    }

    protected override void Disabled() => Stop();

    void Start(SoundClip clip, float volume)
    {
        _endsAt = Loops ? double.PositiveInfinity : Math.Max(_endsAt, Clock.ExactRealTime + clip.Seconds);
        Sound.Ask(new(clip, volume, InWorld ? Place.Position : null, this, Loops));
    }
}
