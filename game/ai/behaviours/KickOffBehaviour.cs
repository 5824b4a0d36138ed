namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class KickOffBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
