/*
 * Runs a code-drawn clip against real time and paints it into Target. Prepare queues Load, which
 * looks the clip up and raises Prepared. EachFrame does nothing until the loaded address equals
 * Source, so a changed Source halts the film until it is prepared again. After that it moves Time,
 * loops or stops at the end, and paints and reports when the frame number or the target has
 * changed.
 */
using SkiaSharp;

namespace Turf;

/// <summary>Plays a clip by address into a texture. Without a window, or with an unknown address, it reports all the same.</summary>
public sealed class VideoPlayer : Component
{
    const double FrameRate = 30;

    public string Source = "";
    public RenderTexture? Target;
    public double Time;
    public bool Loops = true, ReportsFrames;

    readonly Action<SKCanvas> _paint;
    VideoClip? _clip;
    string? _preparedSource;
    bool _isPreparing;
    (long Frame, RenderTexture? Target)? _shown;

    public VideoPlayer() => _paint = canvas => _clip!.Paint(canvas, new(Target!.Width, Target.Height), Time);

    public long Frame => (long)(Time * FrameRate);
    public bool IsPrepared => _preparedSource == Source;
    public bool IsPlaying { get; private set; }
    public bool IsPaused { get; private set; }

    public event Action<VideoPlayer>? Prepared;
    public event Action<VideoPlayer, long>? FrameReady;

    public void Prepare()
    {
        if (_isPreparing) return;
        _isPreparing = true;
        Later.Call(0, Load, this);
    }

    void Load()
    {
        _clip = Content.Resource<VideoClip>(Source);
        if (_clip == null) Log.Warn($"There is no video \"{Source}\"");
        else if (!Screen.HasWindow) Log.Debug($"The video \"{Source}\" plays without a picture");
        (_isPreparing, _preparedSource) = (false, Source);
        Prepared?.Invoke(this);
    }

    /// <summary>Goes on where it is; a clip that has ended begins again.</summary>
    public void Play()
    {
        if (!IsPrepared) Prepare();
        // With no clip the comparison is false, so the time of an unknown address just runs on.
        if (Time >= _clip?.Seconds) Rewind();
        (IsPlaying, IsPaused, _shown) = (true, false, null); // another player may have used the texture meanwhile
    }

    public void Pause() => (IsPlaying, IsPaused) = (false, true);

    public void Rewind() => Time = 0;

    protected override void EachFrame()
    {
        if (!IsPlaying || !IsPrepared) return;
        Time += Clock.RealFrameTime;
        if (_clip != null && Time >= _clip.Seconds)
        {
            // The remainder keeps the overshoot: 10.02 s of a 10 s clip goes on at 0.02.
            if (Loops) Time %= _clip.Seconds;
            else (Time, IsPlaying) = (_clip.Seconds, false);
        }
        // At 0.50 s and at 0.52 s the frame is 15, so the second is not painted. A clip that has
        // just stopped still gets here and can show its end.
        if (_shown == (Frame, Target)) return;

        _shown = (Frame, Target);
        if (_clip != null) Target?.Paint(_paint);
        if (ReportsFrames) FrameReady?.Invoke(this, Frame);
    }
}
