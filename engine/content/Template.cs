using System.Numerics;

namespace Turf;

/// <summary>A part of a scene that can be copied, such as a footballer's body or a list row.</summary>
public sealed class Template
{
    public string Name { get; init; } = "";

    /// <summary>Keeps the template's local place and its own switch. The copy's references point into the copy.</summary>
    public SceneObject Copy(SceneObject? under = null) => throw new NotImplementedException();

    /// <summary>At a place in the world.</summary>
    public SceneObject Copy(Vector3 position, Quaternion rotation, SceneObject? under = null)
    {
        var copy = Copy(under);
        copy.Place.Set(position, rotation);
        return copy;
    }
}
