using System.Numerics;

namespace Turf;

/// <summary>A part of a scene that can be copied, such as a footballer's body or a list row; from a file of its own, or an object in a scene.</summary>
public sealed class Template(SceneObject source)
{
    public string Name => source.Name;

    /// <summary>Never part of a scene when it comes from a file.</summary>
    internal SceneObject Source => source;

    /// <summary>Keeps the template's local place and its own switch. The copy's references point into the copy.</summary>
    public SceneObject Copy(SceneObject? under = null)
    {
        var copy = MakeCopy();
        copy.PutUnder(under);
        return copy;
    }

    /// <summary>At a place in the world, with its own local scale.</summary>
    public SceneObject Copy(Vector3 position, Quaternion rotation, SceneObject? under = null)
    {
        var copy = MakeCopy();
        copy.Place.Set(under?.Place.ToLocal(position) ?? position, under == null ? rotation : Quaternion.Inverse(under.Place.Rotation) * rotation);
        copy.PutUnder(under);
        return copy;
    }

    /// <summary>The copy's component of that class.</summary>
    public T Copy<T>(SceneObject? under = null) where T : class =>
        Copy(under).Get<T>() ?? throw new InvalidOperationException($"{Name} has no {typeof(T).Name}");

    SceneObject MakeCopy()
    {
        var copy = new ObjectCopier().Copy(source);
        copy.Name += "(Clone)";
        copy.CallWired();
        return copy;
    }
}
