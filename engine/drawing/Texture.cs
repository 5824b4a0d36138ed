namespace Turf;

/// <summary>A picture in memory, rows from the bottom, 4 bytes (red, green, blue, alpha) a pixel.</summary>
public class Texture(int width, int height, byte[]? pixels = null)
{
    public string Name = "";
    public bool Repeats;

    public int Width { get; protected set; } = width;
    public int Height { get; protected set; } = height;

    /// <summary>Null where nothing has been painted yet.</summary>
    public byte[]? Pixels { get; private set; } = pixels;

    /// <summary>Grows with every change, so that the window knows when to upload.</summary>
    public int Version { get; protected set; }

    public void Write(byte[] pixels)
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
}

/// <summary>A texture shown by the user interface: pivot in the centre, 100 pixels a unit.</summary>
public sealed record Sprite(Texture Texture, string Name = "");
