using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Lets clips that lock or join a footballer's running carry him, so that his feet don't slide.</summary>
public sealed class ApplyRootMotion : Component, ITakesRootMotion
{
    public SceneObject myparent = null!; // what is moved
    public CodeBasedController? PlayerController;
    public Vector3 deltaPosition;
    public Quaternion deltaRotation = Quaternion.Identity, LastRotation = Quaternion.Identity;

    public void Move(Vector3 positionDelta, Quaternion rotationDelta)
    {
        if (PlayerController != null && !PlayerController.Animator.Follows(ClipTraits.LocksMove | ClipTraits.MovesWithOrders)) return;
        (deltaPosition, deltaRotation) = (positionDelta, rotationDelta);
        myparent.Place.Position += positionDelta.Flat();
        if (!rotationDelta.IsIdentity) myparent.Place.Forward = Vector3.Transform(myparent.Place.Forward, rotationDelta);
        LastRotation = myparent.Place.LocalRotation;
    }
}
