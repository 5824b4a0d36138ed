namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class GKDegage : BaseBehaviour
{
    public bool hitter;
    public void PassAction() { }
    public override bool Behave(bool isAlreadyActive) => false;
}
