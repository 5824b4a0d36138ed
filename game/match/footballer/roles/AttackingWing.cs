/*
 * Supplies one behaviour list for both wings, LW and RW, which differ in type only. Unlike the
 * attacking midfielder's list, it puts a forward pass ahead of the first shot.
 */
using Turf;

namespace Touchline.Roles;

/// <summary>Attacks along the side line and crosses.</summary>
public abstract class AttackingWing(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : FieldPlayer(gameTeam, matchPlayer, kitMaterial)
{
    /// <summary>
    /// Built anew on each read, so repeated entries are separate objects and hold no common state
    /// through this list. The first pass asks for a frontXThreshold of 5, and the last one allows
    /// ball progress up to 1.
    /// </summary>
    public override IReadOnlyList<BaseBehaviour> PrivateBehaviours =>
    [
        new BallChasingWithoutCondition(),
        new BallChasingBehaviour(),
        new PassingBehaviour(0, onlyIfFrontOfUs: true, frontXThreshold: 5),
        new ShootingBehaviour(),
        new PassingBehaviour(0.8f, onlyIfCloserToGoalNet: true),
        new CrossingBehaviour(0, 1),
        new PassingBehaviour(maxBallProgress: 1),
        new ShootingBehaviour(0, 2),
        new CrossingBehaviour(0.7f, 2),
        new SendBallToSafe(),
        RunAhead(RunForwardWithBallBehaviour.ForwardCurve.Wingman),
        new PassAndRunBehaviour(),
        new BallChasingBehaviour(),
        new BallChasingWithoutCondition(),
        new TryToTackleBehaviour(),
        new BecomeAPassOptionBehaviour(),
        new StrikerTacticalPositioningBehaviour(),
        new MarkTheLastGuy(),
        new TacticalPositioningBehaviour()
    ];
}

public sealed class LW(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : AttackingWing(gameTeam, matchPlayer, kitMaterial);

public sealed class RW(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : AttackingWing(gameTeam, matchPlayer, kitMaterial);
