using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Turf;

/// <summary>A sign on a 24 x 24 grid: lines and spots in the colour of its surroundings, or parts in their own.</summary>
public sealed partial class Icon
{
    public const float Grid = 24, LineWidth = 2.25f;

    internal sealed record Part(SKPath Path, float Line, SKColor? Color, string? Foil);

    internal readonly List<Part> Parts = [];

    /// <summary>SVG path data, and "O12 12 9" for a circle: its middle and radius.</summary>
    internal static SKPath ReadPath(string data) =>
        SKPath.ParseSvgPathData(Circle().Replace(data, static match =>
        {
            float x = Number(match.Groups[1]), y = Number(match.Groups[2]), r = Number(match.Groups[3]);
            return FormattableString.Invariant($"M{x - r} {y}A{r} {r} 0 1 0 {x + r} {y}A{r} {r} 0 1 0 {x - r} {y}Z");
        })) ?? throw new FormatException($"\"{data}\" is no path");

    static float Number(Group group) => float.Parse(group.ValueSpan, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"O([\d.]+) ([\d.]+) ([\d.]+)")]
    private static partial Regex Circle();
}
