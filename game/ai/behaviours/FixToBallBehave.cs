namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class FixToBallBehave : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
