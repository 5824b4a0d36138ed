using Turf;

namespace Touchline;

/// <summary>A zone that tells which footballers enter it.</summary>
public sealed class CheckHitPlayer : Component
{
    const string BodyName = "Player_Mobile_Mesh";

    /// <summary>Gets the root of the body.</summary>
    public event Action<SceneObject>? HitPlayerEvent;

    protected override void ZoneEntered(ZoneContact zone)
    {
        if (zone.Other.Object.Name != BodyName) return;
        var root = zone.Other.Object;
        while (root.Parent != null) root = root.Parent;
        HitPlayerEvent?.Invoke(root);
    }
}

/// <summary>Marks a collider of a body and names the body's controller.</summary>
public sealed class TriggerBody : Component
{
    public CodeBasedController? playerController;
}
