/*
 * Works out camera poses from a target's position: Behave takes the target and returns a
 * CameraPose with place, turn and zoom. Nothing is kept between calls and deltaTime is not used,
 * so the same target and settings give the same pose, without smoothing. TeleCamera slides along X
 * with the target and tilts; StadiumCamera runs X, pitch, yaw and depth through Limit and takes
 * its zoom from X and depth.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A named view of the match.</summary>
public abstract class MatchCamera
{
    public string cameraName = "";
    public string CameraName => cameraName;

    /// <summary>The pose in which this camera would show a target; the match camera has its own rules.</summary>
    public abstract CameraPose Behave(float deltaTime, Vector3 targetPosition);
}

public readonly record struct CameraPose(Vector3 Position, Quaternion Rotation, float Zoom);

/// <summary>Stands at its place and turns after the target.</summary>
public sealed class TeleCamera : MatchCamera
{
    public float ZPositionOffset = -30, YPositionOffset = 20, Zoom = 30, DefaultCameraXRotation = 15, CameraXRotationTargetPower = 0.5f;

    public override CameraPose Behave(float deltaTime, Vector3 targetPosition)
    {
        var position = new Vector3(targetPosition.X, YPositionOffset, ZPositionOffset);
        // The camera shares the target's X, so pitch is all it needs. For a target on the ground
        // at Z 0 that is about 33.7 degrees (20 up, 30 back), and a power of 0.5 gives about 24.3,
        // halfway from 15.
        float pitch = Geometry.ToEuler(Geometry.Facing(targetPosition - position)).X;
        var rotation = Quaternion.Slerp(Geometry.FromEuler(DefaultCameraXRotation, 0, 0), Geometry.FromEuler(pitch, 0, 0), CameraXRotationTargetPower);
        return new(position, rotation, Zoom);
    }
}

/// <summary>Moves along the stand within limits, and zooms by the target's place.</summary>
public sealed class StadiumCamera : MatchCamera
{
    public float ZPositionOffset = -30, YPositionOffset = 20;
    public float MinXRotation = 22.5f, MaxXRotation = 62.5f, MinYRotation = 22.5f, MaxYRotation = 62.5f, MinXPosition = 22.5f, MaxXPosition = 62.5f;
    public float MinZPositionForZoom, MaxZPositionForZoom = 30, ZZoomMultiplier = 10, MaxZPositionForPositionOffset = 30, ZoomMultiplier = 10;
    public Vector3 PositionOffsetMultiplier;
    public KeyedCurve XRotationCurve = Full, YRotationCurve = Full, XPositionCurve = Full, ZZoomCurve = Full;
    public KeyedCurve PositionOffsetCurve = KeyedCurve.Linear(0, 0, 1, 1), ZoomCurve = Full;

    static KeyedCurve Full => KeyedCurve.Linear(0, 1, 1, 1);

    public override CameraPose Behave(float deltaTime, Vector3 targetPosition)
    {
        float x = Limit(targetPosition.X, MinXPosition, MaxXPosition, XPositionCurve, out float share);
        float offset = PositionOffsetCurve.At(targetPosition.Z / MaxZPositionForPositionOffset);
        var position = new Vector3(x, YPositionOffset, ZPositionOffset) + PositionOffsetMultiplier * offset;

        var look = Geometry.ToEuler(Geometry.Facing(targetPosition - position));
        float pitch = Limit(Geometry.TurnBetween(0, look.X), MinXRotation, MaxXRotation, XRotationCurve, out _);
        float yaw = Limit(Geometry.TurnBetween(0, look.Y), MinYRotation, MaxYRotation, YRotationCurve, out _);
        float depth = Limit(targetPosition.Z, MinZPositionForZoom, MaxZPositionForZoom, ZZoomCurve, out _);
        // The 1 keeps the divisor from 0 at depth 0. With the default settings the zoom is 10 at
        // depth 0 and 10 / 301 at depth 30.
        return new(position, Geometry.FromEuler(pitch, yaw, 0), ZoomCurve.At(share) * ZoomMultiplier / (depth * ZZoomMultiplier + 1));
    }

    /// <summary>Keeps a value between two limits, and nearer to their middle where the curve is low.</summary>
    static float Limit(float value, float low, float high, KeyedCurve curve, out float share)
    {
        value = Math.Clamp(value, low, high);
        // The share is taken before the curve pulls the value in; high must differ from low.
        // Between 22.5 and 62.5 a value of 70 becomes 62.5 with share 1, and a curve of 0.5 there
        // gives 42.5 + 20 * 0.5 = 52.5.
        share = (value - low) / (high - low);
        float middle = low + (high - low) / 2;
        return middle + (value - middle) * Math.Clamp(curve.At(share), 0, 1);
    }
}
