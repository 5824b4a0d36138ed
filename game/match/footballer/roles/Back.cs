/*
 * Supplies the behaviours of players at the side of the defence through one overridden property,
 * which LB and RB inherit unchanged, so the two differ only by type.
 */
using Turf;

namespace Touchline.Roles;

/// <summary>Defends the side and joins attacks along it.</summary>
public abstract class Back(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : FieldPlayer(gameTeam, matchPlayer, kitMaterial)
{
    /// <summary>
    /// Each read builds a new list with new behaviour objects, so a reader that needs a behaviour
    /// to remember something must keep the list it got. Joining the attack takes 1 and 8 here,
    /// against 0.25 and 0.65 for Defender.
    /// </summary>
    public override IReadOnlyList<BaseBehaviour> PrivateBehaviours =>
    [
        new BallChasingWithoutCondition(),
        new ShootingBehaviour(),
        new PassingBehaviour(0, onlyIfFrontOfUs: true, frontXThreshold: 5),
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
        new JoinTheAttackBehaviour(JoinTheAttackBehaviour.ForwardCurve.KeepX, 1, 8),
        new MarkTheLastGuy(),
        new DefensiveTacticalPositioningBehaviour()
    ];
}

public sealed class LB(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : Back(gameTeam, matchPlayer, kitMaterial);

public sealed class RB(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : Back(gameTeam, matchPlayer, kitMaterial);
