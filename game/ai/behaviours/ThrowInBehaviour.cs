namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class ThrowInBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
