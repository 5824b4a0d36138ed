using Turf;

namespace Touchline;

/// <summary>
/// A screen or overlay: shows and hides one group with its movements and sounds. Put it on an object that stays on, and
/// the group on one below it, so that the panel hears of its event while it is hidden.
/// </summary>
public class Panel : Component
{
    public UiGroup canvasGroup = null!;
    public UIAnimation[] appearAnimation = [], disappearAnimation = [];
    public bool dontDisableWhenDisappear;
    public string appearSoundId = "", disappearSoundId = "";
    public bool PreviewAppear, PreviewDisappear; // asked for by a tool, once

    public SceneEvent AppearedEvent { get; } = new();
    public SceneEvent DisappearEvent { get; } = new();
    public SceneEvent OnAppearingEvent { get; } = new();
    public SceneEvent OnDisappearingEvent { get; } = new();

    /// <summary>It is shown: true from an accepted appear to an accepted disappear, whatever its component does.</summary>
    public new bool IsActive { get; protected set; }

    public IEnumerable<UIAnimation> AppearAnimations => appearAnimation;
    public IEnumerable<UIAnimation> DisappearAnimations => disappearAnimation;

    bool CanMove => this.IsPresent() && base.IsActive;

    protected override void Wired()
    {
        foreach (var animation in appearAnimation.Concat(disappearAnimation)) animation.CanvasGroup ??= canvasGroup;
    }

    protected override void Enabled() => EventManager.Subscribe<CloseAllPanelsEvent>(CloseAll);

    protected override void Disabled() => EventManager.UnSubscribe<CloseAllPanelsEvent>(CloseAll);

    void CloseAll(CloseAllPanelsEvent close) => Disappear();

    /// <summary>Returns at once; <see cref="OnAppeared"/> follows when the last movement has ended.</summary>
    public virtual void Appear()
    {
        if (IsActive) return;
        IsActive = true;
        canvasGroup.Object.IsOn = true;
        if (!CanMove) return;
        disappearAnimation.StopAll();
        OnAppearing();
        if (appearAnimation.Length == 0) OnAppeared();
        else appearAnimation.PlayAll(this, OnAppeared);
    }

    /// <summary>It refuses input from now on; <see cref="OnDisappeared"/> follows when the last movement has ended.</summary>
    public virtual void Disappear()
    {
        if (!IsActive || !CanMove) return;
        IsActive = false;
        Deactivated();
        if (!canvasGroup.Object.IsOnInTree) return;
        appearAnimation.StopAll();
        OnDisappearing();
        if (disappearAnimation.Length == 0) OnDisappeared();
        else disappearAnimation.PlayAll(this, OnDisappeared);
    }

    public virtual void AppearPreview() => Appear();
    public virtual void DisappearPreview() => Disappear();

    // Hooks for the screens that derive from this one; they call the base's first.

    protected virtual void OnAppearing()
    {
        canvasGroup.Interactive = canvasGroup.CatchesPointer = true;
        OnAppearingEvent.Raise();
        PlaySound(appearSoundId);
    }

    protected virtual void OnAppeared() => AppearedEvent.Raise();

    protected virtual void Deactivated() => canvasGroup.Interactive = canvasGroup.CatchesPointer = false;

    protected virtual void OnDisappearing()
    {
        OnDisappearingEvent.Raise();
        PlaySound(disappearSoundId);
    }

    protected virtual void OnDisappeared()
    {
        if (!dontDisableWhenDisappear) canvasGroup.Object.IsOn = false;
        DisappearEvent.Raise();
    }

    protected override void EachFrame()
    {
        if (PreviewAppear)
        {
            PreviewAppear = false;
            AppearPreview();
        }
        if (!PreviewDisappear) return;
        PreviewDisappear = false;
        DisappearPreview();
    }

    static void PlaySound(string id)
    {
        if (id != "") UINavigationAudio.Current?.audioManager?.Play(id, 1, false, false);
    }
}
