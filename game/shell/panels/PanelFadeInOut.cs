using Turf;

namespace Touchline;

/// <summary>Opens and closes a dialog sideways.</summary>
public sealed class PanelFadeInOut : Component
{
    const float Seconds = 0.5f;

    public SceneObject Panel = null!;
    public UiRect targetRect = null!;
    public Action? action; // once, instead of switching the panel off, when it has closed

    float originalWidth;
    Tweening? currentTween;

    protected override void Started() => originalWidth = targetRect.Width;

    /// <summary>The caller switches the panel on first.</summary>
    public void Show()
    {
        if (originalWidth == 0) originalWidth = targetRect.Width;
        targetRect.Width = 0;
        Move(originalWidth, Ease.CubicOut);
    }

    public void Close() => Move(0, Ease.CubicIn).Then(() =>
    {
        var closed = action;
        action = null;
        if (closed != null) closed();
        else Panel.IsOn = false;
    });

    Tweening Move(float width, Ease ease)
    {
        currentTween?.Kill();
        return currentTween = Tween.Value(targetRect.Width, width, Seconds, value => targetRect.Width = value, ease, target: this);
    }
}
