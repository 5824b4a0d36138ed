/*
 * Turns a rotatable from the rotation it has when the action is built to the target; Finish sets
 * that target exactly, whatever the curve gives.
 */
using System.Numerics;
using Turf;

namespace Touchline;

public sealed class RotateAction(IRotatable rotatable, Quaternion targetRotation, float speed, KeyedCurve curve) : BaseAction(speed)
{
    readonly Quaternion startRotation = rotatable.GetRotation();

    public override void Finish() => rotatable.SetRotation(targetRotation);

    protected override void Show(float progress) => rotatable.SetRotation(Geometry.Blend(startRotation, targetRotation, curve.At(progress)));
}
