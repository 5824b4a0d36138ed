using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Curls a spinning ball off its line once it has flown a little. Positive spin curls to the right.</summary>
public sealed class BallMagnusEffect : Component
{
    public float magnusFactor = 0.02f;
    public float distanceThreshold = 4; // m of straight flight
    public float timeThreshold = 0.3f; // s of straight flight
    public float angularDamping = 0.98f; // spin kept per step

    RigidBody? rb;
    Vector3 initialPosition;
    float launchTime;
    bool launched;

    public void Launch(Vector3 initialVelocity, Vector3 angularVelocity)
    {
        rb ??= Get<RigidBody>()!;
        rb.Spin = angularVelocity;
        initialPosition = rb.Position;
        launchTime = Clock.RealTime;
        launched = true;
    }

    protected override void PhysicsStep()
    {
        if (!launched || rb is not { } ball || ball.Velocity.Length() < 0.1f) return;
        float flown = (Vector3.Distance(initialPosition, ball.Position) - distanceThreshold) * 0.25f;
        float time = (Clock.RealTime - launchTime - timeThreshold) * 2;
        float share = Math.Clamp(MathF.Max(flown, time), 0, 1);
        ball.Push(Geometry.Direction(Vector3.Cross(ball.Spin, ball.Velocity)) * ball.Spin.Length() * magnusFactor * share);
        ball.Spin *= angularDamping;
    }
}
