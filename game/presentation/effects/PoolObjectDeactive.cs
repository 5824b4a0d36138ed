using System.Collections;
using Turf;

namespace Touchline;

/// <summary>What an effect on the ball does to those whom it hits.</summary>
public enum eBUff { eNone = 0, Strugge = 1, BoostSpeed = 2, BoostPowerShoot = 3, BoostSterng = 4, eReturnMe = 5 }

/// <summary>Sends an effect back to its pool when its time is over.</summary>
public sealed class PoolObjectDeactive : Component
{
    public float time = 2; // s of game time
    public eBUff buff;

    Action? action;

    /// <summary>Counts the uses of this copy, so that a late caller doesn't end somebody else's effect.</summary>
    public int Use { get; private set; }

    protected override void Enabled()
    {
        Use++;
        Run(HideInTime());
    }

    IEnumerator HideInTime()
    {
        yield return Wait.Game(time);
        Hide();
    }

    public void SetActionDestroy(Action? action) => this.action = action;

    public void Hide()
    {
        var parent = Object.Parent;
        PoolManager.ReleaseObject(Object);
        if (parent?.Get<BallEffect>() != null) parent.IsOn = false;
        Object.PutUnder(PoolManager.Instance.root);

        var ended = action;
        action = null;
        ended?.Invoke();
    }
}
