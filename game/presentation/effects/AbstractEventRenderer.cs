using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Marks on the pitch that are handed out in turn, a ring for each template.</summary>
public abstract class AbstractEventRenderer<T> : SceneObjectSingleton<T> where T : AbstractEventRenderer<T>
{
    public int poolSize = 32;
    public SceneObject? holder;
    public Template[] decals = [];

    Pool<SceneObject>[] pool = [];

    protected override void Started() => pool = [.. decals.Select(decal => new Pool<SceneObject>(decal, holder ?? Object, poolSize))];

    /// <summary>The next mark of the first template; none before the scene has started.</summary>
    public SceneObject? Get() => Next(0);

    SceneObject? Next(int template) => template < pool.Length ? pool[template].Get() : null;

    /// <summary>Shows the template's next mark there.</summary>
    protected void Put(int template, Vector3 position, Quaternion rotation)
    {
        if (Next(template) is not { } mark) return;
        mark.Place.Set(position, rotation);
        mark.IsOn = true;
    }
}

/// <summary>The soft shadow under each footballer.</summary>
public sealed class ShadowRenderer : AbstractEventRenderer<ShadowRenderer>;

/// <summary>The darker spots under the feet.</summary>
public sealed class FootShadowRenderer : AbstractEventRenderer<FootShadowRenderer>;

/// <summary>Dirt that tackles leave, drawn into the pitch by a camera of its own.</summary>
public sealed class DirtRenderer : AbstractEventRenderer<DirtRenderer>
{
    public Camera? camera;

    public void SetPosition(int template, Vector3 position, Quaternion rotation)
    {
        Put(template, position, rotation);
        camera?.DrawNow();
    }
}
