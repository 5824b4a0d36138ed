/*
 * Blends from start to end by the curve's value at the current progress.
 */
using Turf;

namespace Touchline;

/// <summary>Takes a number from start to end.</summary>
public sealed class DynamicFloatAction(IDynamicFloat dynamicFloat, float start, float end, float speed, KeyedCurve curve) : BaseAction(speed)
{
    public override void Finish() => dynamicFloat.SetFloat(end);

    /// <summary>
    /// The clamp stops overshoot: from 10 to 20, a curve value of 1.2 gives 20, not 22.
    /// </summary>
    protected override void Show(float progress) => dynamicFloat.SetFloat(start + (end - start) * Math.Clamp(curve.At(progress), 0, 1));
}
