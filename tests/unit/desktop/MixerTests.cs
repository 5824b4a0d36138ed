/*
 * Checks the mixer by its output: the tests play made-up noise, mix stretches of samples and
 * compare their loudness. Each call to Mix moves the sounds on by the length of the buffer, so the
 * order and length of the measurements are the test's clock. The last test uses no mixer and
 * follows a source through Loop instead.
 */
using System.Numerics;
using Turf.Desktop;

namespace Touchline.Tests;

public class MixerTests
{
    static readonly (Vector3, Vector3) Ear = (Vector3.Zero, Vector3.UnitX);

    readonly Mixer _mixer = new();

    /// <summary>Noise of even loudness, since two tones could cancel each other.</summary>
    static Recording Murmur(float seconds, int seed, short loudness = 8000)
    {
        // Rounding comes before doubling, so the samples always make whole pairs. The fixed seed
        // repeats the same noise.
        var random = new Random(seed);
        return new([.. Enumerable.Range(0, (int)(seconds * Recording.Rate) * 2).Select(_ => (short)random.Next(-loudness, loudness))]);
    }

    /// <summary>
    /// Gives the root mean square of the next stretch, and uses that stretch up.
    /// </summary>
    float Loudness(float seconds)
    {
        float[] samples = new float[(int)(seconds * Recording.Rate) * 2];
        _mixer.Mix(samples, 1);
        return MathF.Sqrt(samples.Average(sample => sample * sample));
    }

    static SoundSource Source() => new SceneObject().Add<SoundSource>();

    [Fact]
    public void A_crowd_of_loud_sounds_never_clips()
    {
        for (int i = 0; i < 60; i++) _mixer.Play(Murmur(1, i, 32000), new(new("", 1), 8, null, null, false), Ear);
        float[] samples = new float[4000];
        _mixer.Mix(samples, 1);

        // The lower bound matters too: a mixer that avoided clipping by turning everything far
        // down would fail.
        Assert.InRange(samples.Max(MathF.Abs), 0.9f, 1);
    }

    [Fact]
    public void Background_clips_follow_each_other_without_a_hole()
    {
        var source = Source();
        source.Overlap = 0.25f;
        _mixer.Play(Murmur(1, 1), new(new("", 1), 1, null, source, false), Ear);
        float before = Loudness(0.75f);
        _mixer.Play(Murmur(1, 2), new(new("", 1), 1, null, source, false), Ear); // the source said that it had finished

        // The first clip has 0.25 s left when the second starts. Ten windows of 0.05 s cover that
        // overlap and as much again after it.
        for (int i = 0; i < 10; i++) Assert.InRange(Loudness(0.05f) / before, 0.93f, 1.07f);
    }

    [Fact]
    public void Background_steps_back_for_a_goal_and_returns()
    {
        var source = Source();
        source.GivesWay = true;
        _mixer.Play(Murmur(8, 1), new(new("", 8), 1, null, source, false), Ear);
        float before = Loudness(0.5f);
        _mixer.Play(new(new short[Recording.Rate * 2]), new(new("", 1) { PushesBack = 6 }, 1, null, null, false), Ear); // a silent roar

        // The roar lasts 1 s, so after 0.8 s it still holds the background down to about half. The
        // 4 s that follow let it recover, and the 8 s background is still sounding at the end.
        for (int i = 0; i < 80; i++) Loudness(0.01f);
        Assert.InRange(Loudness(0.1f) / before, 0.45f, 0.56f);
        for (int i = 0; i < 400; i++) Loudness(0.01f);
        Assert.InRange(Loudness(0.1f) / before, 0.95f, 1.05f);
    }

    [Fact]
    public void Without_a_device_playing_follows_the_clock()
    {
        Loop.Reset();
        var source = Source();
        source.Overlap = 0.25f;
        source.PlayOnce(new("", 2), 1);
        // A clip of 2 s with 0.25 s of overlap counts as finished at 1.75 s, between the two
        // checks at 1.7 and 1.8.
        Loop.RunFrame(1.7f);
        Assert.True(source.IsPlaying);
        Loop.RunFrame(0.1f);
        Assert.False(source.IsPlaying);
    }
}
