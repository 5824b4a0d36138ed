namespace Touchline;

public sealed class CrossingBehaviour(float minBallProgress, float chanceMultiplier) : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => minBallProgress + chanceMultiplier < 0;
}
