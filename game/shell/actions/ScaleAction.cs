/*
 * Scales an object from the size it has when the action is built to the target, with the curve
 * bending the progress between.
 */
using System.Numerics;
using Turf;

namespace Touchline;

public sealed class ScaleAction(IScalable scalable, Vector3 targetScale, float speed, KeyedCurve scaleCurve) : BaseAction(speed)
{
    readonly Vector3 startScale = scalable.GetScale();

    public override void Finish() => scalable.SetScale(targetScale);

    protected override void Show(float progress) => scalable.SetScale(Geometry.Blend(startScale, targetScale, scaleCurve.At(progress)));
}
