using Turf;

namespace Touchline;

/// <summary>Marks a camera that everybody must find.</summary>
public abstract class AbstractCamera<T> : SceneObjectSingleton<T> where T : AbstractCamera<T>
{
    public Camera Camera { get; private set; } = null!;

    protected override void Wired() => Camera = Get<Camera>() ?? throw new InvalidDataException($"{Object} has no camera");
}

/// <summary>The camera that shows the world.</summary>
public sealed class MainCamera : AbstractCamera<MainCamera>;

/// <summary>The camera that carries the user interface.</summary>
public sealed class UICamera : AbstractCamera<UICamera>;
