using System.Diagnostics;

namespace Turf;

/// <summary>Where real seconds and the date come from.</summary>
public abstract class TimeSource
{
    public abstract double Seconds { get; }
    public abstract DateTime UtcNow { get; }

    /// <summary>Called once a frame with the frame's length.</summary>
    public virtual void Advance(double seconds) { }
}

/// <summary>The computer's own clock.</summary>
public sealed class SystemTime : TimeSource
{
    static readonly long Start = Stopwatch.GetTimestamp();

    public override double Seconds => Stopwatch.GetElapsedTime(Start).TotalSeconds;
    public override DateTime UtcNow => DateTime.UtcNow;
}

/// <summary>Time that passes only with the frames, for tests and for matches played faster than life.</summary>
public sealed class SteppedTime(DateTime? start = null) : TimeSource
{
    readonly DateTime _start = start ?? new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);
    double _seconds;

    public override double Seconds => Volatile.Read(ref _seconds);
    public override DateTime UtcNow => _start.AddSeconds(Seconds);

    public override void Advance(double seconds) => Volatile.Write(ref _seconds, _seconds + seconds);
}
