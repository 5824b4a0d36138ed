namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class IsInOffsideBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
