using System.Numerics;

namespace Touchline;

public sealed class PassingBehaviour : BaseBehaviour
{
    public Vector3 passControlTarget, passControlPower;
    public PassingBehaviour(float maxBallProgress) { }
    public PassingBehaviour(float minBallProgress, bool onlyIfCloserToGoalNet) { }
    public PassingBehaviour(float minBallProgress, bool onlyIfFrontOfUs, float frontXThreshold) { }

    public override bool Behave(bool isAlreadyActive) => false;

    public void CanPass(out Vector3 posTarget, out float power)
    {
        posTarget = default;
        power = 0;
    }
}
