namespace Touchline;

/// <summary>Runs to a loose ball.</summary>
public class BallChasingBehaviour : BaseBehaviour
{
    public MovementType isInitSpeed;
    public override bool Behave(bool isAlreadyActive) => false;
}
