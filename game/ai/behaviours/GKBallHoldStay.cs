namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class GKBallHoldStay : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
