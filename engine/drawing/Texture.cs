using SkiaSharp;

namespace Turf;

/// <summary>A picture in memory, rows from the bottom, 4 bytes (red, green, blue, alpha) a pixel.</summary>
public class Texture(int width, int height, byte[]? pixels = null)
{
    public string Name = "";
    public bool Repeats;

    public int Width { get; protected set; } = width;
    public int Height { get; protected set; } = height;

    /// <summary>Null where nothing has been painted yet.</summary>
    public byte[]? Pixels { get; protected set; } = pixels;

    /// <summary>Grows with every change, so that the window knows when to upload.</summary>
    public int Version { get; protected set; }

    /// <summary>From a PNG or JPEG file; null when it can't be read.</summary>
    public static Texture? FromBytes(byte[] file, string name = "")
    {
        using var codec = SKCodec.Create(new SKMemoryStream(file));
        if (codec == null) return null;
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        byte[] pixels = new byte[info.BytesSize];
        unsafe
        {
            fixed (byte* start = pixels)
                if (codec.GetPixels(info, (nint)start) != SKCodecResult.Success) return null;
        }
        return new(info.Width, info.Height, Flipped(pixels, info.RowBytes)) { Name = name };
    }

    /// <summary>Painted from the top left, as a canvas counts.</summary>
    public static Texture Painted(int width, int height, Action<SKCanvas> paint, bool repeats = false)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        surface.Canvas.Clear(SKColors.Transparent);
        paint(surface.Canvas);
        using var pixmap = surface.PeekPixels();
        byte[] pixels = new byte[info.BytesSize];
        unsafe
        {
            fixed (byte* start = pixels) pixmap.ReadPixels(info.WithAlphaType(SKAlphaType.Unpremul), (nint)start, info.RowBytes);
        }
        return new(width, height, Flipped(pixels, info.RowBytes)) { Repeats = repeats };
    }

    /// <summary>A copy that canvases can paint; transparent where nothing has been painted yet.</summary>
    public SKImage ToImage()
    {
        var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        return SKImage.FromPixelCopy(info, Flipped(Pixels?.ToArray() ?? new byte[info.BytesSize], info.RowBytes));
    }

    public byte[] ToPng()
    {
        using var image = ToImage();
        using var file = image.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }

    /// <summary>Turns the rows round where they are.</summary>
    static byte[] Flipped(byte[] pixels, int row)
    {
        byte[] spare = new byte[row];
        for (int top = 0, bottom = pixels.Length - row; top < bottom; top += row, bottom -= row)
        {
            Buffer.BlockCopy(pixels, top, spare, 0, row);
            Buffer.BlockCopy(pixels, bottom, pixels, top, row);
            Buffer.BlockCopy(spare, 0, pixels, bottom, row);
        }
        return pixels;
    }

    public virtual void Write(byte[] pixels)
    {
        if (pixels.Length != Width * Height * 4) throw new ArgumentException($"{Name}: {pixels.Length} bytes for {Width} x {Height} pixels");
        Pixels = pixels;
        Version++;
    }
}

/// <summary>A texture that cameras, texts and videos draw into.</summary>
public sealed class RenderTexture(int width, int height, bool hasDepth = true) : Texture(width, height)
{
    public bool HasDepth => hasDepth;

    /// <summary>Whoever shows it must look again.</summary>
    internal void MarkDrawn() => Version++;

    /// <summary>Fills it at once.</summary>
    public void Clear(Color color)
    {
        if (Screen.Window is { } window) window.Clear(this, color);
        else Write(Painted(Width, Height, canvas => canvas.Clear(color.ToSkia())).Pixels!);
    }

    public override void Write(byte[] pixels)
    {
        base.Write(pixels);
        if (Screen.Window is not { } window) return;
        using var image = ToImage();
        Pixels = null; // the card holds the truth
        window.Clear(this, Color.Clear);
        window.Paint(this, canvas => canvas.DrawImage(image, 0, 0, new SKSamplingOptions()));
    }

    /// <summary>Paints over what is there, from the top left. Without a window nothing happens.</summary>
    public void Paint(Action<SKCanvas> paint) => Screen.Window?.Paint(this, paint);

    /// <summary>A copy in memory of what has been drawn; without a window, of what was written.</summary>
    public Texture ReadBack() => new(Width, Height, Screen.Window?.Read(this) ?? Pixels?.ToArray() ?? new byte[Width * Height * 4]) { Name = Name };
}

/// <summary>A texture shown by the user interface: pivot in the centre, 100 pixels a unit.</summary>
public sealed record Sprite(Texture Texture, string Name = "");
