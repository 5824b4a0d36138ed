/*
 * Plays a match without a window and mixes its sound requests into a buffer, to measure how loud
 * the result is. Hear passes each request from Sound.Asked to the mixer, and Loudness steps the
 * scene and mixes one buffer per frame. The peak is kept across the whole test.
 */
using System.Numerics;
using Turf.Desktop;
using Xunit.Abstractions;

namespace Touchline.Tests;

/// <summary>Mixes a played match as the window would, and measures what comes out.</summary>
public sealed class MatchMixTests(ITestOutputHelper output) : IDisposable
{
    const float Frame = 0.02f;

    readonly TestScene _scene = new();
    readonly Mixer _mixer = new();
    readonly Dictionary<string, Recording> _recordings = [];
    /// <summary>
    /// Two channels for one frame; at 48000 samples a second this would be 960 * 2 = 1920 floats.
    /// </summary>
    readonly float[] _samples = new float[(int)(Frame * Recording.Rate) * 2];
    float _peak;

    /// <summary>
    /// The event is static, so a handler left behind would go on mixing for later tests.
    /// </summary>
    public void Dispose() => Sound.Asked -= Hear;

    void Hear(Sound.Request request)
    {
        // A request without a clip stops its source, if it names one.
        if (request.Clip is not { } clip)
        {
            if (request.Source != null) _mixer.Stop(request.Source);
            return;
        }
        // A recording is read from disk at its first use and then kept by address.
        if (!_recordings.TryGetValue(clip.Address, out var recording))
            _recordings[clip.Address] = recording = Recording.Read(Path.Combine(Content.Root, clip.Address + ".wav"));
        _mixer.Play(recording, request, (Vector3.Zero, Vector3.UnitX));
    }

    /// <summary>In decibels below full scale.</summary>
    double Loudness(float seconds)
    {
        double sum = 0;
        int frames = (int)(seconds / Frame);
        for (int i = 0; i < frames; i++)
        {
            _scene.Step();
            _mixer.Mix(_samples, 1);
            foreach (float sample in _samples)
            {
                sum += sample * sample;
                _peak = Math.Max(_peak, Math.Abs(sample));
            }
        }
        // Ten times the logarithm of the mean square: 0.01 gives -20 dB. The tiny addend keeps
        // silence at -120 dB instead of minus infinity.
        return 10 * Math.Log10(sum / (frames * (double)_samples.Length) + 1e-12);
    }

    [Fact]
    public void The_crowd_is_always_there_and_roars_at_a_goal()
    {
        Chance.Seed(3);
        Preferences.KeepInMemory();
        DataManager.Open();
        Shell.Open();
        Sound.Asked += Hear;
        _scene.Await(TableMatch.Announce(DataManager.Instance.ListClubData[1], DataManager.Instance.ListClubData[2]));
        _scene.Step(1);
        UpcomingMatchPanel.Instance!.StartMatch();
        _scene.Step(5);

        // ToArray plays the 40 seconds now and once; a lazy sequence would play on with each Min,
        // Max or Average, and after the goal.
        var play = Enumerable.Range(0, 40).Select(_ => Loudness(1)).ToArray();
        Neighbours.Sounds!.Play("Goal");
        Neighbours.Sounds.Play("AudienceGoal", 0.7f);
        double goal = Loudness(3);

        output.WriteLine($"play {play.Min():F1} to {play.Max():F1} dB, mean {play.Average():F1}; goal {goal:F1} dB; peak {20 * Math.Log10(_peak):F1} dB");
        // The quietest second counts, so a gap in the crowd's sound fails even if the mean is
        // fine.
        Assert.InRange(play.Min(), -40, -15);
        Assert.True(goal > play.Average() + 5);
        Assert.True(_peak < 0.98f);
    }
}
