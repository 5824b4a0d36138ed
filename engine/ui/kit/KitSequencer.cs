using System.Numerics;

namespace Turf;

/// <summary>Brings the rows of a list in one after another, or takes them out again.</summary>
public sealed class KitSequencer : Component
{
    public List<UiRect> Targets = [];
    public Vector2 From = new(0, -24);
    public float Seconds = Motion.Run, Step = Motion.Step;

    readonly List<Tweening> _running = [];

    /// <summary>Set it and play to let everything leave, the last one first.</summary>
    public bool IsReversed { get; private set; }

    public float TotalDuration => Targets.Count == 0 ? 0 : Seconds + Step * Math.Min(Targets.Count - 1, Motion.MostSteps);

    public void Clear() => Targets.Clear();

    public void Append(UiRect target) => Targets.Add(target);

    public void Play()
    {
        StopAll();
        int count = Targets.Count;
        for (int i = 0; i < count; i++)
        {
            var target = Targets[i];
            if (!target.IsPresent()) continue;
            int place = Math.Min(IsReversed ? count - 1 - i : i, Motion.MostSteps);
            _running.Add(Motion.Slide(target, !IsReversed, From, Seconds, place * Step));
        }
    }

    public void Reverse() => IsReversed = !IsReversed;

    /// <summary>Everything stands where it belongs, fully visible.</summary>
    public void StopAll()
    {
        foreach (var tween in _running) tween.Kill();
        _running.Clear();
        if (IsReversed) return;
        foreach (var target in Targets)
            if (target.IsPresent()) Motion.Rest(target);
    }

    /// <summary>The next play starts from the targets' places of then.</summary>
    public void ForgetStart() => IsReversed = false;
}
