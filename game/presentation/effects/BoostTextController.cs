using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A text on the screen that follows a footballer for four seconds.</summary>
public sealed class BoostTextController : Component
{
    public Label textMesh = null!;
    public Vector3 offset = new(0, 2, 0); // above his feet
    public float growDuration = 1, stayDuration = 2, fadeOutDuration = 1; // s of real time

    SceneObject? target;
    float timer;

    public void Setup(SceneObject followTarget, string text)
    {
        target = followTarget;
        textMesh.Text = text;
        Follow();
    }

    protected override void EachFrame()
    {
        Follow();
        timer += Clock.RealFrameTime;
        if (timer > growDuration + stayDuration + fadeOutDuration) Object.Remove();
    }

    void Follow()
    {
        if (target.IsPresent() && Camera.Main is { } camera) Place.Position = camera.ToScreen(target.Place.Position + offset) with { Z = 0 };
    }
}
