using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>The one-two of two footballers, from the first pass to the return.</summary>
static class OneTwo
{
    /// <summary>Called when a pass has left the foot: if it was meant as the first of a one-two, the passer runs for the return.</summary>
    public static void Begin(PlayerBase passer)
    {
        var animator = passer.PlayerController.Animator;
        if (animator.passRS is not { RunPoint: { } runPoint, Receiver: PlayerBase receiver }) return;
        animator.passRS = null;

        passer.wallPassOrigin = passer;
        passer.wallPassTargetPoint = runPoint;
        passer.LastWallPassTime = Clock.RealTime;
        receiver.isWallPassReceiver = true;
        receiver.wallPassOrigin = passer;
        receiver.wallPassTargetPoint = runPoint;
    }

    public static void End(PlayerBase man)
    {
        man.wallPassOrigin = null;
        man.isWallPassReceiver = false;
    }

    /// <summary>A third footballer got the ball: if he is on our side, he plays the return.</summary>
    public static void HandOn(PlayerBase from, PlayerBase holder)
    {
        if (holder.GameTeam == from.GameTeam)
        {
            holder.isWallPassReceiver = true;
            holder.wallPassOrigin = from.wallPassOrigin;
            holder.wallPassTargetPoint = from.wallPassTargetPoint;
        }
        End(from);
    }
}
