/*
 * Writes the gradient's colour at the current progress to a named colour of its target at each
 * step.
 */
using Turf;

namespace Touchline;

/// <summary>Runs through a gradient's colours.</summary>
public sealed class ColorAction(IColorable colorable, string colorName, float speed, Gradient gradient, float intensity = 1) : BaseAction(speed)
{
    public override void Finish() => colorable.SetColor(colorName, gradient.At(1));

    protected override void Show(float progress)
    {
        var color = gradient.At(progress);
        // Alpha is not scaled: intensity 2 turns (0.5, 0.2, 0, 1) into (1, 0.4, 0, 1).
        colorable.SetColor(colorName, new(color.R * intensity, color.G * intensity, color.B * intensity, color.A));
    }
}
