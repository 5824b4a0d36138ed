/*
 * Supplies the behaviours of central defenders through one overridden property. CB inherits it,
 * and CB_L and CB_R derive from CB, so a type test for CB matches all three.
 */
using Turf;

namespace Touchline.Roles;

/// <summary>Holds the middle of the defence.</summary>
public abstract class Defender(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : FieldPlayer(gameTeam, matchPlayer, kitMaterial)
{
    /// <summary>
    /// A new list of new objects on each read. The three passing entries differ in their arguments,
    /// so none of them can stand in for another. The first pass asks for onlyIfCloserToGoalNet with
    /// 0.7, where Back starts with a pass limited by a frontXThreshold of 5.
    /// </summary>
    public override IReadOnlyList<BaseBehaviour> PrivateBehaviours =>
    [
        new BallChasingWithoutCondition(),
        new ShootingBehaviour(),
        new PassingBehaviour(0.7f, onlyIfCloserToGoalNet: true),
        new CrossingBehaviour(0, 1),
        new PassingBehaviour(0, onlyIfFrontOfUs: true, frontXThreshold: 0),
        new PassingBehaviour(maxBallProgress: 1),
        new ShootingBehaviour(0, 2),
        new CrossingBehaviour(0.7f, 2),
        new SendBallToSafe(),
        RunAhead(RunForwardWithBallBehaviour.ForwardCurve.Wingman),
        new PassAndRunBehaviour(),
        new BallChasingBehaviour(),
        new BallChasingWithoutCondition(),
        new TryToTackleBehaviour(),
        new JoinTheAttackBehaviour(JoinTheAttackBehaviour.ForwardCurve.KeepX, 0.25f, 0.65f),
        new MarkTheLastGuy(),
        new DefensiveTacticalPositioningBehaviour()
    ];
}

public class CB(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : Defender(gameTeam, matchPlayer, kitMaterial);

public sealed class CB_L(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : CB(gameTeam, matchPlayer, kitMaterial);

public sealed class CB_R(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : CB(gameTeam, matchPlayer, kitMaterial);
