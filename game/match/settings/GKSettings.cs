using Turf;

namespace Touchline;

/// <summary>Where a goalkeeper stands between ball and goal.</summary>
public sealed class GKSettings : SerializedSingletonScriptable<GKSettings>
{
    public KeyedCurve shieldSideLengthCurve = null!; // metres from the middle by the ball's share of the width; 0 at 0.5
    public KeyedCurve shieldForwardRadiusCurve = null!;
    public KeyedCurve shieldSideByForwardCurve = null!;

    /// <summary>How far he stands out, and his z across the goal.</summary>
    public (float Forward, float Side) GKPosition(System.Numerics.Vector3 ballPosition, in float ballProgress, in float fieldWidth) => (
        shieldForwardRadiusCurve.At(ballProgress),
        shieldSideLengthCurve.At(ballPosition.Z / fieldWidth) * shieldSideByForwardCurve.At(ballProgress) + fieldWidth / 2);
}
