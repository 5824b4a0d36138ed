namespace Turf;

/// <summary>How a surface bounces and rubs; may be changed while playing. Two that touch meet halfway, and one without a material is like the other.</summary>
public sealed class PhysicsMaterial
{
    static readonly PhysicsMaterial Plain = new();

    public float Bounce, Friction = 0.6f;
    public float Drag; // speed that a ball loses while it rolls here, m/s per second

    internal static (float Bounce, float Friction, float Drag) Between(Collider a, Collider b)
    {
        PhysicsMaterial one = a.Material ?? b.Material ?? Plain, other = b.Material ?? one;
        return ((one.Bounce + other.Bounce) / 2, (one.Friction + other.Friction) / 2, (one.Drag + other.Drag) / 2);
    }
}
