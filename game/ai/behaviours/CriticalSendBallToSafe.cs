namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class CriticalSendBallToSafe : BallChasingBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
