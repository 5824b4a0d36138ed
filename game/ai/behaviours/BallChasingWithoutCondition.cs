namespace Touchline;

/// <summary>Runs to a loose ball because somebody ordered it.</summary>
public sealed class BallChasingWithoutCondition : BallChasingBehaviour
{
    public bool isActive;
    public float timeExit;
    public override bool Behave(bool isAlreadyActive) => false;
}
