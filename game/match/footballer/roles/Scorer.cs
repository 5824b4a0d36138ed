/*
 * Supplies the behaviours of strikers through one overridden property. ST inherits it, and ST_L
 * and ST_R derive from ST, so a type test for ST matches all three.
 */
using Turf;

namespace Touchline.Roles;

/// <summary>Lives for goals: runs behind the defence and shoots.</summary>
public abstract class Scorer(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : FieldPlayer(gameTeam, matchPlayer, kitMaterial)
{
    /// <summary>
    /// A new list of new objects on each read. The first run with the ball is limited to progress
    /// from 0.75 to 1, while the later RunAhead spans 0 to 1. That first run uses a constructor
    /// that takes the caution before the curve; the one in RunAhead takes the curve first. Strikers
    /// have no JoinTheAttackBehaviour but run behind the defence, and have a positioning of their
    /// own before the general one.
    /// </summary>
    public override IReadOnlyList<BaseBehaviour> PrivateBehaviours =>
    [
        new BallChasingWithoutCondition(),
        new BallChasingBehaviour(),
        new RunForwardWithBallBehaviour(maxBallProgress: 1, RunForwardWithBallBehaviour.BewareMod.Normal, RunForwardWithBallBehaviour.ForwardCurve.EarlyToGoal, minBallProgress: 0.75f),
        new ShootingBehaviour(),
        new PassingBehaviour(0.7f, onlyIfFrontOfUs: true, frontXThreshold: -5),
        new PassingBehaviour(0, onlyIfFrontOfUs: true, frontXThreshold: -10),
        new CrossingBehaviour(0, 1),
        new PassingBehaviour(maxBallProgress: 1),
        new ShootingBehaviour(0, 2),
        new CrossingBehaviour(0.7f, 2),
        new SendBallToSafe(),
        RunAhead(RunForwardWithBallBehaviour.ForwardCurve.EarlyToGoal),
        new PassAndRunBehaviour(),
        new BallChasingBehaviour(),
        new BallChasingWithoutCondition(),
        new TryToTackleBehaviour(),
        new RunBehindDefenseLineBehaviour(),
        new StrikerTacticalPositioningBehaviour(),
        new MarkTheLastGuy(),
        new TacticalPositioningBehaviour()
    ];
}

public class ST(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : Scorer(gameTeam, matchPlayer, kitMaterial);

public sealed class ST_L(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : ST(gameTeam, matchPlayer, kitMaterial);

public sealed class ST_R(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : ST(gameTeam, matchPlayer, kitMaterial);
