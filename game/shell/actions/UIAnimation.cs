using System.Globalization;
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>
/// Fades a group in or out. Content writes it in words: "show" and "hide", with seconds and the distance from which it
/// comes or to which it leaves: "show 0.3 from 0 -36".
/// </summary>
public sealed class UIAnimation
{
    static readonly KeyedCurve Struck = new(new CurveKey(0, 0, 0, 3), new CurveKey(1, 1)), Leaving = new(new CurveKey(0, 0), new CurveKey(1, 1, 3));

    public string Name = "AppearAnimation";
    public bool PlayAlphaAnimation;
    public UiGroup? CanvasGroup; // a panel fills in its own
    public float AlphaSpeed = 1 / Motion.Run; // progress a second
    public KeyedCurve AlphaCurve = Struck;
    public float AlphaDelay; // s
    public bool UseStartingAlpha;
    public float StartingAlpha;
    public float TargetAlpha = 1;
    public Vector2 From; // design pixels away from its place while it can't be seen

    readonly List<AnimationQuery> animations = [];

    public static UIAnimation Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0 || words[0] is not ("show" or "hide")) throw new FormatException($"\"{text}\" is no movement; write \"show 0.3 from 0 -36\"");
        bool shows = words[0] == "show";
        var animation = new UIAnimation { PlayAlphaAnimation = true, TargetAlpha = shows ? 1 : 0, AlphaCurve = shows ? Struck : Leaving, UseStartingAlpha = shows };
        int next = 1;
        if (words.Length > next && words[next] != "from") animation.AlphaSpeed = 1 / Number(words[next++]);
        if (words.Length == next + 3 && words[next] == "from") animation.From = new(Number(words[next + 1]), Number(words[next + 2]));
        else if (words.Length > next) throw new FormatException($"\"{text}\": a distance is written \"from 0 -36\"");
        return animation;

        static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
    }

    /// <summary>Never completes when it has nothing to fade or the player is off.</summary>
    public void Play(Component player, Action? onCompleted = null)
    {
        if (!player.IsActive) return;
        Stop();
        if (!PlayAlphaAnimation || CanvasGroup is not { } group) return;
        if (UseStartingAlpha) group.Alpha = StartingAlpha;
        Run(new TimerAction(AlphaDelay), player, () =>
        {
            var alpha = new UIAlphaAnimation(group, From);
            Run(new DynamicFloatAction(alpha, alpha.GetFloat(), TargetAlpha, AlphaSpeed, AlphaCurve), player, onCompleted);
        });
    }

    public void Stop()
    {
        foreach (var query in animations) query.Stop();
        animations.Clear();
    }

    /// <summary>One that still waits begins to fade now.</summary>
    public void StopWithInstantFinish()
    {
        foreach (var query in animations.ToArray()) query.StopWithInstantFinish();
        animations.Clear();
    }

    void Run(BaseAction action, Component player, Action? onCompleted)
    {
        var query = action.GetQuery();
        animations.Add(query);
        query.Start(player, onCompleted);
    }
}

/// <summary>Several played as one.</summary>
public sealed class UIArrayAnimation
{
    public UIAnimation[] animations = [];

    /// <summary>Completes with the last of them; never, when there are none.</summary>
    public void Play(Component player, Action? onCompleted = null) => animations.PlayAll(player, onCompleted);

    public void Stop() => animations.StopAll();

    public void StopWithInstantFinish()
    {
        foreach (var animation in animations.ToArray()) animation.StopWithInstantFinish();
    }
}

static class UIAnimations
{
    public static void StopAll(this UIAnimation[] animations)
    {
        foreach (var animation in animations) animation.Stop();
    }

    public static void PlayAll(this UIAnimation[] animations, Component player, Action? onCompleted)
    {
        int left = animations.Length;
        foreach (var animation in animations)
            animation.Play(player, () =>
            {
                if (--left == 0) onCompleted?.Invoke();
            });
    }
}
