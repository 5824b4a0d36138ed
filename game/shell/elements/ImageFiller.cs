/*
 * Moves a picture's fill amount to a target through a DynamicFloatAction, which reads and writes
 * it by GetFloat and SetFloat. Colour follows the fill, since both are set together.
 */
using Turf;

namespace Touchline;

/// <summary>A bar that rolls to its value.</summary>
public sealed class ImageFiller : Component, IDynamicFloat
{
    public Picture fillerImage = null!;
    public KeyedCurve fillCurve = new(new CurveKey(0, 0, 0, 3), new CurveKey(1, 1));
    public float fillSpeed = 1 / Motion.Goal; // progress a second
    public Gradient fillAmountGradient = new((0, Color.White));

    AnimationQuery? currentAnimation;

    public Picture Image => fillerImage;

    public void FillTo(float target)
    {
        // A new target replaces the running movement and starts from the fill reached so far, so
        // the bar doesn't jump.
        currentAnimation?.Stop();
        if (!IsActive)
        {
            SetFloat(target);
            return;
        }
        // The query is kept only while it runs, for the next call to stop.
        currentAnimation = new DynamicFloatAction(this, GetFloat(), target, fillSpeed, fillCurve).GetQuery();
        currentAnimation.Start(this, () => currentAnimation = null);
    }

    public float GetFloat() => fillerImage.FillAmount;

    public void SetFloat(float dynamicFloat)
    {
        fillerImage.FillAmount = dynamicFloat;
        fillerImage.Color = fillAmountGradient.At(dynamicFloat);
    }
}
