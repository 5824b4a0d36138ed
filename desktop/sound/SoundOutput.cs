/*
 * Connects the game's sound requests with the device. Sound.Asked leads to Hear, which finds or
 * reads the recording and hands it to the mixer; the device's own thread calls Fill, which fetches
 * the mixed samples. The two threads meet only in the mixer, behind its lock. Without a device
 * nothing subscribes, so requests go unheard.
 */
using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>Plays what the game asks for on the computer's sound device, or keeps silent where there is none.</summary>
sealed unsafe class SoundOutput : IDisposable
{
    const int LongClip = 4; // s; longer ones are read in the background

    static Mixer? _playing; // the device's thread calls a static function

    readonly Mixer _mixer = new();
    /// <summary>
    /// Weak, so a long recording can be collected when no voice plays it any more; Known then finds
    /// nothing and it is read again.
    /// </summary>
    readonly ConcurrentDictionary<string, WeakReference<Recording>> _recordings = [];
    readonly List<Recording> _short = []; // kept, so that a kick never waits for the disk
    readonly AudioStream _stream;
    readonly bool _hasDevice;

    public SoundOutput()
    {
        if (MayHaveDevice()) Raylib.InitAudioDevice();
        _hasDevice = Raylib.IsAudioDeviceReady();
        if (!_hasDevice)
        {
            Log.Warn("There is no sound device, the game stays silent");
            return;
        }
        // Set before the stream starts, because Fill can reach the mixer only through this field.
        _playing = _mixer;
        // 32 bits a sample means floats, and two channels match the left and right that Mix
        // writes.
        _stream = Raylib.LoadAudioStream(Recording.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
        Sound.Asked += Hear;
    }

    /// <summary>Linux without any device would answer with a page of warnings.</summary>
    static bool MayHaveDevice() => !OperatingSystem.IsLinux()
        || Directory.Exists("/dev/snd") && Directory.EnumerateFiles("/dev/snd", "pcm*p").Any()
        || Environment.GetEnvironmentVariable("PULSE_SERVER") != null
        || Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is { } folder && Directory.Exists(Path.Combine(folder, "pulse"));

    public void Dispose()
    {
        Sound.Asked -= Hear;
        if (!_hasDevice) return;
        // The stream goes first and _playing last, so the callback still finds its mixer until the
        // device is closed.
        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
        _playing = null;
    }

    /// <summary>
    /// Native code calls this, so it must be static and take plain types only. A frame is two
    /// floats: 512 frames make a span of 1024.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames) => _playing?.Mix(new Span<float>(buffer, (int)frames * 2), Sound.MasterVolume);

    void Hear(Sound.Request request)
    {
        // A request without a clip means stop, and needs a source to say whose voices end.
        if (request.Clip is not { } clip)
        {
            if (request.Source != null) _mixer.Stop(request.Source);
            return;
        }
        // Without a camera the ear is at the origin, with its right along X.
        var ear = Camera.Main is { } camera ? (camera.Place.Position, camera.Place.Right) : (Vector3.Zero, Vector3.UnitX);
        // A short clip not yet in memory is read right here, so its first request waits for the
        // disk; a long one starts later, once the background has read it.
        if ((Known(clip) ?? (clip.Seconds < LongClip ? Read(clip) : null)) is { } recording) _mixer.Play(recording, request, ear);
        else if (clip.Seconds >= LongClip) PlayOnceRead(request, ear);
    }

    void PlayOnceRead(Sound.Request request, (Vector3, Vector3) ear)
    {
        // Noted before reading and compared afterwards: if the number has changed meanwhile, the
        // sound no longer starts. Without a source both are null, which counts as equal, so it
        // plays.
        int? stops = request.Source?.Stops;
        Task.Run(() =>
        {
            if (Read(request.Clip!) is not { } recording) return;
            // Back to the main thread, so that the check and the start aren't split by a request
            // handled there.
            Loop.OnMainThread(() =>
            {
                if (request.Source?.Stops == stops) _mixer.Play(recording, request, ear);
            });
        });
    }

    Recording? Known(SoundClip clip) => _recordings.TryGetValue(clip.Address, out var known) && known.TryGetTarget(out var recording) ? recording : null;

    Recording? Read(SoundClip clip)
    {
        try
        {
            var recording = Recording.Read(Path.Combine(Content.Root, clip.Address + ".wav"));
            _recordings[clip.Address] = new(recording);
            // Only short recordings get this lasting reference; the dictionary alone wouldn't keep
            // them.
            if (clip.Seconds < LongClip)
                lock (_short) _short.Add(recording);
            return recording;
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Log.Error($"The sound {clip.Address} can't be played", e);
            // Callers take null as nothing to play, so a missing or unsuitable file costs a log
            // entry and the game goes on.
            return null;
        }
    }
}
