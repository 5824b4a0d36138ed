using Turf;

namespace Touchline;

/// <summary>A ring of copies of one template, handed out in turn whether they are in use or not.</summary>
public sealed class Pool<T> where T : class
{
    readonly T[] objectList;
    int step;

    public Pool(Template targetObject, SceneObject? holder, int poolSize)
    {
        objectList = new T[poolSize];
        for (int i = 0; i < poolSize; i++)
        {
            var copy = targetObject.Copy(holder);
            copy.Name = targetObject.Name;
            objectList[i] = copy as T ?? copy.Get<T>() ?? throw new InvalidDataException($"{targetObject.Name} has no {typeof(T).Name}");
        }
    }

    public IReadOnlyList<T> Members => objectList;

    public T Get()
    {
        var next = objectList[step];
        step = (step + 1) % objectList.Length;
        return next;
    }

    public void Reset() => step = 0;
}
