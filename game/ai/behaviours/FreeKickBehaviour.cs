namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class FreeKickBehaviour : BaseBehaviour
{
    public bool FreeKickActionStart, AutoFreeKickActionStart;
    public float timeDelay;
    public override bool Behave(bool isAlreadyActive) => false;
}
