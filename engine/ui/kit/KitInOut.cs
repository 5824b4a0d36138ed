using System.Numerics;

namespace Turf;

/// <summary>A group that plays in and out, such as an animated title, and reports both ends.</summary>
public sealed class KitInOut : Component
{
    /// <summary>What moves; nothing listed: the whole object.</summary>
    public List<UiRect> Parts = [];
    public Vector2 From = new(-120, 0);
    public float Seconds = Motion.Run, Step = 0.08f;
    public bool PlaysWhenOn;

    readonly List<Tweening> _running = [];

    public SceneEvent InDone { get; } = new();
    public SceneEvent OutDone { get; } = new();

    public void PlayIn() => Play(isIn: true);
    public void PlayOut() => Play(isIn: false);

    protected override void Enabled()
    {
        if (PlaysWhenOn) PlayIn();
    }

    void Play(bool isIn)
    {
        foreach (var tween in _running) tween.Kill();
        _running.Clear();
        var parts = Parts.Count > 0 ? Parts : Get<UiRect>() is { } own ? [own] : [];
        for (int i = 0; i < parts.Count; i++) _running.Add(Motion.Slide(parts[i], isIn, From, Seconds, i * Step));

        var done = isIn ? InDone : OutDone;
        if (_running.Count > 0) _running[^1].Then(done.Raise);
        else done.Raise();
    }
}
