using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Stands at a post and follows the ball; leaves the post when the ball is far.</summary>
public class BallFollowCamera : Component
{
    public SceneObject? ball;
    public float followSpeed = 5, zoomSpeed = 5, maxDistance = 10;

    Vector3 initialPosition;

    protected override void Created() => initialPosition = Place.Position;

    protected override void LateInFrame()
    {
        if (!ball.IsPresent()) return;
        Vector3 at = Place.Position, target = ball.Place.Position;
        Place.Rotation = Quaternion.Lerp(Place.Rotation, Geometry.Facing(target - at), Math.Clamp(Clock.FrameTime * followSpeed, 0, 1));

        float beyond = MathF.Max(0, Vector3.Distance(at, target) - maxDistance);
        Place.Position = Geometry.Blend(at, initialPosition + Geometry.Direction(target - initialPosition) * beyond, Clock.FrameTime * zoomSpeed);
    }
}

/// <summary>Shows a goal once more from behind it.</summary>
public sealed class CameraGoalReplay : BallFollowCamera
{
    protected override void LateInFrame()
    {
        ball = StadiumManager.Instance?.BallCopyRender;
        base.LateInFrame();
    }
}
