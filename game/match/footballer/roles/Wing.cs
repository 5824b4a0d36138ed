/*
 * Supplies the behaviours of wide midfielders through one overridden property, which LMF and RMF
 * inherit unchanged, so the two differ only by type.
 */
using Turf;

namespace Touchline.Roles;

/// <summary>Carries the ball up the side.</summary>
public abstract class Wing(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : FieldPlayer(gameTeam, matchPlayer, kitMaterial)
{
    /// <summary>
    /// A new list of new objects on each read. The two careful runs overlap: the mostly straight
    /// one covers progress from 0 to 0.5, the one that turns to goal early covers 0 to 1, so up to
    /// 0.5 both ranges fit and beyond it just the second. The plain pass ends at 0.75, where the
    /// other field roles allow 1, and joining the attack uses GoalFocused instead of KeepX.
    /// </summary>
    public override IReadOnlyList<BaseBehaviour> PrivateBehaviours =>
    [
        new BallChasingWithoutCondition(),
        new BallChasingBehaviour(),
        new PassingBehaviour(0.8f, onlyIfFrontOfUs: true, frontXThreshold: -10),
        new PassingBehaviour(0, onlyIfFrontOfUs: true, frontXThreshold: -5),
        new ShootingBehaviour(),
        new CrossingBehaviour(0, 1),
        new RunForwardWithBallBehaviour(maxBallProgress: 0.5f, RunForwardWithBallBehaviour.BewareMod.Careful, RunForwardWithBallBehaviour.ForwardCurve.MostlyStraight, minBallProgress: 0),
        new RunForwardWithBallBehaviour(maxBallProgress: 1, RunForwardWithBallBehaviour.BewareMod.Careful, RunForwardWithBallBehaviour.ForwardCurve.EarlyToGoal, minBallProgress: 0),
        new PassingBehaviour(maxBallProgress: 0.75f),
        new ShootingBehaviour(0, 2),
        new CrossingBehaviour(0.7f, 2),
        new SendBallToSafe(),
        RunAhead(RunForwardWithBallBehaviour.ForwardCurve.EarlyToGoal),
        new PassAndRunBehaviour(),
        new BallChasingBehaviour(),
        new BallChasingWithoutCondition(),
        new TryToTackleBehaviour(),
        new BecomeAPassOptionBehaviour(),
        new JoinTheAttackBehaviour(JoinTheAttackBehaviour.ForwardCurve.GoalFocused, 0.5f, 1.25f),
        new MarkTheLastGuy(),
        new TacticalPositioningBehaviour()
    ];
}

public sealed class LMF(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : Wing(gameTeam, matchPlayer, kitMaterial);

public sealed class RMF(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : Wing(gameTeam, matchPlayer, kitMaterial);
