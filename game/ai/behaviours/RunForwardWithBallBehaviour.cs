namespace Touchline;

public class RunForwardWithBallBehaviour : BaseBehaviour
{
    public enum ForwardCurve { EarlyToGoal, Wingman, MostlyStraight }

    public enum BewareMod { SuperCareful, Careful, Normal, Risky }

    public RunForwardWithBallBehaviour(float minBallProgress, ForwardCurve forwardCurve, BewareMod bewareMod, bool ignoreChasing, float minBallHeight, float maxBallProgress, MovementType movementType) { }
    public RunForwardWithBallBehaviour(float maxBallProgress, BewareMod bewareMod, ForwardCurve curve, float minBallProgress) { }

    public override bool Behave(bool isAlreadyActive) => false;
}
