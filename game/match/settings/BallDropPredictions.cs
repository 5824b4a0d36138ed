/*
 * Holds tuning numbers and curves for meeting a kicked ball, with crosses in a class of their own;
 * there is no logic here, only values to be read from the two singletons.
 */
using Turf;

namespace Touchline;

/// <summary>Where a kicked ball can be met on the ground or in the air.</summary>
public sealed class EngineOptions_BallDropPrediction : SerializedSingletonScriptable<EngineOptions_BallDropPrediction>
{
    public float BallPrediction_Velocity_Pow = 1.55f;
    public float BallPrediction_Velocity_Mod = 0.22f;
    public float BallPrediction_Velocity_Per_Distance_Mod = -0.01f;
    public float BallPrediction_Angle_Pow = 0.9f;
    public float BallPrediction_Angle_Mod = 0.0009f;
    /// <summary>
    /// Unlike the numbers, the two curves have no default: null! only silences the compiler, so
    /// they must be filled in before use.
    /// </summary>
    public KeyedCurve BallPrediction_Angle_Effect_DistanceCurve = null!;
    public KeyedCurve RelaxationToVelocityCurve = null!;
    public float BallPrediction_Velocity_YPow = 0.75f;
    public float BallPrediction_Velocity_YMod = 0.425f;
    public float BallPrediction_Velocity_Height_Mod_As_Minus = 0.08f;
}

/// <summary>Where a cross can be met.</summary>
public sealed class EngineOptions_BallDropPredictionForCrosses : SerializedSingletonScriptable<EngineOptions_BallDropPredictionForCrosses>
{
    public float Angle_Pow = 2;
    public float Angle_Mod = 0.01f;
    public float DistToAngle_Pow = 1.2f;
    public float CrossHeight_Pow = 0.01f;
    public float CrossHeight_Mod = 1;
    public float DistanceToBallPow = 1;
    public float DistanceToBallMod = 1;
    public float PlayerVelocityDivider = 7;
    public float PlayerVelocityMul = 2;
    /// <summary>
    /// Independent of its counterpart for other kicks, which starts at 0.08; changing one leaves
    /// the other.
    /// </summary>
    public float Velocity_Height_Mod_As_Minus = 0.1f;
}
