namespace Touchline;

/// <summary>Falls back to his place while the opponents' keeper has the ball in his hands.</summary>
public sealed class OpponentGKDegageBehaviour : BaseBehaviour
{
    static readonly Curve movementCurve = new(new(5, 0), new(15, 1), new(25, 2));

    public override bool Behave(bool isAlreadyActive) =>
        IsOpponentGoalKeeperHasTheBallWithProtection() && OurGKDegageBehaviour.TakeUpPlace(this, TeamBehaviour.WaitingForOpponentGK, movementCurve);
}
