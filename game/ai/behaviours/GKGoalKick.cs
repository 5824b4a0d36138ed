namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class GKGoalKick : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
