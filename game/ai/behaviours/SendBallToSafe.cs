namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class SendBallToSafe : BallChasingBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
