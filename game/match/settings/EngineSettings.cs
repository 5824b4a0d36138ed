/*
 * Answers a few questions about passes and shots from tuning values that one shared instance
 * holds. Numbers have defaults in code, while single curves start as null! and must be filled in
 * before a method reads them. The methods change no state: PassHeight and CrossHeight look a
 * distance up, LongBallSkillPercentageAtDistance places it between two bounds, and ShootRoll joins
 * three curves and a tolerance into a random yes or no.
 */
using Turf;

namespace Touchline;

/// <summary>How football feels: the tuning of kicks, passes, shots, running and the footballers' decisions.</summary>
public sealed class EngineSettings : SerializedSingletonScriptable<EngineSettings>
{
    // Ball heights. The first two curves give launch angles in degrees by distance.
    public KeyedCurve passHeightDistanceCurve = null!;
    public KeyedCurve crossHeightDistanceCurve = null!;
    public KeyedCurve ShootHeightByBallHeightCurve = null!;
    public KeyedCurve CrossTargetAdditionNormalByDistance = null!;
    public KeyedCurve CrossingBehindDistanceByFieldProgress = null!;

    // From the first to the second distance a pass turns from a matter of passing into one of long balls.
    public float LongBallSkillActivationDistanceMin = 15;
    /// <summary>
    /// Has to stay above the minimum, since both go to Geometry.ShareOf as the ends of a range;
    /// equal values would leave no range to take a share of.
    /// </summary>
    public float LongBallSkillActivationDistanceMax = 25;

    // What one point of an attribute is worth
    public float StrengthModifier = 1;
    public float AccerelationModifier = 0.05f;
    /// <summary>
    /// At 0.05 a point, 80 points come to 4, where a modifier of 1 would leave 80.
    /// </summary>
    public float TopSpeedModifier = 0.05f;
    public float AgilityModifier = 1;
    public float ShootingModifier = 1;
    public float ShootPowerModifier = 1;
    public float PassingModifier = 1;
    public float DribbleModifier = 1;

    // Whether a computer footballer tries a shot
    public float AI_ShootTolerance = 25;
    /// <summary>
    /// ShootRoll multiplies the tolerance by this curve's value at the distance, so a higher value
    /// means more shots.
    /// </summary>
    public KeyedCurve AI_ShootToleranceDistanceCurveMod = null!;
    /// <summary>
    /// ShootRoll divides by this one, so a higher value means fewer shots.
    /// </summary>
    public KeyedCurve AI_ShootToleranceDividerAngleCurveMod = null!;
    public KeyedCurve AI_DistanceToAngleCurveMod = null!;

    public float Ball_MinHitVelocity = 5;
    public float Tackling_Difficulty = 2;

    // How far ahead of a running man a chaser aims
    public float Angle_Power = 1.25f;
    public float Angle_Multi = 0.002f;
    public float Angle_Distance_Power = 0.8f;
    public KeyedCurve Angle_PlayerProgress = null!;

    // Pass search
    public KeyedCurve PassingAngleCurve = null!;
    public float PassingPlayerVelocityModifier = 0.25f;
    public float PassingDistancePlayerVelocityModifier = 0.01f;
    public float PassingBackwardMaxDistance = 20;
    public float PassingOptionPriorityPower = 5;
    public float PassingOptionDistanceToPriority = 0.1f;
    public float PassingCrossPriority = 10;
    public float MinimumPassDistance = 3;
    public float PassingFieldBoundCheck = 5;
    public float PassingMiddlePriority = 0.2f;
    public float XPowerPow = 1;
    public ThroughtPassOption[] ThroughtPassOptions = [];
    public KeyedCurve PassPowerDistanceCurve = null!;
    public KeyedCurve PassPowerReceiverSpeedCurve = null!;
    public KeyedCurve PassPowerByPassAngleCurve = null!;
    public KeyedCurve PassPowerByAngledPassDistanceCurve = null!;
    public KeyedCurve CanSeeSecureAngleModifierByBallProgressCurve = null!;
    public float CanSeeSecureAngleBetweenPasserAndThread = 20;
    public float CanSeePredictPositionVelocityMod = 3;
    public KeyedCurve CanSeeThreadDistanceAdditionByBallProgress = null!;
    public KeyedCurve CanSeeAngleModByDistanceCurve = null!;
    public KeyedCurve PassingCrossBlockApproveDistanceToTargetByDistance = null!;
    public KeyedCurve PassingCrossBlockApproveDistanceToPasserByDistance = null!;

    // Kicks that go astray, and shots
    public bool IsDirectionErrorEnabled;
    public KeyedCurve DirectionErrorModByVelocityCurve = null!;
    public KeyedCurve DirectionErrorSkillModCurve = null!;
    public float ShootingForwardAxisMultiplier = 2;
    public float ShootingUpAxisDistanceMultiplier = 4;
    public KeyedCurve ShootPowerByDistanceCurve = null!;
    public KeyedCurve ShootPowerBySkillCurve = null!;
    public KeyedCurve ShootErrorRemoveByDistance = null!;

    // Movement and behaviours
    public KeyedCurve[] RunningForwardCurves = [];
    public KeyedCurve AvoidanceCurve = null!;
    public KeyedCurve BallChasingChaserToBallDistanceAdditionCurve = null!;
    public float AgileToDirectionWhenHoldingBallModifier = 2;
    public KeyedCurve AgileToDirectionAngleDifferencyHardness = null!;
    public KeyedCurve AgileToDirectionMoveSpeedHardness = null!;
    public KeyedCurve BestOptionToTargetMaxDistanceByBallProgressCurve = null!;
    public float BestOptionToTargetGKAddition = -10;
    public float BallChasingDistanceGKAddition = 15;
    public KeyedCurve[] JoinTheAttackCurves = [];
    public int MaxTimeHoldBall = 4; // s

    // The most that training reaches, and the bound of rolls in a match
    public int MaxAcceleration = 100;
    public int MaxTopSpeed = 100;
    public int MaxDribbleSpeed = 100;
    public int MaxJump = 100;
    public int MaxTackling = 100;
    public int MaxBallKeeping = 100;
    public int MaxPassing = 100;
    public int MaxLongball = 100;
    public int MaxAgility = 100;
    public int MaxShooting = 100;
    public int MaxPowerShooting = 100;
    public int MaxReaction = 100;
    public int MaxBallControl = 100;
    /// <summary>
    /// The one bound here that isn't 100, so the attributes have no common maximum to rely on.
    /// </summary>
    public int MaxFitness = 90;
    public int MaxMaking = 100;
    public int MaxCrossing = 100;
    public int MaxPositioning = 100;
    public int MaxStrengh = 100;

    /// <summary>
    /// Despite the name the result is a launch angle in degrees, not a height in metres.
    /// </summary>
    public float PassHeight(float distance) => passHeightDistanceCurve.At(distance);

    /// <summary>
    /// An angle too, but from a curve of its own, so a pass and a cross of the same length can
    /// leave the ground differently.
    /// </summary>
    public float CrossHeight(float distance) => crossHeightDistanceCurve.At(distance);

    /// <summary>0: all passing, 1: all long ball.</summary>
    public float LongBallSkillPercentageAtDistance(float distance) =>
        Geometry.ShareOf(LongBallSkillActivationDistanceMin, LongBallSkillActivationDistanceMax, distance);

    /// <summary>
    /// True with a chance of willing / hard per cent. With a tolerance of 25, a modifier of 1, a
    /// distance value of 2 and a divider of 1.25, that is 50 / 1.25 = 40, so about 40 of 100 calls
    /// succeed. Above 100 the roll always succeeds, at 0 it never does.
    /// </summary>
    public bool ShootRoll(in float angle, in float distance, in float toleranceModifier)
    {
        float willing = AI_ShootToleranceDistanceCurveMod.At(distance) * (AI_ShootTolerance * toleranceModifier);
        // The angle is scaled by distance before the lookup, so the same angle can weigh
        // differently near the goal and far from it.
        float hard = AI_ShootToleranceDividerAngleCurveMod.At(angle * AI_DistanceToAngleCurveMod.At(distance));
        return Chance.Float(0, 100) < willing / hard;
    }
}
