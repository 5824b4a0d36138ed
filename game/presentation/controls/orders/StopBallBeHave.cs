/*
 * Keeps the ball holder standing until a countdown ends. The order is dropped early, by clearing
 * isStopping, if he loses the ball, is the keeper or his side's progress passes the limit.
 */
namespace Touchline;

/// <summary>Stands on the ball for a moment when told to stop. No footballer has it yet.</summary>
public sealed class StopBallBeHave(float minBallProgress, float maxBallProgress) : BaseBehaviour
{
    public float minBallProgress = minBallProgress, maxBallProgress = maxBallProgress;
    public float timeDelay = maxBallProgress; // s

    public override bool Behave(bool isAlreadyActive)
    {
        // Refilled while no stop is ordered, so the next one gets its full time.
        if (!isStopping) timeDelay = maxBallProgress;
        if (!isStopping || !Player.IsHoldingBall || Player.IsGK || Player.GameTeam.BallProgress > maxBallProgress) return isStopping = false;
        timeDelay -= deltaTime;
        if (timeDelay < 0) return isStopping = false;

        // Only the first call starts the animation and the blocks; later ones just count down.
        if (!isAlreadyActive)
        {
            Turf.Log.Debug("ballstop");
            Player.InstantStop();
            Player.DoTopAnimBlocler(PlayerAnimatorVariable.StopBall, false);
            Player.DisablePlayerLogicForAWhile(0.5f, checkByAnimDone: true);
            Player.DisablePlayerForAWhile(1, checkByAnimDone: true);
        }
        return true;
    }
}
