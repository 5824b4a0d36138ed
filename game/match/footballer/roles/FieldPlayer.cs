using Turf;

namespace Touchline.Roles;

/// <summary>Every footballer but the goalkeeper. His body moves on before he thinks.</summary>
public abstract class FieldPlayer(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : PlayerBase(gameTeam, matchPlayer, kitMaterial)
{
    public override void Behave(
        bool isInputControlled, float time, float deltaTime, int fieldEndX, int fieldEndY, MatchStatus matchStatus, TeamBehaviour tactics,
        float offsideLine, Ball ball, GoalNet goalNet, GoalNet? targetGoalNet, PlayerBase[] teammates, PlayerBase[] opponents)
    {
        ProcessMovement(time, deltaTime);
        base.Behave(isInputControlled, time, deltaTime, fieldEndX, fieldEndY, matchStatus, tactics, offsideLine, ball, goalNet, targetGoalNet, teammates, opponents);
    }

    /// <summary>At full speed with the ball, all over the pitch.</summary>
    protected static RunForwardWithBallBehaviour RunAhead(RunForwardWithBallBehaviour.ForwardCurve way) =>
        new(0, way, RunForwardWithBallBehaviour.BewareMod.Normal, true, 0, 1, MovementType.BestHeCanDo);
}
