using System.Numerics;

namespace Turf;

/// <summary>Two bodies began to touch, seen from one of them.</summary>
public readonly record struct Contact(Collider Own, Collider Other, SceneObject OtherRoot, Vector3 Impulse, Vector3 Normal, Vector3 Point);

/// <summary>A trigger and a collider overlap, seen from one of them.</summary>
public readonly record struct ZoneContact(Collider Own, Collider Other);

/// <summary>What a ray or a moving sphere met first.</summary>
public readonly record struct Hit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider)
{
    public SceneObject Object => Collider.Object;
}

public readonly record struct Ray(Vector3 From, Vector3 Direction)
{
    /// <summary>Where it meets the grass (y = 0), in front of its origin only.</summary>
    public Vector3? OnGround()
    {
        if (MathF.Abs(Direction.Y) < 1e-6f) return null;
        float distance = -From.Y / Direction.Y;
        return distance > 0 ? From + Direction * distance : null;
    }
}
