using SkiaSharp;
using Turf;

namespace Touchline;

/// <summary>Lays a man's face, his club's crest and what is printed on his back side by side, so that the shader reads one picture.</summary>
static class FigurePrints
{
    const int Face = 512, Back = 256, Square = 256;

    public static Texture Join(Texture? face, Texture? name, Texture? number, Texture? crest) => Texture.Painted(Face + Back, Face, canvas =>
    {
        // A square of text keeps its words in the middle; the back is 26 cm wide and 36 cm high.
        Put(face, new(0, 0, Square, Square), new(0, 0, Face, Face));
        if (crest != null) Put(crest, new(0, 0, Square, Square * crest.Height / crest.Width), new(16, 8, 66, 68)); // in a corner that no face uses
        Put(name, new(0, 95, Square, 161), new(Face + 2, 8, Face + Back - 2, 118));
        Put(number, new(0, 58, Square, 198), new(Face + 2, 130, Face + Back - 2, 500));

        void Put(Texture? texture, SKRect part, SKRect to)
        {
            if (texture?.Pixels == null) return;
            using var image = texture.ToImage();
            float scale = texture.Width / (float)Square;
            canvas.DrawImage(image, new SKRect(part.Left * scale, part.Top * scale, part.Right * scale, part.Bottom * scale), to, new SKSamplingOptions(SKFilterMode.Linear));
        }
    });
}
