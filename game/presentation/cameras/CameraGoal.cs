/*
 * Copies position and rotation of the match camera in the late step of each frame, and takes its
 * field of view times rateFOV, so 60 becomes 54. Without a match camera it stays as it was.
 * Created must find a Camera on the same object, or it throws.
 */
using Turf;

namespace Touchline;

/// <summary>A second camera at the match camera's place that sees a little less.</summary>
[FrameOrder(late: 11)]
public sealed class CameraGoal : SceneObjectSingleton<CameraGoal>
{
    public static CameraGoal? Instance { get; private set; }

    public float rateFOV = 0.9f;
    public Camera camera { get; private set; } = null!;

    protected override void Created()
    {
        Instance = this;
        camera = Get<Camera>() ?? throw new InvalidDataException($"{Object} has no camera");
    }

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    protected override void LateInFrame()
    {
        if (CameraSystem.Instance is not { } match) return;
        Place.Set(match.Place.Position, match.Place.Rotation);
        camera.FieldOfView = match.camera.FieldOfView * rateFOV;
    }
}
