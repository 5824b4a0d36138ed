using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Turf;

/// <summary>Textures as pictures that can be painted. Each is made once and again when its pixels change.</summary>
static class UiImages
{
    public const string MaskTexture = "_MaskTexture";

    static readonly ConditionalWeakTable<Texture, Entry> Known = [];

    sealed class Entry
    {
        public int Version = -1;
        public long Frame = -1;
        public SKImage? Image;
    }

    public static SKImage? Of(Texture texture)
    {
        var entry = Known.GetOrCreateValue(texture);
        if (texture.Pixels is not { } pixels) return OnCard(texture, entry);
        if (entry.Version == texture.Version) return entry.Image;
        entry.Version = texture.Version;
        entry.Image = FromRows(pixels, texture.Width, texture.Height);
        return entry.Image;
    }

    /// <summary>New in each frame. The last one takes the memory of a whole picture until it is disposed of.</summary>
    static SKImage? OnCard(Texture texture, Entry entry)
    {
        if (entry.Frame == Clock.Frame) return entry.Image;
        entry.Frame = Clock.Frame;
        entry.Image?.Dispose();
        return entry.Image = UiPainter.OnCard?.Invoke(texture);
    }

    /// <summary>Smaller versions of what a camera drew would have to be made anew in every frame.</summary>
    public static SKSamplingOptions Sampling(SKImage image) => new(SKFilterMode.Linear, image.IsTextureBacked ? SKMipmapMode.None : SKMipmapMode.Nearest);

    public static SKImage? Of(Sprite sprite) => Of(sprite.Texture);

    /// <summary>In its own colours, or coloured by a material that takes a mask: kits and badges.</summary>
    public static void Paint(UiBrush brush, Texture texture, Material? material, SKRect box, SKColor tint)
    {
        if (material != null && material.Texture(MaskTexture) is { } mask)
        {
            if (Of(mask) is { } shape) brush.Mask(shape, box, material.Color("_FirstColor").ToSkia(), material.Color("_SecondColor").ToSkia(), tint.Alpha);
        }
        else if (Of(texture) is { } image && !FlatShader.Paint(brush, material, image, box, tint)) brush.Picture(image, box, tint);
    }

    /// <summary>Changes with everything of a material that a picture shows.</summary>
    public static int VersionOf(Material? material) => material == null ? 0 : HashCode.Combine(material.Version, material.MainColor, material.Texture(MaskTexture)?.Version);

    /// <summary>Texture rows count from the bottom, picture rows from the top.</summary>
    static SKImage FromRows(byte[] pixels, int width, int height)
    {
        byte[] turned = new byte[pixels.Length];
        int row = width * 4;
        for (int y = 0; y < height; y++) Buffer.BlockCopy(pixels, y * row, turned, (height - 1 - y) * row, row);

        // Painted over once into the form that is fastest to paint again.
        using var image = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), turned);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest));
        return surface.Snapshot();
    }
}
