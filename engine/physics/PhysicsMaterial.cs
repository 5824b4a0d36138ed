namespace Turf;

/// <summary>How a surface bounces and rubs; may be changed while playing.</summary>
public sealed class PhysicsMaterial
{
    public float Bounce, Friction = 0.6f;
}
