using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>The shadow that a figure in a picture throws on the ground behind it.</summary>
public sealed class CastShadow : UiElement
{
    /// <summary>Where the feet stand, as a share of the picture from its top.</summary>
    public float Feet;

    /// <summary>How far it reaches aside and back, for each pixel of the figure's height.</summary>
    public float Aside = 0.9f, Back = 0.1f;

    Texture? _texture;

    public Texture? Texture
    {
        get => _texture;
        set
        {
            _texture = value;
            Repaint();
        }
    }

    protected override int ContentVersion => _texture?.Version ?? 0;

    protected override SKRect Painted(SKRect box) => Lying(box).MapRect(box);

    SKMatrix Lying(SKRect box)
    {
        float feet = box.Top + box.Height * Feet;
        return new(1, -Aside, Aside * feet, 0, Back, feet - Back * feet, 0, 0, 1);
    }

    protected override void Paint(UiBrush brush)
    {
        if (_texture == null) return;
        var box = brush.Box;
        brush.Canvas.Save();
        brush.Canvas.Concat(Lying(box));
        brush.Silhouette(_texture, box, UiLook.Color("ink").WithAlpha(110));
        brush.Canvas.Restore();
    }
}
