/*
 * Supplies the behaviours of midfielders who play in front of the defence through one overridden
 * property. DMF inherits it, and DMF_L and DMF_R derive from DMF, so a type test for DMF matches
 * all three.
 */
using Turf;

namespace Touchline.Roles;

/// <summary>Covers the defence and starts attacks.</summary>
public abstract class DefensiveMidfielder(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : FieldPlayer(gameTeam, matchPlayer, kitMaterial)
{
    /// <summary>
    /// The same entries in the same order as in Defender but for two: joining the attack takes 0.4
    /// and 1.25, and the last entry is the general positioning instead of the defensive one. A
    /// change meant for both roles must be made in both lists.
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
        new JoinTheAttackBehaviour(JoinTheAttackBehaviour.ForwardCurve.KeepX, 0.4f, 1.25f),
        new MarkTheLastGuy(),
        new TacticalPositioningBehaviour()
    ];
}

public class DMF(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : DefensiveMidfielder(gameTeam, matchPlayer, kitMaterial);

public sealed class DMF_L(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : DMF(gameTeam, matchPlayer, kitMaterial);

public sealed class DMF_R(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : DMF(gameTeam, matchPlayer, kitMaterial);
