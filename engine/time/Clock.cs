namespace Turf;

/// <summary>Game time, which can be slowed or frozen, and real time, which can't.</summary>
public static class Clock
{
    public const float PhysicsStep = 0.02f;
    const double LongestFrame = 0.033; // a longer frame slows game time instead of jumping

    // Frame lengths and waits are floats: after a minute of frames their sum is this far off.
    internal const double Rounding = 1e-5;

    static double _gameTime, _realTime;

    public static TimeSource Source { get; set; } = new SystemTime();

    public static float GameTime => (float)_gameTime;
    public static float RealTime => (float)_realTime;
    public static double ExactGameTime => _gameTime;
    public static double ExactRealTime => _realTime;

    /// <summary>Game seconds of this frame; one physics step while physics steps run.</summary>
    public static float FrameTime { get; internal set; }
    public static float RealFrameTime { get; private set; }

    public static float Scale { get; set; } = 1;
    public static long Frame { get; private set; }

    /// <summary>Game time at which this frame began.</summary>
    internal static double FrameStart { get; private set; }

    /// <summary>Real seconds since the program started, from any thread.</summary>
    public static double SecondsSinceStart => Source.Seconds;
    public static DateTime UtcNow => Source.UtcNow;

    /// <summary>Moves both clocks on by a frame and returns its game seconds.</summary>
    internal static double Advance(float realSeconds)
    {
        double game = Math.Min(realSeconds, LongestFrame) * Math.Max(0, Scale);
        Source.Advance(realSeconds);
        Frame++;
        _realTime += realSeconds;
        FrameStart = _gameTime;
        _gameTime += game;
        RealFrameTime = realSeconds;
        FrameTime = (float)game;
        return game;
    }

    internal static void Reset()
    {
        _gameTime = _realTime = FrameStart = 0;
        Frame = 0;
        Scale = 1;
        FrameTime = RealFrameTime = 0;
    }
}
