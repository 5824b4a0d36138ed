using SkiaSharp;

namespace Touchline;

/// <summary>The area a drawing fills, in pixels. Places are percent of its width and height, lengths percent of its height.</summary>
readonly record struct FlagFrame(float X, float Y, float Width, float Height, bool OnPixels)
{
    public float Length(float percent) => Height * percent / 100;

    public SKPoint Point(SKPoint place) => new(X + Width * place.X / 100, Y + Height * place.Y / 100);

    public SKRect Box(SKPoint from, SKPoint to)
    {
        var (start, end) = (Point(from), Point(to));
        return new SKRect(Edge(start.X), Edge(start.Y), Edge(end.X), Edge(end.Y));
    }

    public float Edge(float pixel) => OnPixels ? MathF.Round(pixel, MidpointRounding.AwayFromZero) : pixel;

    public SKPath Fit(SKPath path)
    {
        using var builder = new SKPathBuilder { FillType = path.FillType };
        builder.AddPath(path, new SKMatrix(Width / 100, 0, X, 0, Height / 100, Y, 0, 0, 1));
        return builder.Detach();
    }
}
