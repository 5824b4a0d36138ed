namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class CenterBehave : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
