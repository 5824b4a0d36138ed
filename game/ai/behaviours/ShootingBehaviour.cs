using System.Numerics;

namespace Touchline;

public sealed class ShootingBehaviour(float minBallProgress, float toleranceMulti) : BaseBehaviour
{
    public ShootingBehaviour() : this(0, 1) { }

    public override bool Behave(bool isAlreadyActive) => minBallProgress + toleranceMulti < 0;

    public void CanShoot(out Vector3 posTarget, out Vector3 velocityTarget) => posTarget = velocityTarget = default;
}
