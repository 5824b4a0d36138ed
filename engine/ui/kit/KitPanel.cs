using System.Numerics;

namespace Turf;

/// <summary>A panel that comes and goes with a movement. Showing it also plays the sequencer on its object.</summary>
public sealed class KitPanel : Component
{
    /// <summary>Where it comes from and leaves to, in design pixels from its place.</summary>
    public Vector2 From = new(0, -36);
    public float Seconds = Motion.Run;

    /// <summary>Comes in by itself whenever its object is switched on.</summary>
    public bool PlaysWhenOn;

    Tweening? _moving;
    bool _isShowing;

    public SceneEvent ShownFully { get; } = new();
    public SceneEvent HiddenFully { get; } = new();

    public bool IsShown => Object.IsOn && (_moving == null || _isShowing);

    public void Show()
    {
        _isShowing = true; // it must not come twice when it plays by itself
        Object.IsOn = true;
        Come();
        Get<KitSequencer>()?.Play();
    }

    public void Hide()
    {
        if (!Object.IsOn) return;
        _moving?.Kill();
        _isShowing = false;
        if (!IsActive || Get<UiRect>() is not { } rect)
        {
            Gone();
            return;
        }
        _moving = Motion.Slide(rect, isIn: false, From, Seconds * 0.6f).Then(Gone);
    }

    protected override void Enabled()
    {
        if (PlaysWhenOn && !_isShowing) Come();
    }

    protected override void Disabled()
    {
        _moving?.Kill();
        (_moving, _isShowing) = (null, false);
        if (Get<UiRect>() is { } rect && rect.IsPresent()) Motion.Rest(rect);
    }

    void Come()
    {
        _moving?.Kill();
        _isShowing = true;
        if (Get<UiRect>() is not { } rect) return;
        _moving = Motion.Slide(rect, isIn: true, From, Seconds).Then(() =>
        {
            (_moving, _isShowing) = (null, false);
            ShownFully.Raise();
        });
    }

    void Gone()
    {
        _moving = null;
        Object.IsOn = false;
        HiddenFully.Raise();
    }
}
