/*
 * Runs step functions once per update until they report that they are finished. Start stores a
 * step under a new id and registers the single tweener with the update runner; DoUpdate calls each
 * stored step, drops it when it returns true and then tells its listener. The Tween overloads and
 * DelayedCall build their steps with Steps, which counts the elapsed game time.
 */
using System.Collections.Concurrent;
using Turf;

namespace Touchline;

public delegate void FloatTweenCallback(float value);
public delegate void IntTweenCallback(int value);
public delegate void StringTweenCallback(string value);
public delegate void TweenerActionInfoCallback(int id);

/// <summary>An action that the tweener runs.</summary>
public sealed record TweenerActionInfo(int Id, Tweener Tweener)
{
    public TweenerActionInfo OnComplete(TweenerActionInfoCallback listener)
    {
        Tweener.AddOnCompleteListener(Id, listener);
        return this;
    }
}

/// <summary>Changes values steadily in game time, and calls back later. A value may pass its end once before it is set to it.</summary>
public sealed class Tweener : IUpdatable
{
    static readonly Tweener _tweener = new();
    /// <summary>
    /// A null step never reports an end, so its id counts as running until Cancel removes it.
    /// </summary>
    static readonly ConcurrentDictionary<int, Func<bool>?> actions = [];
    static readonly ConcurrentDictionary<int, TweenerActionInfoCallback> onCompleted = [];
    static int _id;

    /// <summary>Runs a step each frame until it says that it is finished.</summary>
    public static TweenerActionInfo Start(Func<bool>? step)
    {
        var info = new TweenerActionInfo(_id++, _tweener);
        _tweener.Init();
        actions[info.Id] = step;
        return info;
    }

    public static TweenerActionInfo Tween(float from, float to, float time, FloatTweenCallback? callback) =>
        Start(Steps(from == to, time, share => callback?.Invoke(from + (to - from) * share), () => callback?.Invoke(to)));

    /// <summary>
    /// The cast cuts towards zero: from 10 to 0 at share 0.37 the change is -3, so the callback
    /// gets 7.
    /// </summary>
    public static TweenerActionInfo Tween(int from, int to, float time, IntTweenCallback? callback) =>
        Start(Steps(from == to, time, share => callback?.Invoke(from + (int)((to - from) * share)), () => callback?.Invoke(to)));

    /// <summary>Types a text.</summary>
    public static TweenerActionInfo Tween(string to, float time, StringTweenCallback? callback)
    {
        int shown = 0;
        return Start(Steps(string.IsNullOrEmpty(to), time, share =>
        {
            int length = (int)(share * to.Length);
            // Calls back only when the length has changed. Ten letters at share 0.55 give length 5
            // and show four; at share 1.2 the length is 12 and Math.Min keeps the slice within the
            // text.
            if (length == shown) return;
            shown = length;
            callback?.Invoke(to[..Math.Min(length - 1, to.Length)]);
        }, () => callback?.Invoke(to)));
    }

    public static TweenerActionInfo DelayedCall(float time, Action? action) => Start(Steps(false, time, null, () => action?.Invoke()));

    public static bool IsRunning(int id) => actions.ContainsKey(id);
    public static bool IsRunning(TweenerActionInfo? info) => info != null && IsRunning(info.Id);

    /// <summary>Without telling the listener.</summary>
    public static Tweener Cancel(int id)
    {
        actions.TryRemove(id, out _);
        return _tweener;
    }

    public static Tweener Cancel(TweenerActionInfo? info) => info != null ? Cancel(info.Id) : _tweener;

    /// <summary>One per action; the first stays.</summary>
    public static void AddOnCompleteListener(int id, TweenerActionInfoCallback listener) => onCompleted.TryAdd(id, listener);
    public static void AddOnCompleteListener(TweenerActionInfo info, TweenerActionInfoCallback listener) => AddOnCompleteListener(info.Id, listener);

    public void Init() => VexUpdateRunner.Add(this);

    public void DoUpdate()
    {
        // A ConcurrentDictionary may change during the loop, so steps and listeners can start or
        // cancel actions here.
        foreach (var (id, step) in actions)
        {
            if (step?.Invoke() != true) continue;
            // Removed before the listener is called, so IsRunning is already false inside it.
            actions.TryRemove(id, out _);
            if (onCompleted.TryRemove(id, out var listener)) listener(id);
        }
    }

    static Func<bool> Steps(bool isThere, float time, Action<float>? show, Action finish)
    {
        float elapsed = 0;
        return () =>
        {
            // Tested before time is added, so the end comes one update after time has run out: 0
            // to 10 in 1 s with frames of 0.4 s shows 4, 8, 12 and then 10. A time of zero
            // finishes on the first update, so the division below never meets it.
            if (isThere || elapsed >= time)
            {
                finish();
                return true;
            }
            elapsed += Clock.FrameTime;
            show?.Invoke(elapsed / time);
            return false;
        };
    }
}
