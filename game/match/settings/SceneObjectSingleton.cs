using Turf;

namespace Touchline;

/// <summary>A component of which a scene has one. Everybody reaches it through <see cref="Current"/>.</summary>
public abstract class SceneObjectSingleton<T> : Component where T : Component
{
    static T? _current;

    /// <summary>Null while the loaded scenes have none; ask IsPresent() where that can happen.</summary>
    public static T Current => _current.IsPresent() ? _current : (_current = World.First<T>())!;

    protected override void Enabled()
    {
        if (_current.IsPresent() && _current != this)
            Log.Warn($"{typeof(T).FullName} has multiple instances. It won't break things, but it doesnt sound good tho.");
    }
}

/// <summary>Keeps its object when another scene is loaded.</summary>
public sealed class DontDestroy : Component
{
    protected override void Created() => Object.SurvivesSceneLoads = true;
}
