namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class GKSendAway : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
