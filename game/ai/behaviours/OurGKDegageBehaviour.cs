/*
 * TakeUpPlace does the work for this class and for OpponentGKDegageBehaviour; they differ in the
 * condition, the TeamBehaviour and the curve they hand in.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Takes up his place while his own keeper has the ball in his hands.</summary>
public sealed class OurGKDegageBehaviour : BaseBehaviour
{
    static readonly Curve movementCurve = new(new(5, 0), new(10, 1), new(15, 2)); // MovementType by metres to go

    public override bool Behave(bool isAlreadyActive) =>
        IsOurGoalKeeperHasTheBallWithProtection() && TakeUpPlace(this, TeamBehaviour.WaitingForTeamGK, movementCurve);

    internal static bool TakeUpPlace(BaseBehaviour of, TeamBehaviour situation, Curve movementCurve)
    {
        var man = of.Player;
        var target = man.GetFieldPosition(false, situation, of.fieldEndX, of.fieldEndY, of.ball.Place.Position, null, man, of.offsideLine, of.goalNet, of.targetGoalNet);
        // Between its keys a curve can give fractions, so the value is rounded to a whole
        // MovementType: with this class's curve 10 m gives 1 and 15 m gives 2.
        var movement = (MovementType)(int)MathF.Round(movementCurve.Evaluate(Vector3.Distance(man.Position, target)));
        of.KeepInField(ref target);
        if (man.MoveTo(of.deltaTime, target, false, movement)) return false;
        man.FocusToBall(of.deltaTime, of.ball);
        return true;
    }
}
