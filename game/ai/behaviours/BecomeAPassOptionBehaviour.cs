namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class BecomeAPassOptionBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
