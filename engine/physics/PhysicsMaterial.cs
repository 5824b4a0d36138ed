namespace Turf;

/// <summary>How a surface bounces and rubs; may be changed while playing. Two that touch meet halfway, and one without a material is like the other.</summary>
public sealed class PhysicsMaterial
{
    static readonly PhysicsMaterial Plain = new();

    public float Bounce, Friction = 0.6f;

    internal static (float Bounce, float Friction) Between(Collider a, Collider b)
    {
        PhysicsMaterial one = a.Material ?? b.Material ?? Plain, other = b.Material ?? one;
        return ((one.Bounce + other.Bounce) / 2, (one.Friction + other.Friction) / 2);
    }
}
