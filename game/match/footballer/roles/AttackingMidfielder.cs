/*
 * Supplies the behaviour list shared by the AMF classes, which add nothing of their own to it.
 * Several behaviours appear more than once, either with different limits, as the passes do, or
 * unchanged at a later place, as the ball chasing does.
 */
using Turf;

namespace Touchline.Roles;

/// <summary>Plays behind the strikers: passes forward, shoots, joins the attack.</summary>
public abstract class AttackingMidfielder(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : FieldPlayer(gameTeam, matchPlayer, kitMaterial)
{
    /// <summary>
    /// Each read builds a new list of new behaviour objects, so anything a behaviour remembers
    /// lasts only as long as the caller keeps that list.
    /// </summary>
    public override IReadOnlyList<BaseBehaviour> PrivateBehaviours =>
    [
        new BallChasingWithoutCondition(),
        new BallChasingBehaviour(),
        new ShootingBehaviour(),
        new PassingBehaviour(0.8f, onlyIfCloserToGoalNet: true),
        new CrossingBehaviour(0, 1),
        new PassingBehaviour(0.5f, onlyIfFrontOfUs: true, frontXThreshold: 0),
        new PassingBehaviour(maxBallProgress: 0.75f),
        new ShootingBehaviour(0, 2),
        new CrossingBehaviour(0.7f, 2),
        new SendBallToSafe(),
        RunAhead(RunForwardWithBallBehaviour.ForwardCurve.Wingman),
        new PassAndRunBehaviour(),
        new BallChasingBehaviour(),
        new BallChasingWithoutCondition(),
        new TryToTackleBehaviour(),
        new BecomeAPassOptionBehaviour(),
        new JoinTheAttackBehaviour(JoinTheAttackBehaviour.ForwardCurve.KeepX, 0.75f, 1),
        new MarkTheLastGuy(),
        new TacticalPositioningBehaviour()
    ];
}

/// <summary>
/// Left unsealed because the left and right variants derive from it.
/// </summary>
public class AMF(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : AttackingMidfielder(gameTeam, matchPlayer, kitMaterial);

public sealed class AMF_L(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : AMF(gameTeam, matchPlayer, kitMaterial);

public sealed class AMF_R(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : AMF(gameTeam, matchPlayer, kitMaterial);
