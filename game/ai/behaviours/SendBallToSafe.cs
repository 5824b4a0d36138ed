namespace Touchline;

/// <summary>Every role list has one; it leaves the ball to the behaviours around it.</summary>
public sealed class SendBallToSafe : BallChasingBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
