/*
 * Asks ShouldIBeware for an opponent to watch, places him a little nearer to his own goal than
 * that man and keeps him facing the ball; it gives way when his side no longer attacks or the ball
 * is at his feet.
 */
using Turf;

namespace Touchline;

/// <summary>While his side attacks, stays goal-side of an opponent who waits for the counter-attack.</summary>
public sealed class MarkTheLastGuy : AbstractTeammatesShouldBeware
{
    const float TO_GOAL_NET_FACTOR = 5, MIN_BALL_PROGRESS = 0.5f;

    public PlayerBase? targetPlayer;

    public override bool Behave(bool isAlreadyActive)
    {
        if (Player.IsHoldingBall || Player.GameTeam.BallProgress < MIN_BALL_PROGRESS || !ShouldIAttackWhenNotHoldingTheBall()) return false;
        if (ShouldIBeware(false).Attacker is not { } attacker) return false;
        targetPlayer = attacker;
        if (this.IsBallAtMyFeet()) return false;

        Player.CurrentAct = Acts.MarkTheLastGuy;
        // An opponent 20 m from the goal is marked from 15 m.
        var target = attacker.Position + Geometry.Direction(goalNet.Position - attacker.Position) * TO_GOAL_NET_FACTOR;
        Player.AvoidMarkers(teammates, ref target, 3);
        Player.FocusToBall(deltaTime, ball);
        KeepInField(ref target);
        return !Player.MoveTo(deltaTime, target, false, MovementType.BestHeCanDo);
    }
}
