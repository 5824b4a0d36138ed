namespace Turf;

/// <summary>Names an asset that is loaded when it is needed.</summary>
public sealed record AssetAddress(string Path)
{
    public static AssetAddress Parse(string text) => Content.Exists(text) ? new(text) : throw new FormatException($"there is nothing at \"{text}\"");

    public override string ToString() => Path;
}
