using Turf;

namespace Touchline;

/// <summary>How an attribute of the database counts in a match, both as shares of 100.</summary>
public sealed class PlayerSkillCurves : SerializedSingletonScriptable<PlayerSkillCurves>
{
    public KeyedCurve SpeedCurve = null!;
    public KeyedCurve PassingCurve = null!;
    public KeyedCurve ShootingCurve = null!;
    public KeyedCurve DribbleSpeedCurve = null!;
    public KeyedCurve AgilityCurve = null!;
    public KeyedCurve StrengthCurve = null!;
    public KeyedCurve TacklingCurve = null!;
    public KeyedCurve PositioningCurve = null!;
    public KeyedCurve ReactionCurve = null!;
    public KeyedCurve BallControlCurve = null!;
    public KeyedCurve JumpingCurve = null!;
}
