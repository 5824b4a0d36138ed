namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class GKGoToPenaltyPoint : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
