using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A camera that may glide to its place and keeps looking at something.</summary>
public class SmoothLookAt : Component
{
    const float Arrived = 0.1f; // m

    public SceneObject? targetObj;
    public float speed = 5; // share of the turn in a second
    public bool hasTranstionCamera;
    public Vector3 CameraTransition, CameraPosEnd; // where a glide begins and ends
    public float journeyTime = 6;

    float startTime; // game time
    bool startUpdate;

    public void Show()
    {
        if (CameraPosEnd.LengthSquared() < 1e-10f) CameraPosEnd = Place.Position;
        startTime = Clock.GameTime;
        if (hasTranstionCamera) Place.Position = CameraTransition;
        startUpdate = true;
        Object.IsOn = true;
    }

    protected override void Disabled() => startUpdate = false;

    protected override void EachFrame() => Follow();

    protected virtual void Follow()
    {
        if (!startUpdate || !targetObj.IsPresent()) return;
        if (hasTranstionCamera) Glide();
        var angles = Geometry.ToEuler(Geometry.Facing(targetObj.Place.Position - Place.Position));
        Place.Rotation = Geometry.Blend(Place.Rotation, Geometry.FromEuler(angles with { Z = 0 }), Clock.FrameTime * speed);
    }

    void Glide()
    {
        Place.Position = Geometry.Blend(Place.Position, CameraPosEnd, (Clock.GameTime - startTime) / journeyTime);
        if (Vector3.Distance(Place.Position, CameraPosEnd) >= Arrived) return;
        Place.Position = CameraPosEnd;
        hasTranstionCamera = false;
        startTime = Clock.GameTime;
    }
}

/// <summary>A close-up, such as of a scorer.</summary>
public sealed class CameratCele : SmoothLookAt
{
    public SceneObject? CamCeleFollow;

    protected override void Follow()
    {
        targetObj = CamCeleFollow;
        base.Follow();
    }
}
