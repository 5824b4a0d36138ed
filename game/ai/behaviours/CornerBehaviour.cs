namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class CornerBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
