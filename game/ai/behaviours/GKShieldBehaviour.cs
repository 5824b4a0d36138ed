namespace Touchline;

/// <summary>To be filled.</summary>
public sealed class GKShieldBehaviour : BallChasingBehaviour
{
    public bool IsOnJump { get; set; }
    public bool WaitingJump;
    public string jumpDirChoose = "";
    public override bool Behave(bool isAlreadyActive) => false;
}
