namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class DefensiveTacticalPositioningBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
