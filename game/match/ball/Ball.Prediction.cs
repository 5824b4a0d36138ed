/*
 * Estimates the spot where a footballer can meet the moving ball. In cross mode both predicters
 * start from CrossTarget; otherwise they start from the ball and shift along its velocity, by an
 * amount made of speed, distance and the angle to the man. Relaxed must run before Shift, because
 * it fills the predictionSettings that Shift reads. Powers and factors come from settings, and no
 * time of arrival is computed.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Where a chaser should run to: an estimate along the ball's way, not a simulation.
public sealed partial class Ball
{
    public static EngineOptions_BallDropPrediction? predictionSettings;

    /// <summary>On the ground.</summary>
    public Vector3 BallPosition(PlayerBase player, float relaxation) => Predicter(player, relaxation);

    /// <summary>In the air, too.</summary>
    public Vector3 BallPositionFull(PlayerBase player, float relaxation) => PredicterFull(player, relaxation);

    public Vector3 Predicter(PlayerBase requester, float relaxation)
    {
        if (IsOnCrossMode) return CrossModePredicter(requester);
        var (at, man) = (Place.Position, requester.Position);
        var velocity = Relaxed(relaxation);
        // Measured from the grass below the ball, as man.Y is taken whole. The shift is flat,
        // though velocity.Y still counts for the drop.
        return (at + Shift(requester, velocity, velocity.Flat(), new(man.X - at.X, man.Y, man.Z - at.Z))).Flat();
    }

    public Vector3 PredicterFull(PlayerBase requester, float relaxation)
    {
        if (IsOnCrossMode) return CrossModePredicter(requester);
        var velocity = Relaxed(relaxation);
        return Place.Position + Shift(requester, velocity, velocity, requester.Position - Place.Position);
    }

    Vector3 Relaxed(float relaxation) => Velocity * (predictionSettings ??= EngineOptions_BallDropPrediction.Current).RelaxationToVelocityCurve.At(relaxation);

    static Vector3 Shift(PlayerBase requester, Vector3 velocity, Vector3 travel, Vector3 toMan)
    {
        var settings = predictionSettings!;
        float speed = velocity.Length(), distance = toMan.Length();
        // With a ball that comes straight at him the angle is 0, and for a positive power so is
        // the shift: he goes to the ball itself.
        float angle = MathF.Pow(distance * speed * Geometry.Angle(velocity, toMan), settings.BallPrediction_Angle_Pow);
        float far = (MathF.Pow(speed, settings.BallPrediction_Velocity_Pow) + speed * distance * settings.BallPrediction_Velocity_Per_Distance_Mod) * settings.BallPrediction_Velocity_Mod;
        var shift = Geometry.Direction(travel) * far * angle * settings.BallPrediction_Angle_Mod * settings.BallPrediction_Angle_Effect_DistanceCurve.At(distance);

        // A ball that drops or bounces travels on, less so for tall men.
        float drop = MathF.Pow(MathF.Abs(velocity.Y) * shift.Length(), settings.BallPrediction_Velocity_YPow);
        // Never below 0: with a YMod of 1 and a factor of 0.5, a collider of 1.8 leaves 0.1 and
        // one of 2.2 leaves 0.
        float height = MathF.Max(0, settings.BallPrediction_Velocity_YMod - requester.PlayerController.EngineCollider.Height * settings.BallPrediction_Velocity_Height_Mod_As_Minus);
        return shift + Geometry.Direction(shift) * drop * height;
    }

    public Vector3 CrossModePredicter(PlayerBase requester)
    {
        var settings = EngineOptions_BallDropPredictionForCrosses.Current;
        var direction = Geometry.Direction(Velocity);
        var toMan = requester.Position - CrossTarget;
        float distance = toMan.Length();
        float angle = settings.Angle_Mod * MathF.Pow(Geometry.Angle(direction, toMan) * MathF.Pow(distance, settings.DistToAngle_Pow), settings.Angle_Pow);
        float height = requester.PlayerController.EngineCollider.Height * settings.Velocity_Height_Mod_As_Minus;
        // A cross that leaves downward counts as 0, since a fractional power of a negative number
        // is NaN.
        float cross = MathF.Pow(MathF.Max(0, crossHeight), settings.CrossHeight_Pow) * settings.CrossHeight_Mod;
        float away = MathF.Pow(distance, settings.DistanceToBallPow) * settings.DistanceToBallMod;
        // The 1 keeps a standing man from dividing by zero; at a speed of 7 the quotient is an
        // eighth of his standing one.
        float pace = settings.PlayerVelocityDivider / (requester.Velocity.Length() + 1) * settings.PlayerVelocityMul * angle;
        return CrossTarget + direction * (angle - height + cross + away + pace);
    }
}
