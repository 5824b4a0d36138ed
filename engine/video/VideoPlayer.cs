namespace Turf;

/// <summary>Plays a named painter, called with the time, into a texture. Without a window it reports all the same.</summary>
public sealed class VideoPlayer : Component
{
    public string Source = "";
    public RenderTexture? Target;
    public double Time;
    public long Frame;
    public bool Loops, ReportsFrames;

    public bool IsPrepared { get; private set; }
    public bool IsPlaying { get; private set; }
    public bool IsPaused { get; private set; }

    public event Action<VideoPlayer>? Prepared;
    public event Action<VideoPlayer, long>? FrameReady;

    public void Prepare() => Later.Call(0, () =>
    {
        IsPrepared = true;
        Prepared?.Invoke(this);
    }, this);

    public void Play() => (IsPlaying, IsPaused) = (true, false);
    public void Pause() => (IsPlaying, IsPaused) = (false, true);

    public void Rewind()
    {
        Time = 0;
        Frame = 0;
    }

    protected override void EachFrame()
    {
        if (!IsPlaying) return;
        Time += Clock.RealFrameTime;
        long frame = (long)(Time * 30);
        if (frame == Frame) return;
        Frame = frame;
        if (ReportsFrames) FrameReady?.Invoke(this, frame);
    }
}
