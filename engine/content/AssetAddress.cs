namespace Turf;

/// <summary>Names an asset or a scene that is loaded when it is needed. Content can only name what exists.</summary>
public sealed record AssetAddress(string Path)
{
    public static AssetAddress Parse(string text) =>
        Content.Exists(text) || Content.SceneFile(text) != null ? new(text) : throw new FormatException($"there is nothing at \"{text}\"");

    public static implicit operator string(AssetAddress address) => address.Path;
    public static implicit operator AssetAddress(string path) => new(path);

    public override string ToString() => Path;
}
