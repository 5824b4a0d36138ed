namespace Touchline;

public sealed class JoinTheAttackBehaviour(JoinTheAttackBehaviour.ForwardCurve curve, float ballToOffsideLinePercentage, float joinPower) : BallChasingBehaviour
{
    public enum ForwardCurve { GoalFocused, KeepX }

    public override bool Behave(bool isAlreadyActive) => (int)curve + ballToOffsideLinePercentage + joinPower < 0;
}
