using Turf;

namespace Touchline;

/// <summary>Switches its object off after a while.</summary>
public sealed class DeActiveObj : Component
{
    public float timeDeActive = 1; // s

    float curTime;

    protected override void Enabled() => curTime = timeDeActive;

    public void Show()
    {
        curTime = timeDeActive;
        Object.IsOn = true;
    }

    protected override void LateInFrame()
    {
        curTime -= Clock.FrameTime;
        if (curTime <= 0) Object.IsOn = false;
    }
}

/// <summary>Calls back after a number of frames.</summary>
public sealed class FrameDelayManager : Component
{
    sealed class DelayedAction(int frames, Action? action)
    {
        public int RemainingFrames = frames;
        public Action? Action => action;
    }

    public static FrameDelayManager? Instance { get; private set; }

    readonly List<DelayedAction> delayedActions = [];

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    public void CallAfterFrames(int frameCount, Action? action) => delayedActions.Add(new(frameCount, action));

    protected override void EachFrame()
    {
        for (int i = delayedActions.Count - 1; i >= 0; i--)
        {
            var delayed = delayedActions[i];
            if (--delayed.RemainingFrames > 0) continue;
            delayedActions.RemoveAt(i);
            delayed.Action?.Invoke();
        }
    }
}
