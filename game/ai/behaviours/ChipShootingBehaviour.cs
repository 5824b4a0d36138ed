namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class ChipShootingBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
