namespace Touchline;

/// <summary>Holds a place in behaviour lists and never acts.</summary>
public sealed class FixToBallBehave : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
