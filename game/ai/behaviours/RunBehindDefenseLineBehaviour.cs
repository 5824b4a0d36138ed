namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class RunBehindDefenseLineBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => false;
}
