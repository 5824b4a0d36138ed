namespace Turf;

/// <summary>What a routine may yield, and the same waits for tasks.</summary>
public static class Wait
{
    public static readonly object FrameEnd = new FrameEndWait(), PhysicsStep = new PhysicsStepWait();

    /// <summary>Seconds of game time.</summary>
    public static object Game(float seconds) => new TimeWait(Clock.ExactGameTime + seconds, OnGameTime: true);

    public static object Real(float seconds) => new TimeWait(Clock.ExactRealTime + seconds, OnGameTime: false);

    public static object Until(Func<bool> condition) => new ConditionWait(condition);

    /// <summary>Continues in the waits phase of a later frame.</summary>
    public static Task RealAsync(float seconds) => Later.AsTask(seconds, gameTime: false);

    public static Task GameAsync(float seconds) => Later.AsTask(seconds, gameTime: true);

    public static Task NextFrameAsync() => RealAsync(0);

    internal sealed class FrameEndWait;
    internal sealed class PhysicsStepWait;
    internal sealed record TimeWait(double Due, bool OnGameTime);
    internal sealed record ConditionWait(Func<bool> Condition);
}
