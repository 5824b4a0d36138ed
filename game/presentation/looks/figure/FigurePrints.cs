using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>Lays a man's face and what is printed on his back side by side, so that the shader reads one picture.</summary>
static class FigurePrints
{
    const int Side = 256;

    public static Texture Join(Texture? face, Texture? name, Texture? number) => Texture.Painted(2 * Side, Side, canvas =>
    {
        // A square of text keeps its words in the middle; the back is 26 cm wide and 36 cm high.
        Put(face, new(0, 0, Side, Side), new(0, 0, Side, Side));
        Put(name, new(0, 95, Side, 161), new(Side + 2, 4, 2 * Side - 2, 66));
        Put(number, new(0, 58, Side, 198), new(Side + 2, 72, 2 * Side - 2, 252));

        void Put(Texture? texture, SKRect part, SKRect to)
        {
            if (texture?.Pixels == null) return;
            using var image = texture.ToImage();
            float scale = texture.Width / (float)Side;
            canvas.DrawImage(image, new SKRect(part.Left * scale, part.Top * scale, part.Right * scale, part.Bottom * scale), to, new SKSamplingOptions(SKFilterMode.Linear));
        }
    });
}
