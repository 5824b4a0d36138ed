/*
 * Supplies the behaviours of central midfielders through one overridden property. CMF inherits it,
 * and CMF_L and CMF_R derive from CMF, so a type test for CMF matches all three.
 */
using Turf;

namespace Touchline.Roles;

/// <summary>Links defence and attack.</summary>
public abstract class Midfielder(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : FieldPlayer(gameTeam, matchPlayer, kitMaterial)
{
    /// <summary>
    /// A new list of new objects on each read. Unlike the other field roles it has no
    /// PassAndRunBehaviour, and it offers the player as a pass option, as Wing does. Both kinds of
    /// ball chasing come first and again further down, so a change to their arguments has two
    /// places to go.
    /// </summary>
    public override IReadOnlyList<BaseBehaviour> PrivateBehaviours =>
    [
        new BallChasingWithoutCondition(),
        new BallChasingBehaviour(),
        new PassingBehaviour(0.5f, onlyIfFrontOfUs: true, frontXThreshold: 0),
        new ShootingBehaviour(),
        new PassingBehaviour(0.7f, onlyIfCloserToGoalNet: true),
        new CrossingBehaviour(0, 1),
        new PassingBehaviour(maxBallProgress: 1),
        RunAhead(RunForwardWithBallBehaviour.ForwardCurve.Wingman),
        new ShootingBehaviour(0, 2),
        new CrossingBehaviour(0.7f, 2),
        new SendBallToSafe(),
        new BallChasingBehaviour(),
        new BallChasingWithoutCondition(),
        new TryToTackleBehaviour(),
        new BecomeAPassOptionBehaviour(),
        new JoinTheAttackBehaviour(JoinTheAttackBehaviour.ForwardCurve.KeepX, 0.75f, 1.25f),
        new MarkTheLastGuy(),
        new TacticalPositioningBehaviour()
    ];
}

public class CMF(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : Midfielder(gameTeam, matchPlayer, kitMaterial);

public sealed class CMF_L(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : CMF(gameTeam, matchPlayer, kitMaterial);

public sealed class CMF_R(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : CMF(gameTeam, matchPlayer, kitMaterial);
