using SkiaSharp;

namespace Turf;

/// <summary>The ground from above, mown in bands: what flat screens are painted on.</summary>
public sealed class Mown : UiElement
{
    /// <summary>Design pixels across one band.</summary>
    public float Band = 192;

    protected internal override string? SurfaceBelow => "ground";

    protected internal override void Paint(UiBrush brush)
    {
        var (box, ground) = (brush.Box, brush.On.Ground);
        brush.Fill(box, ground.Base);
        for (float x = box.Left; x < box.Right; x += Band * 2) brush.Fill(new SKRect(x, box.Top, Math.Min(x + Band, box.Right), box.Bottom), ground.Band);
    }
}
