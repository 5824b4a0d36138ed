namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class PassAndRunBehaviour : BallChasingBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
