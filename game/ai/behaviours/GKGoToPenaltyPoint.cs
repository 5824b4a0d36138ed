/*
 * Walks a keeper with the ball to a point 8 m in front of his goal, once per possession. The point
 * and pace are chosen on the first call and kept until he arrives; then the skip flag ends the
 * walk and leaves him free for other behaviours.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>With the ball in his hands the keeper walks out before he plays it.</summary>
public sealed class GKGoToPenaltyPoint : BaseBehaviour
{
    const float PENALTY_POINT_FROM_GOALNET = 8;

    bool skipGointToPenaltyPoint; // he has been there
    Vector3? targetPoint;
    MovementType movementType;

    public override bool Behave(bool isAlreadyActive)
    {
        // Re-armed only when he loses his untouchable state or takes a goal kick; otherwise he
        // would set out again after arriving.
        if (!Player.IsGKUntouchable || Player.IsGoalKickHolder) skipGointToPenaltyPoint = false;
        if (!Player.IsGKUntouchable || Player.IsGoalKickHolder || skipGointToPenaltyPoint)
        {
            targetPoint = null;
            return false;
        }
        if (Player.isCatchingGK()) return false;

        if (targetPoint == null)
        {
            targetPoint = goalNet.Position + goalNet.Direction * PENALTY_POINT_FROM_GOALNET;
            movementType = Chance.Int(0, 100) < 50 ? MovementType.BestHeCanDo : MovementType.Normal;
        }
        skipGointToPenaltyPoint = Player.MoveTo(deltaTime, targetPoint.Value, true, movementType);
        return !skipGointToPenaltyPoint;
    }
}
