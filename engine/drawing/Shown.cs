namespace Turf;

/// <summary>The active components of one kind, in the order they became active. The window draws what stands here.</summary>
static class Shown<T> where T : Component
{
    public static readonly List<T> All = [];

    public static void Add(T component) => All.Add(component);
    public static void Drop(T component) => All.Remove(component);
}
