using System.Numerics;

namespace Turf.Desktop;

/// <summary>Adds up all voices. It needs no device, so a match can also be mixed into a file and measured.</summary>
sealed class Mixer
{
    const int MostVoices = 48;
    const float Attack = 0.1f, Release = 1.5f; // s; how fast the background steps back and returns
    const float HeardWell = 45; // m; farther away a sound gets quieter
    const float CutFade = 0.03f; // s; a stopped sound must not click

    sealed class Voice
    {
        public required Recording Recording;
        public required SoundClip Clip;
        public SoundSource? Source;
        public bool Loops, GivesWay;
        public int Frame, FadeIn, FadeOut; // frames
        public int CutIn = -1; // frames left of a stopped sound
        public float Left, Right;
        public float Level = 1; // the source's, as heard last
    }

    readonly Lock _lock = new();
    readonly List<Voice> _voices = [];
    float _stepBack = 1;

    public int Voices => _voices.Count;

    /// <summary>Volumes above 1 are asked for: each voice is capped.</summary>
    public void Play(Recording recording, in Sound.Request request, in (Vector3 Place, Vector3 Right) ear)
    {
        var clip = request.Clip!;
        float volume = Math.Clamp(request.Volume, 0, 1), side = 0;
        if (request.At is { } at)
        {
            var way = at - ear.Place;
            float distance = way.Length();
            volume *= 1 / (1 + MathF.Pow(MathF.Max(distance - HeardWell, 0) / HeardWell, 2));
            side = distance > 1 ? Vector3.Dot(way / distance, ear.Right) * 0.6f : 0;
        }
        var source = request.Source;
        int overlap = (int)((source?.Overlap ?? 0) * Recording.Rate);
        lock (_lock)
        {
            if (_voices.Count >= MostVoices) _voices.RemoveAt(_voices.FindIndex(voice => !voice.Loops) is >= 0 and var oldest ? oldest : 0);
            bool follows = overlap > 0 && _voices.Exists(voice => voice.Source == source);
            _voices.Add(new()
            {
                Recording = recording,
                Clip = clip,
                Source = source,
                Loops = request.Loops,
                GivesWay = source?.GivesWay ?? false,
                FadeIn = follows ? overlap : 0,
                FadeOut = request.Loops ? 0 : overlap,
                Level = source?.Level ?? 1,
                Left = volume * MathF.Min(1, 1 - side),
                Right = volume * MathF.Min(1, 1 + side)
            });
        }
    }

    public void Stop(SoundSource source)
    {
        lock (_lock)
            foreach (var voice in _voices)
                if (voice.Source == source && voice.CutIn < 0) voice.CutIn = (int)(CutFade * Recording.Rate);
    }

    /// <summary>The next samples, left and right in turn.</summary>
    public void Mix(Span<float> into, float master)
    {
        into.Clear();
        lock (_lock)
        {
            float loudest = 0;
            foreach (var voice in _voices) loudest = MathF.Max(loudest, voice.Clip.PushesBack);
            float goal = MathF.Pow(10, -loudest / 20), seconds = (float)(into.Length / 2) / Recording.Rate;
            float next = _stepBack + (goal - _stepBack) * MathF.Min(1, seconds / (goal < _stepBack ? Attack : Release) * 2);
            for (int i = _voices.Count - 1; i >= 0; i--)
            {
                var voice = _voices[i];
                float level = voice.Source?.Level ?? 1;
                var gain = voice.GivesWay ? (_stepBack * voice.Level, next * level) : (voice.Level, level);
                voice.Level = level;
                if (!Add(voice, into, gain)) _voices.RemoveAt(i);
            }
            _stepBack = next;
        }
        for (int i = 0; i < into.Length; i++) into[i] = Soft(into[i] * master);
    }

    /// <summary>False when the voice has ended.</summary>
    static bool Add(Voice voice, Span<float> into, (float From, float To) level)
    {
        var samples = voice.Recording.Samples;
        int frames = voice.Recording.Frames, count = into.Length / 2;
        for (int i = 0; i < count; i++)
        {
            if (voice.Frame >= frames)
            {
                if (!voice.Loops) return false;
                voice.Frame = 0;
            }
            float gain = float.Lerp(level.From, level.To, (float)i / count) / 32768;
            if (voice.Frame < voice.FadeIn) gain *= EqualPower((float)voice.Frame / voice.FadeIn);
            if (frames - voice.Frame < voice.FadeOut) gain *= EqualPower((float)(frames - voice.Frame) / voice.FadeOut);
            if (voice.CutIn == 0) return false;
            if (voice.CutIn > 0) gain *= voice.CutIn-- / (CutFade * Recording.Rate);
            into[2 * i] += samples[2 * voice.Frame] * gain * voice.Left;
            into[2 * i + 1] += samples[2 * voice.Frame + 1] * gain * voice.Right;
            voice.Frame++;
        }
        return true;
    }

    /// <summary>Two unlike sounds blended this way keep one loudness.</summary>
    static float EqualPower(float share) => MathF.Sin(Math.Clamp(share, 0, 1) * MathF.PI / 2);

    /// <summary>Straight up to 0.8, then bending towards 1: a crowd of sounds never clips.</summary>
    static float Soft(float sample)
    {
        float size = MathF.Abs(sample);
        return size <= 0.8f ? sample : MathF.Sign(sample) * (0.8f + 0.2f * MathF.Tanh((size - 0.8f) / 0.2f));
    }
}
