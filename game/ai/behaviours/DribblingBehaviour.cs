namespace Touchline;

public sealed class DribblingBehaviour(RunForwardWithBallBehaviour.ForwardCurve forwardCurve)
    : RunForwardWithBallBehaviour(0, forwardCurve, BewareMod.Risky, true, 0, 1, MovementType.BestHeCanDo);
