/*
 * Moves values from a start to an end over real frame time. Value wraps the setter in a function
 * of the eased share and puts a Tweening on the running list; nothing is set before RunDue reaches
 * it in the waits phase. RunDue advances a copy of the list, since setters and end actions may
 * start tweens, and then drops those that are over.
 */
using System.Numerics;

namespace Turf;

public enum Ease { Linear, QuadOut, CubicIn, CubicOut, SineIn, SineOut, BackOut }

/// <summary>Changes a value over time; on real time, so that dialogs open while a match is frozen.</summary>
public static class Tween
{
    static readonly List<Tweening> Running = [];
    static readonly List<Tweening> Turn = [];

    public static Tweening Value(float from, float to, float seconds, Action<float> set, Ease ease = Ease.QuadOut, float delay = 0, Component? target = null)
    {
        // At a share of 1 the setter gets the exact end value, which from + (to - from) could miss
        // by a rounding error.
        var tween = new Tweening(seconds, delay, ease, target, share => set(share == 1 ? to : from + (to - from) * share));
        Running.Add(tween);
        return tween;
    }

    /// <summary>
    /// The inner tween from 0 to 1 passes the eased share on unchanged, so the ease is applied
    /// once.
    /// </summary>
    public static Tweening Value(Vector3 from, Vector3 to, float seconds, Action<Vector3> set, Ease ease = Ease.QuadOut, float delay = 0, Component? target = null) =>
        Value(0, 1, seconds, share => set(share == 1 ? to : from + (to - from) * share), ease, delay, target);

    public static Tweening Value(Vector2 from, Vector2 to, float seconds, Action<Vector2> set, Ease ease = Ease.QuadOut, float delay = 0, Component? target = null) =>
        Value(0, 1, seconds, share => set(share == 1 ? to : from + (to - from) * share), ease, delay, target);

    /// <summary>
    /// At t = 0.5 QuadOut, the default arm, gives 0.75 and CubicIn 0.125; BackOut gives about 1.09,
    /// so a setter may see values beyond the end value on the way.
    /// </summary>
    public static float Eased(Ease ease, float t) => ease switch
    {
        Ease.Linear => t,
        Ease.CubicIn => t * t * t,
        Ease.CubicOut => 1 - MathF.Pow(1 - t, 3),
        Ease.SineIn => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.SineOut => MathF.Sin(t * MathF.PI / 2),
        Ease.BackOut => 1 + 2.70158f * MathF.Pow(t - 1, 3) + 1.70158f * MathF.Pow(t - 1, 2),
        _ => 1 - (1 - t) * (1 - t)
    };

    internal static void RunDue()
    {
        if (Running.Count == 0) return;
        Turn.Clear();
        Turn.AddRange(Running);
        foreach (var tween in Turn) tween.Advance(Clock.RealFrameTime);
        Running.RemoveAll(static tween => tween.IsOver);
    }

    internal static void Clear() => Running.Clear();
}

/// <summary>A running tween.</summary>
public sealed class Tweening
{
    readonly float _seconds;
    readonly Ease _ease;
    readonly Component? _target;
    readonly Action<float> _set;
    readonly long _firstFrame = Clock.Frame; // its time had passed before the tween began
    Action? _done;
    float _time;

    internal Tweening(float seconds, float delay, Ease ease, Component? target, Action<float> set)
    {
        (_seconds, _ease, _target, _set) = (seconds, ease, target, set);
        // Below zero until the delay is over; meanwhile the setter isn't called, so the value
        // isn't put at its start either.
        _time = -delay;
    }

    public bool Paused { get; set; }
    public bool IsOver { get; private set; }

    /// <summary>Runs when the tween comes to its end, not when it is killed.</summary>
    public Tweening Then(Action done)
    {
        _done += done;
        return this;
    }

    /// <summary>Ends it where it is, without completing.</summary>
    public void Kill() => IsOver = true;

    internal void Advance(float seconds)
    {
        if (Paused || IsOver) return;
        if (_target is not null && !_target.IsPresent())
        {
            IsOver = true;
            return;
        }

        if (Clock.Frame > _firstFrame) _time += seconds;
        if (_time < 0) return;
        // Five frames of 0.02 end a tween of 0.1 seconds even if their float sum falls just short.
        // A length of 0 is over as soon as the delay is, so the division below never meets it.
        IsOver = _time >= _seconds - Clock.Rounding;
        try
        {
            _set(IsOver ? 1 : Tween.Eased(_ease, _time / _seconds));
            if (IsOver) _done?.Invoke();
        }
        catch (Exception e)
        {
            IsOver = true;
            Log.Error($"A tween{(_target == null ? "" : $" of {_target}")} failed", e);
        }
    }
}
