using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Moves from where the target is now, if you like through the air and with its face ahead.</summary>
public sealed class MovementAction(IMovable movable, Vector3 targetPosition, float speed, KeyedCurve movementCurve, KeyedCurve? heightCurve = null, bool lookForward = false) : BaseAction(speed)
{
    readonly Vector3 startPosition = movable.GetPosition();

    public override void Finish() => movable.SetPosition(targetPosition);

    protected override void Show(float progress)
    {
        var point = Geometry.Blend(startPosition, targetPosition, movementCurve.At(progress));
        if (heightCurve != null) point.Y += heightCurve.At(progress);
        if (lookForward) ((IRotatable)movable).SetRotation(Geometry.Facing(point - movable.GetPosition()));
        movable.SetPosition(point);
    }
}
