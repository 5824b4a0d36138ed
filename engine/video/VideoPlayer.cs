using SkiaSharp;

namespace Turf;

/// <summary>Plays a clip by address into a texture. Without a window, or with an unknown address, it reports all the same.</summary>
public sealed class VideoPlayer : Component
{
    const double FrameRate = 30;

    public string Source = "";
    public RenderTexture? Target;
    public double Time;
    public long Frame;
    public bool Loops = true, ReportsFrames;

    VideoClip? _clip;

    public bool IsPrepared { get; private set; }
    public bool IsPlaying { get; private set; }
    public bool IsPaused { get; private set; }

    public event Action<VideoPlayer>? Prepared;
    public event Action<VideoPlayer, long>? FrameReady;

    public void Prepare() => Later.Call(0, () =>
    {
        _clip = Content.Resource<VideoClip>(Source);
        if (_clip == null) Log.Warn($"There is no video \"{Source}\"");
        IsPrepared = true;
        Prepared?.Invoke(this);
    }, this);

    public void Play()
    {
        if (!IsPrepared) Prepare();
        (IsPlaying, IsPaused) = (true, false);
    }

    public void Pause() => (IsPlaying, IsPaused) = (false, true);

    public void Rewind()
    {
        Time = 0;
        Frame = 0;
    }

    protected override void EachFrame()
    {
        if (!IsPlaying || !IsPrepared) return;
        Time += Clock.RealFrameTime;
        if (_clip != null && Time >= _clip.Seconds)
        {
            if (Loops) Time %= _clip.Seconds;
            else (Time, IsPlaying) = (_clip.Seconds, false);
        }
        long frame = (long)(Time * FrameRate);
        if (frame == Frame) return;
        Frame = frame;
        if (_clip is { } clip) Target?.Paint(canvas => clip.Paint(canvas, new SKSize(Target.Width, Target.Height), Time));
        if (ReportsFrames) FrameReady?.Invoke(this, frame);
    }
}
