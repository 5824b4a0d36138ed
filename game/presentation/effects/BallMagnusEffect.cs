using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Bends the flight of a ball kicked with spin, once it has flown a little.</summary>
public sealed class BallMagnusEffect : Component
{
    public float magnusFactor = 0.02f; // force per unit of spin
    public float distanceThreshold = 4; // m of flight before the curl
    public float timeThreshold = 0.3f; // or s
    public float angularDamping = 0.98f; // spin kept per physics step

    RigidBody? rb;
    Vector3 initialPosition;
    float launchTime; // real time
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
        if (!launched || rb == null || rb.Velocity.LengthSquared() < 0.01f) return;
        float flown = Vector3.Distance(initialPosition, rb.Position), seconds = Clock.RealTime - launchTime;
        float ramp = MathF.Max(Math.Clamp((flown - distanceThreshold) * 0.25f, 0, 1), Math.Clamp((seconds - timeThreshold) * 2, 0, 1));
        var aside = Geometry.Direction(Vector3.Cross(rb.Spin, rb.Velocity));
        rb.Push(aside * (rb.Spin.Length() * magnusFactor * ramp));
        rb.Spin *= angularDamping;
    }
}
