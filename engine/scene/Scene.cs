/*
 * Holds the order of root objects only; SceneObject calls these methods and sets its own Scene and
 * Parent itself.
 */
namespace Turf;

/// <summary>A loaded scene: a name and its root objects in order.</summary>
public sealed class Scene(string name)
{
    readonly List<SceneObject> _roots = [];

    public string Name => name;
    public IReadOnlyList<SceneObject> Roots => _roots;

    internal void Add(SceneObject root) => _roots.Add(root);
    internal void Drop(SceneObject root) => _roots.Remove(root);
    internal int IndexOf(SceneObject root) => _roots.IndexOf(root);

    internal void Move(SceneObject root, int index)
    {
        _roots.Remove(root);
        // Count is already one lower here, so with three roots int.MaxValue becomes 2, the end.
        _roots.Insert(Math.Min(index, _roots.Count), root);
    }

    internal void RemoveAll()
    {
        // Remove drops the root from this list through Leave, so a copy is walked.
        foreach (var root in _roots.ToArray()) root.Remove();
    }
}
