namespace Turf;

/// <summary>Everything authored: resources by path, assets by address, scenes by name. Every load gives the same shared object.</summary>
public static class Content
{
    /// <summary>The folder beside the program.</summary>
    public static string Root { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>By path without extension; none when missing or of another type.</summary>
    public static T? Resource<T>(string path) where T : class => null;

    /// <summary>All of a folder, in name order.</summary>
    public static IReadOnlyList<T> Folder<T>(string path) where T : class => [];

    public static Loading<T> Load<T>(string address) where T : class => throw new NotImplementedException();

    /// <summary>A copy of the template at an address.</summary>
    public static Loading<SceneObject> Copy(string address, SceneObject? under = null) => throw new NotImplementedException();

    /// <summary>Twice is harmless.</summary>
    public static void Release(object loaded) { }

    public static SceneLoading LoadScene(string nameOrAddress, bool add = false) => throw new NotImplementedException();

    public static SceneLoading? UnloadScene(string name) => throw new NotImplementedException();

    /// <summary>Reads a file of the read-only data folder at once; none when missing.</summary>
    public static string? DataFile(string name) => null;
}

/// <summary>An asset on its way. Routines and tasks can wait for it.</summary>
public class Loading<T> : ICanBeAwaited where T : class
{
    public T? Result { get; protected set; }
    public Exception? Failure { get; protected set; }
    public bool IsDone { get; protected set; }
    public bool IsSucceeded => IsDone && Failure == null;
    public Task<T?> Task { get; protected set; } = System.Threading.Tasks.Task.FromResult<T?>(null);

    public event Action<Loading<T>>? Completed;

    protected void RaiseCompleted() => Completed?.Invoke(this);
}

/// <summary>A scene on its way. Progress stops at 0.9 until activation is allowed.</summary>
public sealed class SceneLoading : Loading<Scene>
{
    public float Progress { get; internal set; }
    public bool AllowsActivation { get; set; } = true;
}
