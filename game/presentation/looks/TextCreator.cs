using Turf;

namespace Touchline;

/// <summary>Paints shirt numbers and names.</summary>
public static class TextCreator
{
    /// <summary>The text in the middle of a clear square.</summary>
    public static Texture Render(string text, Color color, float size) => TextPicture.Square(text.ToUpperInvariant(), color, size);
}
