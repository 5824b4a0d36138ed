/*
 * Sends him towards his own goal while m_isInOffside lasts, then clears CaughtInOffside, the flag
 * that also keeps him out of JoinTheAttackBehaviour.
 */
namespace Touchline;

/// <summary>Walks back after he was caught offside.</summary>
public sealed class IsInOffsideBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive)
    {
        if (!Player.CaughtInOffside) return false;
        Player.MoveTo(deltaTime, goalNet.Position, true, MovementType.Relax);
        if (Player.m_isInOffside) return true;
        Player.CaughtInOffside = false;
        return false;
    }
}
