namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class OurGKDegageBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
