/*
 * Keeps a man running to the ball on an order. Force sets ForceBehaviour and a deadline and
 * activates the behaviour; Behave then carries on from call to call until somebody has the ball,
 * the time is up, he is caught offside or, for a field player, IsItMine no longer holds. While
 * ForceBehaviour is set, the inherited chase of a field player stands back.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Runs to the ball on somebody's order: a pass was meant for him, he pushed the ball ahead himself, or nobody is nearer.</summary>
public sealed class BallChasingWithoutCondition : BallChasingBehaviour
{
    const float LongestChase = 3.5f; // s of game time

    public bool isActive;
    public float timeExit; // game time, 0: none

    float timeCheckMin; // real time

    /// <summary>Orders the chase, unless he is at it already.</summary>
    public static void Force(PlayerBase man)
    {
        // A running chase is left alone, so a repeated order does not put off its deadline.
        if (man.GetBehaviour(nameof(BallChasingWithoutCondition)) is not BallChasingWithoutCondition chase || chase is { isActive: true, ForceBehaviour: true }) return;
        man.ResetBehaviours();
        chase.TimeForceBehave = 0;
        chase._isAlreadyActive = chase.ForceBehaviour = true;
        chase.timeExit = Clock.GameTime + LongestChase;
        man.ActivateBehaviour(nameof(BallChasingWithoutCondition));
    }

    public override bool Behave(bool isAlreadyActive)
    {
        if (!ForceBehaviour) return isActive = false;
        if (ball.HolderPlayer != null)
        {
            Player.isReciever = false;
            return End();
        }
        if (timeExit != 0 && Clock.GameTime > timeExit) return End();
        if (Player.CaughtInOffside || TryPickUp())
        {
            ForceBehaviour = false;
            return isActive = false;
        }
        // Passes up this call only; the order stays in force.
        if (Player.IsGK && Player.isCatchingGK()) return false;
        if (!Player.IsGK && !IsItMine()) return End();

        Player.CurrentAct = Acts.GoingToGetTheBall_BallChasing;
        if (Chance.Int(0, 3) == 2) SpeedBoost.TryStart(Player, ref timeCheckMin);

        if (Player.MoveTo(deltaTime, Target(), true, MovementType.BestHeCanDo))
        {
            ball.TargetPass = Vector3.Zero;
            // Arriving is not enough: if the ball is out of reach he turns to it and the chase
            // goes on.
            if (IsBallInReach())
            {
                TakeBall();
                return End();
            }
        }
        Player.LookTo(deltaTime, BallPlace - Player.Position, Vector3.Zero);
        return isActive = true;
    }

    bool End()
    {
        timeExit = 0;
        ForceBehaviour = _isAlreadyActive = false;
        return isActive = false;
    }

    Vector3 Target()
    {
        var target = BallAhead();
        KeepInField(ref target);
        // Close to the ball, a field player goes for its true place, even where KeepInField would
        // have moved the target.
        return IsCloseToBall() ? BallPlace : target;
    }
}
