namespace Touchline;

/// <summary>Takes a value from where it is to where it should be, one step a frame.</summary>
/// <param name="speed">Progress a second, so it lasts 1 / speed.</param>
public abstract class BaseAction(float speed)
{
    /// <summary>0 to 1.</summary>
    public float Progress { get; protected set; }

    /// <summary>True once it has arrived.</summary>
    public virtual bool Update(float deltaTime)
    {
        Progress = MathF.Min(Progress + deltaTime * speed, 1);
        Show(Progress);
        return Progress == 1;
    }

    /// <summary>Sets the end value at once.</summary>
    public abstract void Finish();

    protected virtual void Show(float progress) { }

    /// <summary>Ready to start: <c>new TimerAction(2).GetQuery().Start(this, Continue)</c>.</summary>
    public AnimationQuery GetQuery(params AnimationQuery.ProgressEvent[] progressEvents)
    {
        var query = new AnimationQuery(progressEvents);
        query.AddToQuery(this);
        return query;
    }
}

/// <summary>Only waits.</summary>
/// <param name="time">Seconds; 0 ends at the first step.</param>
public sealed class TimerAction(float time) : BaseAction(time > 0 ? 1 / time : float.PositiveInfinity)
{
    public override bool Update(float deltaTime)
    {
        if (time > 0) return base.Update(deltaTime);
        Progress = 1; // 0 s times an endless speed would be no number
        return true;
    }

    public override void Finish() => Progress = 1;
}
