namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class StrikerTacticalPositioningBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
