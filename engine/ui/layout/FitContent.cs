/*
 * Sets a rectangle's size from its contents or from a ratio. Both components join UiLayout while
 * enabled; it calls Measure and then Arrange for X, then the same for Y. Their work sits in
 * Arrange, after groups have reported preferred sizes in Measure.
 */
namespace Turf;

/// <summary>Makes the rectangle as large as what it holds asks for.</summary>
public sealed class FitContent : Component, IArranges
{
    /// <summary>
    /// The initializer belongs to Height alone, so width is left as it is unless switched on.
    /// </summary>
    public bool Width, Height = true;

    void IArranges.Measure(Axis axis) { }

    void IArranges.Arrange(Axis axis)
    {
        if (!(axis == Axis.X ? Width : Height) || Get<UiRect>() is not { } rect) return;
        float largest = 0;
        foreach (var component in Object.ComponentList)
            if (component is IHasSize content) largest = MathF.Max(largest, content.Preferred(axis));
        rect.FitTo(axis, largest);
    }

    protected override void Enabled() => UiLayout.Join(this);
    protected override void Disabled() => UiLayout.Leave(this);
}

/// <summary>Keeps width and height in a ratio.</summary>
public sealed class KeepAspect : Component, IArranges
{
    /// <summary>Width by height; 0 takes the picture's own.</summary>
    public float Ratio;

    /// <summary>The side that follows the other.</summary>
    public Axis Follows = Axis.Y;

    void IArranges.Measure(Axis axis) { }

    void IArranges.Arrange(Axis axis)
    {
        // Waits for the Y pass, when the X pass has already given out widths.
        if (axis != Axis.Y || Get<UiRect>() is not { } rect) return;
        float ratio = Ratio > 0 ? Ratio : PictureRatio();
        if (ratio <= 0) return;
        // With ratio 2, a width of 300 gives a height of 150.
        if (Follows == Axis.Y) rect.FitTo(Axis.Y, rect.ShownSize.X / ratio);
        else rect.FitTo(Axis.X, rect.ShownSize.Y * ratio);
    }

    float PictureRatio()
    {
        var texture = Get<Picture>()?.Shown?.Texture ?? Get<TextureView>()?.Texture;
        return texture is { Height: > 0 } ? (float)texture.Width / texture.Height : 0;
    }

    protected override void Enabled() => UiLayout.Join(this);
    protected override void Disabled() => UiLayout.Leave(this);
}
