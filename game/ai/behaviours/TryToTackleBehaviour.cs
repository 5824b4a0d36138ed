namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class TryToTackleBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
