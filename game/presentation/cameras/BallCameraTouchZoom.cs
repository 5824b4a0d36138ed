/*
 * Turns input into an angle and a distance, and places the camera from them. EachFrame reads drag,
 * wheel and pinch into currentAngle and currentDistance; LateInFrame then moves the camera towards
 * a point on a circle around the ball and looks at the ball. Without a ball the input still
 * counts, but the camera stays.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Circles the ball by dragging, and comes nearer by pinch or wheel.</summary>
public sealed class BallCameraTouchZoom : Component
{
    const float PinchShare = -0.001f, LeastWheel = 0.01f;

    public SceneObject? ball;
    public float defaultDistance = 10; // also the largest
    public float minDistance = 2, height = 5, rotationSpeed = 2, zoomSpeed = 5, smoothSpeed = 5;

    float currentAngle; // radians
    float currentDistance;
    Vector2 lastInputPos;
    bool isDragging;

    protected override void Started() => currentDistance = defaultDistance;

    protected override void EachFrame()
    {
        if (Input.PointerDown()) (isDragging, lastInputPos) = (true, Input.Pointer);
        else if (Input.PointerUp()) isDragging = false;
        if (isDragging)
        {
            currentAngle += (Input.Pointer.X - lastInputPos.X) * rotationSpeed * Clock.FrameTime;
            lastInputPos = Input.Pointer;
        }

        if (MathF.Abs(Input.Wheel) > LeastWheel) currentDistance -= Input.Wheel * zoomSpeed;
        if (Input.Touches is [var first, var second])
        {
            float now = Vector2.Distance(first.Position, second.Position);
            float before = Vector2.Distance(first.Position - first.Movement, second.Position - second.Movement);
            // PinchShare is negative, so spreading the fingers brings the camera nearer: 100
            // farther apart at zoomSpeed 5 changes the distance by -0.5.
            currentDistance += (now - before) * zoomSpeed * PinchShare;
        }
        // Math.Clamp throws if minDistance is larger than defaultDistance.
        currentDistance = Math.Clamp(currentDistance, minDistance, defaultDistance);
    }

    protected override void LateInFrame()
    {
        if (!ball.IsPresent()) return;
        var at = ball.Place.Position;
        // Angle 0 lies on the ball's +Z side; currentDistance is measured flat, and height comes
        // on top.
        var goal = at + new Vector3(MathF.Sin(currentAngle) * currentDistance, height, MathF.Cos(currentAngle) * currentDistance);
        Place.Position = Geometry.Blend(Place.Position, goal, Clock.FrameTime * smoothSpeed);
        Place.LookAt(at);
    }
}
