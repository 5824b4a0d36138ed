namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class OpponentGKDegageBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
