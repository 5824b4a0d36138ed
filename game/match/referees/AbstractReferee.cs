/*
 * Gives match officials a footballer's body and movement without his behaviours. RefereeBehave
 * drives each frame: it processes movement, then stops the official or, while play is on, calls
 * Follow, in which the subclass decides where he goes.
 */
using Turf;

namespace Touchline;

/// <summary>A match official: a body like a footballer's that takes no part in play.</summary>
public abstract class AbstractReferee : PlayerBase
{
    protected AbstractReferee(MatchPlayer matchPlayer, GameTeam? gameTeam, Material? kitMaterial) : base(gameTeam!, matchPlayer, kitMaterial) =>
        PlayerController.IsPhysicsEnabled = false;

    public override IReadOnlyList<BaseBehaviour> Behaviours => [];

    /// <summary>
    /// Empty, so code that treats him as an ordinary PlayerBase gets no action from him;
    /// RefereeBehave does his frame instead.
    /// </summary>
    public override void Behave(
        bool isInputControlled, float time, float deltaTime, int fieldEndX, int fieldEndY, MatchStatus matchStatus, TeamBehaviour tactics,
        float offsideLine, Ball ball, GoalNet goalNet, GoalNet? targetGoalNet, PlayerBase[] teammates, PlayerBase[] opponents)
    { }

    /// <summary>One frame of movement; the offside lines are x coordinates.</summary>
    public void RefereeBehave(int fieldEndX, int fieldEndY, MatchStatus matchStatus, float deltaTime, float homeTeamOffSideLine, float awayTeamOffSideLine, Ball ball)
    {
        if (PlayerController.Animator.HeadAnimator is { } head) head.IsEnabled = false;
        ProcessMovement(0, deltaTime);
        // The flag is tested as a bit, so Follow also runs when other flags are set beside
        // Playing.
        if ((matchStatus & MatchStatus.Playing) == 0) Stop(deltaTime);
        else Follow(fieldEndX, fieldEndY, deltaTime, homeTeamOffSideLine, awayTeamOffSideLine, ball);
    }

    protected abstract void Follow(int fieldEndX, int fieldEndY, float deltaTime, float homeTeamOffSideLine, float awayTeamOffSideLine, Ball ball);
}
