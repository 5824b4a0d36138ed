using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>What all shots have in common: how much of the goal the shooter sees.</summary>
public abstract class AbstractShootingBehaviour : BaseBehaviour
{
    const float MIN_Z_DISTANCE_SQR_TO_ANGLE_CHECK = 4, MAX_X_DISTANCE_SQR_TO_ANGLE_CHECK = 6; // plain metres, in spite of the names
    const float MAX_ANGLE = 80;

    protected (SceneObject? Point, float FreeAngle) shootingTarget;
    protected Vector3 shootingDir;

    /// <summary>Between straight up the pitch and the nearer post, degrees.</summary>
    public float AngleToGoal(GoalNet goal)
    {
        Vector3 place = Player.Position, ahead = Player.GoalDirection;
        return MathF.Min(Geometry.Angle(ahead, goal.leftLimit.Place.Position - place), Geometry.Angle(ahead, goal.rightLimit.Place.Position - place));
    }

    /// <summary>Not from beside the goal, where the posts hide it.</summary>
    public bool CanShoot()
    {
        Vector3 place = Player.Position, goal = targetGoalNet.Position;
        if (MathF.Abs(place.Z - goal.Z) <= MIN_Z_DISTANCE_SQR_TO_ANGLE_CHECK || MathF.Abs(place.X - goal.X) > MAX_X_DISTANCE_SQR_TO_ANGLE_CHECK) return true;
        if (AngleToGoal(targetGoalNet) <= MAX_ANGLE) return true;
        Log(this, "Cannot shoot.");
        return false;
    }

    protected void Aim(bool isOffTarget)
    {
        shootingTarget = targetGoalNet.GetShootingVector(Player, opponents, isOffTarget);
        shootingDir = (shootingTarget.Point?.Place.Position ?? targetGoalNet.Position) - Player.Position;
    }

    protected Vector3 AimPoint => shootingTarget.Point?.Place.Position ?? targetGoalNet.Position;

    protected float PowerByRoom => EngineOptions_ShootingSettings.Current.shootPowerModByAngleFree.At(shootingTarget.FreeAngle);
}
