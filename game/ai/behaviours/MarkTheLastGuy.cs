namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class MarkTheLastGuy : BallChasingBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
