namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class TacticalPositioningBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
