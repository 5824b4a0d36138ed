using System.Collections;
using Turf;

namespace Touchline;

/// <summary>Runs actions side by side, in real time, and tells when the last one has arrived.</summary>
public sealed class AnimationQuery(params AnimationQuery.ProgressEvent[] progressEvents)
{
    /// <summary>Called once in a query's life, when the average progress of its actions gets there.</summary>
    public sealed class ProgressEvent(float time, Action? action)
    {
        public float Time => time;
        public Action? Event => action;
        public bool Achieved { get; internal set; }
    }

    readonly List<BaseAction> queryList = [];
    Routine? currentRoutine; // still known after its end, until it is stopped
    Action? onCompleted;

    public void AddToQuery(BaseAction animation) => queryList.Add(animation);

    /// <summary>Nothing runs, and nothing is ever reported, while the holder is off. Without actions it completes at once.</summary>
    public void Start(Component routineHolder, Action? onCompleted = null)
    {
        this.onCompleted = onCompleted;
        if (queryList.Count == 0) onCompleted?.Invoke();
        else if (routineHolder.IsActive) currentRoutine = routineHolder.Run(Steps(onCompleted));
    }

    /// <summary>Without completing; values stay where they are.</summary>
    public void Stop()
    {
        currentRoutine?.Stop();
        currentRoutine = null;
    }

    /// <summary>Everything arrives now, and the query completes.</summary>
    public void StopWithInstantFinish()
    {
        if (currentRoutine == null) return;
        foreach (var action in queryList) action.Finish();
        Stop();
        onCompleted?.Invoke();
    }

    IEnumerator Steps(Action? completed)
    {
        int count = queryList.Count; // later additions wait for the next start
        while (!Step(count)) yield return Wait.FrameEnd;
        completed?.Invoke();
    }

    bool Step(int count)
    {
        bool isDone = true;
        float sum = 0;
        for (int i = 0; i < count; i++)
        {
            isDone &= queryList[i].Update(Clock.RealFrameTime);
            sum += queryList[i].Progress;
        }
        foreach (var milestone in progressEvents)
        {
            if (milestone.Achieved || milestone.Time > sum / count) continue;
            milestone.Achieved = true;
            milestone.Event?.Invoke();
        }
        return isDone;
    }
}
